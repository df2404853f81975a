#include "growth/CollectionSet.h"

#include "common/RowOf.h"
#include "common/hub/UpdateManager.h"
#include "data/GetData.h"
#include "data/records/BattleRecords.h"
#include "data/records/GrowthRecords.h"
#include "item/ItemInventory.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

const Dic<std::string, CollectionSetInfo>& AllSets() {
  return CollectionSTO::GetInstance().CollectionSetInfoDic;
}

bool Raise(std::string_view setKey) {
  if (!CollectionSetCheckSystem::IsPossibleUpgrade(setKey)) return false;
  CollectionMaterialRowData& row = GetData::PlayerCollectionData().CollectionSetDic[setKey];
  row.ItemKey = setKey;
  row.Level = row.Level + 1;
  if (CollectionSetCheckSystem::IsMaxLevel(setKey)) {
    ServerEventLogSystem::OnCollectionLevelMaxLog(setKey, row.Level.Get());
  }
  return true;
}

int TellRaised(int levels) {
  if (levels < 1) return 0;
  UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  return levels;
}

int RaiseAllOf(ItemTypeEnum kind) {
  int levels = 0;
  for (const std::string& key : CollectionSetInfoSystem::GetCollectionInfoKeyList(kind)) {
    while (Raise(key)) ++levels;
  }
  return levels;
}

}  // namespace

const CollectionSetInfo& CollectionSetInfoSystem::GetCollectionInfo(std::string_view setKey) {
  return RowOf(AllSets(), setKey, "GetCollectionInfo Fault Key : ");
}

std::vector<std::string> CollectionSetInfoSystem::GetCollectionInfoKeyList(ItemTypeEnum kind) {
  std::vector<std::string> keys;
  for (const auto& [key, info] : AllSets()) {
    if (info.Item_Type == kind) keys.push_back(key);
  }
  return keys;
}

int CollectionSetInfoSystem::GetNextTargetLevel(std::string_view setKey) {
  const int level = CollectionSetRecordSystem::GetCollectionSetItemLevel(setKey);
  const CollectionSetInfo& info = GetCollectionInfo(setKey);
  return level == 0 ? info.Start_Level : level * info.Level_Section;
}

void CollectionSetInfoSystem::AddStats(StatData& stats) {
  for (const auto& [key, set] : AllSets()) {
    const int level = std::min(CollectionSetRecordSystem::GetCollectionSetItemLevel(key), set.Section_Level_Max);
    stats.OnSetPlusStatValue(set.Stat_Type, CalculationCollectionSetSystem::GetStatValue(level, set));
  }
}

int CollectionSetRecordSystem::GetCollectionSetItemLevel(std::string_view setKey) {
  const CollectionMaterialRowData* row = GetData::PlayerCollectionData().CollectionSetDic.Find(setKey);
  return row ? row->Level.Get() : 0;
}

bool CollectionSetCheckSystem::IsMaxLevel(std::string_view setKey) {
  return CollectionSetRecordSystem::GetCollectionSetItemLevel(setKey) >=
         CollectionSetInfoSystem::GetCollectionInfo(setKey).Section_Level_Max;
}

bool CollectionSetCheckSystem::IsPossibleUpgrade(std::string_view setKey) {
  if (IsMaxLevel(setKey)) return false;
  const int target = CollectionSetInfoSystem::GetNextTargetLevel(setKey);
  return std::ranges::all_of(CollectionSetInfoSystem::GetCollectionInfo(setKey).Collection_Item_Keys,
                             [target](const std::string& itemKey) {
                               return ItemInventoryCheckSystem::IsGetItem(itemKey) &&
                                      ItemInventoryRecordSystem::GetItemLevel(itemKey) >= target;
                             });
}

bool CollectionSetCheckSystem::IsPossibleUpgradeEvenOne(ItemTypeEnum kind) {
  return std::ranges::any_of(
      AllSets(), [kind](const auto& row) { return row.Value.Item_Type == kind && IsPossibleUpgrade(row.Key); });
}

bool CollectionSetUpgradeSystem::OnUpgrade(std::string_view setKey) {
  return TellRaised(Raise(setKey)) > 0;
}

int CollectionSetUpgradeSystem::OnBatchUpgrade(ItemTypeEnum kind) {
  return TellRaised(RaiseAllOf(kind));
}

int CollectionSetUpgradeSystem::OnAllBatchUpgrade() {
  int levels = 0;
  for (const ItemTypeEnum kind : CollectionSetInfoSystem::Kinds) levels += RaiseAllOf(kind);
  return TellRaised(levels);
}

}  // namespace Tovalen
