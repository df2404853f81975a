#include "data/tables/CollectionSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(CollectionSTO)

void CollectionSTO::OnCheck(TableCheck& check) const {
  constexpr size_t room = 4;  // on the screen
  for (const auto& [key, set] : CollectionSetInfoDic) {
    const size_t things = set.Collection_Item_Keys.size();
    check.Expect(things > 0 && things <= room, {"CollectionSetInfoDic", key, "Collection_Item_Keys"}, "must be 1 to 4");
    check.Expect(set.Level_Section > 0 || set.Section_Level_Max <= 1, {"CollectionSetInfoDic", key, "Level_Section"},
                 "all levels after the first would cost nothing");
  }
  for (const auto& [key, info] : CollectionStageStatInfoDic) {
    check.Expect(info.Upgrade_Need_Amount_Start * info.Upgrade_Need_Amount_Per >= 1,
                 {"CollectionStageStatInfoDic", key, "Upgrade_Need_Amount_Start"},
                 "the first level would cost nothing");
    check.Expect(CollectionStageLevelInfoDic.Contains(static_cast<int>(info.Stage_Mode_Type)),
                 {"CollectionStageStatInfoDic", key, "Stage_Mode_Type"}, "has no row in CollectionStageLevelInfoDic");
  }
}

}  // namespace Tovalen
