#include "item/ItemKinds.h"

#include "common/CustomLog.h"
#include "common/items/GetItemInfo.h"
#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/records/InventoryRecords.h"
#include "engine/Number.h"

namespace Tovalen {
namespace {

Dic<std::string, ItemInventoryData>& Rows(const CountedItems& items) {
  return GetData::PlayerInventoryData().*items.Inventory;
}

void Add(const CountedItems& items, std::string_view itemKey, int64_t amount) {
  ItemInventoryData* row = Rows(items).Find(itemKey);
  if (!row) {
    row = &Rows(items)[itemKey];
    row->ItemKey = itemKey;
  }
  row->Amount = SaturatingAdd(row->Amount, amount);
  if (row->IsGet) return;
  row->IsGet = true;
  row->Level = std::max<int>(row->Level, items.FirstLevel);
  if (items.OnFirstGain) items.OnFirstGain(itemKey);
}

bool UseCounted(const CountedItems& items, std::string_view itemKey, int64_t amount) {
  ItemInventoryData* row = Rows(items).Find(itemKey);
  if (!row) {
    CustomLog::ErrorStop(std::string(items.UseName) + " Fault Key itemKey : " + std::string(itemKey));
    return false;
  }
  if (row->Amount < amount) {
    Alert::FlowNotice::Key("Lang_Ability_Inventory_UI_Not_Enough_Item");
    return false;
  }
  row->Amount -= amount;
  return true;
}

}  // namespace

CountedItems::operator ItemKind() const {
  return {
      .Add = [items = *this](std::string_view itemKey, int64_t amount) { Tovalen::Add(items, itemKey, amount); },
      .Find = [items = *this](std::string_view itemKey) { return Rows(items).Find(itemKey); },
      .Use = [items = *this](std::string_view itemKey, int64_t amount) { return UseCounted(items, itemKey, amount); }};
}

void ItemKindSystem::OnAddKind(std::initializer_list<ItemTypeEnum> types, const ItemKind& kind) {
  for (const ItemTypeEnum type : types) kinds[type] = kind;
}

const ItemKind& ItemKindSystem::GetKind(std::string_view itemKey) const {
  static const ItemKind none;
  const ItemKind* kind = kinds.Find(GetItemType::Get(itemKey));
  return kind ? *kind : none;
}

void ItemKindSystem::TellMissing(std::string_view action, std::string_view itemKey) {
  const ItemTypeEnum type = GetItemType::Get(itemKey);
  const std::string reason = type == ItemTypeEnum::None
                                 ? "ItemSTO has no such item"
                                 : "no OnAddKind says how for " + std::string(NameOf(type)) + " (item/ItemKinds.h)";
  CustomLog::ErrorStop("can't " + std::string(action) + ' ' + std::string(itemKey) + ": " + reason);
}

}  // namespace Tovalen
