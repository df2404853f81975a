#include <unordered_set>

#include "data/tables/CheckTables.h"
#include "data/tables/ItemSTO.h"
#include "data/tables/TableFile.h"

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

}  // namespace

std::vector<std::string> CheckPrices() {
  const auto& packs = ItemSTO::GetInstance().ItemPackDic;
  std::map<std::string_view, const NamingCell*> prices;  // each good, where it is first asked for
  std::unordered_set<std::string_view> given;  // goods and packs
  for (const auto& [item, who] : GivenOtherwise) given.insert(item);
  std::unordered_map<const char*, Role> roles;  // of the columns, by their names
  for (const TableFile* table : AllTables()) {
    for (const NamingCell& cell : table->NamingCells) {
      const bool isPack = cell.Target == TypeOf<PackKey>.Target;
      if (!isPack && cell.Target != TypeOf<ItemKey>.Target) continue;
      if (table->Name == "ItemSTO" && cell.Column == "Item_Key") continue;  // of a pack, which counts where it is named
      const auto [found, isNew] = roles.try_emplace(cell.Column.data());
      if (isNew) found->second = RoleOf(cell.Column);
      const bool isPrice = found->second == Role::Price;
      if (!isPrice && (found->second == Role::Neither || !given.insert(cell.Key).second)) continue;
      const auto note = [&](std::string_view item) {
        if (isPrice) prices.try_emplace(item, &cell);
        if (!isPrice) given.insert(item);
      };
      if (!isPack) note(cell.Key);
      const auto* const rows = isPack ? packs.Find(cell.Key) : nullptr;
      if (!rows) continue;
      for (const ItemPackRowData& row : *rows) note(row.Item_Key);
    }
  }
  std::vector<std::string> faults;
  for (const auto& [item, cell] : prices) {
    if (!given.contains(item)) faults.push_back(cell->Place() + "nothing gives " + std::string(item));
  }
  return faults;
}

}  // namespace Tovalen
