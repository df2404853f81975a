#include "common/GetDataRealTime.h"
#include "data/PlayerFixture.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "item/ItemPack.h"
#include "progress/QuestTracker.h"
#include "treasure/TreasureBox.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;
using Boxes = TreasureBoxTimeSystem;

// A chest is found every ten minutes, and holds five gold.
class TreasureBoxTest : public PlayerFixture {
 protected:
  TreasureBoxTest() {
    tables.Write("ItemSTO.json", R"({"ItemInfoDic": {
      "Gold": {"Item_Type": "Inventory"},
      "Chest": {"Item_Type": "RandomBox"},
      "Empty": {"Item_Type": "RandomBox"},
      "Evening": {"Item_Type": "RandomBox"}}})");
    tables.Write("TreasureBoxSTO.json", R"({
      "TreasureBoxTimeInfoDic": {
        "Evening": {"Box_Type": "Ad", "Condition_Class_Level": 2, "Time_Seconds": 3600, "Daily_Max": 2, "Gacha_Key": "Gold"}},
      "TreasureBoxStageInfoDic": {"Chest": {"Gacha_Key": "Gold"}, "Empty": {}},
      "TreasureBoxStageDropInfoDic": {
        "All": {"Class_Level_Start": 0, "Class_Level_End": 9, "Drop_Item": ["Chest"], "Drop_Rate": [1]}},
      "TreasureBoxGachaList": [
        {"Gacha_Key": "Gold", "Drop_Item_Key": "Gold", "Drop_Item_Amount": 5, "Drop_Rate": 1}],
      "TreasureBoxSetting": {"Reward_Wait_Box_Seconds": 600, "OneTimeUseAmountLimit": 1000}})");
    ItemManager::GetInstance().OnInit();
    GetDataRealTime.ServerDateTime = DateTime::Of(2026, 3, 2, 9);
  }
  ~TreasureBoxTest() override { GetDataRealTime = {}; }

  static void Pass(double minutes) { GetDataRealTime.ServerDateTime += TimeSpan::FromMinutes(minutes); }
  static void PlayMinutes(int minutes) {
    for (int i = 0; i < minutes; ++i) {
      Pass(1);
      TreasureBoxDropSystem::OnCheckOnlineDrop();
    }
  }
};

TEST_F(TreasureBoxTest, OneIsFoundInEachPeriod) {
  TreasureBoxDropSystem::OnCheckOnlineDrop();  // the first one starts the clock
  EXPECT_EQ(Items::GetItemAmount("Chest"), 1);
  PlayMinutes(65);
  EXPECT_EQ(Items::GetItemAmount("Chest"), 7);

  Pass(125);  // the five minutes from before count, too
  EXPECT_EQ(TreasureBoxDropSystem::TakeOfflineBoxes(125).size(), 12u);
  PlayMinutes(5);
  EXPECT_EQ(Items::GetItemAmount("Chest"), 8);

  Pass(800);
  EXPECT_EQ(TreasureBoxDropSystem::TakeOfflineBoxes(800).size(), 50u);
  PlayMinutes(29);  // what is left comes one a minute
  EXPECT_EQ(Items::GetItemAmount("Chest"), 37);

  GetData::PlayerContentData().ClassChallengeLevel = 10;  // nothing is to be found there
  const DateTime next = TreasureBoxDropSystem::GetNextDropTime();
  PlayMinutes(9);
  EXPECT_EQ(TreasureBoxDropSystem::GetNextDropTime(), next);
}

TEST_F(TreasureBoxTest, FoundOnesAreOpenedTogether) {
  Items::OnAddItemToInventory({{"Chest", 1500}, {"Empty", 3}});
  EXPECT_TRUE(TreasureBoxStageSystem::OnOpen("Chest"));
  EXPECT_EQ(Items::GetItemAmount("Gold"), 5000);
  EXPECT_TRUE(TreasureBoxStageSystem::OnOpen("Chest"));
  EXPECT_FALSE(TreasureBoxStageSystem::OnOpen("Chest"));
  EXPECT_FALSE(TreasureBoxStageSystem::OnOpen("Gold"));
  EXPECT_FALSE(TreasureBoxStageSystem::OnOpen("Empty"));
  EXPECT_EQ(Items::GetItemAmount("Gold"), 7500);
  EXPECT_EQ(Items::GetItemAmount("Empty"), 3);
  EXPECT_EQ(QuestAccumulateRecordSystem::GetAccumulateData(QuestConditionTargetEnum::Treasurebox_Open_Count), 1500);
}

TEST_F(TreasureBoxTest, OthersFillAFewTimesADay) {
  using enum Boxes::State;
  EXPECT_EQ(Boxes::GetState("Evening"), Locked);
  EXPECT_FALSE(Boxes::OnClaim("Evening"));
  GetData::PlayerContentData().ClassChallengeLevel = 2;
  EXPECT_EQ(Boxes::GetState("Evening"), Full);
  EXPECT_FALSE(Boxes::IsAnyClaimableWithoutAd());
  GetDataRealTime.IsAdPass = true;
  EXPECT_TRUE(Boxes::IsAnyClaimableWithoutAd());

  EXPECT_TRUE(Boxes::OnClaim("Evening"));
  EXPECT_EQ(Boxes::GetState("Evening"), Filling);
  EXPECT_FALSE(Boxes::OnClaim("Evening"));
  GetDataRealTime.ServerDateTime = DateTime::Of(2026, 3, 2, 23, 59);
  EXPECT_TRUE(Boxes::OnClaim("Evening"));
  EXPECT_EQ(Boxes::GetState("Evening"), UsedUp);

  Pass(1);  // midnight: it still has to fill
  EXPECT_EQ(Boxes::GetState("Evening"), Filling);
  EXPECT_EQ(Boxes::GetRemainingCount("Evening"), 2);
  EXPECT_EQ(Items::GetItemAmount("Gold"), 10);
}

}  // namespace
}  // namespace Tovalen
