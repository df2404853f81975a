#include "data/tables/CheckTables.h"
#include "data/tables/ItemSTO.h"
#include "data/tables/TableFile.h"
#include "data/tables/TreasureBoxSTO.h"

namespace Tovalen {
namespace {

// What no table gives, and who does.
constexpr std::pair<std::string_view, std::string_view> GivenOtherwise[] = {
    {"Item_Stat_Point", "each level of the hero"},
    {"Item_Mastery_Point", "each level of the adventure"},
};

bool HasOneOf(std::string_view column, std::initializer_list<std::string_view> words) {
  return std::ranges::any_of(words, [&](std::string_view word) { return column.find(word) != column.npos; });
}

enum class Role : uint8_t { Price, Source, Neither };

// Columns say in their names what their goods are for.
Role RoleOf(std::string_view column) {
  if (HasOneOf(column,
               {"Need", "Price_Item", "Open_Slot_Item", "Ticket", "Use_Item", "Level_Up_Item", "Recipe", "Material"}))
    return Role::Price;
  const bool isRow = column == "Key";
  return isRow || HasOneOf(column, {"Quick_Link", "Collection_Item", "Monitor"}) ? Role::Neither : Role::Source;
}

// What the bag or the window of the treasure boxes opens. All else of these kinds would lie there, unseen or shut.
bool IsBoxWithoutKey(std::string_view item) {
  const ItemSTO& items = ItemSTO::GetInstance();
  const ItemInfo* info = items.ItemInfoDic.Find(item);
  if (!info) return false;
  switch (info->Item_Type) {
    case ItemTypeEnum::RandomBox:
      return !items.ItemRandomBoxInfoDic.Contains(item) &&
             !TreasureBoxSTO::GetInstance().TreasureBoxStageInfoDic.Contains(item);
    case ItemTypeEnum::ChoiceBox:
      return !items.ItemChoiceBoxInfoDic.Contains(item);
    case ItemTypeEnum::PieceBox:
      return !items.ItemPieceBoxInfoDic.Contains(item);
    case ItemTypeEnum::Bundle:
      return !items.ItemBundleInfoDic.Contains(item);
    default:
      return false;
  }
}

// What a cell names: one item, or all of a pack.
void ForItemsOf(const NamingCell& cell, const std::function<void(std::string_view item)>& note) {
  if (cell.Target == TypeOf<ItemKey>.Target) return note(cell.Key);
  const auto* const pack = ItemSTO::GetInstance().ItemPackDic.Find(cell.Key);
  if (!pack) return;
  for (const ItemPackRowData& row : *pack) note(row.Item_Key);
}

}  // namespace

std::vector<std::string> CheckPrices() {
  std::map<std::string_view, const NamingCell*> prices;  // each item, where it is first asked for
  std::unordered_map<std::string_view, const NamingCell*> given;  // items and packs, where they are first given
  for (const auto& [item, who] : GivenOtherwise) given.emplace(item, nullptr);
  std::unordered_map<const char*, Role> roles;  // of the columns, by their names
  for (const TableFile* table : AllTables()) {
    for (const NamingCell& cell : table->NamingCells) {
      if (cell.Target != TypeOf<ItemKey>.Target && cell.Target != TypeOf<PackKey>.Target) continue;
      if (table->Name == "ItemSTO" && cell.Column == "Item_Key") continue;  // of a pack, which counts where it is named
      const auto [role, isNew] = roles.try_emplace(cell.Column.data());
      if (isNew) role->second = RoleOf(cell.Column);
      if (role->second == Role::Price) {
        ForItemsOf(cell, [&](std::string_view item) { prices.try_emplace(item, &cell); });
      }
      if (role->second == Role::Source && given.emplace(cell.Key, &cell).second) {
        ForItemsOf(cell, [&](std::string_view item) { given.emplace(item, &cell); });
      }
    }
  }
  std::vector<std::string> faults;
  for (const auto& [item, cell] : prices) {
    if (!given.contains(item)) faults.push_back(cell->Place() + "nothing gives " + std::string(item));
  }
  for (const auto& [item, cell] : given) {
    if (IsBoxWithoutKey(item)) faults.push_back(cell->Place() + "nothing opens " + std::string(item));
  }
  return faults;
}

}  // namespace Tovalen
