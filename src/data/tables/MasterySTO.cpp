#include "data/tables/MasterySTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(MasterySTO)

void MasterySTO::OnCheck(TableCheck& check) const {
  for (const auto& [key, mastery] : MasteryPlayerInfoDic) {
    const auto expect = [&](bool isTrue, std::string_view column, std::string_view what) {
      check.Expect(isTrue, {"MasteryPlayerInfoDic", key, column}, what);
    };
    expect(mastery.Category_Type == MasteryCategoryTypeEnum::Easy ||
               mastery.Category_Type == MasteryCategoryTypeEnum::Normal,
           "Category_Type", "only Easy and Normal have a tree on the screen");
    expect(mastery.Open_Condition_Key.size() == mastery.Open_Condition_Level.size(), "Open_Condition_Level",
           "each condition needs its level");
  }
}

}  // namespace Tovalen
