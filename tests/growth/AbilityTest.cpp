#include "GameFixture.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/TitleRecords.h"
#include "growth/Ability.h"
#include "growth/ui/AbilityInventoryUI.h"
#include "item/ItemInventory.h"
#include "stat/StatBattlePower.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;

class AbilityTest : public GameFixture {
 protected:
  AbilityTest() {
    Start();
    StartPlaying();
  }

  static int Level(std::string_view abilityKey) { return AbilityInventoryRecordSystem::GetAbilityLevel(abilityKey); }
  static void Hold(std::string_view itemKey, int64_t amount) {
    ItemUseInventorySystem::OnAllUseItemFromInventory(itemKey);
    Items::OnAddItemToInventory(itemKey, amount);
  }
};

TEST_F(AbilityTest, GoldMakesTheHeroStronger) {
  TapOn("GlobalMenuUI/AbilityUI_Button/Button_Go");
  const double weak = StatBattlePowerSystem::GetNormalBattlePower();
  Hold("Item_Gold", 1'000'000);
  const std::string list = "AbilityInventoryUI/Tab_Content_Gold/", attack = list + "UpgradeSlot/Set_Upgrade_Button";
  TapOn(attack);
  EXPECT_EQ(Level("Ability_Gold_AttackStat"), 1);
  EXPECT_EQ(Items::GetItemAmount("Item_Gold"), 1'000'000 - 10);
  TapOn(list + "Button_Up_Per_10");
  TapOn(attack);
  EXPECT_EQ(Level("Ability_Gold_AttackStat"), 11);
  EXPECT_GT(StatBattlePowerSystem::GetNormalBattlePower(), weak);

  GetData::PlayerTitleData().AbilityInventoryDic.at("Ability_Gold_AttackStat").Level =
      GoldAbility.GetMaxLevel("Ability_Gold_AttackStat") - 3;
  Hold("Item_Gold", INT64_MAX / 100);
  TapOn(attack);  // pays for the three that are left
  EXPECT_EQ(Upgrade::Check(GoldAbility, "Ability_Gold_AttackStat"), UpgradeState::AtMaximum);
}

TEST_F(AbilityTest, AnAbilityOpensWithItsClass) {
  Hold("Item_Gold", 1000);
  const std::string ability = "Ability_Gold_CriticalChancePerStat";
  EXPECT_FALSE(Upgrade::Run(GoldAbility, ability));
  GetData::PlayerContentData().ClassChallengeLevel = AbilityInfoSystem::GetAbilityInfo(ability).Open_Condition_Value;
  EXPECT_TRUE(Upgrade::Run(GoldAbility, ability));
}

TEST_F(AbilityTest, HealthIsCheapestOnlyFarBelowTheOthers) {
  const std::string attack = "Ability_Gold_AttackStat", health = "Ability_Gold_HpStat";
  // Attack costs 37 at level 3 and 58 at level 4, health 10.
  const struct {
    int AttackLevel;
    int64_t Gold;
    std::string Cheapest;
  } cases[] = {{3, 1000, attack}, {4, 1000, health}, {3, 10, health}, {3, 9, ""}};
  for (const auto& [level, gold, cheapest] : cases) {
    GetData::PlayerTitleData().AbilityInventoryDic.at(attack).Level = level;
    Hold("Item_Gold", gold);
    EXPECT_EQ(AbilityCheckSystem::FindCheapest(GoldAbility, {health, attack}), cheapest) << level << " " << gold;
  }
}

TEST_F(AbilityTest, StatPointsComeBackForAPrice) {
  GetData::PlayerTitleData().Level = 30;
  GetData::PlayerTitleData().AbilityInventoryDic.at("Ability_Stat_Point_AttackStat").Level = 24;
  Hold("Item_Stat_Point", 5);
  Hold("Item_Diamond", 1000);
  Run(1);
  TapOn("MainIconUI/Button_Level_Upgrade/Button_Go");  // leads to the points at once
  const std::string reset = "AbilityInventoryUI/Tab_Content_Stat_Point/Button_Stat_Point_Reset";
  TapOn(reset);
  Run(0.5);
  UIManager::GetInstance().AndroidBackButtonCloseSys->OnUseStack();
  Run(0.5);
  EXPECT_FALSE(IsShown("ChoicePopupUI"));
  EXPECT_EQ(Level("Ability_Stat_Point_AttackStat"), 24);

  TapOn(reset);  // it asks again, however the question was closed
  Run(0.5);
  TapOn("ChoicePopupUI/Accept_Button");
  EXPECT_EQ(Level("Ability_Stat_Point_AttackStat"), 0);
  EXPECT_EQ(Items::GetItemAmount("Item_Stat_Point"), 29);
  EXPECT_EQ(Items::GetItemAmount("Item_Diamond"), 0);
  Hold("Item_Diamond", 1000);
  EXPECT_FALSE(AbilityStatPointResetSystem::OnReset());  // nothing is spent any more
  EXPECT_EQ(Items::GetItemAmount("Item_Diamond"), 1000);
}

}  // namespace
}  // namespace Tovalen
