#include <gtest/gtest.h>

#include "arena/DuelJudge.h"
#include "data/records/BattleSnapshotRecords.h"
#include "data/tables/SkillSTO.h"

namespace Tovalen {
namespace {

using Judge = EventArenaDuelJudgeSystem;

DuelFighter Fighter(float speed, double criticalChance = 0) {
  DuelFighter fighter;
  fighter.Stats.AttackSpeed = speed;
  fighter.Stats.CriticalChance = criticalChance;
  fighter.Stats.NormalDamage = 100;
  fighter.Stats.CriticalDamage = 200;
  return fighter;
}

// Other versions and other machines draw the same: a duel that was lost stays lost.
TEST(DuelJudge, DrawsTheSameEverywhere) {
  const std::map<int, std::array<int, 3>> draws{{0, {1559595546, 1755192844, 1649316166}},
                                                {1, {534011718, 237820880, 1002897798}},
                                                {12345, {143337951, 150666398, 1663795458}},
                                                {-12345, {143337951, 150666398, 1663795458}},
                                                {INT32_MIN, {1559595546, 1755192844, 1649316172}}};
  for (const auto& [seed, expected] : draws) {
    DuelRandom random(seed);
    for (const int draw : expected) EXPECT_EQ(random.Next(), draw) << seed;
  }
  EXPECT_EQ(Judge::BuildMatchSeed(20260105, "A1", "B2"), -1468544325);
}

TEST(DuelJudge, DealsEachBlowBySeed) {
  const auto duel = Judge::OnJudge(Fighter(1, 0.5), Fighter(1, 0.5), 10, -1468544325);
  const auto damages = [](const std::vector<EventArenaDuelHitTimelineEntry>& hits) {
    std::vector<double> all;
    for (const auto& hit : hits) all.push_back(hit.Damage);
    return all;
  };
  EXPECT_EQ(damages(duel.HitTimelineMine), (std::vector<double>{200, 100, 200, 100, 200, 200, 200, 200, 200, 200}));
  EXPECT_EQ(damages(duel.HitTimelineOpponent), (std::vector<double>{100, 200, 100, 200, 200, 100, 200, 200, 200, 100}));
  EXPECT_EQ(duel.TotalDamageMine, 1800);
  EXPECT_EQ(duel.TotalDamageOpponent, 1600);
  EXPECT_TRUE(duel.IsWin);
  EXPECT_TRUE(Judge::OnJudge(Fighter(1), Fighter(1), 10, 5).IsWin) << "who is as strong has won";
}

TEST(DuelJudge, CountsSecondsInSinglePrecision) {
  const std::map<float, size_t> hits{{-1.f, 30}, {1.f, 30}, {1.2f, 36}, {1.5f, 46}, {3.f, 90}, {6.f, 181}};
  for (const auto& [speed, count] : hits) {
    EXPECT_EQ(Judge::OnJudge(Fighter(speed), {}, 30, 1).HitTimelineMine.size(), count) << speed;
  }

  const std::string skill = "Item_Skill_Active_01";
  DuelFighter fighter = Fighter(5);
  fighter.SkillLevels[skill] = 1;
  fighter.Stats.DecreaseAllSkillCoolTimePer = 0.5f;
  ASSERT_EQ(SkillSTO::GetInstance().ActiveDic.at(skill).Cool_Time_Seconds, 6) << "halved, 3 seconds";
  const auto timeline = Judge::OnJudge(fighter, {}, 10, 1).HitTimelineMine;
  ASSERT_EQ(timeline.size(), 51u);
  for (size_t i = 0; i < timeline.size(); ++i) {
    EXPECT_EQ(timeline[i].IsSkill(), i == 0 || i == 15 || i == 31 || i == 47) << i;
  }
}

// What others publish may be made up, or come from a newer game.
TEST(DuelJudge, BearsAnyOpponent) {
  PlayerBattleSnapshotCombatPayload combat;
  combat.coreStats = {.normalDamage = 1e308, .attackSpeed = 1e300, .skillDamagePer = 1e308, .smiteDamagePer = 1e308};
  combat.skills = {{.skillItemKey = "Item_Skill_Active_99", .skillLevel = 3, .isUse = true},
                   {.skillItemKey = "Item_Skill_Active_02", .skillLevel = 0, .isUse = true},
                   {.skillItemKey = "Item_Skill_Active_03", .skillLevel = 3}};
  const DuelFighter opponent = DuelFighter::Of(combat);
  ASSERT_EQ(opponent.SkillLevels.Keys(), (std::vector<std::string>{"Item_Skill_Active_02"}));
  EXPECT_EQ(opponent.SkillLevels.at("Item_Skill_Active_02"), 1);
  const auto duel = Judge::OnJudge(Fighter(1), opponent, 30, 7);
  EXPECT_LE(duel.HitTimelineOpponent.size(), 3001u);
  EXPECT_TRUE(std::isfinite(duel.TotalDamageOpponent));
  EXPECT_FALSE(duel.IsWin);
}

}  // namespace
}  // namespace Tovalen
