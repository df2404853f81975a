// Collection sets: some things of one kind that belong together. Once the player has all of them at a level, the set rises,
// and a stat with it; that costs nothing.
#pragma once

#include "data/enums/ItemEnums.h"
#include "data/tables/CollectionSTO.h"

namespace Tovalen {

struct StatData;

struct CollectionSetInfoSystem {
  static constexpr std::array Kinds{ItemTypeEnum::Weapon,   ItemTypeEnum::Necklace,    ItemTypeEnum::Ring,
                                    ItemTypeEnum::Bracelet, ItemTypeEnum::ActiveSkill, ItemTypeEnum::Partner};

  static const CollectionSetInfo& GetCollectionInfo(std::string_view setKey);  // an unknown key is reported
  static std::vector<std::string> GetCollectionInfoKeyList(ItemTypeEnum kind);
  static int GetNextTargetLevel(std::string_view setKey);  // that all things need for the next level of the set
  static void AddStats(StatData& stats);
};

struct CollectionSetRecordSystem {
  static int GetCollectionSetItemLevel(std::string_view setKey);  // of the set
};

struct CollectionSetCheckSystem {
  static bool IsMaxLevel(std::string_view setKey);
  static bool IsPossibleUpgrade(std::string_view setKey);
  static bool IsPossibleUpgradeEvenOne(ItemTypeEnum kind);
};

struct CollectionSetUpgradeSystem {
  static bool OnUpgrade(std::string_view setKey);  // by one level

  // As far as all sets can go; how many levels that gave.
  static int OnBatchUpgrade(ItemTypeEnum kind);
  static int OnAllBatchUpgrade();
};

}  // namespace Tovalen
