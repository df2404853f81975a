#include "growth/Mastery.h"

#include "common/RowOf.h"
#include "data/GetData.h"
#include "data/records/BattleRecords.h"
#include "data/records/ContentRecords.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

const Dic<std::string, MasteryPlayerInfo>& AllMasteries() {
  return MasterySTO::GetInstance().MasteryPlayerInfoDic;
}

std::vector<MasteryPlayRowData>& Rows() {
  return GetData::PlayerContentData().MasteryPlayList;
}

int GetLevel(std::string_view masteryKey) {
  const auto row = std::ranges::find(Rows(), masteryKey, &MasteryPlayRowData::MasteryKey);
  return row == Rows().end() ? 0 : row->Level.Get();
}

void SetLevel(std::string_view masteryKey, int level) {
  auto row = std::ranges::find(Rows(), masteryKey, &MasteryPlayRowData::MasteryKey);
  if (row == Rows().end()) row = Rows().insert(row, {.MasteryKey = std::string(masteryKey)});
  row->Level = level;
}

ItemAmounts GetPrice(std::string_view masteryKey, int) {
  const MasteryPlayerInfo& info = MasteryInfoSystem::GetPlayerMasteryInfo(masteryKey);
  return {info.Upgrade_Need_Item_Key, info.Upgrade_Need_Item_Amount};
}

}  // namespace

const UpgradeTrack MasteryUpgrade{
    .IsOpen = &MasteryCheckSystem::IsOpenPlayerMastery,
    .ReadLevel = &GetLevel,
    .GetMaxLevel = [](std::string_view key) { return MasteryInfoSystem::GetPlayerMasteryInfo(key).Max_Level; },
    .GetPrice = &GetPrice,
    .SetLevel = &SetLevel,
};

const MasteryPlayerInfo& MasteryInfoSystem::GetPlayerMasteryInfo(std::string_view masteryKey) {
  return RowOf(AllMasteries(), masteryKey, "GetMasteryPlayerInfo Error : ");
}

std::vector<std::string> MasteryInfoSystem::GetPlayerMasteryKeyList(MasteryCategoryTypeEnum category) {
  std::vector<std::string> keys;
  for (const auto& [key, info] : AllMasteries()) {
    if (info.Category_Type == category) keys.push_back(key);
  }
  std::ranges::stable_sort(keys, {}, [](const std::string& key) {
    const MasteryPlayerInfo& info = AllMasteries().at(key);
    return std::pair(info.Row_Index, info.Col_Index);
  });
  return keys;
}

void MasteryInfoSystem::AddStats(StatData& stats) {
  for (const MasteryPlayRowData& row : Rows()) {
    const MasteryPlayerInfo* info = AllMasteries().Find(row.MasteryKey);
    if (!info) continue;
    stats.OnSetPlusStatValue(info->Stat_Type, CalculationMasterySystem::GetPlayerMasteryStatValue(
                                                  *info, MasteryUpgrade.GetLevel(row.MasteryKey)));
  }
}

bool MasteryCheckSystem::IsOpenPlayerMastery(std::string_view masteryKey) {
  const MasteryPlayerInfo* info = AllMasteries().Find(masteryKey);
  if (!info || !IsCategoryUnlocked(info->Category_Type)) return false;
  for (size_t i = 0; i < info->Open_Condition_Key.size(); ++i) {
    if (GetLevel(info->Open_Condition_Key[i]) < info->Open_Condition_Level[i]) return false;
  }
  return true;
}

bool MasteryCheckSystem::IsMaxPlayerMastery(std::string_view masteryKey) {
  return GetLevel(masteryKey) >= MasteryInfoSystem::GetPlayerMasteryInfo(masteryKey).Max_Level;
}

bool MasteryCheckSystem::IsCategoryUnlocked(MasteryCategoryTypeEnum category) {
  if (category <= MasteryCategoryTypeEnum::Easy) return category == MasteryCategoryTypeEnum::Easy;
  const auto before = static_cast<MasteryCategoryTypeEnum>(static_cast<int>(category) - 1);
  return std::ranges::all_of(AllMasteries(), [before](const auto& row) {
    return row.Value.Category_Type != before || IsMaxPlayerMastery(row.Key);
  });
}

bool MasteryCheckSystem::IsPossibleUpgradeEvenOne() {
  return std::ranges::any_of(AllMasteries(), [](const auto& row) {
    return Upgrade::Check(MasteryUpgrade, row.Key) == UpgradeState::Possible;
  });
}

}  // namespace Tovalen
