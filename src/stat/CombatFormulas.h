// How hard players and monsters hit, and how much they bear.
#pragma once

#include "data/enums/FightEnums.h"

namespace Tovalen {

struct BattleData;

// Of all kinds of critical hits together.
struct CriticalHit {
  double Chance = 0, Damage = 0;
};

// Luck makes more of a blow: the hardest kind is tried first, then the next.
struct CalculationBlowSystem {
  static AttackTypeEnum Draw(const BattleData& fighter, bool isSkill, const std::function<bool(double chance)>& isTrue);
  static CriticalHit GetMeanCritical(const BattleData& fighter);
  static double GetMeanDamage(const BattleData& fighter);  // without a skill
};

// A hit that a skill's bullet deals around it.
struct CalculationDefaultDamageSystem {
  static double GetDefaultDamage(const BattleData& player, AttackTypeEnum attackType, double addDamagePer);
};

struct CalculationSkillDamageSystem {
  static double GetNormalDamage(const BattleData& player, AttackTypeEnum attackType);  // a hit without a skill

  static double GetSkillDamage(const BattleData& player, std::string_view skillKey, int skillLevel,
                               AttackTypeEnum attackType);
  // At the level that the user has in the skill.
  static double GetSkillDamageFromPlayer(const BattleData& player, std::string_view skillKey,
                                         AttackTypeEnum attackType);
  static double GetActiveSkillDamageLevelPer(std::string_view skillKey, int skillLevel);
};

struct CalculationMonsterHpSystem {
  static double GetStageMonsterHp(int stageLevel, double hpPer);

  // When a monster comes, the player's stats weaken it.
  static void OnSetDecreaseMonsterHpPerApply(BattleData& monster, const BattleData& player);
  static void OnSetDecreaseBossHpPerApply(BattleData& boss, const BattleData& player);
};

struct CalculationMonsterDamageSystem {
  // The first 29 bosses of the ladder are held back.
  static double GetNormalDamage(int stageLevel, double baseValue, bool isOfLadder);
  static void OnSetDecreaseBossAttackPerApply(BattleData& boss, const BattleData& player);
};

// The strength of a partner as one number. Tiers, stars and levels outside their range count as its nearest end.
struct PartnerCombatPowerCalculator {
  static constexpr int MinTier = 1, MaxTier = 5;
  static constexpr int MinStar = 1, MaxStar = 10;
  static constexpr int MinLevel = 1, MaxLevel = 400;
  static constexpr float DefaultBasePower = 5000;
  static constexpr float LevelMultiplierPerStep = 0.012f;

  static float GetTierMultiplier(int tier);
  static float GetStarMultiplier(int star);
  static float GetLevelMultiplier(int level);
  static int CalculateFinalPower(int tier, int star, int level, double transcendenceMultiplier,
                                 float basePower = DefaultBasePower);
};

}  // namespace Tovalen
