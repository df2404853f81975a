#include "stat/GrowthFormulas.h"

#include "common/CustomLog.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/tables/AbilitySTO.h"
#include "data/tables/BlessingBuffSTO.h"
#include "data/tables/CollectionSTO.h"
#include "data/tables/DragonSTO.h"
#include "data/tables/EquipmentSTO.h"
#include "data/tables/MasterySTO.h"
#include "data/tables/PartnerSTO.h"
#include "data/tables/RiteSTO.h"
#include "engine/Number.h"
#include "item/ItemPack.h"

namespace Tovalen {

int64_t CalculationPlayerLevelSystem::GetNeedExp(int level) {
  const float multiplier = AbilitySTO::GetInstance().AbilitySettingData.Level_Exp_Timeline_Multiplier;
  if (level <= 1000) return ToInt64(multiplier * static_cast<float>(3 * level * level + 30));
  if (level <= 10000) return ToInt64(multiplier * static_cast<float>((level - 1000) * 2000 + 3'000'030));
  const double above = level - 10000.0;
  return ToInt64((std::log10(above + 10) * above * 5000 + 21'000'030) * multiplier);
}

int64_t CalculationStatPointResetSystem::GetResetPoint(int playerLevel) {
  return AbilitySTO::GetInstance().AbilitySettingData.Level_Up_Stat_Point * (playerLevel - 1);
}

// --- Abilities ---

int64_t CalculationAbilityUpgradeSystem::GetNeedAmount(const AbilityInfo& ability, int level) {
  double exponent = ability.Upgrade_Need_Item_Fomula_Expond;
  // The level at which a band ends still costs as the band does, in the first one only.
  if (const int band = ability.Upgrade_Expond_Per_Level; band > 0 && level > band) {
    exponent += level / band * ability.Upgrade_Need_Item_Fomula_Expond_Per;
  }
  return ToInt64(ability.Upgrade_Need_Item_Fomula_Start +
                 std::pow(level, exponent) * ability.Upgrade_Need_Item_Fomula_Expond_Multiple);
}

double CalculationAbilityStatSystem::GetStatValue(const AbilityInfo& ability, int abilityLevel) {
  return ability.Start_Stat + ability.Upgrade_Stat_Per * abilityLevel;
}

// --- Equipment ---

int64_t CalculationEquipmentEnchantSystem::GetNeedUpgradeItemAmount(int itemLevel, const EquipmentInfo& equipment) {
  return ToInt64(equipment.Upgrade_Per * itemLevel);
}

double CalculationEquipmentEnchantSystem::GetEquipStatValue(int level, double startValue, double upgradePer) {
  constexpr double slip = 1 + 1e-12;  // 0.34 may come as 0.33999999999999997
  return std::trunc((level * upgradePer + startValue) * 10000 * slip) / 10000;
}

double CalculationEquipmentStatSystem::GetEquipmentStatValue(double startValue, double upgradePer, int level) {
  return level * upgradePer + startValue;
}

// --- Artifacts, mastery, hunts, herbs ---

double CalculationArtifactUpgradeSystem::GetStatValue(double level, double upgradePer) {
  return level * upgradePer;
}

double CalculationMasterySystem::GetPlayerMasteryStatValue(const MasteryPlayerInfo& mastery, int level) {
  return mastery.Upgrade_Per_Stat * level;
}

double CalculationMonsterHuntTechSystem::GetTechStatValue(std::string_view statKey, int level) {
  const StatInfoData* stat = StatInfoSystem::GetStatInfoFirst(statKey);
  return stat ? stat->Upgrade_Per * level : 0;
}

double CalculationHerbSystem::GetTraitStatValue(const HerbTraitInfo& trait, int traitLevel) {
  return trait.Base_Value + trait.Growth_Per_Level * traitLevel;
}

int64_t CalculationHeroineSystem::GetUpgradeNeedAmount(int statLevel, int64_t amountStart, double amountPer) {
  return statLevel < 1 ? 0 : amountStart + ToInt64(std::floor(amountPer * (statLevel - 1)));
}

// --- Collections, blessings ---

double CalculationCollectionSetSystem::GetStatValue(int targetLevel, const CollectionSetInfo& set) {
  return set.Upgrade_Start + set.Upgrade_Per * targetLevel;
}

double CalculationCollectionStageSystem::GetStatValue(const CollectionStageStatInfo& stage, int collectionLevel) {
  return stage.Upgrade_Stat_Level_Per * collectionLevel;
}

int64_t CalculationCollectionStageSystem::GetUpgradeNeedAmount(int collectionLevel,
                                                               const CollectionStageStatInfo& stage) {
  return ToInt64(stage.Upgrade_Need_Amount_Start * (collectionLevel + 1) * stage.Upgrade_Need_Amount_Per);
}

double CalculationBlessingBuffStatSystem::GetBuffStatValue(const BlessingBuffInfo& buff, int buffLevel) {
  return buff.Buff_Start_Value + buff.Buff_Level_Up_Value * buffLevel;
}

double CalculationBlessingBuffStatSystem::GetVipStatValue(const StatInfoData& stat, int vipLevel) {
  return stat.Start_Value + stat.Upgrade_Per * vipLevel;
}

std::string CalculationBlessingBuffStatSystem::GetBuffStatValueTextByUnitValue(const BlessingBuffInfo& buff,
                                                                               int buffLevel) {
  return GetWord::UnitValue(buff.Stat_Type, GetBuffStatValue(buff, buffLevel));
}

// --- Dragons ---

int64_t CalculationDragonEnchantSystem::GetDragonUpgradeNeedAmount(const DragonInfoRowData& dragon, int currentLevel) {
  return ToInt64(dragon.Upgrade_Per * std::max(currentLevel, 1));
}

double CalculationDragonMilestoneSystem::GetMilestoneMultiplierAtTier(int tier) {
  constexpr std::array<double, TierCount> multipliers{8, 10.67, 13.33, 16};
  return tier >= 1 && tier <= TierCount ? multipliers[static_cast<size_t>(tier - 1)] : 0;
}

double CalculationDragonMilestoneSystem::GetMilestoneMultiplier(int level, int maxLevel) {
  if (maxLevel < 1) return 0;
  return GetMilestoneMultiplierAtTier(level >= maxLevel ? TierCount : std::clamp(level / 10, 0, TierCount - 1));
}

// --- Rites ---

double CalculationRiteStatSystem::GetSlotCurrentEffect(const RiteSlotInfo& slot, int investLevel) {
  if (investLevel < 0) return 0;
  const StatInfoData* stat = StatInfoSystem::GetStatInfoFirst(slot.Stat_Key);
  if (stat) return stat->Start_Value + stat->Upgrade_Per * std::min(investLevel, slot.Max_Level);
  CustomLog::ErrorStop("[Calculation-RiteStat] GetSlotCurrentEffect - StatInfo not found: " + slot.Stat_Key);
  return 0;
}

double CalculationRiteStatSystem::GetLevelFixedBonusEffect(int level) {
  const RiteLevelInfo* info = RiteSTO::GetInstance().LevelInfoDic.Find(level);
  if (!info || info->Fixed_Bonus_Stat_Key.empty()) return 0;
  if (const StatInfoData* stat = StatInfoSystem::GetStatInfoFirst(info->Fixed_Bonus_Stat_Key)) return stat->Start_Value;
  CustomLog::ErrorStop("[Calculation-RiteStat] GetLevelFixedBonusEffect - StatInfo not found: " +
                       info->Fixed_Bonus_Stat_Key);
  return 0;
}

// --- Partners ---

double CalculationPartnerStatSystem::GetDefaultStatValue(const StatInfoData& stat, int partnerLevel) {
  return stat.Start_Value + stat.Upgrade_Per * partnerLevel;
}

double CalculationPartnerStatSystem::GetPartnerStarUpgradeStatValue(const StatInfoData& stat, int tierLevel) {
  return stat.Upgrade_Per * tierLevel;
}

double CalculationPartnerEnhanceSystem::GetPartnerEnhanceDamagePer(const PartnerEnhanceInfo& step, int enhanceLevel) {
  return step.Damage_Level_Per * enhanceLevel;
}

double CalculationPartnerEnhanceSystem::GetPartnerEnhanceHpPer(const PartnerEnhanceInfo& step, int enhanceLevel) {
  return step.Hp_Level_Per * enhanceLevel;
}

double CalculationPartnerEnhanceSystem::GetPartnerEnhanceCriticalDamagePer(const PartnerEnhanceInfo& step,
                                                                           int enhanceLevel) {
  return step.Critical_Damage_Level_Per * enhanceLevel;
}

int64_t CalculationPartnerEnhanceSystem::GetPartnerEnhanceNeedAmount(const PartnerEnhanceInfo& step, int enhanceLevel,
                                                                     double perCount) {
  return ToInt64((enhanceLevel + 1) * step.Step_Level * step.Upgrade_Need_Amount_Per * perCount);
}

double CalculationPartnerGearEnhanceCostSystem::GetSegmentMultiplier(int levelAfter) {
  if (levelAfter <= 10) return 1;
  if (levelAfter <= 20) return 1.8;
  return levelAfter <= 30 ? 2.5 : 3.5;
}

ItemAmounts CalculationPartnerGearEnhanceCostSystem::GetEnhanceNeedItemAmountList(const PartnerGearInfoRowData& gear,
                                                                                  int levelBefore) {
  const double multiplier = GetSegmentMultiplier(levelBefore + 1) * std::max(levelBefore, 1);
  ItemAmounts need;
  for (const ItemInventoryData& item : ItemPackSystem::GetItemPackList(gear.Upgrade_Need_Base_Pack_Key)) {
    need.Add(item.ItemKey, ToInt64(multiplier * static_cast<double>(item.Amount)));
  }
  return need;
}

}  // namespace Tovalen
