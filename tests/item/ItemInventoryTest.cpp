#include "data/PlayerFixture.h"
#include "data/records/InventoryRecords.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "item/ItemPack.h"
#include "skill/SkillManager.h"

namespace Tovalen {
namespace {

using Add = ItemInventoryRecordSystem;
using Use = ItemUseInventorySystem;
using Check = ItemInventoryCheckSystem;

class ItemInventoryTest : public PlayerFixture {
 protected:
  ItemInventoryTest() {
    ItemManager::GetInstance().OnInit();
    SkillManager::GetInstance().OnInit();
    log.Lines.clear();
    tables.Write("ItemSTO.json", R"({"ItemInfoDic": {
      "Gold": {"Item_Type": "Inventory"},
      "Ore": {"Item_Type": "Material"},
      "Skill": {"Item_Type": "ActiveSkill"},
      "Sword": {"Item_Type": "Weapon", "Grade": 7},
      "Box": {"Item_Type": "RandomBox", "Item_Use_Type": "Consume", "Sort_Index": 2},
      "Key": {"Item_Type": "Inventory", "Item_Use_Type": "Show", "Sort_Index": 1}}})");
  }
};

TEST_F(ItemInventoryTest, GivesAndSpendsWholeAmounts) {
  Add::OnAddItemToInventory("Gold", 3);
  Add::OnAddItemToInventory("Gold", 0);
  Add::OnAddItemToInventory("Gold", -1);
  Use::OnUseItemFromInventory("Gold", 5);
  Add::OnConsumeItem("Gold", 5);
  EXPECT_EQ(Add::GetItemAmount("Gold"), 3);
  Add::OnConsumeItem("Gold", 1);
  Use::OnUseItemFromInventory("Gold", 2);
  EXPECT_EQ(Add::GetItemAmount("Gold"), 0);
  EXPECT_TRUE(Check::IsGetItem("Gold"));
  EXPECT_FALSE(Check::IsHaveItem("Gold"));

  Add::OnAddItemToInventory(std::vector<std::string>{"Gold", "Skill", "Gold"});
  EXPECT_EQ(Add::GetItemAmount("Gold"), 2);
  EXPECT_EQ(Add::GetItemLevel("Skill"), 1);
}

TEST_F(ItemInventoryTest, HoldsNoMoreThanItCan) {
  constexpr int64_t most = 100'000'000'000'000'000;
  Add::OnAddItemToInventory("Gold", most);
  EXPECT_TRUE(log.Lines.empty());
  Add::OnAddItemToInventory("Gold", most + 1);
  EXPECT_EQ(log.Lines.size(), 1u);  // the notice
  EXPECT_EQ(online.CallLog, std::vector<std::string>{"WritePlayerEvent Inventory_Event"});
  EXPECT_EQ(Add::GetItemAmount("Gold"), 2 * most);
  for (int i = 0; i < 100; ++i) Add::OnAddItemToInventory("Gold", most);
  EXPECT_EQ(Add::GetItemAmount("Gold"), INT64_MAX);
}

TEST_F(ItemInventoryTest, TellsWhatCannotBe) {
  Add::OnAddItemToInventory("Ore", 1);
  Add::OnAddItemToInventory("Nothing", 1);
  Use::OnUseItemFromInventory("Gold", 0);
  Use::OnUseItemFromInventory("Gold", 1);
  Use::OnUseItemFromInventory("Nothing", 1);
  EXPECT_FALSE(Check::IsEnoughItem("", 5));
  const std::vector<std::string> expected = {
      "error: can't give Ore: no OnAddKind says how for Material (item/ItemKinds.h)",
      "error: can't give Nothing: ItemSTO has no such item",
      "error: can't use 0 of Gold",
      "error: Use Item Fault Key itemKey : Gold",
      "error: can't use Nothing: ItemSTO has no such item",
      "error: IsEnoughItem Fault Key : :"};
  EXPECT_EQ(log.Lines, expected);
  EXPECT_TRUE(Check::IsEnoughItem("", 0));
}

TEST_F(ItemInventoryTest, ShowsNewHighGradeEquipmentOnce) {
  GetData::PlayerInventoryData().EquipmentInventoryDic["Sword"].Level = 1;
  Add::OnAddItemToInventory("Sword", 5);
  Add::OnAddItemToInventory("Sword", 5);
  EXPECT_EQ(Add::GetItemAmount("Sword"), 10);
  EXPECT_EQ(ItemContainerRecordSystem::GetHighGradeItemKey(), "Sword");
  EXPECT_EQ(ItemContainerRecordSystem::GetHighGradeItemKey(), "");
}

TEST_F(ItemInventoryTest, ListsWhatCanBeUsed) {
  Add::OnAddItemToInventory(std::vector<std::string>{"Gold", "Box", "Key"});
  Add::OnSetNewItemInventoryDataToItemInventory("Gold");
  const std::vector<ItemInventoryStruct> items = Add::GetConsumeItemFromInventory();
  ASSERT_EQ(items.size(), 2u);
  EXPECT_EQ(items[0].ItemKey, "Key");
  EXPECT_EQ(items[1].ItemKey, "Box");
}

TEST_F(ItemInventoryTest, PacksAreSortedAndMerged) {
  tables.Write("ItemSTO.json", R"({"ItemPackList": [
    {"Pack_Key": "P", "Item_Key": "A", "Sort_Index": 3, "Item_Amount": 2},
    {"Pack_Key": "P", "Item_Key": "B", "Sort_Index": 1},
    {"Pack_Key": "P", "Item_Key": "A", "Sort_Index": 2, "Item_Amount": 7}]})");
  using Text = ItemDataConverterSystem;
  EXPECT_EQ(Text::GetItemListToStr(ItemPackSystem::GetItemPackList("P")), "B,0/A,7/A,2/");
  EXPECT_EQ(ItemPackSystem::GetItemPackStructList("P")[0].SortIndex, 3);
  EXPECT_EQ(ItemPackSystem::GetFirstItemAmount("P"), 2);
  EXPECT_TRUE(ItemPackSystem::GetItemPackList("").empty());
  const auto half = ItemPackSystem::GetItemPackListPer("P", 0.5);
  EXPECT_EQ(Text::GetItemListToStr(ItemInventoryDataListMergeSystem::GetMergeToUniqueList(half)), "A,4/");
}

}  // namespace
}  // namespace Tovalen
