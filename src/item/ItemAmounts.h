// Prices and rewards: items and how many of each, however they were named.
#pragma once

#include "data/records/ItemRecords.h"

namespace Tovalen {

// What has a key and an amount: ItemInventoryData, ItemInventoryStruct.
template <class T>
concept ItemAndAmount = requires(const T& item) {
  std::string_view(item.ItemKey);
  int64_t(item.Amount);
};

// A price or a reward, made of whatever names it: {"Item_Gold", 60}, a list of items, a list of keys. Each item stands in
// it once, with all of its amount; what is below 1 isn't there.
class ItemAmounts {
 public:
  ItemAmounts() = default;
  ItemAmounts(std::string_view itemKey, int64_t amount) { Add(itemKey, amount); }
  ItemAmounts(const ItemAndAmount auto& item) { Add(item.ItemKey, item.Amount); }
  ItemAmounts(std::initializer_list<ItemInventoryStruct> items) { AddAll(items); }
  template <ItemAndAmount Item>
  ItemAmounts(const std::vector<Item>& items) {
    AddAll(items);
  }
  ItemAmounts(const std::vector<std::string>& itemKeys) {
    for (const std::string& itemKey : itemKeys) Add(itemKey, 1);
  }

  void Add(std::string_view itemKey, int64_t amount);

  bool empty() const { return items.empty(); }
  auto begin() const { return items.begin(); }
  auto end() const { return items.end(); }

 private:
  void AddAll(const auto& all) {
    for (const auto& item : all) Add(item.ItemKey, item.Amount);
  }

  std::vector<ItemInventoryStruct> items;  // in the order in which they were named
};

}  // namespace Tovalen
