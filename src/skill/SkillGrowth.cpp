#include "skill/SkillGrowth.h"

#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/SkillSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemTransaction.h"
#include "server/EventLog.h"
#include "skill/SkillInfo.h"

namespace Tovalen {
namespace {

// From no level as from the first.
int64_t GetNeedUpgradeAmount(int level) {
  const SkillLevelInfo* row = SkillSTO::GetInstance().SkillLevelInfoDic.Find(std::max(level, 1));
  return row ? row->Merge_Need_Amount : 0;
}

int MaxLevel(std::string_view skillKey) {
  const ActiveSkillInfo* skill = SkillInfoSystem::GetSkillInfo(skillKey);
  return skill ? skill->Upgrade_Max_Level : 0;
}

void SetLevel(std::string_view skillKey, int level) {
  ItemInventoryData& row = GetData::PlayerInventoryData().SkillInventoryDic.at(skillKey);
  const int before = row.Level;
  row.Level = level;
  for (const int logged : {MaxLevel(skillKey) / 2, MaxLevel(skillKey)}) {
    if (before < logged && level >= logged) ServerEventLogSystem::OnSkillLevelUpLog(skillKey, logged);
  }
}

// Levels that the copies pay for.
int GetPayableLevels(std::string_view skillKey) {
  const int left = MaxLevel(skillKey) - SkillRecordSystem::GetSkillLevel(skillKey);
  int levels = 0;
  while (levels < left && Upgrade::Check(SkillLevels, skillKey, levels + 1) == UpgradeState::Possible) ++levels;
  return levels;
}

// Of a skill at its highest level.
bool OnMerge(std::string_view skillKey, int64_t count, GainToast toast) {
  if (SkillCheckSystem::IsLastSkill(skillKey)) return false;
  const ActiveSkillInfo& skill = *SkillInfoSystem::GetSkillInfo(skillKey);
  if (skill.Merge_Need_Amount < 1) return false;
  return ItemTransaction{.Price = {skillKey, count * skill.Merge_Need_Amount},
                         .Gains = {skill.Merge_Result_Skill_Key, count},
                         .Toast = toast,
                         .Quests = {{QuestConditionTargetEnum::Skill_Up_Count, static_cast<double>(count)}},
                         .NotEnoughKey = SkillLevels.TooPoorKey}
      .Run();
}

}  // namespace

const UpgradeTrack SkillLevels{
    .IsOpen = &SkillCheckSystem::IsGet,
    .ReadLevel = &SkillRecordSystem::GetSkillLevel,
    .GetMaxLevel = &MaxLevel,
    .GetPrice = [](std::string_view skillKey, int level) { return ItemAmounts(skillKey, GetNeedUpgradeAmount(level)); },
    .SetLevel = &SetLevel,
    .TooPoorKey = "Lang_Skill_Enchant_UI_Not_Enough",
    .GetTryQuest = [](std::string_view) { return QuestConditionTargetEnum::Skill_Up_Count; },
};

bool SkillCheckSystem::IsGet(std::string_view skillKey) {
  const ItemInventoryData* row = SkillRecordSystem::GetSkillInventoryDataOrNull(skillKey);
  return row && row->IsGet;
}

bool SkillCheckSystem::IsMaxLevel(std::string_view skillKey) {
  return SkillRecordSystem::GetSkillLevel(skillKey) >= MaxLevel(skillKey);
}

bool SkillCheckSystem::IsLastSkill(std::string_view skillKey) {
  const ActiveSkillInfo* skill = SkillInfoSystem::GetSkillInfo(skillKey);
  return !skill || skill->Merge_Result_Skill_Key.empty();
}

bool SkillCheckSystem::IsUpgradePossible(std::string_view skillKey) {
  return Upgrade::Check(SkillLevels, skillKey) == UpgradeState::Possible;
}

int64_t SkillCheckSystem::GetMaxMergeCount(std::string_view skillKey) {
  if (!IsGet(skillKey) || !IsMaxLevel(skillKey) || IsLastSkill(skillKey)) return 0;
  const int64_t need = SkillInfoSystem::GetSkillInfo(skillKey)->Merge_Need_Amount;
  return need > 0 ? ItemInventoryRecordSystem::GetItemAmount(skillKey) / need : 0;
}

bool SkillCheckSystem::IsPossibleUpgradeOrMerge() {
  return std::ranges::any_of(std::as_const(GetData::PlayerInventoryData().SkillInventoryDic), [](const auto& skill) {
    const auto& [key, row] = skill;
    if (!row.IsGet || row.Amount < 1 || !SkillSTO::GetInstance().ActiveDic.Contains(key)) return false;
    const int64_t need = SkillUpgradeOrMergeSystem::GetNeedUpgradeOrMergeAmount(key);
    return need > 0 && row.Amount >= need;
  });
}

int64_t SkillUpgradeOrMergeSystem::GetNeedUpgradeOrMergeAmount(std::string_view skillKey) {
  if (!SkillCheckSystem::IsMaxLevel(skillKey)) {
    return GetNeedUpgradeAmount(SkillRecordSystem::GetSkillLevel(skillKey));
  }
  return SkillCheckSystem::IsLastSkill(skillKey) ? 0 : SkillInfoSystem::GetSkillInfo(skillKey)->Merge_Need_Amount;
}

bool SkillUpgradeOrMergeSystem::OnSetOneSkillUpgradeOrMerge(std::string_view skillKey) {
  if (SkillCheckSystem::IsGet(skillKey) && SkillCheckSystem::IsMaxLevel(skillKey)) {
    return OnMerge(skillKey, 1, GainToast::Reveal);
  }
  return Upgrade::Run(SkillLevels, skillKey);
}

std::vector<SkillGain> SkillUpgradeOrMergeSystem::OnSetSkillUpgradeAndMerge() {
  std::vector<SkillGain> gains;
  for (const std::string& key : SkillSTO::GetInstance().ActiveDic.Keys()) {
    SkillGain gain{.SkillKey = key, .LevelBefore = SkillRecordSystem::GetSkillLevel(key)};
    if (const int levels = GetPayableLevels(key)) Upgrade::Run(SkillLevels, key, levels);
    gain.LevelNow = SkillRecordSystem::GetSkillLevel(key);
    if (const int64_t merges = SkillCheckSystem::GetMaxMergeCount(key)) {
      if (OnMerge(key, merges, GainToast::None)) gain.Merges = merges;
    }
    if (gain.Merges > 0 || gain.LevelNow > gain.LevelBefore) gains.push_back(gain);
  }
  return gains;
}

}  // namespace Tovalen
