#include "data/tables/EditTable.h"
#include "data/tables/StageSTO.h"
#include "stage/EventItemDrops.h"
#include "world/BattleFixture.h"

namespace Tovalen {
namespace {

using EventItemDropsTest = BattleFixture;

TEST_F(EventItemDropsTest, LastAsLongAsTheirEvent) {
  GetDataRealTime.ServerDateTime = DateTime::Of(2026, 3, 2, 12);
  const std::string before = "2026-03-02 11:00:00", now = "2026-03-02 12:00:00", later = "2026-03-02 13:00:00";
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
    std::vector<ItemInventoryData> drops;
    StageEventItemDropSystem::OnSetStageDropEventItemList();
    StageEventItemDropSystem::OnAddMainStageDropEventItemApplyOnTime(drops);
    EXPECT_EQ(drops.size(), c.IsDropped ? 1u : 0u) << c.Start << " to " << c.End;
    EXPECT_EQ(StageEventItemDropSystem::GetEventItemByIdleStartDateTime(DateTime::Of(2026, 3, 2, 11)).size(),
              c.IsPaidForTheTimeAway ? 1u : 0u)
        << c.Start << " to " << c.End;
  }
}

}  // namespace
}  // namespace Tovalen
