#include "item/ItemPack.h"

#include "common/CustomLog.h"
#include "common/words/GetWord.h"
#include "data/tables/ItemSTO.h"
#include "engine/Number.h"

namespace Tovalen {
namespace {

using Items = std::vector<ItemInventoryData>;

std::span<const ItemPackRowData> RowsOf(std::string_view packKey) {
  const std::vector<ItemPackRowData>* rows = ItemSTO::GetInstance().ItemPackDic.Find(packKey);
  return rows ? std::span(*rows) : std::span<const ItemPackRowData>();
}

// A blank key means that there is nothing to pay or to win; any other one without a pack is a fault of the tables.
const ItemPackRowData* FirstRow(std::string_view packKey, std::string_view fault) {
  if (GetWord::IsNullOrWhiteSpace(packKey)) return nullptr;
  if (const std::span<const ItemPackRowData> rows = RowsOf(packKey); !rows.empty()) return &rows.front();
  CustomLog::ErrorStop(std::string(fault) + std::string(packKey));
  return nullptr;
}

}  // namespace

std::vector<ItemInventoryStruct> ItemPackSystem::GetItemPackStructList(std::string_view packKey) {
  std::vector<ItemInventoryStruct> items;
  for (const ItemPackRowData& row : RowsOf(packKey)) items.push_back({row.Item_Key, row.Item_Amount, row.Sort_Index});
  return items;
}

std::vector<ItemInventoryStruct> ItemPackSystem::GetItemPackStructListBySort(std::string_view packKey) {
  std::vector<ItemInventoryStruct> items = GetItemPackStructList(packKey);
  std::ranges::stable_sort(items, {}, &ItemInventoryStruct::SortIndex);
  return items;
}

Items ItemPackSystem::GetItemPackList(std::string_view packKey) {
  Items items;
  for (const ItemInventoryStruct& item : GetItemPackStructListBySort(packKey)) {
    items.push_back({.ItemKey = item.ItemKey, .Amount = item.Amount});
  }
  return items;
}

Items ItemPackSystem::GetItemPackList(const std::vector<std::string>& packKeys) {
  Items items;
  for (const std::string& packKey : packKeys) std::ranges::move(GetItemPackList(packKey), std::back_inserter(items));
  return items;
}

Items ItemPackSystem::GetItemPackListPer(std::string_view packKey, double per) {
  Items items = GetItemPackList(packKey);
  ItemInventoryDataListMergeSystem::OnSetItemListToApplyPer(items, per);
  return items;
}

ItemInventoryData ItemPackSystem::GetFirstItemData(std::string_view packKey) {
  const ItemPackRowData* row = FirstRow(packKey, "GetFirstItemData Fault Key : ");
  return row ? ItemInventoryData{.ItemKey = row->Item_Key, .Amount = row->Item_Amount} : ItemInventoryData();
}

std::string ItemPackSystem::GetFirstItemKey(std::string_view packKey) {
  const ItemPackRowData* row = FirstRow(packKey, "GetFirstItemKey Fault Key : ");
  return row ? row->Item_Key : "";
}

int64_t ItemPackSystem::GetFirstItemAmount(std::string_view packKey) {
  const ItemPackRowData* row = FirstRow(packKey, "GetFirstItemAmount Fault Key : ");
  return row ? row->Item_Amount : 0;
}

void ItemMultipleSystem::OnMultipleMergeList(Items& items, int64_t count) {
  for (ItemInventoryData& item : items) item.Amount = SaturatingMultiply(item.Amount, count);
}

Items ItemInventoryDataListMergeSystem::GetMergeToUniqueList(const Items& items) {
  Items merged;
  for (const ItemInventoryData& item : items) {
    if (item.Amount == 0) continue;
    const auto same = std::ranges::find(merged, item.ItemKey, &ItemInventoryData::ItemKey);
    if (same == merged.end()) {
      merged.push_back({.ItemKey = item.ItemKey, .Amount = item.Amount});
    } else {
      same->Amount = SaturatingAdd(same->Amount, item.Amount);
    }
  }
  return merged;
}

void ItemInventoryDataListMergeSystem::OnSetItemListToApplyPer(Items& items, double per) {
  for (ItemInventoryData& item : items) item.Amount = ToInt64(static_cast<double>(item.Amount) * per);
}

}  // namespace Tovalen
