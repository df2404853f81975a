#include "item/ItemInventory.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/items/GetItemInfo.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/ItemSTO.h"
#include "engine/Number.h"
#include "item/ItemKinds.h"
#include "item/ItemManager.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

constexpr int64_t MostAtOnce = 100'000'000'000'000'000;

const ItemKind& KindOf(std::string_view itemKey) {
  return ItemManager::GetInstance().KindSys.GetKind(itemKey);
}

std::deque<std::string>& HighGradeItems() {
  return DataManager::GetInstance().ItemContainerUseData->ShowHighGradeItemQueueList;
}

int64_t UsableAmount(std::string_view itemKey) {
  const ItemKind& kind = KindOf(itemKey);
  if (!kind.Use) return 0;
  return kind.GetUsableAmount ? kind.GetUsableAmount(itemKey) : ItemInventoryRecordSystem::GetItemAmount(itemKey);
}

}  // namespace

void ItemAmounts::Add(std::string_view itemKey, int64_t amount) {
  if (amount < 1) return;
  const auto same = std::ranges::find(items, itemKey, &ItemInventoryStruct::ItemKey);
  if (same == items.end()) {
    items.push_back({std::string(itemKey), amount});
  } else {
    same->Amount = SaturatingAdd(same->Amount, amount);
  }
}

void ItemInventoryRecordSystem::OnAddItemToInventory(std::string_view itemKey, int64_t amount) {
  if (amount < 1) return;
  if (amount > MostAtOnce) {
    Alert::FlowNotice::Text(GetWord::Key("Lang_Item_Inventory_Notice_Max_Item_Name", {GetWord::ItemName(itemKey)}));
    ServerEventLogSystem::OnInventoryAddOverflow(itemKey, amount);
    amount = MostAtOnce;
  }
  if (const ItemKind& kind = KindOf(itemKey); kind.Add) return kind.Add(itemKey, amount);
  ItemKindSystem::TellMissing("give", itemKey);
}

void ItemInventoryRecordSystem::OnAddItemToInventory(const ItemAmounts& items) {
  for (const ItemInventoryStruct& item : items) OnAddItemToInventory(item.ItemKey, item.Amount);
}

void ItemInventoryRecordSystem::OnSetNewItemInventoryDataToItemInventory(std::string_view itemKey) {
  GetData::PlayerInventoryData().ItemInventoryDic.Add(itemKey, {.ItemKey = std::string(itemKey), .IsGet = true});
}

const ItemInventoryData* ItemInventoryRecordSystem::GetItemInventoryDataOrNull(std::string_view itemKey) {
  const ItemKind& kind = KindOf(itemKey);
  return kind.Find ? kind.Find(itemKey) : nullptr;
}

int64_t ItemInventoryRecordSystem::GetItemAmount(std::string_view itemKey) {
  const ItemInventoryData* item = GetItemInventoryDataOrNull(itemKey);
  return item ? item->Amount.Get() : 0;
}

int ItemInventoryRecordSystem::GetItemLevel(std::string_view itemKey) {
  const ItemInventoryData* item = GetItemInventoryDataOrNull(itemKey);
  return item ? item->Level.Get() : 0;
}

void ItemInventoryRecordSystem::OnConsumeItem(std::string_view itemKey, int64_t amount) {
  if (amount > 0 && UsableAmount(itemKey) >= amount) KindOf(itemKey).Use(itemKey, amount);
}

std::vector<ItemInventoryStruct> ItemInventoryRecordSystem::GetConsumeItemFromInventory() {
  std::vector<ItemInventoryStruct> items;
  for (const auto& [key, item] : GetData::PlayerInventoryData().ItemInventoryDic) {
    const ItemInfo* info = ItemSTO::GetInstance().ItemInfoDic.Find(key);
    if (!info || !info->Sort_Index || info->Item_Use_Type == ItemUseEnum::None) continue;
    if (item.IsGet && item.Amount > 0) items.push_back({key, item.Amount, info->Sort_Index});
  }
  std::ranges::stable_sort(items, {}, &ItemInventoryStruct::SortIndex);
  return items;
}

bool ItemUseInventorySystem::Pay(const ItemAmounts& price) {
  if (!ItemInventoryCheckSystem::IsEnoughItem(price)) return false;
  return std::ranges::all_of(price, [](const auto& item) { return OnUseItemFromInventory(item.ItemKey, item.Amount); });
}

bool ItemUseInventorySystem::OnUseItemFromInventory(std::string_view itemKey, int64_t amount) {
  const ItemKind& kind = KindOf(itemKey);
  if (amount >= 1 && kind.Use) return kind.Use(itemKey, amount);
  if (amount >= 1) {
    ItemKindSystem::TellMissing("use", itemKey);
  } else {
    CustomLog::ErrorStop("can't use " + std::to_string(amount) + " of " + std::string(itemKey));
  }
  return false;
}

void ItemUseInventorySystem::OnAllUseItemFromInventory(std::string_view itemKey) {
  if (ItemInventoryData* item = GetData::PlayerInventoryData().ItemInventoryDic.Find(itemKey)) item->Amount = 0;
}

bool ItemInventoryCheckSystem::IsEnoughItem(std::string_view itemKey, int64_t needAmount) {
  if (needAmount == 0) return true;
  if (!GetWord::IsNullOrWhiteSpace(itemKey)) return UsableAmount(itemKey) >= needAmount;
  CustomLog::ErrorStop("IsEnoughItem Fault Key : :" + std::string(itemKey));
  return false;
}

bool ItemInventoryCheckSystem::IsEnoughItem(const ItemAmounts& price) {
  return std::ranges::all_of(price, [](const auto& item) { return IsEnoughItem(item.ItemKey, item.Amount); });
}

ItemAmounts ItemInventoryCheckSystem::GetMissing(const ItemAmounts& price) {
  ItemAmounts missing;
  for (const ItemInventoryStruct& item : price) missing.Add(item.ItemKey, item.Amount - UsableAmount(item.ItemKey));
  return missing;
}

bool ItemInventoryCheckSystem::IsHaveItem(std::string_view itemKey) {
  if (!GetWord::IsNullOrWhiteSpace(itemKey)) return ItemInventoryRecordSystem::GetItemAmount(itemKey) > 0;
  CustomLog::ErrorStop("IsHaveItem Fault Key : " + std::string(itemKey));
  return false;
}

bool ItemInventoryCheckSystem::IsGetItem(std::string_view itemKey) {
  const ItemInventoryData* item = ItemInventoryRecordSystem::GetItemInventoryDataOrNull(itemKey);
  return item && item->IsGet;
}

void ItemAdPassSystem::OnCheckSetAdPass() {
  GetDataRealTime.IsAdPass = ItemInventoryCheckSystem::IsHaveItem("Item_Ad_Pass");
}

void ItemContainerRecordSystem::OnAddHighGradeItem(std::string_view itemKey) {
  HighGradeItems().emplace_back(itemKey);
}

std::string ItemContainerRecordSystem::GetHighGradeItemKey() {
  if (HighGradeItems().empty()) return "";
  std::string itemKey = std::move(HighGradeItems().front());
  HighGradeItems().pop_front();
  return itemKey;
}

void ItemContainerRecordSystem::OnClearHighGradeItemList() {
  HighGradeItems().clear();
}

bool ItemContainerRecordSystem::IsHaveHighGradeItemList() {
  return !HighGradeItems().empty();
}

}  // namespace Tovalen
