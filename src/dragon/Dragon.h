// Dragons: each element has a chain of kinds, in which copies merge into the next. Peppers raise the level of a kind, one
// kind flies with the hero, and every kind that was ever owned helps a little.
#pragma once

#include "data/tables/DragonSTO.h"
#include "progress/Upgrade.h"

namespace Tovalen {

struct ItemInventoryData;
struct StatData;

struct DragonInfoSystem {
  static const DragonInfoRowData& GetDragonInfo(std::string_view dragonKey);  // an unknown key is reported
  static std::vector<std::string> GetAllDragonKeyList();  // as they are shown and merged: each before its next
};

struct DragonInventoryRecordSystem {
  static const ItemInventoryData* GetDragonItemDataOrDefault(std::string_view dragonKey);
  static std::string GetEquipDragonKey();  // blank: the hero is on his own
  static std::string GetNextEgg();  // the first kind of which the player has some; blank: none

  // Of all that were ever owned; 0 before the first.
  static int GetHighestOwnedDragonGrade();
  static int GetHighestOwnedDragonLevel();
};

// What a dragon gives at a level, milestones included.
struct DragonStatSystem {
  static void AddFlying(StatData& stats, std::string_view dragonKey, int level);  // while it flies with the hero
  static void AddOwned(StatData& stats, std::string_view dragonKey, int level);
};

// A level costs peppers.
extern const UpgradeTrack DragonEnchant;

struct DragonMergeSystem {
  static int64_t GetMaxMergeCount(std::string_view dragonKey);
  // Merges as many as possible, from the lowest up, so that what was made merges on. Returns the dragons that were made
  // and not merged again.
  static ItemAmounts OnBatchMergeAll();
};

struct DragonCheckSystem {
  static bool IsPossibleMergeEvenOne();
  static bool IsPossibleMergeOrLevelUpEvenOne();
  static bool IsNobodyFlying();  // though there are dragons
};

struct DragonEquipAndUnEquipSystem {
  static bool OnEquip(std::string_view dragonKey);  // takes the place of another; what isn't owned changes nothing
  static void OnUnEquip();
};

}  // namespace Tovalen
