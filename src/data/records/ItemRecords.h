// Items as the whole game passes them around.
#pragma once

#include "engine/data/Record.h"

namespace Tovalen {

// A row of an inventory. Reward and cost lists use it too, with only the key and the amount.
struct ItemInventoryData {
  std::string ItemKey;
  ObscuredInt ItemId;
  ObscuredBool IsGet;  // has been owned at least once
  ObscuredLong Amount;
  ObscuredInt Level;
  ObscuredInt EnchantLevel;
  ObscuredInt TierLevel;
  ObscuredBool IsEquip;
  ObscuredBool IsLock;  // safe from merging and selling
  ObscuredFloat DropChance;
  FIELDS(ItemInventoryData, ItemKey, ItemId, IsGet, Amount, Level, EnchantLevel, TierLevel, IsEquip, IsLock, DropChance)
};

// The light form of an item and its amount.
struct ItemInventoryStruct {
  std::string ItemKey;
  ObscuredLong Amount;
  int SortIndex = 0;
};

// High-grade items that were just won and wait to be shown. Not saved.
struct ItemContainerData {
  std::deque<std::string> ShowHighGradeItemQueueList;
};

struct ItemGachaKeyRatePairRowData {
  std::vector<std::string> KeyList;
  std::vector<float> RateList;  // the weight of each key
};

// Not saved.
struct ItemGachaContainerData {
  int ArtifactUiSelectModeLevel = 1;  // the artifact mode chosen on the screen
  Dic<std::string, ItemGachaKeyRatePairRowData> KeyRatePairDic;  // by name of the draw, filled when first used
};

}  // namespace Tovalen
