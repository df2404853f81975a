#include "GameFixture.h"
#include "common/hub/UpdateManager.h"
#include "data/GetData.h"
#include "data/records/InventoryRecords.h"
#include "data/records/StageRecords.h"
#include "data/tables/CollectionSTO.h"
#include "growth/CollectionSet.h"
#include "item/ItemInventory.h"
#include "stage/StageCollection.h"
#include "stat/StatBattlePower.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;

class CollectionTest : public GameFixture {
 protected:
  CollectionTest() {
    Start();
    StartPlaying();
  }
};

TEST_F(CollectionTest, ASetRisesAsFarAsItsLowestThing) {
  constexpr std::string_view set = "Set_Weapon_Sun";
  Dic<std::string, ItemInventoryData>& gear = GetData::PlayerInventoryData().EquipmentInventoryDic;
  Items::OnAddItemToInventory("Item_Weapon_19", 1);
  const int section = CollectionSetInfoSystem::GetCollectionInfo(set).Level_Section;
  gear.at("Item_Weapon_19").Level = 3 * section;
  EXPECT_FALSE(CollectionSetCheckSystem::IsPossibleUpgradeEvenOne(ItemTypeEnum::Weapon));  // the other one is missing

  Items::OnAddItemToInventory("Item_Weapon_20", 1);
  gear.at("Item_Weapon_20").Level = 3 * section - 1;
  const double power = StatBattlePowerSystem::GetNormalBattlePower();
  UpdateBattleDataUpdateSystem& strength = UpdateManager::GetInstance().BattleDataUpdateSys;
  strength.TakeRequest();
  EXPECT_TRUE(CollectionSetUpgradeSystem::OnUpgrade(set));
  EXPECT_TRUE(strength.TakeRequest());
  EXPECT_EQ(CollectionSetRecordSystem::GetCollectionSetItemLevel(set), 1);
  EXPECT_EQ(CollectionSetUpgradeSystem::OnAllBatchUpgrade(), 2);  // the third of its levels needed two sections
  EXPECT_EQ(CollectionSetInfoSystem::GetNextTargetLevel(set), 3 * section);
  EXPECT_EQ(CollectionSetUpgradeSystem::OnAllBatchUpgrade(), 0);
  EXPECT_GT(StatBattlePowerSystem::GetNormalBattlePower(), power);

  gear.at("Item_Weapon_19").Level = gear.at("Item_Weapon_20").Level = 10000;
  EXPECT_EQ(CollectionSetUpgradeSystem::OnBatchUpgrade(ItemTypeEnum::Weapon), 2);
  EXPECT_TRUE(CollectionSetCheckSystem::IsMaxLevel(set));
}

TEST_F(CollectionTest, FindsBuyLevelsAtTheExactPrice) {
  constexpr std::string_view find = "Item_Stage_Collection_Normal", first = "Collection_Normal_1";
  Items::OnAddItemToInventory(find, 100 + 199);
  EXPECT_TRUE(Upgrade::Run(StageCollectionUpgrade, first));
  EXPECT_FALSE(Upgrade::Run(StageCollectionUpgrade, first));
  Items::OnAddItemToInventory(find, 1);
  EXPECT_TRUE(Upgrade::Run(StageCollectionUpgrade, first));
  EXPECT_EQ(Items::GetItemAmount(find), 0);
  EXPECT_EQ(StageCollectionUpgrade.GetLevel(first), 2);
  EXPECT_EQ(CollectionStageCheckSystem::GetFillAmount(2), 2.f / 2500);
  const double power = StatBattlePowerSystem::GetNormalBattlePower();
  StageCollectionUpgrade.SetLevel(first, 500);
  EXPECT_GT(StatBattlePowerSystem::GetNormalBattlePower(), power);
  EXPECT_EQ(Upgrade::Check(StageCollectionUpgrade, first), UpgradeState::AtMaximum);
}

TEST_F(CollectionTest, FindsAreShownForTheModesThatWereReached) {
  TapOn("StageInfoUI/Button_Collection");
  Run(0.5);
  const std::string next = "StageCollectionListUI/Button_Stage_Next", name = "StageCollectionListUI/Set_Stage_Name";
  const std::string easy = TextAt(name);
  TapOn(next);
  EXPECT_EQ(TextAt(name), easy);
  GetData::PlayerMainStageData().StageLevel = 501;
  TapOn(next);
  EXPECT_NE(TextAt(name), easy);
}

}  // namespace
}  // namespace Tovalen
