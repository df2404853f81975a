#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ServerRecords.h"
#include "data/records/ShopRecords.h"
#include "data/records/TitleRecords.h"
#include "data/tables/ItemGachaSTO.h"
#include "gacha/FreeDraws.h"
#include "gacha/Gacha.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "progress/QuestTracker.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;
using enum GachaCountEnum;
constexpr std::string_view Gear = "Item_Gacha_Equipment", Skill = "Item_Gacha_Skill";

class GachaTest : public GameFixture {
 protected:
  GachaTest() {
    Start();
    StartPlaying();
  }

  static void SetCount(std::string_view gachaKey, int64_t count) {
    GetData::PlayerTitleData().GachaCountUseList = {{.GachaKey = std::string(gachaKey), .GachaCount = count}};
  }
  static void SetAmount(std::string_view itemKey, int64_t amount) {
    ItemUseInventorySystem::OnAllUseItemFromInventory(itemKey);
    Items::OnAddItemToInventory(itemKey, amount);
  }
  static double Told(QuestConditionTargetEnum quest) { return QuestAccumulateRecordSystem::GetAccumulateData(quest); }
  static void Pass(double seconds) {
    GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddSeconds(seconds);
  }
};

TEST_F(GachaTest, TicketsPayIfTheyPayForAllOfIt) {
  struct Case {
    int64_t Tickets, Diamonds;
    size_t Drawn;
    int64_t TicketsLeft, DiamondsLeft;
  };
  for (const Case& at : {Case{11, 440, 11, 0, 440}, Case{10, 440, 11, 10, 0}, Case{10, 439, 0, 10, 439}}) {
    SetAmount("Item_Gacha_Skill_Ticket", at.Tickets);
    SetAmount("Item_Diamond", at.Diamonds);
    EXPECT_EQ(GachaPlaySystem::OnGacha(Skill, Type1).size(), at.Drawn);
    EXPECT_EQ(Items::GetItemAmount("Item_Gacha_Skill_Ticket"), at.TicketsLeft);
    EXPECT_EQ(Items::GetItemAmount("Item_Diamond"), at.DiamondsLeft);
  }
  EXPECT_EQ(Told(QuestConditionTargetEnum::Gacha_Skill_Count), 22);
  EXPECT_EQ(GetData::PlayerPurchaseData().DailySummonPassCount, 22);
}

TEST_F(GachaTest, TheFirstDrawOfGearBringsOneMore) {
  SetAmount("Item_Diamond", 1400 + 440);
  const std::vector<std::string> first = GachaPlaySystem::OnGacha(Gear, Type2);
  ASSERT_EQ(first.size(), 36u);
  EXPECT_EQ(first[0], "Item_Weapon_04");
  EXPECT_GT(Items::GetItemAmount("Item_Weapon_04"), 0);
  EXPECT_EQ(Told(QuestConditionTargetEnum::Gacha_Equip_Count), 35);
  EXPECT_EQ(GachaPlaySystem::OnGacha(Gear, Type1).size(), 11u);
}

TEST_F(GachaTest, NoKillTakesADrawBack) {
  SetAmount("Item_Diamond", 440);
  Run(1);
  const std::vector<std::string> drawn = GachaPlaySystem::OnGacha(Skill, Type1);
  Run(0.03);
  Kill();
  StartPlaying();
  EXPECT_EQ(Items::GetItemAmount("Item_Diamond"), 0);
  for (const std::string& key : drawn) EXPECT_GT(Items::GetItemAmount(key), 0) << key;
}

TEST_F(GachaTest, DrawsRaiseTheLevelAndItsRewardsAreClaimedOnce) {
  SetAmount("Item_Diamond", 440);
  SetCount(Skill, 49);
  EXPECT_EQ(ItemGachaRecordSystem::GetGachaSummonLevel(Skill), 1);
  EXPECT_FALSE(GachaLevelRewardSystem::OnClaim("Skill_02"));
  GachaPlaySystem::OnGacha(Skill, Type1);
  EXPECT_EQ(ItemGachaInfoSystem::GetProgress(Skill).Level, 2);
  EXPECT_EQ(ItemGachaInfoSystem::GetProgress(Skill).Now, 10);

  EXPECT_TRUE(GachaLevelRewardSystem::IsLevelRewardRemainEvenOne(Skill));
  EXPECT_TRUE(GachaLevelRewardSystem::OnClaim("Skill_02"));
  EXPECT_FALSE(GachaLevelRewardSystem::OnClaim("Skill_02"));
  EXPECT_EQ(Items::GetItemAmount("Item_Diamond"), InPack("Pack_Gacha_Skill_02"));
  EXPECT_FALSE(GachaLevelRewardSystem::IsLevelRewardRemainEvenOne(Skill));
  EXPECT_EQ(GachaLevelRewardSystem::GetRewardList(Skill).front().Key, "Skill_03");
  EXPECT_EQ(GachaLevelRewardSystem::GetRewardList(Skill).back().Key, "Skill_02");

  SetCount(Skill, 2'000'000'000'000);  // more than any row knows
  EXPECT_TRUE(ItemGachaInfoSystem::GetProgress(Skill).IsMax);
}

TEST_F(GachaTest, FilmsPayForSomeDrawsADay) {
  for (int film = 1; film <= 3; ++film) {
    EXPECT_EQ(GachaPlaySystem::OnAdShowComplete(Skill).size(), 11u);
    EXPECT_FALSE(GachaPlaySystem::IsAdGachaPossible(Skill));
    EXPECT_TRUE(GachaPlaySystem::OnAdShowComplete(Skill).empty());
    Pass(601);
  }
  EXPECT_TRUE(ItemGachaCheckSystem::Films(Skill).IsOver());
  EXPECT_TRUE(GachaPlaySystem::OnAdShowComplete(Skill).empty());
}

TEST_F(GachaTest, FreeDrawsComeBackWithTime) {
  using Free = ItemGachaEquipmentFreeSystem;
  EXPECT_EQ(Free::GetCurrentPoint(), 10);  // at once, for a new player
  EXPECT_EQ(GachaPlaySystem::OnFreeGacha().size(), 11u);
  EXPECT_EQ(Free::GetCurrentPoint(), 0);
  EXPECT_TRUE(GachaPlaySystem::OnFreeGacha().empty());

  struct Case {
    double Seconds;
    bool HasPass;
    int64_t Points;
  };
  // A part of an interval is kept for the next, and what comes to a full pool is lost.
  for (const Case& at : {Case{2300, false, 1}, Case{200, false, 2}, Case{1300, true, 4}, Case{1e6, false, 36}}) {
    GetDataRealTime.IsAdPass = at.HasPass;
    Pass(at.Seconds);
    Free::OnCheckEquipmentFreeGachaCharge();
    EXPECT_EQ(Free::GetCurrentPoint(), at.Points) << at.Seconds;
  }
  EXPECT_TRUE(Free::IsFull());
  DataManager::GetInstance().FeatureGateContainer->FeatureGateDic["EquipmentFreeGacha"] = false;
  EXPECT_FALSE(Free::IsFull()) << "a red dot would call to what the operators have closed";
}

TEST_F(GachaTest, APlayerDrawsOnAndOn) {
  TapOn("GlobalMenuUI/GachaUI_Button/Button_Go");
  Run(0.5);
  TapOn("GachaInventoryUI/Button_Equipment_Free");
  EXPECT_FALSE(IsShown("GachaUI/Close_Button"));  // not before all is seen
  TapOn("GachaUI/Skip_Button");
  SetAmount("Item_Diamond", ItemGachaSTO::GetInstance().InfoDic.at(Gear).Gacha_Type_2_Need_Item_Amount * 2 + 100);
  TapOn("GachaUI/Button_Continue");
  Run(5);
  EXPECT_EQ(Items::GetItemAmount("Item_Diamond"), 100);
  EXPECT_FALSE(IsShown("GachaUI"));  // the third couldn't be paid

  TapOn("GachaInventoryUI/Button_Level_Reward");
  Run(0.5);
  TapOn("GachaLevelRewardUI/Button_Claim");
  EXPECT_EQ(Items::GetItemAmount("Item_Diamond"), 100 + InPack("Pack_Gacha_Equipment_02"));
  TapOn("GachaLevelRewardUI/Button_Claim");  // of the next level
  EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), GetWord::Key("Lang_Item_Gacha_Not_Yet_Level_Reward"));
  EXPECT_EQ(Items::GetItemAmount("Item_Diamond"), 100 + InPack("Pack_Gacha_Equipment_02"));
}

}  // namespace
}  // namespace Tovalen
