#include "GameFixture.h"
#include "common/hub/UpdateManager.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/EditTable.h"
#include "data/tables/EquipmentSTO.h"
#include "equipment/Equipment.h"
#include "equipment/ui/EquipmentInventoryUI.h"
#include "item/ItemInventory.h"
#include "progress/QuestTracker.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;
using enum ItemTypeEnum;

class EquipmentTest : public GameFixture {
 protected:
  EquipmentTest() {
    Start();
    StartPlaying();
  }

  static ItemInventoryData& Row(std::string_view itemKey) {
    return GetData::PlayerInventoryData().EquipmentInventoryDic.at(itemKey);
  }
  static std::string Worn(ItemTypeEnum kind) { return EquipmentInventoryRecordSystem::GetEquipEquipmentItemKey(kind); }
};

TEST_F(EquipmentTest, MergesClimbTheLadder) {
  const int64_t need = EquipmentInfoSystem::GetEquipmentInfo("Item_Weapon_01").Merge_Need_Amount;
  Row("Item_Weapon_01").Amount = need * need + 2;
  Row("Item_Weapon_20").Amount = need;  // the top has no next
  Row("Item_Weapon_20").IsGet = true;
  Row("Item_Weapon_10").Amount = need;
  Row("Item_Weapon_10").IsGet = Row("Item_Weapon_10").IsLock = true;

  const ItemAmounts made = EquipmentMergeSystem::OnBatchMerge(Weapon);
  EXPECT_EQ(std::ranges::distance(made), 1);
  EXPECT_EQ(Items::GetItemAmount("Item_Weapon_01"), 2);
  EXPECT_EQ(Items::GetItemAmount("Item_Weapon_02"), 0);
  EXPECT_EQ(Items::GetItemAmount("Item_Weapon_03"), 1);
  EXPECT_TRUE(Row("Item_Weapon_02").IsGet);
  EXPECT_EQ(QuestAccumulateRecordSystem::GetAccumulateData(QuestConditionTargetEnum::Merge_Equip_Count), need + 1);
  EXPECT_FALSE(EquipmentMergeSystem::IsPossibleMergeEvenOne(Weapon));
  EXPECT_TRUE(EquipmentMergeSystem::OnBatchMerge(Weapon).empty());
}

TEST_F(EquipmentTest, TheBestIsWorn) {
  EXPECT_FALSE(EquipmentEquipSystem::OnBatchEquip());
  EXPECT_FALSE(EquipmentEquipSystem::OnEquip("Item_Ring_05"));  // not owned
  EXPECT_FALSE(EquipmentEquipSystem::OnEquip(""));
  EXPECT_EQ(Worn(Ring), "Item_Ring_01");

  Items::OnAddItemToInventory({{"Item_Ring_02", 1}, {"Item_Weapon_02", 1}});
  EditTable<EquipmentSTO> table;  // a good level beats the next piece
  table->WeaponDic.Find("Item_Weapon_01")->Upgrade_Max_Level = Row("Item_Weapon_01").Level = 100;
  UpdateBattleDataUpdateSystem& strength = UpdateManager::GetInstance().BattleDataUpdateSys;
  strength.TakeRequest();
  EXPECT_TRUE(EquipmentEquipSystem::OnBatchEquip());
  EXPECT_TRUE(strength.TakeRequest());
  EXPECT_EQ(Worn(Ring), "Item_Ring_02");
  EXPECT_EQ(Worn(Weapon), "Item_Weapon_01");
}

TEST_F(EquipmentTest, APlayerMakesTheHeroStronger) {
  Items::OnAddItemToInventory({{"Item_Weapon_01", 5}, {"Item_Enchant_Stone", 25}});
  EquipmentInventoryUIMgr->OnOpenUI();
  Run(0.5);
  const std::string screen = "EquipmentInventoryUI/";
  TapOn(screen + "Button_Batch_Merge_Equipment");
  TapOn("RevealUI/Skip_Button");
  TapOn("RevealUI/Close_Button");
  TapOn(screen + "Button_Recommend_Equip");
  EXPECT_EQ(Worn(Weapon), "Item_Weapon_02");
  TapOn(screen + "Button_Recommend_Equip");
  EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), GetWord::Key("Lang_Equipment_Inventory_UI_Alert_Nothing_Better"));
  TapOn(screen + "Button_Batch_Merge_Equipment");
  EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), GetWord::Key("Lang_Equipment_Inventory_UI_Batch_Merge_None"));
  TapOn(screen + "Upgrade_Button");  // 13 stones
  EXPECT_EQ(Row("Item_Weapon_02").Level, 2);
  TapOn(screen + "Upgrade_Button");  // would cost 26
  EXPECT_EQ(Row("Item_Weapon_02").Level, 2);
  EXPECT_EQ(Items::GetItemAmount("Item_Enchant_Stone"), 12);
  EXPECT_TRUE(IsShown("FlowNoticeUI"));

  TapOn(screen + "Slot_Chosen/Item_Button");
  Run(0.5);
  TapOn("EquipEnchantUI/Left_Tab_Enchant_Button");
  TapOn("EquipEnchantUI/Equip_Button");
  EXPECT_EQ(Worn(Weapon), "Item_Weapon_01");
  Run(0.5);
  EXPECT_FALSE(IsShown("EquipEnchantUI"));
}

TEST_F(EquipmentTest, WhatCanBeOpenedLiesFirstInTheBag) {
  Items::OnAddItemToInventory({{"Item_Gold", 5}, {"Item_Dragon_Egg_Fire", 1}});
  EquipmentInventoryUIMgr->OnOpenUI();
  Run(0.5);
  TapOn("EquipmentInventoryUI/Tab_Button_Inventory");
  Run(0.5);
  EXPECT_TRUE(IsShown("EquipmentInventoryUI/Slot_Content_Inventory/ItemSlot[0]/Get_Dot"));
  EXPECT_FALSE(IsShown("EquipmentInventoryUI/Slot_Content_Inventory/ItemSlot[1]/Get_Dot"));
}

}  // namespace
}  // namespace Tovalen
