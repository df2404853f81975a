#include "artifact/Artifact.h"

#include "common/GetChance.h"
#include "common/RowOf.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/enums/ServerEnums.h"
#include "data/records/InventoryRecords.h"
#include "data/records/ItemRecords.h"
#include "data/tables/AbilitySTO.h"
#include "data/tables/OpenSTO.h"
#include "engine/Number.h"
#include "item/ItemInventory.h"
#include "item/ItemTransaction.h"
#include "save/SaveAfter.h"

namespace Tovalen {
namespace {

SaveAfter unsavedTries{ServerSaveType::ArtifactUpgradeSave, 501};

const Dic<ItemKey, ArtifactInfo>& AllArtifacts() {
  return ArtifactSTO::GetInstance().ArtifactInfoDic;
}

int& ChosenMode() {
  return DataManager::GetInstance().ItemGachaContainerUseData->ArtifactUiSelectModeLevel;
}

}  // namespace

const UpgradeTrack ArtifactMerge{
    .ReadLevel = &ItemInventoryRecordSystem::GetItemLevel,
    .GetMaxLevel = [](std::string_view key) { return ArtifactInfoSystem::GetArtifactInfo(key).Max_Level; },
    .GetPrice = [](std::string_view key,
                   int) { return ItemAmounts(key, ArtifactInfoSystem::GetArtifactInfo(key).Level_Up_Need_Amount); },
    .SetLevel = [](std::string_view key,
                   int level) { GetData::PlayerInventoryData().ArtifactInventoryDic.at(key).Level = level; },
    .GetChance = [](std::string_view, int level) { return ItemArtifactUpgradeSystem::GetMergeChance(level + 1); },
    .AtMaximumKey = "Lang_Artifact_Inventory_UI_Max_Level_Warning",
    .TooPoorKey = "Lang_Artifact_Inventory_UI_Not_Enough_Merge_Amount",
    .GetTryQuest = [](std::string_view) { return QuestConditionTargetEnum::Artifact_Up_Count; },
    .OnTried = [](std::string_view, bool) { unsavedTries.Count(); },
};

const ArtifactInfo& ArtifactInfoSystem::GetArtifactInfo(std::string_view artifactKey) {
  return RowOf(AllArtifacts(), artifactKey, "GetArtifactInfo Fault Key : ");
}

std::vector<std::string> ArtifactInfoSystem::GetArtifactKeyListByMode(ArtifactModeEnum mode) {
  std::vector<std::string> keys;
  for (const auto& [key, info] : AllArtifacts()) {
    if (info.Mode_Type == mode) keys.push_back(key);
  }
  return keys;
}

bool ArtifactCheckSystem::IsMaxLevel(std::string_view artifactKey) {
  return ArtifactMerge.GetLevel(artifactKey) >= ArtifactMerge.GetMaxLevel(artifactKey);
}

bool ArtifactCheckSystem::IsAllMax() {
  return std::ranges::all_of(AllArtifacts(), [](const auto& row) { return IsMaxLevel(row.Key); });
}

bool ArtifactCheckSystem::IsAllMaxByMode(ArtifactModeEnum mode) {
  return std::ranges::all_of(ArtifactInfoSystem::GetArtifactKeyListByMode(mode), &IsMaxLevel);
}

Lock ArtifactCheckSystem::LockOf(ArtifactModeEnum mode) {
  Lock lock{.OpenKey = "Artifact_" + std::string(NameOf(mode))};
  if (mode == ArtifactModeEnum::Hard) lock.Switch = FeatureGateEnum::ArtifactHardPlay;
  return lock;
}

bool ArtifactCheckSystem::IsPossibleMergeEvenOne() {
  return std::ranges::any_of(
      AllArtifacts(), [](const auto& row) { return Upgrade::Check(ArtifactMerge, row.Key) == UpgradeState::Possible; });
}

ArtifactModeEnum ArtifactRecordSystem::GetArtifactMode() {
  return static_cast<ArtifactModeEnum>(ChosenMode());
}

void ArtifactRecordSystem::OnSetArtifactMode(ArtifactModeEnum mode) {
  ChosenMode() = static_cast<int>(mode);
}

std::vector<std::string> ArtifactPickUpSystem::GetPickUpItemKeyList(ArtifactModeEnum mode, int count) {
  const std::vector<std::string> all = ArtifactInfoSystem::GetArtifactKeyListByMode(mode);
  std::vector<std::string> drawn;
  for (int i = 0; i < count && !all.empty(); ++i) drawn.push_back(GetChance::GetRandomKeyPick(all));
  return drawn;
}

double ItemArtifactUpgradeSystem::GetMergeChance(int level) {
  const ArtifactEnchantInfo* info = ArtifactSTO::GetInstance().EnchantInfoDic.Find(level);
  return info ? info->Enchant_Chance : 0;
}

int ItemArtifactUpgradeSystem::OnArtifactAllUpgrade() {
  int gained = 0;
  for (const auto& [key, info] : AllArtifacts()) {
    const int before = ArtifactMerge.GetLevel(key);
    while (Upgrade::Check(ArtifactMerge, key) == UpgradeState::Possible) Upgrade::Run(ArtifactMerge, key);
    gained += ArtifactMerge.GetLevel(key) - before;
  }
  return gained;
}

int64_t ItemArtifactRefundSystem::GetRefundItemAmount(std::string_view artifactKey) {
  if (!ArtifactCheckSystem::IsMaxLevel(artifactKey)) return 0;
  return SaturatingMultiply(ItemInventoryRecordSystem::GetItemAmount(artifactKey),
                            AbilitySTO::GetInstance().AbilitySettingData.Artifact_Refund_To_Diamond_Amount);
}

bool ItemArtifactRefundSystem::OnRefundUseArtifact(std::string_view artifactKey) {
  const int64_t diamonds = GetRefundItemAmount(artifactKey);
  if (diamonds < 1) return false;  // copies are not given away for nothing
  return ItemTransaction{.Price = {artifactKey, ItemInventoryRecordSystem::GetItemAmount(artifactKey)},
                         .Gains = {"Item_Diamond", diamonds}}
      .Run();
}

}  // namespace Tovalen
