#include "GameFixture.h"
#include "data/PlayerFixture.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "item/ItemUse.h"

namespace Tovalen {
namespace {

TEST_F(PlayerFixture, ItemsAreUsedForWhatIsInThem) {
  tables.Write("ItemSTO.json", R"({
    "ItemInfoDic": {
      "Gold": {"Item_Type": "Inventory"}, "Gem": {"Item_Type": "Inventory"}, "Scrap": {"Item_Type": "Inventory"},
      "Box": {"Item_Type": "RandomBox"}, "Hollow": {"Item_Type": "RandomBox"}, "Wish": {"Item_Type": "ChoiceBox"},
      "Basket": {"Item_Type": "Bundle"}, "Shell": {"Item_Type": "PieceBox"}},
    "ItemRandomBoxInfoDic": {"Box": {"Box_Group_Key": "Box"}, "Hollow": {"Box_Group_Key": "Hollow"}},
    "ItemRandomBoxList": [
      {"Random_Box_Group_Key": "Box", "Result_Item_Key": "Gold", "Result_Item_Amount": 7, "Drop_Rate": 1},
      {"Random_Box_Group_Key": "Box", "Result_Item_Key": "Gem", "Result_Item_Amount": 1, "Drop_Rate": 0}],
    "ItemChoiceBoxInfoDic": {"Wish": {"Box_Group_Key": "Wish"}},
    "ItemChoiceBoxRewardInfoDic": {
      "Rich": {"Box_Group_Key": "Wish", "Result_Item_Key": "Gold", "Result_Item_Amount": 50},
      "Shiny": {"Box_Group_Key": "Wish", "Result_Item_Key": "Gem", "Result_Item_Amount": 2},
      "Other": {"Box_Group_Key": "Else", "Result_Item_Key": "Gem", "Result_Item_Amount": 99}},
    "ItemBundleInfoDic": {"Basket": {"Item_Pack_Key": "Basket"}},
    "ItemPackList": [
      {"Pack_Key": "Basket", "Item_Key": "Gold", "Sort_Index": 1, "Item_Amount": 10},
      {"Pack_Key": "Basket", "Item_Key": "Gem", "Sort_Index": 2, "Item_Amount": 1}],
    "ItemPieceInfoDic": {"Scrap": {"Need_Item_Amount": 10, "Result_Item_Key": "Gem", "Result_Amount": 2}},
    "ItemPieceBoxInfoDic": {"Shell": {"Need_Item_Amount": 10}},
    "ItemPieceBoxList": [
      {"Piece_Gacha_Item_Key": "Shell", "Result_Item_Key": "Gold", "Result_Item_Amount": 3, "Drop_Rate": 1}]})");
  ItemManager::GetInstance().OnInit();
  using Items = ItemInventoryRecordSystem;

  struct Case {
    std::string_view Item;
    int64_t Owned, Times;
    std::string_view Chosen;
    int64_t Left, Gold, Gems;
  };
  for (const Case& one : {
           Case{"Box", 5, 3, "", 2, 21, 0},
           Case{"Box", 1500, 1500, "", 501, 6993, 0},  // 999 at once are the most
           Case{"Box", 5, 0, "", 5, 0, 0},
           Case{"Hollow", 5, 1, "", 5, 0, 0},
           Case{"Wish", 3, 2, "Shiny", 1, 0, 4},
           Case{"Wish", 3, 2, "", 3, 0, 0},
           Case{"Wish", 3, 2, "Other", 3, 0, 0},
           Case{"Basket", 3, 3, "", 0, 30, 3},
           Case{"Scrap", 25, 9, "", 5, 0, 4},
           Case{"Scrap", 9, 1, "", 9, 0, 0},
           Case{"Shell", 25, 2, "", 5, 6, 0},
           Case{"Gold", 5, 1, "", 5, 5, 0},
       }) {
    for (const std::string_view key : std::initializer_list<std::string_view>{"Gold", "Gem", "Scrap", one.Item}) {
      ItemUseInventorySystem::OnAllUseItemFromInventory(key);
    }
    Items::OnAddItemToInventory(one.Item, one.Owned);
    EXPECT_EQ(ItemUseSystem::OnUse(one.Item, one.Times, one.Chosen), one.Left != one.Owned) << one.Item;
    EXPECT_EQ(Items::GetItemAmount(one.Item), one.Left) << one.Item;
    EXPECT_EQ(Items::GetItemAmount("Gold"), one.Gold) << one.Item;
    EXPECT_EQ(Items::GetItemAmount("Gem"), one.Gems) << one.Item;
  }
}

TEST_F(GameFixture, GearOfPartnersStaysWrappedWhileTheirBagIsFull) {
  Start();
  StartPlaying();
  using Items = ItemInventoryRecordSystem;
  const std::string gift = "Item_Random_Box_Partner_Gear_Grade_1";
  Items::OnAddItemToInventory({{gift, 2}, {"Item_Partner_Armor_01", 199}});
  EXPECT_TRUE(ItemUseSystem::OnUse(gift, 1));
  EXPECT_FALSE(ItemUseSystem::OnUse(gift, 1));
  EXPECT_EQ(Items::GetItemAmount(gift), 1);
}

}  // namespace
}  // namespace Tovalen
