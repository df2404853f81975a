// Collections, honors and rites.
#pragma once

#include "engine/data/Record.h"

namespace Tovalen {

struct CollectionMaterialRowData {
  std::string ItemKey;
  ObscuredInt Level;
  FIELDS(CollectionMaterialRowData, ItemKey, Level)
};

struct CollectionStageSlotRowData {
  std::string CollectionKey;
  ObscuredInt Level;
  FIELDS(CollectionStageSlotRowData, CollectionKey, Level)
};

struct CollectionStageRowData {
  std::vector<CollectionStageSlotRowData> StageSlotPlayList;
  bool IsFullClear = false;
  FIELDS(CollectionStageRowData, StageSlotPlayList, IsFullClear)
};

struct CollectionPlayData {
  Dic<std::string, CollectionMaterialRowData> CollectionSetDic;  // by key of the set
  Dic<int, CollectionStageRowData> CollectionStageDic;  // by stage number
  FIELDS(CollectionPlayData, CollectionSetDic, CollectionStageDic)
};

struct HonorOwnedData {
  bool IsEquipped = false;
  bool IsNew = false;  // until it is looked at
  FIELDS(HonorOwnedData, IsEquipped, IsNew)
};

struct HonorPlayData {
  Dic<std::string, HonorOwnedData> OwnedHonorMap;  // an honor that is in it is owned
  Dic<std::string, HonorOwnedData> WithdrawnHonorMap;  // was owned, and is again as soon as the table knows it
  FIELDS(HonorPlayData, OwnedHonorMap, WithdrawnHonorMap)
};

struct UserRiteData {
  Dic<std::string, ObscuredInt> SlotInvestLevelDic;  // by slot key
  FIELDS(UserRiteData, SlotInvestLevelDic)
};

}  // namespace Tovalen
