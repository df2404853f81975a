#include "data/tables/DragonSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(DragonSTO)

void DragonSTO::OnCheck(TableCheck& check) const {
  check.ExpectGapless(InfoDic, &DragonInfoRowData::Index_No, &DragonInfoRowData::Index_No, std::ssize(InfoDic),
                      "InfoDic", "Index_No");
  for (const auto& [key, dragon] : InfoDic) {
    const auto expect = [&](bool isTrue, std::string_view column, std::string_view what) {
      check.Expect(isTrue, {"InfoDic", key, column}, what);
    };
    const DragonInfoRowData* next = InfoDic.Find(dragon.Next_Dragon_Key);
    expect(!next || next->Index_No > dragon.Index_No, "Next_Dragon_Key",
           "it must stand after this one, or merging all takes several presses");
    expect(dragon.Upgrade_Per >= 1, "Upgrade_Per", "must be at least 1, or the first level is never for sale");
    expect(dragon.Upgrade_Max_Level > 30, "Upgrade_Max_Level", "must be above 30, where the last bonus but one comes");
  }
}

}  // namespace Tovalen
