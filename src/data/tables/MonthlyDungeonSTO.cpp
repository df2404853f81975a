#include "data/tables/MonthlyDungeonSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(MonthlyDungeonSTO)

void MonthlyDungeonSTO::OnLoad() {
  for (const auto& [key, tile] : MonthlyDungeonTileDic) {
    for (const std::string& dungeon : tile.Monthly_Dungeon_Info_Key) TilesByDungeon[dungeon].push_back(key);
  }
}

void MonthlyDungeonSTO::OnCheck(TableCheck& check) const {
  constexpr size_t patches = 25;
  for (const auto& [key, dungeon] : MonthlyDungeonInfoDic) {
    const std::vector<std::string>* tiles = TilesByDungeon.Find(key);
    check.Expect(tiles && tiles->size() == patches, {"MonthlyDungeonInfoDic", key, "Name_Language_Key"},
                 "its quilt needs 25 rows of MonthlyDungeonTileDic");
  }
  std::set<int> numbers;
  for (const MonthlyDungeonMilestoneInfo& row : MonthlyDungeonMilestoneInfoList) {
    check.Expect(numbers.insert(row.Milestone_No).second,
                 {"MonthlyDungeonMilestoneInfoList", row.Pack_Key, "Milestone_No"}, "another one has the same");
  }
}

}  // namespace Tovalen
