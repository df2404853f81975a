#include "stage/StageCollection.h"

#include "common/RowOf.h"
#include "data/GetData.h"
#include "data/records/BattleRecords.h"
#include "data/records/GrowthRecords.h"
#include "stage/StageProgress.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

using Info = CollectionStageInfoSystem;

const Dic<std::string, CollectionStageStatInfo>& AllCollections() {
  return CollectionSTO::GetInstance().CollectionStageStatInfoDic;
}

int ModeOf(std::string_view collectionKey) {
  return static_cast<int>(Info::GetStageCollectionStatInfo(collectionKey).Stage_Mode_Type);
}

int GetLevel(std::string_view collectionKey) {
  const CollectionStageRowData* mode = GetData::PlayerCollectionData().CollectionStageDic.Find(ModeOf(collectionKey));
  if (!mode) return 0;
  const auto row =
      std::ranges::find(mode->StageSlotPlayList, collectionKey, &CollectionStageSlotRowData::CollectionKey);
  return row == mode->StageSlotPlayList.end() ? 0 : row->Level.Get();
}

void SetLevel(std::string_view collectionKey, int level) {
  std::vector<CollectionStageSlotRowData>& rows =
      GetData::PlayerCollectionData().CollectionStageDic[ModeOf(collectionKey)].StageSlotPlayList;
  auto row = std::ranges::find(rows, collectionKey, &CollectionStageSlotRowData::CollectionKey);
  if (row == rows.end()) row = rows.insert(row, {.CollectionKey = std::string(collectionKey)});
  row->Level = level;
}

ItemAmounts GetPrice(std::string_view collectionKey, int level) {
  return {
      Info::GetStageCollectionUpgradeNeedItemKey(ModeOf(collectionKey)),
      CalculationCollectionStageSystem::GetUpgradeNeedAmount(level, Info::GetStageCollectionStatInfo(collectionKey))};
}

}  // namespace

const UpgradeTrack StageCollectionUpgrade{
    .ReadLevel = &GetLevel,
    .GetMaxLevel = [](std::string_view key) { return Info::GetStageCollectionStatInfo(key).Upgrade_Max_Level; },
    .GetPrice = &GetPrice,
    .SetLevel = &SetLevel,
};

const CollectionStageStatInfo& CollectionStageInfoSystem::GetStageCollectionStatInfo(std::string_view collectionKey) {
  return RowOf(AllCollections(), collectionKey, "GetStageCollectionStatInfo Error : ");
}

std::vector<std::string> CollectionStageInfoSystem::GetStageCollectionKeyList(int mode) {
  std::vector<std::string> keys;
  for (const auto& [key, info] : AllCollections()) {
    if (static_cast<int>(info.Stage_Mode_Type) == mode) keys.push_back(key);
  }
  return keys;
}

std::string CollectionStageInfoSystem::GetStageCollectionUpgradeNeedItemKey(int mode) {
  const CollectionStageLevelInfo* info = CollectionSTO::GetInstance().CollectionStageLevelInfoDic.Find(mode);
  return info ? info->Upgrade_Need_Item_Key : "";
}

void CollectionStageInfoSystem::AddStats(StatData& stats) {
  for (const auto& [key, info] : AllCollections()) {
    stats.OnSetPlusStatValue(info.Upgrade_Stat_Type, CalculationCollectionStageSystem::GetStatValue(
                                                         info, StageCollectionUpgrade.GetLevel(key)));
  }
}

int CollectionStageInfoSystem::GetPlayMode() {
  return StageInfoSystem::GetCollectionModeLevel(StageInfoSystem::GetPlayStageLevel());
}

float CollectionStageCheckSystem::GetFillAmount(int mode) {
  int level = 0, most = 0;
  for (const std::string& key : Info::GetStageCollectionKeyList(mode)) {
    level += GetLevel(key);
    most += Info::GetStageCollectionStatInfo(key).Upgrade_Max_Level;
  }
  return most > 0 ? static_cast<float>(level) / static_cast<float>(most) : 0;
}

bool CollectionStageCheckSystem::IsPossibleUpgradeEvenOne(int levels) {
  return std::ranges::any_of(Info::GetStageCollectionKeyList(Info::GetPlayMode()), [levels](const std::string& key) {
    return Upgrade::Check(StageCollectionUpgrade, key, levels) == UpgradeState::Possible;
  });
}

}  // namespace Tovalen
