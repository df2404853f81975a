#include "skill/SkillBehaviors.h"

#include "common/GetCalculate.h"
#include "common/PoolManager.h"
#include "common/sound/SoundManager.h"
#include "data/tables/SkillSTO.h"
#include "engine/Log.h"
#include "skill/SkillActionEvents.h"
#include "skill/SkillBullets.h"
#include "skill/SkillHitBox.h"
#include "skill/SkillInfo.h"
#include "skill/SkillManager.h"
#include "skill/SkillMoves.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldObjectDamage.h"
#include "world/WorldObjectSearch.h"
#include "world/player/PlayerAttack.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerTargeting.h"

namespace Tovalen {

namespace {
constexpr double AnimationSeconds = 0.5;
constexpr float BulletSpeed = 10;
}  // namespace

void SkillBehaviorActive::OnPlay(AttackTypeEnum attackType) {
  if (IsPlaying) {
    SkillActionStopEventSystem::OnStart(*playerEnt, SkillKey);
    Log::Warning("[Skill] : " + SkillKey + " 중복실행 주의");
  }
  IsPlaying = true;
  OnReplaceStopEvent({this, &SkillBehaviorActive::Stop});
  playHandle = Play(attackType);
  if (IsPlaying) animationHandle = Animate();
}

void SkillBehaviorActive::OnDisable() {
  const bool isLeftHanging = traits.EndsWhenHidden && IsPlaying && SkillManager::CheckInstance();
  if (isLeftHanging) SkillActionStopEventSystem::OnStart(*playerEnt, SkillKey);
}

void SkillBehaviorActive::Stop() {
  playHandle.Stop();
  animationHandle.Stop();
  IsPlaying = false;
  PlayerAttackHitEventSystem::OnSetReadyStop(*playerEnt);
  SkillAnimationCompleteEventSystem::OnStartAndClear(*playerEnt, SkillKey);
}

Routine SkillBehaviorActive::Animate() {
  PlayerAttackHitEventSystem::OnSetReady(*playerEnt);
  if (traits.HasSkillAnimation) PlayerBehaviorAnimationSystem::OnStartSkillMagicAnim(*playerEnt);
  co_await Seconds(AnimationSeconds);
  SkillAnimationCompleteEventSystem::OnStartAndClear(*playerEnt, SkillKey);
  PlayerAttackHitEventSystem::OnSetReadyStop(*playerEnt);
}

void SkillBehaviorActive::Finish() {
  IsPlaying = false;
  SkillActionCompleteEventSystem::OnStartAndClear(*playerEnt, SkillKey);
}

void SkillBehaviorActive::EndWithoutTarget() {
  SkillActionStopEventSystem::OnStart(*playerEnt, SkillKey);
}

Vec3 SkillBehaviorActive::Place() const {
  return GetObject().Position();
}

ObjectEntity* SkillBehaviorActive::TargetInRange() const {
  return PlayerSightToGetObjectEntitySystem::GetNearInAttackRangeObjectEntityOrNull(*playerEnt);
}

std::optional<Vec3> SkillBehaviorActive::NearestEnemyPosition() const {
  return WorldObjectFindEnemyNearSystem::GetNearEnemyObjectEntityPosition(*playerEnt->ObjectEnt);
}

std::vector<Ref<ObjectEntity>> SkillBehaviorActive::NearestEnemies() const {
  const std::vector<ObjectEntity*> enemies =
      WorldObjectFindEnemyNearSystem::GetNearEnemyObjectEntityListOrNull(*playerEnt->ObjectEnt, Info().Target_Count);
  return {enemies.begin(), enemies.end()};
}

std::vector<ObjectEntity*> SkillBehaviorActive::HitCircle(Vec3 position) const {
  return SkillHitBoxSystem::GetHitsObjectEntityList(*playerEnt, position.Flat(), Info().Target_Range_Size);
}

const ActiveSkillInfo& SkillBehaviorActive::Info() const {
  static const ActiveSkillInfo None;
  const ActiveSkillInfo* info = SkillInfoSystem::GetSkillInfo(SkillKey);
  return info ? *info : None;
}

void SkillBehaviorActive::Sound(const std::string& key) const {
  SoundManager::GetInstance().PlaySys->OnEffectSoundPlay(key);
}

void SkillBehaviorActive::Face(Vec3 position) const {
  PlayerAvatarDirectionSystem::OnSetDirection(*playerEnt, GetCalculate::Direction(Place(), position));
}

void SkillBehaviorActive::Effect(std::string_view key, Vec3 position) const {
  EffectTargetPositionPlaySystem::OnStartPositionEffect(position, key, false);
}

void SkillBehaviorActive::Damage(const std::vector<ObjectEntity*>& targets, AttackTypeEnum attackType) const {
  WorldObjectDamageToObjectEntitySystem::OnSendDamagePlayerToObjectEntity(*playerEnt, targets, SkillKey, attackType,
                                                                          false);
}

Routine SkillBehaviorActive::Bullet(std::string_view name, Vec3 from, Vec3 to, Action onArrival) const {
  BulletEntity* bullet = BulletEntity::GetSpawnBullet(name);
  return SkillBulletMoveSystem::OnBulletMove(bullet, from, to, BulletSpeed, true, std::move(onArrival));
}

Routine SkillBehaviorActive::Dash(Vec3 to) const {
  SkillDashPlaySystem::OnStartDash(*playerEnt, to);
  co_await Until([player = playerEnt] { return SkillDashPlaySystem::IsDashComplete(*player); });
}

namespace {

// Bolts at several enemies, one after the other.
class SkillBehaviorActive001 : public SkillBehaviorActive {
 public:
  SkillBehaviorActive001() : SkillBehaviorActive("Item_Skill_Active_01", {.EndsWhenHidden = true}) {}

 private:
  Routine Play(AttackTypeEnum attackType) override {
    co_await Seconds(0.3);
    Sound("Sound_Skill_01");
    const ObjectEntity* target = TargetInRange();
    if (!target) co_return EndWithoutTarget();
    Face(target->Position());
    const Vec3 from = Place();
    const std::vector<Ref<ObjectEntity>> enemies = NearestEnemies();
    for (const Ref<ObjectEntity>& enemy : enemies) {
      if (enemy) Shoot(from, enemy, attackType);
      co_await Seconds(Info().Hit_Delay);
    }
    co_await NextFrame();
    Finish();
  }

  void Shoot(Vec3 from, Ref<ObjectEntity> enemy, AttackTypeEnum attackType) {
    const Vec3 to = enemy->Position();
    Bullet("Bullet_Skill_21", from, to, {this, [this, enemy, to, attackType] {
                                           if (!enemy) return;
                                           Effect("Effect_Skill_21", to);
                                           Damage({enemy.Get()}, attackType);
                                         }});
  }
};

// One bullet that bursts.
class SkillBehaviorActive002 : public SkillBehaviorActive {
 public:
  SkillBehaviorActive002() : SkillBehaviorActive("Item_Skill_Active_02", {}) {}

 private:
  Routine Play(AttackTypeEnum attackType) override {
    co_await Seconds(0.3);
    Sound("Sound_Skill_02");
    const ObjectEntity* target = TargetInRange();
    if (!target) co_return EndWithoutTarget();
    const Vec3 place = target->Position();
    Face(place);
    co_await Bullet("Bullet_Skill_2", Place(), place);
    const std::vector<ObjectEntity*> hits = HitCircle(place);
    Effect("Effect_Skill_02", place);
    Damage(hits, attackType);
    co_await NextFrame();
    Finish();
  }
};

// A dash into the enemies, and a cut all around.
class SkillBehaviorActive003 : public SkillBehaviorActive {
 public:
  SkillBehaviorActive003() : SkillBehaviorActive("Item_Skill_Active_03", {.HasSkillAnimation = false}) {}

 private:
  Routine Play(AttackTypeEnum attackType) override {
    Sound("Sound_Skill_10");
    const std::optional<Vec3> enemy = NearestEnemyPosition();
    if (!enemy) co_return EndWithoutTarget();
    Face(*enemy);
    co_await Dash(*enemy);
    const std::vector<ObjectEntity*> hits = HitCircle(Place());
    Effect("Effect_Skill_10", Place());
    Damage(hits, attackType);
    co_await NextFrame();
    Finish();
  }
};

template <class Behavior>
void Add(PlayerEntity& player, SkillBehaviorDic& behaviors) {
  Behavior& behavior = player.GetObject().Add<Behavior>();
  behavior.OnInit(player);
  behaviors.Add(behavior.SkillKey, &behavior);
}

}  // namespace

SkillBehaviorDic AddSkillBehaviors(PlayerEntity& player) {
  SkillBehaviorDic behaviors;
  Add<SkillBehaviorActive001>(player, behaviors);
  Add<SkillBehaviorActive002>(player, behaviors);
  Add<SkillBehaviorActive003>(player, behaviors);
  return behaviors;
}

}  // namespace Tovalen
