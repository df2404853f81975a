#include "stat/CombatFormulas.h"

#include "data/GetData.h"
#include "data/records/BattleRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/SkillSTO.h"
#include "engine/Number.h"

namespace Tovalen {
namespace {

// The damage of a tier of criticals; an attack of another kind than the caller deals does none.
double DamageOf(const BattleData& fighter, AttackTypeEnum attackType, AttackTypeEnum weakest) {
  switch (static_cast<int>(attackType) - static_cast<int>(weakest)) {
    case 0:
      return fighter.NormalDamage;
    case 1:
      return fighter.CriticalDamage;
    case 2:
      return fighter.SuperCriticalDamage;
    case 3:
      return fighter.HyperCriticalDamage;
    default:
      return 0;
  }
}

double ElementBonusOf(const BattleData& fighter, ElementalEnum element) {
  switch (element) {
    case ElementalEnum::Fire:
      return fighter.SkillDamagePerStatElement1;
    case ElementalEnum::Water:
      return fighter.SkillDamagePerStatElement2;
    case ElementalEnum::Wind:
      return fighter.SkillDamagePerStatElement3;
    case ElementalEnum::Thunder:
      return fighter.SkillDamagePerStatElement4;
    case ElementalEnum::None:
      return 0;
  }
  return 0;
}

// Never without health: what came dead could not be killed, and would fill the field.
double Weakened(double hp, double per) {
  return std::max(hp - hp * per, 1.0);
}

// Truncated at each step, as players reckon it.
double Raise(double damage, double per) {
  return std::trunc(damage + damage * per);
}

}  // namespace

AttackTypeEnum CalculationBlowSystem::Draw(const BattleData& fighter, bool isSkill,
                                           const std::function<bool(double chance)>& isTrue) {
  const int tier = isTrue(fighter.HyperCriticalChance)   ? 3
                   : isTrue(fighter.SuperCriticalChance) ? 2
                   : isTrue(fighter.CriticalChance)      ? 1
                                                         : 0;
  const AttackTypeEnum weakest = isSkill ? AttackTypeEnum::NormalSkill : AttackTypeEnum::Normal;
  return static_cast<AttackTypeEnum>(static_cast<int>(weakest) + tier);
}

CriticalHit CalculationBlowSystem::GetMeanCritical(const BattleData& fighter) {
  const double hyper = std::clamp<double>(fighter.HyperCriticalChance, 0, 1);
  const double super = (1 - hyper) * std::clamp<double>(fighter.SuperCriticalChance, 0, 1);
  if (hyper + super == 0) return {fighter.CriticalChance, fighter.CriticalDamage};
  const double plain = (1 - hyper - super) * std::clamp<double>(fighter.CriticalChance, 0, 1);
  const double chance = hyper + super + plain;
  const double damage =
      hyper * fighter.HyperCriticalDamage + super * fighter.SuperCriticalDamage + plain * fighter.CriticalDamage;
  return {chance, damage / chance};
}

double CalculationBlowSystem::GetMeanDamage(const BattleData& fighter) {
  const CriticalHit critical = GetMeanCritical(fighter);
  const double chance = std::clamp(critical.Chance, 0.0, 1.0);
  return fighter.NormalDamage * (1 - chance) + critical.Damage * chance;
}

double CalculationDefaultDamageSystem::GetDefaultDamage(const BattleData& player, AttackTypeEnum attackType,
                                                        double addDamagePer) {
  return Raise(DamageOf(player, attackType, AttackTypeEnum::Normal), addDamagePer);
}

double CalculationSkillDamageSystem::GetNormalDamage(const BattleData& player, AttackTypeEnum attackType) {
  return std::trunc(DamageOf(player, attackType, AttackTypeEnum::Normal) *
                    (1 + std::max<double>(player.SmiteDamagePer, 0)));
}

double CalculationSkillDamageSystem::GetSkillDamageFromPlayer(const BattleData& player, std::string_view skillKey,
                                                              AttackTypeEnum attackType) {
  const ItemInventoryData* owned = GetData::PlayerInventoryData().SkillInventoryDic.Find(skillKey);
  return GetSkillDamage(player, skillKey, owned ? owned->Level.Get() : 0, attackType);
}

double CalculationSkillDamageSystem::GetSkillDamage(const BattleData& player, std::string_view skillKey, int skillLevel,
                                                    AttackTypeEnum attackType) {
  const ActiveSkillInfo* skill = SkillSTO::GetInstance().ActiveDic.Find(skillKey);
  if (!skill) return 0;
  const double levelPer = GetActiveSkillDamageLevelPer(skillKey, skillLevel);
  const double base = std::trunc(DamageOf(player, attackType, AttackTypeEnum::NormalSkill) * levelPer);
  return Raise(Raise(base, player.SkillDamagePer), ElementBonusOf(player, skill->Elemental_Type));
}

double CalculationSkillDamageSystem::GetActiveSkillDamageLevelPer(std::string_view skillKey, int skillLevel) {
  const ActiveSkillInfo* skill = SkillSTO::GetInstance().ActiveDic.Find(skillKey);
  return skill ? skill->Start_Damage_Per + skill->Upgrade_Damage_Per * skillLevel : 0;
}

double CalculationMonsterHpSystem::GetStageMonsterHp(int stageLevel, double hpPer) {
  // With every full hundred levels within a band, monsters become so many times stronger.
  struct Band {
    int From, To;
    double Growth;
  };
  static constexpr Band Bands[] = {
      {0, 500, 1.7}, {500, 2000, 1.75}, {2000, 10000, 1.73}, {10000, 20000, 1.6}, {20000, INT32_MAX, 1.3}};
  double growth = 1;
  for (const Band& band : Bands) {
    if (stageLevel > band.From) growth *= std::pow(band.Growth, (std::min(stageLevel, band.To) - band.From) / 100);
  }
  return std::ceil(static_cast<double>(stageLevel) * stageLevel * hpPer * growth);
}

void CalculationMonsterHpSystem::OnSetDecreaseMonsterHpPerApply(BattleData& monster, const BattleData& player) {
  monster.FullHp = Weakened(monster.FullHp, player.DecreaseMonsterHpPer);
}

void CalculationMonsterHpSystem::OnSetDecreaseBossHpPerApply(BattleData& boss, const BattleData& player) {
  boss.FullHp = Weakened(boss.FullHp, player.DecreaseBossHpPer);
}

double CalculationMonsterDamageSystem::GetNormalDamage(int stageLevel, double baseValue, bool isOfLadder) {
  const double damage =
      std::ceil(stageLevel * 0.001) * std::ceil(stageLevel * 0.01) * (std::pow(stageLevel, 1.8) * baseValue);
  const bool isFirstBosses = stageLevel <= 29 && isOfLadder;
  return std::ceil(isFirstBosses ? stageLevel / 50.0 * damage : damage);
}

void CalculationMonsterDamageSystem::OnSetDecreaseBossAttackPerApply(BattleData& boss, const BattleData& player) {
  boss.NormalDamage -= boss.NormalDamage * player.DecreaseBossAttackPer;
}

float PartnerCombatPowerCalculator::GetTierMultiplier(int tier) {
  static constexpr float TierMultipliers[] = {1.0f, 1.93f, 3.72f, 7.19f, 13.87f};
  return TierMultipliers[std::clamp(tier, MinTier, MaxTier) - MinTier];
}

float PartnerCombatPowerCalculator::GetStarMultiplier(int star) {
  static constexpr float StarMultipliers[] = {1.0f, 1.18f, 1.38f, 1.62f, 1.92f, 2.30f, 2.75f, 3.30f, 4.00f, 4.85f};
  return StarMultipliers[std::clamp(star, MinStar, MaxStar) - MinStar];
}

float PartnerCombatPowerCalculator::GetLevelMultiplier(int level) {
  return 1 + LevelMultiplierPerStep * static_cast<float>(std::clamp(level, MinLevel, MaxLevel) - MinLevel);
}

int PartnerCombatPowerCalculator::CalculateFinalPower(int tier, int star, int level, double transcendenceMultiplier,
                                                      float basePower) {
  return ToInt32(RoundHalfEven(GetTierMultiplier(tier) * basePower * GetStarMultiplier(star) *
                               GetLevelMultiplier(level) * static_cast<float>(transcendenceMultiplier)));
}

}  // namespace Tovalen
