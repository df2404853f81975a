/*
 * Turns the stat entries of a fighter into the values a fight computes with. The entries in use
 * are added up into one StatData, and GetSetStatBattleData derives damage, chances, HP, speeds and
 * battle power from that sum. The running battle passes its own dictionary and counts temporary
 * entries; the lasting strength is built from a fresh dictionary without them. Monsters get their
 * stats written into a single entry, which can go through the same sum.
 */
#include "stat/StatBattleData.h"

#include "data/tables/MonsterSTO.h"
#include "stat/CombatFormulas.h"
#include "stat/StatBattlePower.h"
#include "stat/StatSources.h"

namespace Tovalen {
namespace {

// All of BattleData but the current HP.
constexpr ObscuredFloat BattleData::*Floats[] = {&BattleData::AttackDelay,
                                                 &BattleData::AttackRange,
                                                 &BattleData::AttackSpeed,
                                                 &BattleData::MoveSpeed,
                                                 &BattleData::DecreaseAllSkillCoolTimePer,
                                                 &BattleData::DecreaseBossAttackPer,
                                                 &BattleData::DecreaseBossHpPer,
                                                 &BattleData::DecreaseMonsterHpPer};
// Merging goes by this list and the one above. A field of BattleData that stands in neither keeps
// the value it had in the result, so a new field has to be entered here or there by its type.
constexpr ObscuredDouble BattleData::*Doubles[] = {&BattleData::BattlePower,
                                                   &BattleData::NormalDamage,
                                                   &BattleData::CriticalChance,
                                                   &BattleData::CriticalDamage,
                                                   &BattleData::SuperCriticalChance,
                                                   &BattleData::SuperCriticalDamage,
                                                   &BattleData::HyperCriticalChance,
                                                   &BattleData::HyperCriticalDamage,
                                                   &BattleData::UltraCriticalChance,
                                                   &BattleData::UltraCriticalDamage,
                                                   &BattleData::FullHp,
                                                   &BattleData::GetExpPer,
                                                   &BattleData::GetGoldPer,
                                                   &BattleData::SkillDamagePer,
                                                   &BattleData::SkillDamagePerStatElement1,
                                                   &BattleData::SkillDamagePerStatElement2,
                                                   &BattleData::SkillDamagePerStatElement3,
                                                   &BattleData::SkillDamagePerStatElement4,
                                                   &BattleData::SmiteDamagePer};

// Each of them is a factor of its own.
constexpr StatEnum AttackFactors[] = {
    StatEnum::AttackPerStat,         StatEnum::AttackLastPerStat,       StatEnum::AttackClassPerStat,
    StatEnum::AttackSkinPerStat,     StatEnum::AttackContentPerStat,    StatEnum::AttackBuffPerStat,
    StatEnum::AttackArtifactPerStat, StatEnum::AttackCollectionPerStat, StatEnum::AttackPartnerPerStat,
    StatEnum::AttackDragonPerStat,   StatEnum::AttackHonorPerStat,      StatEnum::AttackHerbTraitPerStat,
    StatEnum::AttackRitePerStat,     StatEnum::MonterHuntAttackPerStat};

}  // namespace

// Adds the entries up value by value, at the same index. Percentages are summed too: 0.1 from one
// entry and 0.2 from another make 0.3 before any of them is applied.
StatData StatStatDicRecordSystem::GetStatDicSumToNewStatData(const StatDic& statDic, bool isIncludeTemporary) {
  StatData sum;
  for (const auto& [entry, stats] : statDic) {
    // An entry that isn't in use is left out even when temporary ones are asked for.
    if (!stats.IsUse || (stats.IsTemporary && !isIncludeTemporary)) continue;
    for (size_t i = 0; i < sum.StatKeyList.size(); ++i) sum.StatKeyList[i] += stats.StatKeyList[i];
  }
  return sum;
}

// The order of the steps matters: the critical damages build on one another, the attack delay
// needs the finished attack speed, and the battle power reads the finished fields before the
// fractions are cut.
BattleData StatBattleDataSystem::GetSetStatBattleData(const StatData& sum) {
  const auto stat = [&](StatEnum key) { return sum.GetStatValue(key); };
  const auto single = [&](StatEnum key) { return static_cast<float>(stat(key)); };
  // Raises a value by a share of itself: 200 with a stat of 0.5 gives 300, and a stat of 0 leaves
  // it unchanged.
  const auto raised = [&](double value, StatEnum per) { return value + value * stat(per); };

  BattleData result;
  double damage = stat(StatEnum::AttackStat);
  // The factors multiply instead of adding up: an attack of 100 with 0.5 and 0.2 from two of them
  // gives 100 * 1.5 * 1.2 = 180, not 170. A stat of 0 makes a factor of 1. Moving a bonus from one
  // of these stats to another therefore changes the damage.
  for (const StatEnum factor : AttackFactors) damage *= 1 + stat(factor);
  result.NormalDamage = damage;
  // Each critical tier raises the tier before it, not the normal damage. With a normal damage of
  // 100, a critical stat of 0.5 and a super critical stat of 1, critical damage is 150 and super
  // critical damage 300. A higher critical stat so lifts the tiers after it as well.
  result.CriticalDamage = raised(result.NormalDamage, StatEnum::CriticalAttackPerStat);
  result.SuperCriticalDamage = raised(result.CriticalDamage, StatEnum::SuperCriticalAttackPerStat);
  result.HyperCriticalDamage = raised(result.SuperCriticalDamage, StatEnum::HyperCriticalAttackPerStat);
  result.UltraCriticalDamage = raised(result.HyperCriticalDamage, StatEnum::UltraCriticalAttackPerStat);
  // The chances are taken over as summed, with no limit applied here, so a sum above 1 stays above
  // 1.
  result.CriticalChance = stat(StatEnum::CriticalChancePerStat);
  result.SuperCriticalChance = stat(StatEnum::SuperCriticalChancePerStat);
  result.HyperCriticalChance = stat(StatEnum::HyperCriticalChancePerStat);
  result.UltraCriticalChance = stat(StatEnum::UltraCriticalChancePerStat);

  result.FullHp = raised(stat(StatEnum::HpStat), StatEnum::HpPerStat);
  // Raised in double and narrowed to float at the end, so the rounding to float happens once.
  result.AttackSpeed = static_cast<float>(raised(stat(StatEnum::AttackSpeedStat), StatEnum::AttackSpeedPerStat));
  result.MoveSpeed = static_cast<float>(raised(stat(StatEnum::MoveSpeedStat), StatEnum::MoveSpeedPerStat));
  result.GetGoldPer = raised(stat(StatEnum::GetGoldPerStat), StatEnum::GetGoldLastPerStat);
  result.GetExpPer = raised(stat(StatEnum::GetExpPerStat), StatEnum::GetExpLastPerStat);
  result.DecreaseAllSkillCoolTimePer = single(StatEnum::DecreaseAllSkillCoolTimePerStat);
  result.DecreaseBossAttackPer = single(StatEnum::DecreaseBossAttackPerStat);
  result.DecreaseBossHpPer = single(StatEnum::DecreaseBossHpPerStat);
  result.DecreaseMonsterHpPer = single(StatEnum::DecreaseMonsterHpPerStat);
  // Needs the speed after its percentage: a speed of 1 raised by 1 is 2, which makes a delay of
  // 0.5.
  result.AttackDelay = GetAttackDelay(result.AttackSpeed);
  result.AttackRange = single(StatEnum::AttackRangeStat);

  // These fields are doubles, but the values pass through float on the way and keep just its
  // precision. Reading the stat directly would change the last digits, and with them possibly the
  // battle power.
  result.SkillDamagePer = single(StatEnum::SkillDamagePerStat);
  result.SmiteDamagePer = single(StatEnum::SmitePerStat);
  result.SkillDamagePerStatElement1 = single(StatEnum::SkillDamagePerStatElement1);
  result.SkillDamagePerStatElement2 = single(StatEnum::SkillDamagePerStatElement2);
  result.SkillDamagePerStatElement3 = single(StatEnum::SkillDamagePerStatElement3);
  result.SkillDamagePerStatElement4 = single(StatEnum::SkillDamagePerStatElement4);

  // The power counts the fractions that a hit doesn't deal. The damage of ultra criticals keeps its own.
  result.BattlePower = StatBattlePowerSystem::GetBattlePowerByBattleData(result);
  for (const auto whole : {&BattleData::NormalDamage, &BattleData::CriticalDamage, &BattleData::SuperCriticalDamage,
                           &BattleData::HyperCriticalDamage, &BattleData::FullHp}) {
    // Cuts toward zero: 1234.9 becomes 1234. The critical damages were derived from the uncut
    // normal damage, so they can't be recomputed exactly from the cut one.
    result.*whole = std::trunc(result.*whole);
  }
  return result;
}

BattleData StatBattleDataSystem::GetRealTimeBattleData(const StatDic& statDic) {
  return GetSetStatBattleData(StatStatDicRecordSystem::GetStatDicSumToNewStatData(statDic, true));
}

// Fills a dictionary of its own and drops it afterwards, so the one the running battle uses isn't
// needed. The sources are gone through again on each call, so a caller that needs several values
// should keep the result.
BattleData StatBattleDataSystem::GetPlayerNormalBattleData() {
  StatDic stats;
  StatSourceSystem::OnRebuild(stats);
  return GetSetStatBattleData(StatStatDicRecordSystem::GetStatDicSumToNewStatData(stats, false));
}

// Adds field by field, including battle power and attack delay, which are summed and not derived
// again. The result may be the same object as a or b, because each field is read before it is
// written.
void StatBattleDataSystem::OnMergeBattleDataToResultBattleData(const BattleData& a, const BattleData& b,
                                                               BattleData& result) {
  for (const auto field : Floats) result.*field = a.*field + b.*field;
  for (const auto field : Doubles) result.*field = a.*field + b.*field;
}

// The monster's stats go into the entry named PlayerDefault, and no other entry is touched. As
// long as the percentage stats are 0, the factors in GetSetStatBattleData are 1 and the monster's
// damage is its attack value, cut to a whole number.
void StatMonsterDefaultToDicSystem::OnSetMainStagePackStatToMonsterStatDic(StatDic& monsterStatDic,
                                                                           const MonsterSpawnPackData& pack,
                                                                           int stageLevel, bool isOfLadder) {
  StatData& stats = monsterStatDic[StatDicEnum::PlayerDefault];
  // The ladder flag goes into the attack alone; HP depends on the stage level and the pack.
  stats.OnSetReplaceStatValue(StatEnum::AttackStat, CalculationMonsterDamageSystem::GetNormalDamage(
                                                        stageLevel, pack.Monster_Attack_Stat, isOfLadder));
  stats.OnSetReplaceStatValue(StatEnum::HpStat,
                              CalculationMonsterHpSystem::GetStageMonsterHp(stageLevel, pack.Monster_Hp_Per));
  stats.OnSetReplaceStatValue(StatEnum::AttackRangeStat, pack.Monster_Attack_Range_Stat);
  stats.OnSetReplaceStatValue(StatEnum::AttackSpeedStat, pack.Monster_Attack_Speed);
  stats.OnSetReplaceStatValue(StatEnum::MoveSpeedStat, pack.Monster_Move_Speed);
}

}  // namespace Tovalen
