// Kinds of items: where they lie, and what coming and going means for them. The item hub knows none of them by name; the
// feature that keeps them tells of them in its manager's OnInit:
//
//   ItemManager::GetInstance().KindSys.OnAddKind({ItemTypeEnum::Dragon},
//       CountedItems{&PlayerInventoryData::DragonInventoryDic, .OnFirstGain = &StartDragonStats});
#pragma once

#include "data/enums/ItemEnums.h"
#include "engine/LiveText.h"
#include "engine/data/Dic.h"

namespace Tovalen {

struct ItemInventoryData;
struct PlayerInventoryData;

// What is empty can't be done with items of the kind.
struct ItemKind {
  std::function<void(std::string_view itemKey, int64_t amount)> Add;

  // All that is owned, as one row; nullptr when it never was. Kinds without such rows answer with one made for the
  // question, good until the next.
  std::function<const ItemInventoryData*(std::string_view itemKey)> Find;

  // Takes all of it, or takes nothing, tells why, and answers false.
  std::function<bool(std::string_view itemKey, int64_t amount)> Use;

  // How many may be spent, where that isn't all that is owned: pieces that somebody wears stay.
  std::function<int64_t(std::string_view itemKey)> GetUsableAmount;

  // What the player reads when no more of them can be carried; blank: there is room.
  std::function<std::string_view()> GetFullKey;

  // What owning one gives, as a key of the stats.
  std::function<std::string(std::string_view itemKey)> GetStatKey;

  // What is said of it in place of the table's words.
  std::function<LiveText(std::string_view itemKey)> Describe;

  // How many are there and how many are needed for what they become: the gauge of a card.
  std::function<std::pair<int64_t, int64_t>(std::string_view itemKey)> GetProgress;
};

// Items that are only counted: one row for each key, which stays when it is used up.
struct CountedItems {
  Dic<std::string, ItemInventoryData> PlayerInventoryData::*Inventory;
  int FirstLevel = 0;
  void (*OnFirstGain)(std::string_view itemKey) = nullptr;
  std::string_view UseName = "Use Item";  // as the log names it when something is used that was never owned

  operator ItemKind() const;
};

class ItemKindSystem {
 public:
  void OnAddKind(std::initializer_list<ItemTypeEnum> types, const ItemKind& kind);
  const ItemKind& GetKind(std::string_view itemKey) const;  // an empty one for what is no item

  // Tells the developers of an item whose kind lacks what was asked of it: "can't give Item_Egg: ...".
  static void TellMissing(std::string_view action, std::string_view itemKey);

 private:
  Dic<ItemTypeEnum, ItemKind> kinds;
};

}  // namespace Tovalen
