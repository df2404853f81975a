#include "honor/Honor.h"

#include "campaign/Campaign.h"
#include "common/RowOf.h"
#include "common/hub/UpdateManager.h"
#include "common/words/StatInfo.h"
#include "data/GetData.h"
#include "data/records/BattleRecords.h"
#include "data/records/ContentRecords.h"
#include "data/records/GrowthRecords.h"
#include "dragon/Dragon.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "progress/QuestTracker.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"
#include "shop/PurchaseRecords.h"
#include "stat/StatBattlePower.h"

namespace Tovalen {
namespace {

const Dic<std::string, HonorInfoRowData>& AllHonors() {
  return HonorSTO::GetInstance().HonorInfoDic;
}

Dic<std::string, HonorOwnedData>& Owned() {
  return GetData::HonorPlayData().OwnedHonorMap;
}

int LearntHuntTechniques() {
  std::set<std::string_view> learnt;
  for (const MonsterHuntTechPlayRowData& row : GetData::PlayerContentData().MonsterHuntPlayUseData.TechPlayList) {
    if (row.Level > 0 && !row.TechKey.empty()) learnt.insert(row.TechKey);
  }
  return static_cast<int>(learnt.size());
}

double Reached(HonorConditionTypeEnum condition) {
  switch (condition) {
    case HonorConditionTypeEnum::DragonHighestOwnedGrade:
      return DragonInventoryRecordSystem::GetHighestOwnedDragonGrade();
    case HonorConditionTypeEnum::DragonHighestOwnedLevel:
      return DragonInventoryRecordSystem::GetHighestOwnedDragonLevel();
    case HonorConditionTypeEnum::MonsterHuntBossClearedTier:
      return GetData::PlayerContentData().MonsterHuntPlayUseData.BossClearedTierLevel;
    case HonorConditionTypeEnum::MonsterHuntUnlockedTechCount:
      return LearntHuntTechniques();
    case HonorConditionTypeEnum::CampaignPointClearCount:
      return CampaignCheckSystem::GetDoneCount();
    case HonorConditionTypeEnum::None:
      break;
  }
  return 0;
}

// Who asks of many honors reckons the battle power once, for all of them.
HonorProgress ProgressOf(const HonorInfoRowData& info, std::optional<double> battlePower = {}) {
  const auto goal = static_cast<double>(info.Target_Goal_Count);
  if (info.Condition_Type != HonorConditionTypeEnum::None) return {Reached(info.Condition_Type), goal};
  switch (info.Category_Enum) {
    case HonorCategoryEnum::Quest:
      return {QuestAccumulateRecordSystem::GetAccumulateData(info.Quest_Condition_Target_Type), goal};
    case HonorCategoryEnum::BattlePower:
      return {battlePower ? *battlePower : StatBattlePowerSystem::GetNormalBattlePower(), std::pow(10, goal)};
    case HonorCategoryEnum::Purchase:
      return {static_cast<double>(PurchaseDataInfoSystem::GetTotalPurchaseCount()), goal};
    case HonorCategoryEnum::Event:
      return {0, 1};
    default:
      return {1, 1};
  }
}

}  // namespace

const HonorInfoRowData& HonorInfoSystem::GetHonorInfo(std::string_view honorKey) {
  return RowOf(AllHonors(), honorKey, "[Honor-Info] GetHonorInfo: HonorKey not found - ");
}

std::vector<std::string> HonorInfoSystem::GetAllHonorKeysSorted() {
  std::vector<std::string> keys = AllHonors().Keys();
  std::ranges::stable_sort(keys, {}, [](const std::string& key) { return AllHonors().at(key).Sort_Index; });
  return keys;
}

void HonorInfoSystem::AddStats(StatData& stats) {
  for (const auto& [key, honor] : Owned()) {
    const HonorInfoRowData* info = AllHonors().Find(key);
    if (!info) continue;
    for (const StatInfoData& row : StatInfoSystem::GetStatInfoList(info->Stat_Key)) {
      stats.OnSetPlusStatValue(row.Stat_Type, row.Start_Value);
    }
  }
}

bool HonorCheckSystem::IsOwned(std::string_view honorKey) {
  return Owned().Find(honorKey) != nullptr;
}

HonorProgress HonorCheckSystem::GetProgress(std::string_view honorKey) {
  return ProgressOf(HonorInfoSystem::GetHonorInfo(honorKey));
}

bool HonorCheckSystem::IsConditionMet(std::string_view honorKey) {
  if (!AllHonors().Find(honorKey)) return false;
  const HonorProgress progress = GetProgress(honorKey);
  return progress.Now >= progress.Goal;
}

bool HonorCheckSystem::IsAvailable(std::string_view honorKey) {
  return !IsOwned(honorKey) && IsConditionMet(honorKey);
}

bool HonorCheckSystem::HasAvailableHonor() {
  const double battlePower = StatBattlePowerSystem::GetNormalBattlePower();
  return std::ranges::any_of(AllHonors(), [battlePower](const auto& row) {
    if (IsOwned(row.Key)) return false;
    const HonorProgress progress = ProgressOf(row.Value, battlePower);
    return progress.Now >= progress.Goal;
  });
}

std::string HonorRecordSystem::GetEquippedHonorKey() {
  for (const auto& [key, honor] : Owned()) {
    if (honor.IsEquipped) return key;
  }
  return "";
}

bool HonorRecordSystem::EquipHonor(std::string_view honorKey) {
  if (!HonorCheckSystem::IsOwned(honorKey)) return false;
  for (auto&& [key, honor] : Owned()) honor.IsEquipped = key == honorKey;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  return true;
}

bool HonorRecordSystem::UnequipHonor() {
  const std::string worn = GetEquippedHonorKey();
  if (worn.empty()) return false;
  Owned().at(worn).IsEquipped = false;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  return true;
}

void HonorRecordSystem::MarkAsRead(std::string_view honorKey) {
  HonorOwnedData* honor = Owned().Find(honorKey);
  if (!honor || !honor->IsNew) return;
  honor->IsNew = false;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

void HonorRecordSystem::OnStartNormalizeOwnedData() {
  using Honors = Dic<std::string, HonorOwnedData>;
  Honors& withdrawn = GetData::HonorPlayData().WithdrawnHonorMap;
  bool isChanged = false, isWorn = false;
  const auto move = [&isChanged](Honors& from, Honors& to, bool areKnown) {
    for (const std::string& key : from.Keys()) {
      if (AllHonors().Contains(key) != areKnown) continue;
      to[key] = from.at(key);
      from.Remove(key);
      isChanged = true;
    }
  };
  if (!AllHonors().empty()) move(Owned(), withdrawn, false);  // a table that can't be read takes nothing away
  move(withdrawn, Owned(), true);
  for (auto&& [key, honor] : Owned()) {
    if (!honor.IsEquipped) continue;
    honor.IsEquipped = !isWorn;
    isChanged |= isWorn;
    isWorn = true;
  }
  if (isChanged) SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

bool HonorClaimSystem::OnClaim(std::string_view honorKey) {
  if (!HonorCheckSystem::IsAvailable(honorKey)) return false;
  const std::string& packKey = HonorInfoSystem::GetHonorInfo(honorKey).Reward_Pack_Key;
  ItemAmounts reward;
  if (!packKey.empty()) reward = ItemPackSystem::GetItemPackList(packKey);
  return ItemTransaction{.Gains = reward,
                         .Toast = reward.empty() ? GainToast::None : GainToast::Popup,
                         .Change =
                             [&] {
                               Owned()[std::string(honorKey)] = {.IsNew = true};
                               UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
                             },
                         .Log = [&] { ServerEventLogSystem::OnHonorRewardClaim(honorKey); }}
      .Run();
}

}  // namespace Tovalen
