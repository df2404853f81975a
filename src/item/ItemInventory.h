// The way of every reward and every cost, whatever kind the item is of: check, then spend, then give.
//
//   ItemManager& item = ItemManager::GetInstance();
//   if (!ItemInventoryCheckSystem::IsEnoughItem(price)) return;
//   ItemUseInventorySystem::OnUseItemFromInventory(price);
//   ItemInventoryRecordSystem::OnAddItemToInventory(rewards);
//
// Reports to quests, logs and saves are up to the caller.
#pragma once

#include "data/records/ItemRecords.h"

namespace Tovalen {

// What has a key and an amount: ItemInventoryData, ItemInventoryStruct.
template <class T>
concept ItemAndAmount = requires(const T& item) {
  std::string_view(item.ItemKey);
  int64_t(item.Amount);
};

struct ItemInventoryRecordSystem {
  // Amounts below 1 do nothing. One call gives 10^17 at most, and an inventory holds what 64 bits can.
  static void OnAddItemToInventory(std::string_view itemKey, int64_t amount);
  static void OnAddItemToInventory(const ItemAndAmount auto& item) { OnAddItemToInventory(item.ItemKey, item.Amount); }
  static void OnAddItemToInventory(const std::vector<std::string>& itemKeys) {
    for (const std::string& itemKey : itemKeys) OnAddItemToInventory(itemKey, 1);
  }
  template <ItemAndAmount Item>
  static void OnAddItemToInventory(const std::vector<Item>& items) {
    for (const Item& item : items) OnAddItemToInventory(item);
  }

  // For screens that watch an amount: the row exists from now on.
  static void OnSetNewItemInventoryDataToItemInventory(std::string_view itemKey);

  static ItemInventoryData* GetItemInventoryDataOrNull(std::string_view itemKey);
  static int64_t GetItemAmount(std::string_view itemKey);
  static int GetItemLevel(std::string_view itemKey);

  // Spends what was checked before. Nothing is said when there isn't enough.
  static void OnConsumeItem(std::string_view itemKey, int64_t amount);

  // What can be used from the bag, in the order of the table.
  static std::vector<ItemInventoryStruct> GetConsumeItemFromInventory();
};

struct ItemUseInventorySystem {
  static void OnUseItemFromInventory(std::string_view itemKey, int64_t amount);
  static void OnUseItemFromInventory(const ItemAndAmount auto& item) {
    OnUseItemFromInventory(item.ItemKey, item.Amount);
  }
  template <ItemAndAmount Item>
  static void OnUseItemFromInventory(const std::vector<Item>& items) {
    for (const Item& item : items) OnUseItemFromInventory(item);
  }

  static void OnAllUseItemFromInventory(std::string_view itemKey);  // leaves 0
};

struct ItemInventoryCheckSystem {
  static bool IsEnoughItem(std::string_view itemKey, int64_t needAmount);
  static bool IsEnoughItem(const ItemAndAmount auto& item) { return IsEnoughItem(item.ItemKey, item.Amount); }
  template <ItemAndAmount Item>
  static bool IsEnoughItem(const std::vector<Item>& items) {
    return std::ranges::all_of(items, [](const Item& item) { return IsEnoughItem(item); });
  }

  static bool IsHaveItem(std::string_view itemKey);
  static bool IsGetItem(std::string_view itemKey);  // now or ever before
  static bool IsHaveRowRecordInItemInventory(std::string_view itemKey);
};

// High-grade items that were just won wait here, the oldest first, until the player is shown them.
struct ItemContainerRecordSystem {
  static void OnAddHighGradeItem(std::string_view itemKey);
  static std::string GetHighGradeItemKey();  // takes it out; empty when none waits
  static void OnClearHighGradeItemList();
  static bool IsHaveHighGradeItemList();
};

}  // namespace Tovalen
