#include "arena/DuelJudge.h"

#include "data/records/BattleSnapshotRecords.h"
#include "data/records/SkillRecords.h"
#include "data/tables/SkillSTO.h"
#include "skill/SkillInfo.h"
#include "skill/SkillSlots.h"
#include "stat/CombatFormulas.h"
#include "stat/StatBattleData.h"
#include "world/ObjectEntity.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSpawn.h"

namespace Tovalen {
namespace {

constexpr float ShortestDelay = 0.01f;  // seconds between two hits: another player's numbers may be anything
constexpr double MostDamage = 1e300;  // of a hit, so that sums stay numbers

// Whole numbers of 32 bits that begin anew beyond their ends.
int Wrap(uint32_t number) {
  return static_cast<int>(number);
}
int Minus(int a, int b) {
  return Wrap(static_cast<uint32_t>(a) - static_cast<uint32_t>(b));
}

uint32_t HashOf(std::string_view text) {
  uint32_t halves[] = {5381, 5381};
  for (size_t i = 0; i < text.size(); ++i) {
    halves[i % 2] = halves[i % 2] * 33 ^ static_cast<unsigned char>(text[i]);
  }
  return halves[0] + halves[1] * 1566083941;
}

bool IsKnown(std::string_view skillKey) {
  return SkillSTO::GetInstance().ActiveDic.Find(skillKey);  // other players may have a newer game
}

// An impossible one draws nothing.
bool IsChanceTrue(DuelRandom& random, double rate) {
  return rate > 0 && random.NextDouble() <= std::min(rate, 1.0);
}

// Seconds are counted in single precision, as the game has always done: it decides how many hits there are.
double Fight(const DuelFighter& fighter, float battleTimeSeconds, DuelRandom random,
             std::vector<EventArenaDuelHitTimelineEntry>& hits) {
  const BattleData& stats = fighter.Stats;
  const float speed = stats.AttackSpeed;
  const float delay = speed > 0 ? std::max(StatBattleDataSystem::GetAttackDelay(speed), ShortestDelay) : 1;
  struct Skill {
    std::string Key;
    int Level;
    float ReadyAt;
  };
  std::vector<Skill> skills;
  for (const auto& [key, level] : fighter.SkillLevels) skills.push_back({key, level, 0});

  double total = 0;
  for (float time = 0; time < battleTimeSeconds; time += delay) {
    const auto ready = std::ranges::find_if(skills, [time](const Skill& skill) { return skill.ReadyAt <= time; });
    const bool isSkill = ready != skills.end();
    const AttackTypeEnum type =
        CalculationBlowSystem::Draw(stats, isSkill, [&random](double chance) { return IsChanceTrue(random, chance); });
    using Damage = CalculationSkillDamageSystem;
    const double damage =
        isSkill ? Damage::GetSkillDamage(stats, ready->Key, ready->Level, type) : Damage::GetNormalDamage(stats, type);
    if (isSkill) ready->ReadyAt = time + SkillCoolTimeSystem::GetActiveSkillCoolTime(stats, ready->Key);
    hits.push_back({time, damage < MostDamage ? damage : MostDamage, type, isSkill ? ready->Key : ""});
    total += hits.back().Damage;
  }
  return total;
}

}  // namespace

DuelRandom::DuelRandom(int seed) {
  constexpr int begin = 161803398;
  int last = begin - (seed == INT32_MIN ? INT32_MAX : std::abs(seed)), next = 1;
  words[55] = last;
  for (size_t i = 1; i < 55; ++i) {
    int& word = words[21 * i % 55];
    word = next;
    next = Minus(last, next);
    if (next < 0) next += INT32_MAX;
    last = word;
  }
  for (int round = 0; round < 4; ++round) {
    for (size_t i = 1; i < words.size(); ++i) {
      words[i] = Minus(words[i], words[1 + (i + 30) % 55]);
      if (words[i] < 0) words[i] += INT32_MAX;
    }
  }
}

int DuelRandom::Next() {
  const auto goOn = [](size_t& place) { place = place % 55 + 1; };
  goOn(first);
  goOn(second);
  int drawn = Minus(words[first], words[second]);
  if (drawn == INT32_MAX) --drawn;
  if (drawn < 0) drawn += INT32_MAX;
  return words[first] = drawn;
}

double DuelRandom::NextDouble() {
  return Next() * (1.0 / INT32_MAX);
}

DuelFighter DuelFighter::OfOwner() {
  DuelFighter fighter{.Stats = PlayerCreateSystem::GetPlayerEntity().ObjectEnt->BattleDataUse};
  const ActiveSkillList* slots = SkillOnlineBattleDataSystem::GetDefaultSkillSlotList();
  if (!slots) return fighter;
  for (const ActiveSkillRowData& slot : *slots) {
    if (!slot.IsUse || !IsKnown(slot.SkillItemKey)) continue;
    fighter.SkillLevels[slot.SkillItemKey] = SkillRecordSystem::GetSkillLevel(slot.SkillItemKey);
  }
  return fighter;
}

DuelFighter DuelFighter::Of(const PlayerBattleSnapshotCombatPayload& combat) {
  const PlayerBattleSnapshotCoreStatsPayload& core = combat.coreStats;
  DuelFighter fighter;
  BattleData& stats = fighter.Stats;
  stats.NormalDamage = core.normalDamage;
  stats.CriticalDamage = core.criticalDamage;
  stats.CriticalChance = core.criticalChance;
  stats.AttackSpeed = static_cast<float>(std::min(core.attackSpeed, 1.0 / ShortestDelay));
  stats.SkillDamagePer = core.skillDamagePer;
  stats.SmiteDamagePer = core.smiteDamagePer;
  stats.SkillDamagePerStatElement1 = core.skillDamagePerStatElement1;
  stats.SkillDamagePerStatElement2 = core.skillDamagePerStatElement2;
  stats.SkillDamagePerStatElement3 = core.skillDamagePerStatElement3;
  stats.SkillDamagePerStatElement4 = core.skillDamagePerStatElement4;
  for (const PlayerBattleSnapshotSkillRow& row : combat.skills) {
    if (row.isUse && IsKnown(row.skillItemKey)) fighter.SkillLevels[row.skillItemKey] = std::max(row.skillLevel, 1);
  }
  return fighter;
}

EventArenaDuelJudgeResult EventArenaDuelJudgeSystem::OnJudge(const DuelFighter& mine, const DuelFighter& opponent,
                                                             float battleTimeSeconds, int seed) {
  const int opponentSeed = Wrap(static_cast<uint32_t>(seed) * 397 ^ 1597463007);
  EventArenaDuelJudgeResult result;
  result.TotalDamageMine = Fight(mine, battleTimeSeconds, DuelRandom(seed), result.HitTimelineMine);
  result.TotalDamageOpponent = Fight(opponent, battleTimeSeconds, DuelRandom(opponentSeed), result.HitTimelineOpponent);
  result.IsWin = result.TotalDamageMine >= result.TotalDamageOpponent;
  return result;
}

int EventArenaDuelJudgeSystem::BuildMatchSeed(int dateInt, std::string_view myId, std::string_view opponentId) {
  return Wrap(static_cast<uint32_t>(dateInt) ^ HashOf(opponentId) * 17 ^ HashOf(myId) * 397);
}

}  // namespace Tovalen
