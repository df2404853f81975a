/*
 * Computes battle power as a weighted sum of three points: damage and HP, other stats, and skills.
 * The first two are read from the battle data passed in, while the skill point comes from the
 * player's saved inventory. StatBattleDataSystem calls this while it builds battle data, and
 * GetNormalBattlePower goes the other way and asks it for finished data. Nothing on the path from
 * battle data to power may therefore ask for new battle data, or the calls would go round in a
 * circle.
 */
#include "stat/StatBattlePower.h"

#include "data/GetData.h"
#include "data/records/InventoryRecords.h"
#include "data/records/SkillRecords.h"
#include "data/tables/SettingSTO.h"
#include "stat/CombatFormulas.h"
#include "stat/StatBattleData.h"

namespace Tovalen {

namespace {

// Of the skills that the player owns, those that count.
double SkillPoint(const std::function<bool(std::string_view key)>& counts) {
  double point = 0;
  for (const auto& [key, skill] : GetData::PlayerInventoryData().SkillInventoryDic) {
    // A key counts if it has "Active" anywhere in it, so a skill whose key lacks the word adds
    // nothing, whatever its level.
    if (!skill.IsGet || key.find("Active") == key.npos || !counts(key)) continue;
    point += CalculationSkillDamageSystem::GetActiveSkillDamageLevelPer(key, skill.Level);
  }
  // The minimum applies to the sum, not to each skill, and also when no skill counts at all.
  return std::max(point, SettingSTO::GetInstance().BATTLE_POWER_SKILL_POINT_MINIMUM);
}

}  // namespace

double StatBattlePowerSystem::GetNormalBattlePower() {
  return StatBattleDataSystem::GetPlayerNormalBattleData().BattlePower;
}

double StatBattlePowerSystem::GetBattlePowerByBattleData(const BattleData& battleData) {
  return ComputeBattlePowerBreakdownFromBattleData(battleData).TruncatedBattlePower;
}

NormalBattlePowerBreakdown StatBattlePowerSystem::ComputeBattlePowerBreakdownFromBattleData(
    const BattleData& battleData) {
  const SettingSTO& setting = SettingSTO::GetInstance();
  // The parts stay uncut and are handed out with their weights, so a caller can show how the total
  // comes about. Just the total is cut, so the weighted parts may add up to a fraction more than
  // it.
  NormalBattlePowerBreakdown power{.DamagePoint = GetDamageAndHpPoint(battleData),
                                   .StatPoint = GetStatPoint(battleData),
                                   .SkillPoint = GetSkillPoint(),
                                   .DamageWeight = setting.BATTLE_POWER_DAMAGE_WEIGHT,
                                   .StatWeight = setting.BATTLE_POWER_STAT_WEIGHT,
                                   .SkillWeight = setting.BATTLE_POWER_SKILL_WEIGHT,
                                   .NormalDamage = battleData.NormalDamage,
                                   .FullHp = battleData.FullHp};
  power.TruncatedBattlePower = std::trunc(power.DamagePoint * power.DamageWeight + power.StatPoint * power.StatWeight +
                                          power.SkillPoint * power.SkillWeight);
  return power;
}

// Each critical term multiplies the normal damage by a critical damage that itself grows with the
// normal damage. Doubling the attack thus doubles the normal part but makes the critical part four
// times as large. A chance of 0 removes its term.
double StatBattlePowerSystem::GetDamageAndHpPoint(const BattleData& b) {
  const SettingSTO& setting = SettingSTO::GetInstance();
  // The percentage multiplier is already in this value, so it scales the critical terms below as
  // well.
  const double normal = b.NormalDamage * setting.BATTLE_POWER_PERCENTAGE_MULTIPLIER;
  const double critical =
      normal * (b.CriticalDamage * b.CriticalChance * setting.BATTLE_POWER_CRITICAL_MULTIPLIER) +
      normal * (b.SuperCriticalDamage * b.SuperCriticalChance * setting.BATTLE_POWER_SUPER_CRITICAL_MULTIPLIER) +
      normal * (b.HyperCriticalDamage * b.HyperCriticalChance * setting.BATTLE_POWER_HYPER_CRITICAL_MULTIPLIER) +
      normal * (b.UltraCriticalDamage * b.UltraCriticalChance * setting.BATTLE_POWER_ULTRA_CRITICAL_MULTIPLIER);
  return normal + b.FullHp * setting.BATTLE_POWER_HP_MULTIPLIER + critical;
}

double StatBattlePowerSystem::GetStatPoint(const BattleData& b) {
  const SettingSTO& setting = SettingSTO::GetInstance();
  const double perIncome = setting.BATTLE_POWER_DEFAULT_MULTIPLIER;
  const double income = b.GetGoldPer * perIncome + b.GetExpPer * perIncome;
  const double perSpeed = setting.BATTLE_POWER_SPEED_MULTIPLIER;
  const double speed = perSpeed * b.AttackSpeed + perSpeed * b.MoveSpeed;
  // The reductions share the multiplier of the speeds, so changing that setting shifts both
  // groups.
  const double reduction = perSpeed * b.DecreaseAllSkillCoolTimePer + perSpeed * b.DecreaseBossAttackPer +
                           perSpeed * b.DecreaseMonsterHpPer + perSpeed * b.DecreaseBossHpPer;
  const double perPercentage = setting.BATTLE_POWER_PERCENTAGE_MULTIPLIER;
  const double moreDamage = b.SkillDamagePer * perPercentage + b.SmiteDamagePer * perPercentage;
  // The four elements are added first and weigh the same. They get the percentage multiplier on
  // top of their own, so a change to that one also moves skill and smite damage.
  const double elements = (b.SkillDamagePerStatElement1 + b.SkillDamagePerStatElement2 + b.SkillDamagePerStatElement3 +
                           b.SkillDamagePerStatElement4) *
                          setting.BATTLE_POWER_STAT_ELEMENT_DAMAGE_MULTIPLIER * perPercentage;
  return income + speed + reduction + moreDamage + elements;
}

double StatBattlePowerSystem::GetSkillPoint() {
  return SkillPoint([](std::string_view) { return true; });
}

double StatBattlePowerSystem::GetIdlePower() {
  const SkillPlayData& skills = GetData::PlayerSkillPlayData();
  // Without a preset under the number in use, no skill counts as worn.
  const auto* preset = skills.ActiveSkillPresetDic.Find(skills.PresetUseNumber);
  const auto isWorn = [preset](std::string_view key) {
    return preset && std::ranges::any_of(*preset, [&](const ActiveSkillRowData& slot) {
             return slot.IsUse && slot.SkillItemKey == key;
           });
  };
  // Both points have the minimum applied before the subtraction. With a minimum of 10, owned
  // skills worth 50 and none worn, the difference is 40, not 50. The weight turns it into the unit
  // of battle power, but it isn't cut to a whole number.
  return (GetSkillPoint() - SkillPoint(isWorn)) * SettingSTO::GetInstance().BATTLE_POWER_SKILL_WEIGHT;
}

}  // namespace Tovalen
