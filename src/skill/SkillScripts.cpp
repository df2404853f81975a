// The skills, one after the other: a row says what is seen and heard of a skill, a script what it does step by step.
#include "common/GetDataRealTime.h"
#include "data/tables/SkillSTO.h"
#include "skill/SkillBehaviors.h"
#include "world/ObjectEntity.h"

namespace Tovalen {

namespace {

using Skill = SkillBehaviorActive;
using Targets = Skill::Targets;

constexpr double RaiseSeconds = 0.3;  // until the weapon is up

// --- Bullets ---

void ShootAt(Skill& skill, Vec3 from, Ref<ObjectEntity> enemy, AttackTypeEnum attackType) {
  if (!enemy) return;  // the bullet before may have ended the battle
  const Vec3 to = enemy->Position();
  const auto hit = [&skill, enemy, to, attackType] {
    if (!enemy) return;
    skill.Effect(to);
    skill.Damage({enemy}, attackType);
  };
  skill.Bullet(from, to, {&skill, hit});
}

Routine OneAfterTheOther(Skill& skill, AttackTypeEnum attackType) {
  co_await Seconds(RaiseSeconds);
  skill.Sound();
  if (!skill.FaceTargetInRange()) co_return skill.EndWithoutTarget();
  const Vec3 from = skill.Place();
  const Targets enemies = skill.NearestEnemies();
  for (const Ref<ObjectEntity>& enemy : enemies) {
    ShootAt(skill, from, enemy, attackType);
    co_await Seconds(skill.Info().Hit_Delay);
  }
  co_await NextFrame();
  skill.Finish();
}

Routine AllAtOnce(Skill& skill, AttackTypeEnum attackType) {
  co_await Seconds(RaiseSeconds);
  skill.Sound();
  if (!skill.FaceTargetInRange()) co_return skill.EndWithoutTarget();
  for (const Ref<ObjectEntity>& enemy : skill.NearestEnemies()) {
    ShootAt(skill, skill.Place(), enemy, attackType);
  }
  co_await NextFrame();
  skill.Finish();
}

Routine OneThatBursts(Skill& skill, AttackTypeEnum attackType) {
  co_await Seconds(RaiseSeconds);
  skill.Sound();
  const ObjectEntity* target = skill.FaceTargetInRange();
  if (!target) co_return skill.EndWithoutTarget();
  const Vec3 place = target->Position();
  co_await skill.Bullet(skill.Place(), place);
  skill.Effect(place);
  skill.Strike(place, attackType);
  skill.Explode(place, attackType);
  co_await NextFrame();
  skill.Finish();
}

// Each gust takes aim anew, and blows on through whoever stands behind.
Routine Gusts(Skill& skill, AttackTypeEnum attackType) {
  co_await Seconds(RaiseSeconds);
  skill.Sound();
  const Vec3 from = skill.Place();
  for (int i = 0; i < skill.Info().Target_Count; ++i) {
    const ObjectEntity* target = skill.FaceTargetInRange();
    if (!target) break;
    const Vec3 to = target->Position();
    const auto hit = [&skill, from, to, attackType] {
      skill.Effect(to);
      skill.Strike(to, attackType);
      skill.FlyOn(from, to, attackType);
    };
    skill.Bullet(from, to, {&skill, hit});
    co_await Seconds(skill.Info().Hit_Delay);
  }
  co_await NextFrame();
  skill.Finish();
}

// Burns on after the skill has ended.
Routine Burn(Ref<Skill> skill, Vec3 place, AttackTypeEnum attackType) {
  for (int i = 0; skill && GetDataRealTime.IsBattleStart && i < skill->Info().Hit_Count; ++i) {
    skill->Effect(place);
    skill->Damage(skill->EnemiesAround(place, skill->Info().Target_Range_Size), attackType);
    co_await Seconds(skill->Info().Hit_Delay);
  }
}

Routine BurningHail(Skill& skill, AttackTypeEnum attackType) {
  co_await Seconds(RaiseSeconds);
  skill.Sound();
  if (!skill.FaceTargetInRange()) co_return skill.EndWithoutTarget();
  for (const Ref<ObjectEntity>& enemy : skill.NearestEnemies()) {
    if (!enemy) continue;
    const Vec3 to = enemy->Position();
    skill.Bullet(skill.Place(), to, {&skill, [&skill, to, attackType] { Burn(skill, to, attackType); }});
  }
  co_await NextFrame();
  skill.Finish();
}

// --- Where the enemies are ---

Routine UnderTheTarget(Skill& skill, AttackTypeEnum attackType) {
  co_await Seconds(RaiseSeconds);
  skill.Sound();
  const ObjectEntity* target = skill.FaceTargetInRange();
  if (!target) co_return skill.EndWithoutTarget();
  const Vec3 place = target->Position();
  skill.Effect(place);
  skill.Strike(place, attackType);
  skill.Finish();
}

Routine UponSeveral(Skill& skill, AttackTypeEnum attackType) {
  co_await Seconds(RaiseSeconds);
  skill.Sound();
  skill.Shake();
  if (!skill.FaceTargetInRange()) co_return skill.EndWithoutTarget();
  for (const Vec3 place : skill.RandomEnemyPositions()) {
    skill.Effect(place);
    skill.Strike(place, attackType);
  }
  co_await NextFrame();
  skill.Finish();
}

// Whoever is caught at first takes every blow.
Routine Column(Skill& skill, AttackTypeEnum attackType) {
  co_await Seconds(RaiseSeconds);
  skill.Sound();
  skill.Shake();
  const ObjectEntity* target = skill.FaceTargetInRange();
  if (!target) co_return skill.EndWithoutTarget();
  const Vec3 place = target->Position();
  const Targets caught = skill.HitCircle(place);
  for (int i = 0; i < skill.Info().Hit_Count; ++i) {
    if (i > 0) co_await Seconds(skill.Info().Hit_Delay);
    skill.Effect(place);
    skill.Damage(caught, attackType);
  }
  co_await NextFrame();
  skill.Finish();
}

Routine StaysAndGrinds(Skill& skill, AttackTypeEnum attackType) {
  co_await Seconds(RaiseSeconds);
  skill.Sound();
  skill.Shake();
  const ObjectEntity* target = skill.FaceTargetInRange();
  if (!target) co_return skill.EndWithoutTarget();
  const Vec3 place = target->Position();
  skill.Effect(place);
  if (skill.Script.StrikeDelay > 0) co_await Seconds(skill.Script.StrikeDelay);
  for (int i = 0; i < skill.Info().Hit_Count; ++i) {
    skill.Strike(place, attackType);
    co_await Seconds(skill.Info().Hit_Delay);
  }
  co_await NextFrame();
  skill.Finish();
}

// --- Around the fighter ---

Routine Ring(Skill& skill, AttackTypeEnum attackType) {
  skill.Sound();
  if (!skill.FaceTargetInRange()) co_return skill.EndWithoutTarget();
  const Targets caught = skill.HitCircle(skill.Place());
  skill.Effect(skill.Place());
  co_await Seconds(skill.Script.StrikeDelay);
  skill.Shake();
  skill.Damage(caught, attackType);
  skill.Finish();
}

Routine Whirl(Skill& skill, AttackTypeEnum attackType) {
  skill.Shake();
  if (!skill.FaceTargetInRange()) co_return skill.EndWithoutTarget();
  const Vec3 place = skill.Place();
  skill.Sound();
  skill.Effect(place);
  if (skill.Script.StrikeDelay > 0) co_await Seconds(skill.Script.StrikeDelay);
  for (int i = 0; i < skill.Info().Hit_Count; ++i) {
    skill.Strike(place, attackType);
    co_await Seconds(skill.Info().Hit_Delay);
  }
  co_await NextFrame();
  skill.Finish();
}

Routine PullAllIn(Skill& skill, AttackTypeEnum attackType) {
  constexpr float reach = 3.5f, pullSeconds = 0.5f, shareOfWay = 0.8f;
  co_await Seconds(RaiseSeconds);
  skill.Sound();
  skill.Shake();
  const Vec3 place = skill.Place();
  const Targets enemies = skill.EnemiesAround(place, reach);
  if (enemies.empty()) co_return skill.EndWithoutTarget();
  skill.Face(enemies.front()->Position());
  skill.Pull(enemies, pullSeconds, shareOfWay);
  for (const Ref<ObjectEntity>& enemy : enemies) skill.Effect("Effect_Skill_Gathering", enemy->Position());
  co_await Seconds(pullSeconds);
  skill.Effect(place);
  for (int i = 0; i < skill.Info().Hit_Count; ++i) {
    skill.Strike(place, attackType);
    co_await Seconds(skill.Info().Hit_Delay);
  }
  co_await NextFrame();
  skill.Finish();
}

// --- With the fighter itself ---

Routine DashAndCut(Skill& skill, AttackTypeEnum attackType) {
  skill.Sound();
  const std::optional<Vec3> enemy = skill.NearestEnemyPosition();
  if (!enemy) co_return skill.EndWithoutTarget();
  skill.Face(*enemy);
  co_await skill.Dash(*enemy);
  skill.Effect(skill.Place());
  skill.Strike(skill.Place(), attackType);
  co_await NextFrame();
  skill.Finish();
}

Routine DashAndSpin(Skill& skill, AttackTypeEnum attackType) {
  co_await Seconds(RaiseSeconds);
  skill.Sound();
  skill.Shake();
  const std::optional<Vec3> enemy = skill.NearestEnemyPosition();
  if (!enemy) co_return skill.EndWithoutTarget();
  skill.Face(*enemy);
  co_await skill.Dash(*enemy);
  const Vec3 place = skill.Place();
  skill.Effect(place);
  for (int i = 0; i < skill.Info().Hit_Count; ++i) {
    skill.Strike(place, attackType);
    co_await Seconds(skill.Info().Hit_Delay);
  }
  co_await NextFrame();
  skill.Finish();
}

// The shadows stay where the dash began.
Routine ShadowsLeftBehind(Skill& skill, AttackTypeEnum attackType) {
  co_await Seconds(RaiseSeconds);
  skill.Sound();
  skill.Shake();
  const std::optional<Vec3> enemy = skill.NearestEnemyPosition();
  if (!enemy) co_return skill.EndWithoutTarget();
  const Vec3 start = skill.Place();
  skill.Face(*enemy);
  co_await skill.Dash(*enemy);
  const Targets caught = skill.HitCircle(start);
  skill.Effect(start);
  co_await Seconds(skill.Script.StrikeDelay);
  skill.Damage(caught, attackType);
  co_await NextFrame();
  skill.Finish();
}

// Where nobody is left he leaps on, to the nearest of all others.
Routine LeapAndStrike(Skill& skill, AttackTypeEnum attackType) {
  constexpr double leapSeconds = 0.5;
  co_await Seconds(RaiseSeconds);
  skill.Sound();
  skill.Shake();
  const std::optional<Vec3> enemy = skill.RandomEnemyPosition();
  if (!enemy) co_return skill.EndWithoutTarget();
  skill.Face(*enemy);
  skill.Teleport(*enemy);
  co_await Seconds(leapSeconds);
  const Targets caught = skill.HitCircle(skill.Place());
  skill.Effect(skill.Place());
  if (skill.Script.StrikeDelay > 0) co_await Seconds(skill.Script.StrikeDelay);
  skill.Damage(caught, attackType);
  co_await NextFrame();
  if (!skill.FaceTargetInRange()) skill.TeleportToNearest();
  skill.Finish();
}

}  // namespace

const std::vector<SkillScript>& SkillScripts() {
  using enum SkillShakeEnum;
  static const std::vector<SkillScript> scripts{
      {.SkillKey = "Item_Skill_Active_01",
       .Play = OneAfterTheOther,
       .Effect = "Effect_Skill_21",
       .Bullet = "Bullet_Skill_21",
       .Sounds = {{"Sound_Skill_01"}},
       .EndsWhenHidden = true},
      {.SkillKey = "Item_Skill_Active_02",
       .Play = OneThatBursts,
       .Effect = "Effect_Skill_02",
       .Bullet = "Bullet_Skill_2",
       .Sounds = {{"Sound_Skill_02"}}},
      {.SkillKey = "Item_Skill_Active_03",
       .Play = DashAndCut,
       .Effect = "Effect_Skill_10",
       .Sounds = {{"Sound_Skill_10"}},
       .HasSkillAnimation = false},
      {.SkillKey = "Item_Skill_Active_04",
       .Play = LeapAndStrike,
       .Effect = "Effect_Skill_04",
       .Sounds = {{"Sound_Skill_04"}}},
      {.SkillKey = "Item_Skill_Active_05",
       .Play = UnderTheTarget,
       .Effect = "Effect_Skill_05",
       .Sounds = {{"Sound_Skill_05"}}},
      {.SkillKey = "Item_Skill_Active_06",
       .Play = AllAtOnce,
       .Effect = "Effect_Skill_03",
       .Bullet = "Bullet_Skill_3",
       .Sounds = {{"Sound_Skill_03"}},
       .EndsWhenHidden = true},
      {.SkillKey = "Item_Skill_Active_07",
       .Play = Ring,
       .Effect = "Effect_Skill_007",
       .Sounds = {{"Sound_Skill_18"}},
       .Shake = MiddleSize,
       .StrikeDelay = 0.5},
      {.SkillKey = "Item_Skill_Active_08",
       .Play = UponSeveral,
       .Effect = "Effect_Skill_06",
       .Sounds = {{"Sound_Skill_06"}},
       .Shake = Middle},
      {.SkillKey = "Item_Skill_Active_09",
       .Play = Column,
       .Effect = "Effect_Skill_07",
       .Sounds = {{"Sound_Skill_07"}},
       .Shake = Middle},
      {.SkillKey = "Item_Skill_Active_10",
       .Play = LeapAndStrike,
       .Effect = "Effect_Skill_08",
       .Sounds = {{"Sound_Skill_08"}},
       .Shake = Middle},
      {.SkillKey = "Item_Skill_Active_11",
       .Play = DashAndSpin,
       .Effect = "Effect_Skill_09",
       .Sounds = {{"Sound_Skill_09"}},
       .Shake = Middle,
       .HasSkillAnimation = false},
      {.SkillKey = "Item_Skill_Active_12",
       .Play = Gusts,
       .Effect = "Effect_Skill_01",
       .Bullet = "Bullet_Skill_1",
       .Sounds = {{"Sound_Skill_01"}}},
      {.SkillKey = "Item_Skill_Active_13",
       .Play = AllAtOnce,
       .Effect = "Effect_Skill_22",
       .Bullet = "Bullet_Skill_22",
       .Sounds = {{"Sound_Skill_13"}},
       .EndsWhenHidden = true},
      {.SkillKey = "Item_Skill_Active_14",
       .Play = LeapAndStrike,
       .Effect = "Effect_Skill_11",
       .Sounds = {{"Sound_Skill_11"}},
       .Shake = MiddleSize},
      {.SkillKey = "Item_Skill_Active_15",
       .Play = StaysAndGrinds,
       .Effect = "Effect_Skill_13",
       .Sounds = {{"Sound_Skill_13"}},
       .Shake = MiddleSize,
       .StrikeDelay = 1},
      {.SkillKey = "Item_Skill_Active_16",
       .Play = BurningHail,
       .Effect = "Effect_Skill_23",
       .Bullet = "Bullet_Skill_23",
       .Sounds = {{"Sound_Skill_23"}},
       .EndsWhenHidden = true},
      {.SkillKey = "Item_Skill_Active_17",
       .Play = StaysAndGrinds,
       .Effect = "Effect_Skill_14",
       .Sounds = {{"Sound_Skill_14"}},
       .Shake = MiddleSize},
      {.SkillKey = "Item_Skill_Active_18",
       .Play = LeapAndStrike,
       .Effect = "Effect_Skill_12",
       .Sounds = {{"Sound_Skill_12"}},
       .Shake = MiddleSize,
       .StrikeDelay = 0.5},
      {.SkillKey = "Item_Skill_Active_19",
       .Play = StaysAndGrinds,
       .Effect = "Effect_Skill_16",
       .Sounds = {{"Sound_Skill_17"}},
       .Shake = MiddleSize},
      {.SkillKey = "Item_Skill_Active_20",
       .Play = ShadowsLeftBehind,
       .Effect = "Effect_Skill_020",
       .Sounds = {{"Sound_Skill_20_1"}, {"Sound_Skill_20_2", 1}, {"Sound_Skill_20_3", 1.5}},
       .Shake = MiddleSize,
       .StrikeDelay = 1,
       .HasSkillAnimation = false},
      {.SkillKey = "Item_Skill_Active_21",
       .Play = Whirl,
       .Effect = "Effect_Skill_19",
       .Sounds = {{"Sound_Skill_21_1"}, {"Sound_Skill_21_2", 1}},
       .Shake = MiddleSize},
      {.SkillKey = "Item_Skill_Active_22",
       .Play = PullAllIn,
       .Effect = "Effect_Skill_022",
       .Sounds = {{"Sound_Skill_22_1"}, {"Sound_Skill_22_2", 1}, {"Sound_Skill_22_3", 2}},
       .Shake = MiddleSize},
      {.SkillKey = "Item_Skill_Active_23",
       .Play = UponSeveral,
       .Effect = "Effect_Skill_24",
       .Sounds = {{"Sound_Skill_23"}},
       .Shake = Middle},
      {.SkillKey = "Item_Skill_Active_24",
       .Play = Whirl,
       .Effect = "Effect_Skill_20",
       .Sounds = {{"Sound_Skill_24_1"}, {"Sound_Skill_24_2"}},
       .Shake = MiddleSize,
       .StrikeDelay = 1},
  };
  return scripts;
}

}  // namespace Tovalen
