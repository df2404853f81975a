#include "data/DataManager.h"
#include "data/PlayerFixture.h"
#include "data/enums/QuestEnums.h"
#include "data/records/InventoryRecords.h"
#include "data/records/SaveLoadContainerData.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "item/ItemTransaction.h"

namespace Tovalen {
namespace {

// A player with 100 gold, a box, and three helmets, one of which is worn.
class ItemTransactionTest : public PlayerFixture {
 protected:
  ItemTransactionTest() {
    tables.Write("ItemSTO.json", R"({"ItemInfoDic": {
      "Gold": {"Item_Type": "Inventory"},
      "Box": {"Item_Type": "RandomBox"},
      "Ore": {"Item_Type": "Material"},
      "Helmet": {"Item_Type": "PartnerHelmet"}}})");
    ItemManager& item = ItemManager::GetInstance();
    item.OnInit();
    // Kept piece by piece, as partner gear is.
    item.KindSys.OnAddKind(
        {ItemTypeEnum::PartnerHelmet},
        {.Add = [this](std::string_view, int64_t amount) { helmets.resize(helmets.size() + size_t(amount)); },
         .Find =
             [this](std::string_view itemKey) {
               shown = {.ItemKey = std::string(itemKey), .IsGet = true, .Amount = std::ssize(helmets)};
               return &shown;
             },
         .Use =
             [this](std::string_view, int64_t amount) {
               std::erase_if(helmets, [&](bool isWorn) { return !isWorn && amount-- > 0; });
               return true;
             },
         .GetUsableAmount = [this](std::string_view) { return std::ranges::count(helmets, false); }});
    ItemInventoryRecordSystem::OnAddItemToInventory({{"Gold", 100}, {"Box", 1}, {"Helmet", 3}});
    helmets[0] = true;
  }

  static std::vector<int64_t> Owned() {
    using Items = ItemInventoryRecordSystem;
    return {Items::GetItemAmount("Gold"), Items::GetItemAmount("Box"), Items::GetItemAmount("Helmet")};
  }

  std::vector<bool> helmets;  // is it worn?
  ItemInventoryData shown;
};

TEST_F(ItemTransactionTest, APriceIsPaidWholeOrNotAtAll) {
  const std::vector<int64_t> all = {100, 1, 3};
  struct Case {
    ItemAmounts Price;
    std::vector<int64_t> Left;
  };
  for (const Case& one : {Case{{{"Gold", 60}, {"Gold", 60}}, all}, Case{{{"Gold", 60}, {"Box", 2}}, all},
                          Case{{{"Gold", 60}, {"Helmet", 3}}, all}, Case{{{"Gold", INT64_MAX}, {"Gold", 9}}, all},
                          Case{{{"Gold", 60}, {"Nothing", 1}}, all}, Case{{}, all},
                          Case{{{"Gold", 60}, {"Helmet", 2}, {"Gold", 40}}, {0, 1, 1}}}) {
    const bool canPay = ItemInventoryCheckSystem::IsEnoughItem(one.Price);
    EXPECT_EQ(ItemUseInventorySystem::Pay(one.Price), canPay);
    EXPECT_EQ(canPay, one.Price.empty() || one.Left != all);
    EXPECT_EQ(Owned(), one.Left);
  }
}

TEST_F(ItemTransactionTest, GivesForThePriceOrLeavesAllAsItWas) {
  using enum QuestConditionTargetEnum;
  const SaveLoadContainerData& saves = *DataManager::GetInstance().SaveLoadContainerUseData;
  int changes = 0;
  const auto open = [&](const ItemAmounts& price, const ItemAmounts& gains) {
    return ItemTransaction{
        .Price = price, .Gains = gains, .Quests = {{Treasurebox_Open_Count, 1}}, .Show = [&] { ++changes; }}
        .Run();
  };
  EXPECT_FALSE(open({"Box", 2}, {"Gold", 5}));  // too few
  EXPECT_FALSE(open({"Box", 1}, {{"Gold", 5}, {"Ore", 1}}));  // nobody can own ore
  EXPECT_FALSE(open({"Box", 1}, {}));
  EXPECT_EQ(Owned(), (std::vector<int64_t>{100, 1, 3}));
  EXPECT_EQ(changes, 0);
  EXPECT_FALSE(saves.IsNeedClientPlayerDataSave);

  EXPECT_TRUE(open({"Box", 1}, {{"Gold", 5}, {"Gold", 5}}));
  EXPECT_EQ(Owned(), (std::vector<int64_t>{110, 0, 3}));
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(QuestAccumulateRecordSystem::GetAccumulateData(Treasurebox_Open_Count), 1);
  EXPECT_TRUE(saves.IsNeedClientPlayerDataSave);
}

}  // namespace
}  // namespace Tovalen
