// Lists of items: the packs in which tables write rewards and costs, and what can be made of a list. Every list that
// comes from here is the caller's own.
#pragma once

#include "data/records/ItemRecords.h"

namespace Tovalen {

// A pack without rows, or a key without a pack, gives an empty list. The first item is that of the table's first row.
struct ItemPackSystem {
  static std::vector<ItemInventoryData> GetItemPackList(std::string_view packKey);  // by sort index
  static std::vector<ItemInventoryData> GetItemPackList(const std::vector<std::string>& packKeys);
  static std::vector<ItemInventoryData> GetItemPackListPer(std::string_view packKey, double per);
  static std::vector<ItemInventoryStruct> GetItemPackStructList(std::string_view packKey);  // as in the table
  static std::vector<ItemInventoryStruct> GetItemPackStructListBySort(std::string_view packKey);

  static ItemInventoryData GetFirstItemData(std::string_view packKey);
  static std::string GetFirstItemKey(std::string_view packKey);
  static int64_t GetFirstItemAmount(std::string_view packKey);
};

// Lists of items in other shapes.
struct ItemDataConverterSystem {
  // "A,5/B,120/", for records.
  static std::string GetItemListToStr(const auto& items) {
    std::string text;
    for (const auto& item : items) text += item.ItemKey + "," + std::to_string(int64_t(item.Amount)) + "/";
    return text;
  }
};

// Multiplies a list.
struct ItemMultipleSystem {
  static void OnMultipleMergeList(std::vector<ItemInventoryData>& items, int64_t count);
};

// Each item once.
struct ItemInventoryDataListMergeSystem {
  // Each item once with all of its amount, in the order of first appearance; amounts of 0 are left out.
  static std::vector<ItemInventoryData> GetMergeToUniqueList(const std::vector<ItemInventoryData>& items);
  static void OnSetItemListToApplyPer(std::vector<ItemInventoryData>& items, double per);
};

}  // namespace Tovalen
