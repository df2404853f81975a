#include "data/tables/DungeonSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(DungeonSTO)

void DungeonSTO::OnLoad() {
  for (const DungeonChapterInfo& chapter : DungeonChapterList) ChapterDic[chapter.Dungeon_Key].push_back(chapter);
}

void DungeonSTO::OnCheck(TableCheck& check) const {
  for (const auto& [key, dungeon] : DungeonInfoDic) {
    const auto* chapters = ChapterDic.Find(key);
    check.Expect(chapters, {"DungeonInfoDic", key}, "it has no chapter");
    const bool isOfKills = dungeon.Reward_Item_Key == "Item_Gold" || dungeon.Reward_Item_Key == "Item_Exp";
    check.Expect((isOfKills ? dungeon.Reward_Kill_Count : dungeon.Reward_Base_Amount) > 0,
                 {"DungeonInfoDic", key, isOfKills ? "Reward_Kill_Count" : "Reward_Base_Amount"}, "it pays nothing");
    for (size_t i = 0; chapters && i < chapters->size(); ++i) {
      check.Expect((*chapters)[i].Chapter_Index == static_cast<int>(i) + 1, {"DungeonInfoDic", key},
                   "its chapters must follow each other from 1");
    }
  }
}

}  // namespace Tovalen
