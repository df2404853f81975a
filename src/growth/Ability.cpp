#include "growth/Ability.h"

#include "common/RowOf.h"
#include "common/hub/UpdateManager.h"
#include "common/open/Lock.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/TitleRecords.h"
#include "item/ItemInventory.h"
#include "item/ItemTransaction.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

constexpr std::string_view StatPoint = "Item_Stat_Point";

Dic<std::string, AbilityInventoryData>& Rows() {
  return GetData::PlayerTitleData().AbilityInventoryDic;
}

QuestConditionTargetEnum LevelQuest(std::string_view abilityKey) {
  using enum QuestConditionTargetEnum;
  static const Dic<std::string, QuestConditionTargetEnum> quests{
      {"Ability_Gold_AttackStat", Gold_Up_Atk_Count},
      {"Ability_Gold_SkillDamagePerStat", Gold_Up_Skill_Damage_Count},
      {"Ability_Gold_SmitePerStat", Gold_Up_Smite_Count},
      {"Ability_Gold_CriticalAttackPerStat", Gold_Up_Cri_Atk_Count},
      {"Ability_Stat_Point_AttackStat", Lv_Point_Up_Atk_Count}};
  const QuestConditionTargetEnum* quest = quests.Find(abilityKey);
  return quest ? *quest : None;
}

UpgradeTrack Track(std::string_view tooPoorKey) {
  return {.IsOpen = [](std::string_view key) { return AbilityCheckSystem::WhyLocked(key).empty(); },
          .ReadLevel = &AbilityInventoryRecordSystem::GetAbilityLevel,
          .GetMaxLevel = [](std::string_view key) { return AbilityInfoSystem::GetAbilityInfo(key).Upgrade_Max_Level; },
          .GetPrice =
              [](std::string_view key, int level) {
                const AbilityInfo& ability = AbilityInfoSystem::GetAbilityInfo(key);
                return ItemAmounts(ability.Need_Item_Key,
                                   CalculationAbilityUpgradeSystem::GetNeedAmount(ability, level));
              },
          .SetLevel = [](std::string_view key, int level) { Rows().at(key).Level = level; },
          .AtMaximumKey = "Lang_Default_UI_Max_Level_Over",
          .TooPoorKey = tooPoorKey,
          .GetLevelQuest = &LevelQuest};
}

}  // namespace

const UpgradeTrack GoldAbility = Track("Lang_Ability_Inventory_UI_Not_Enough_Gold");
const UpgradeTrack StatPointAbility = Track("Lang_Ability_Inventory_UI_Not_Enough_StatPoint");

const AbilityInfo& AbilityInfoSystem::GetAbilityInfo(std::string_view abilityKey) {
  const AbilitySTO& table = AbilitySTO::GetInstance();
  if (const AbilityInfo* info = table.GoldUpDic.Find(abilityKey)) return *info;
  return RowOf(table.StatPointUpDic, abilityKey, "GetAbilityInfo Fault Key : ");
}

int AbilityInventoryRecordSystem::GetAbilityLevel(std::string_view abilityKey) {
  const AbilityInventoryData* row = Rows().Find(abilityKey);
  return row ? row->Level.Get() : 0;
}

LiveText AbilityCheckSystem::WhyLocked(std::string_view abilityKey) {
  const AbilityInfo& ability = AbilityInfoSystem::GetAbilityInfo(abilityKey);
  const int needed = ability.Open_Condition_Value;
  const bool isByClass = ability.Open_Condition_Type == OpenConditionEnum::ClassLevel;
  const bool isOpen = isByClass ? Lock{.Class = needed}.IsOpen() : GetData::PlayerTitleData().Level >= needed;
  return isOpen ? LiveText() : GetWord::Key(ability.Open_Condition_Language_Key, {needed});
}

bool AbilityCheckSystem::IsGoldWorthAVisit() {
  constexpr int levels = 5;
  return std::ranges::any_of(AbilitySTO::GetInstance().GoldUpDic, [](const auto& row) {
    const bool isHealth = row.Value.StatType == StatEnum::HpStat;  // so cheap that there would always be some to buy
    return !isHealth && Upgrade::Check(GoldAbility, row.Key, levels) == UpgradeState::Possible;
  });
}

bool AbilityCheckSystem::IsStatPointLeft() {
  if (ItemInventoryRecordSystem::GetItemAmount(StatPoint) < 1) return false;
  return std::ranges::any_of(AbilitySTO::GetInstance().StatPointUpDic, [](const auto& row) {
    return Upgrade::Check(StatPointAbility, row.Key) == UpgradeState::Possible;
  });
}

std::string AbilityCheckSystem::FindCheapest(const UpgradeTrack& track, const std::vector<std::string>& abilityKeys) {
  constexpr double healthCounts = 4;  // times its price, since it hits nobody
  std::string cheapest;
  double least = std::numeric_limits<double>::infinity();
  for (const std::string& key : abilityKeys) {
    if (Upgrade::Check(track, key) != UpgradeState::Possible) continue;
    const bool isHealth = AbilityInfoSystem::GetAbilityInfo(key).StatType == StatEnum::HpStat;
    const auto price =
        static_cast<double>(Upgrade::PriceOf(track, key).begin()->Amount) * (isHealth ? healthCounts : 1);
    if (price >= least) continue;
    least = price;
    cheapest = key;
  }
  return cheapest;
}

bool AbilityStatPointResetSystem::IsOpen() {
  return GetData::PlayerTitleData().Level >= AbilitySTO::GetInstance().AbilitySettingData.Stat_Point_Reset_Open_Level;
}

bool AbilityStatPointResetSystem::IsAnySpent() {
  return std::ranges::any_of(AbilitySTO::GetInstance().StatPointUpDic, [](const auto& row) {
    return AbilityInventoryRecordSystem::GetAbilityLevel(row.Key) > 0;
  });
}

bool AbilityStatPointResetSystem::OnReset() {
  const AbilitySettingInfo& setting = AbilitySTO::GetInstance().AbilitySettingData;
  if (!IsOpen() || !IsAnySpent()) return false;
  return ItemTransaction{.Price = {setting.Stat_Point_Reset_Need_Item_Key, setting.Stat_Point_Reset_Need_Item_Amount},
                         .Change =
                             [] {
                               for (const auto& [key, ability] : AbilitySTO::GetInstance().StatPointUpDic)
                                 Rows().at(key).Level = 0;
                               ItemUseInventorySystem::OnAllUseItemFromInventory(StatPoint);
                               ItemInventoryRecordSystem::OnAddItemToInventory(
                                   StatPoint,
                                   CalculationStatPointResetSystem::GetResetPoint(GetData::PlayerTitleData().Level));
                               UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
                             },
                         .NotEnoughKey = "Lang_Default_UI_Not_Enough_Diamond"}
      .Run();
}

}  // namespace Tovalen
