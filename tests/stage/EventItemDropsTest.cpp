#include "data/tables/EditTable.h"
#include "data/tables/StageSTO.h"
#include "monster/MonsterDrop.h"
#include "stage/EventItemDrops.h"
#include "stage/StageMode.h"
#include "world/BattleFixture.h"

namespace Tovalen {
namespace {

using EventItemDropsTest = BattleFixture;

TEST_F(EventItemDropsTest, LastAsLongAsTheirEvent) {
  GetDataRealTime.ServerDateTime = DateTime::Of(2026, 3, 2, 12);
  const std::string before = "2026-03-02 11:00:00", now = "2026-03-02 12:00:00", later = "2026-03-02 13:00:00";
  MonsterEntity& monster = AddMonster({});
  struct Case {
    std::string Start, End;
    bool IsDropped, IsPaidForTheTimeAway;  // which began at eleven
  };
  for (const Case& c : {Case{now, now, true, false},
                        {before, later, true, false},
                        {"2026-03-01 00:00:00", later, true, true},
                        {later, later, false, false},
                        {before, before, false, false},
                        {"soon", later, true, true},
                        {before, "never", false, false}}) {
    EditTable<StageSTO> stages;
    stages->StageEventItemInfoDic.Clear();
    StageEventItemInfo& row = stages->StageEventItemInfoDic["Event"];
    row.Start_Utc_Date_Time = c.Start;
    row.End_Utc_Date_Time = c.End;
    row.Item_Key = "Item_Diamond";
    row.Item_Amount = 3;
    StageEventItemDropSystem::OnSetStageDropEventItemList();
    MonsterDropItemListSystem::OnSetDrops(monster, StageDropsEnum::OfStage, "", 1);
    EXPECT_EQ(std::ranges::count(monster.DropItemList, "Item_Diamond", &ItemInventoryData::ItemKey), c.IsDropped)
        << c.Start << " to " << c.End;
    EXPECT_EQ(StageEventItemDropSystem::GetEventItemByIdleStartDateTime(DateTime::Of(2026, 3, 2, 11)).size(),
              c.IsPaidForTheTimeAway ? 1u : 0u)
        << c.Start << " to " << c.End;
  }
}

}  // namespace
}  // namespace Tovalen
