// The gear of the hero: weapon, ring, necklace and bracelet. Each kind is a ladder of items; copies of one merge into the
// next, stones make it better, and one of each kind is worn.
#pragma once

#include "data/enums/ItemEnums.h"
#include "data/tables/EquipmentSTO.h"
#include "item/ItemTransaction.h"
#include "progress/Upgrade.h"

namespace Tovalen {

struct ItemInventoryData;

// What the ladders say. Keys are blank past either end.
struct EquipmentInfoSystem {
  static constexpr std::array Kinds{ItemTypeEnum::Weapon, ItemTypeEnum::Ring, ItemTypeEnum::Necklace,
                                    ItemTypeEnum::Bracelet};

  static const Dic<ItemKey, EquipmentInfo>& GetEquipmentInfoDic(ItemTypeEnum kind);
  static const EquipmentInfo& GetEquipmentInfo(std::string_view itemKey);  // an unknown key is reported
  static std::string GetEquipmentKeyByIndexNo(ItemTypeEnum kind, int indexNo);
  static std::string GetNextItemKeyOrNull(std::string_view itemKey);
  static std::string GetPrevItemKeyOrNull(std::string_view itemKey);
  static std::vector<std::string> GetEquipmentItemByClassGrade(int classGrade);  // of all kinds
};

struct EquipmentInventoryRecordSystem {
  static const ItemInventoryData* GetEquipmentItemDataOrDefault(std::string_view itemKey);
  static std::string GetEquipEquipmentItemKey(ItemTypeEnum kind);  // what is worn
};

struct EquipmentEquipSystem {
  // Takes off what was worn in its place. What isn't owned changes nothing.
  static bool OnEquip(std::string_view itemKey);
  static bool OnEquipAndShow(std::string_view itemKey);  // a weapon is seen then, whatever costume it had

  static std::string GetRecommendItemKey(ItemTypeEnum kind);  // the best that is owned; blank: nothing is any good
  static bool OnRecommendEquip(ItemTypeEnum kind);  // false: the best is worn already
  static bool OnBatchEquip();  // of every kind
  static bool IsBetterItemOwned(ItemTypeEnum kind);
};

struct EquipmentMergeSystem {
  static int64_t GetMaxMergeCount(std::string_view itemKey);  // 0 for what is locked, and for the top of a ladder
  static bool IsPossibleMergeEvenOne(ItemTypeEnum kind);

  static bool OnItemMerge(std::string_view itemKey, int64_t mergeCount, GainToast toast = GainToast::Lines);
  // Merges as many as possible, from the lowest up, so that what was made merges on. Returns the items that were made
  // and not merged again.
  static ItemAmounts OnBatchMerge(ItemTypeEnum kind);
  static ItemAmounts OnBatchAllEquipmentMerge();
};

// A level costs stones.
extern const UpgradeTrack EquipmentEnchant;

struct EquipmentCheckSystem {
  static bool IsSomethingToDo(ItemTypeEnum kind);  // to wear or to merge; enchanting alone calls nobody
};

}  // namespace Tovalen
