#include "GameFixture.h"
#include "artifact/Artifact.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/AbilitySTO.h"
#include "data/tables/ItemGachaSTO.h"
#include "growth/Rite.h"
#include "growth/ui/AbilityInventoryUI.h"
#include "item/ItemInventory.h"
#include "progress/QuestTracker.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;

class ArtifactTest : public GameFixture {
 protected:
  ArtifactTest() {
    Start();
    StartPlaying();
    GetData::PlayerContentData().ClassChallengeLevel = 12;
  }
};

TEST_F(ArtifactTest, CopiesAreSpentWhetherItWorksOrNot) {
  const int64_t need = ArtifactInfoSystem::GetArtifactInfo("Item_Artifact_01").Level_Up_Need_Amount;
  constexpr int64_t tries = 1000;  // more than all levels take
  Items::OnAddItemToInventory(
      {{"Item_Artifact_01", need}, {"Item_Artifact_02", tries * need}, {"Item_Artifact_09", 2 * need}});
  AbilityInventoryUIMgr->OnOpenUI(AbilityInventoryUIManager::TabContentEnum::Tab_Content_Artifact);
  const std::string tab = "AbilityInventoryUI/Tab_Content_Artifact/";
  TapOn(tab + "ArtifactSlot/Artifact_Upgrade_Button");  // the first level comes for sure
  EXPECT_EQ(Items::GetItemLevel("Item_Artifact_01"), 1);
  EXPECT_EQ(Items::GetItemAmount("Item_Artifact_01"), 0);

  TapOn(tab + "Button_Artifact_Upgrade");
  const int64_t left = Items::GetItemAmount("Item_Artifact_02");
  EXPECT_TRUE(ArtifactCheckSystem::IsMaxLevel("Item_Artifact_02"));
  EXPECT_EQ(Items::GetItemLevel("Item_Artifact_09"), 2);  // of another mode
  EXPECT_EQ(QuestAccumulateRecordSystem::GetAccumulateData(QuestConditionTargetEnum::Artifact_Up_Count),
            1 + tries - left / need + 2);

  const int64_t diamonds = Items::GetItemAmount("Item_Diamond");
  TapOn(tab + "ArtifactSlot[1]/Button_Refund");
  EXPECT_EQ(Items::GetItemAmount("Item_Artifact_02"), 0);
  EXPECT_EQ(Items::GetItemAmount("Item_Diamond"),
            diamonds + left * AbilitySTO::GetInstance().AbilitySettingData.Artifact_Refund_To_Diamond_Amount);
}

TEST_F(ArtifactTest, ASummonDrawsFromTheChosenMode) {
  Items::OnAddItemToInventory("Item_Diamond", 1400);
  AbilityInventoryUIMgr->OnOpenUI(AbilityInventoryUIManager::TabContentEnum::Tab_Content_Artifact);
  const std::string tab = "AbilityInventoryUI/Tab_Content_Artifact/";
  TapOn(tab + "Button_Tab_Artifact_Normal");
  TapOn(tab + "Get_Summon/Buy_Button");
  int64_t drawn = 0;
  for (const std::string& key : ArtifactInfoSystem::GetArtifactKeyListByMode(ArtifactModeEnum::Normal)) {
    drawn += Items::GetItemAmount(key);
  }
  EXPECT_EQ(drawn, 35);
  EXPECT_EQ(Items::GetItemAmount("Item_Diamond"), 0);
}

// Or diamonds would breed diamonds.
TEST_F(ArtifactTest, WhatIsFinishedSaysSo) {
  for (const std::string& key : ArtifactInfoSystem::GetArtifactKeyListByMode(ArtifactModeEnum::Easy)) {
    Items::OnAddItemToInventory(key, 1);
    GetData::PlayerInventoryData().ArtifactInventoryDic.at(key).Level = ArtifactMerge.GetMaxLevel(key);
  }
  Items::OnAddItemToInventory("Item_Diamond", 1400);
  AbilityInventoryUIMgr->OnOpenUI(AbilityInventoryUIManager::TabContentEnum::Tab_Content_Artifact);
  const std::string tab = "AbilityInventoryUI/Tab_Content_Artifact/", notice = "FlowNoticeUI/Set_Notice";
  TapOn(tab + "Get_Summon/Buy_Button");
  EXPECT_EQ(TextAt(notice), GetWord::Key("Lang_Artifact_Inventory_UI_All_Max"));
  EXPECT_EQ(Items::GetItemAmount("Item_Diamond"), 1400);
  TapOn(tab + "ArtifactSlot/Button_Refund");
  TapOn(tab + "ArtifactSlot/Artifact_Upgrade_Button");
  EXPECT_EQ(TextAt(notice), GetWord::Key("Lang_Artifact_Inventory_UI_Max_Level_Warning"));
}

TEST_F(ArtifactTest, ACopyIsWorthLessThanItsDrawCosts) {
  const ItemGachaInfo& draw = ItemGachaSTO::GetInstance().InfoDic.at("Item_Gacha_Artifact");
  EXPECT_LT(AbilitySTO::GetInstance().AbilitySettingData.Artifact_Refund_To_Diamond_Amount *
                draw.Gacha_Type_2_Get_Item_Amount,
            draw.Gacha_Type_2_Need_Item_Amount);
}

TEST_F(ArtifactTest, RitesOpenWithTheirLevelAsAWhole) {
  Items::OnAddItemToInventory("Item_Rite_Point", 2);
  const std::string last = RiteInfoSystem::GetAllSlotList().back();
  EXPECT_FALSE(Upgrade::Run(RiteUpgrade, last));
  GetData::PlayerContentData().MonthlyDungeonTotalData.TotalRiteExp = 1'000'000;
  AbilityInventoryUIMgr->OnOpenUI(AbilityInventoryUIManager::TabContentEnum::Tab_Content_Rite);
  TapOn("AbilityInventoryUI/Tab_Content_Rite/UpgradeSlot/Set_Upgrade_Button");
  EXPECT_TRUE(Upgrade::Run(RiteUpgrade, last));
  EXPECT_FALSE(Upgrade::Run(RiteUpgrade, last));  // no point is left
  EXPECT_EQ(RiteUpgrade.GetLevel(last), 1);
}

}  // namespace
}  // namespace Tovalen
