// What the player owns, whatever kind it is of: what is there, what comes in, what is spent.
//
//   ItemInventoryRecordSystem::OnAddItemToInventory("Item_Gold", 100);
//   const int64_t gold = ItemInventoryRecordSystem::GetItemAmount("Item_Gold");
//   if (!ItemUseInventorySystem::Pay(price)) return;
//
// These change items and nothing else. What the player does with them goes through ItemTransaction.
#pragma once

#include "item/ItemAmounts.h"

namespace Tovalen {

// Gives, and finds what is owned.
struct ItemInventoryRecordSystem {
  // Amounts below 1 do nothing. One call gives 10^17 at most, and an inventory holds what 64 bits can.
  static void OnAddItemToInventory(std::string_view itemKey, int64_t amount);
  static void OnAddItemToInventory(const ItemAmounts& items);

  // For screens that watch an amount: the row exists from now on.
  static void OnSetNewItemInventoryDataToItemInventory(std::string_view itemKey);

  static const ItemInventoryData* GetItemInventoryDataOrNull(std::string_view itemKey);
  static int64_t GetItemAmount(std::string_view itemKey);
  static int GetItemLevel(std::string_view itemKey);

  // Spends what was checked before. Nothing is said when there isn't enough.
  static void OnConsumeItem(std::string_view itemKey, int64_t amount);

  // What the bag shows, by the Sort_Index of the table; also what can't be used there.
  static std::vector<ItemInventoryStruct> GetConsumeItemFromInventory();
};

struct ItemUseInventorySystem {
  // Takes the whole price, or takes nothing and answers false. Nothing is said then.
  static bool Pay(const ItemAmounts& price);

  // The same for one item; the player is told when there isn't enough.
  static bool OnUseItemFromInventory(std::string_view itemKey, int64_t amount);

  static void OnAllUseItemFromInventory(std::string_view itemKey);  // leaves 0
};

struct ItemInventoryCheckSystem {
  // May so many be spent?
  static bool IsEnoughItem(std::string_view itemKey, int64_t needAmount);
  static bool IsEnoughItem(const ItemAmounts& price);
  static ItemAmounts GetMissing(const ItemAmounts& price);  // blank: there is enough

  static bool IsHaveItem(std::string_view itemKey);
  static bool IsGetItem(std::string_view itemKey);  // now or ever before
};

// Who holds the ad pass is spared all films. Gaining it is noticed by itself.
struct ItemAdPassSystem {
  static void OnCheckSetAdPass();
};

// High-grade items that were just won wait here, the oldest first, until the player is shown them.
struct ItemContainerRecordSystem {
  static void OnAddHighGradeItem(std::string_view itemKey);
  static std::string GetHighGradeItemKey();  // takes it out; empty when none waits
  static void OnClearHighGradeItemList();
  static bool IsHaveHighGradeItemList();
};

}  // namespace Tovalen
