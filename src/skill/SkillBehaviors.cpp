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
#include "skill/SkillPlay.h"
#include "stat/CombatFormulas.h"
#include "world/CameraSystem.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/WorldObjectDamage.h"
#include "world/WorldObjectSearch.h"
#include "world/player/PlayerAttack.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerTargeting.h"

namespace Tovalen {

namespace {

constexpr double AnimationSeconds = 0.5;
constexpr float BulletSpeed = 10;

SkillBehaviorActive::Targets Held(const std::vector<ObjectEntity*>& fighters) {
  return {fighters.begin(), fighters.end()};
}

// The blow without a skill that is as critical.
AttackTypeEnum PlainOf(AttackTypeEnum attackType) {
  constexpr int apart = static_cast<int>(AttackTypeEnum::NormalSkill) - static_cast<int>(AttackTypeEnum::Normal);
  return attackType < AttackTypeEnum::NormalSkill ? attackType
                                                  : static_cast<AttackTypeEnum>(static_cast<int>(attackType) - apart);
}

}  // namespace

void SkillBehaviorActive::OnPlay(AttackTypeEnum attackType) {
  if (IsPlaying) {
    SkillActionStopEventSystem::OnStart(*playerEnt, Script.SkillKey);
    Log::Warning("[Skill] : " + Script.SkillKey + " 중복실행 주의");
  }
  IsPlaying = true;
  OnReplaceStopEvent({this, &SkillBehaviorActive::Stop});
  const int play = ++lastPlay;
  Routine started = Script.Play(*this, attackType);
  if (play != lastPlay) return started.Stop();  // the play's own first strike ended it
  playHandle = started;
  if (IsPlaying) animationHandle = Animate();
}

void SkillBehaviorActive::OnDisable() {
  const bool isLeftHanging = Script.EndsWhenHidden && IsPlaying && SkillManager::CheckInstance();
  if (isLeftHanging) SkillActionStopEventSystem::OnStart(*playerEnt, Script.SkillKey);
}

void SkillBehaviorActive::Stop() {
  ++lastPlay;
  playHandle.Stop();
  animationHandle.Stop();
  IsPlaying = false;
  PlayerAttackHitEventSystem::OnSetReadyStop(*playerEnt);
  SkillAnimationCompleteEventSystem::OnStartAndClear(*playerEnt, Script.SkillKey);
}

Routine SkillBehaviorActive::Animate() {
  PlayerAttackHitEventSystem::OnSetReady(*playerEnt);
  if (Script.HasSkillAnimation) PlayerBehaviorAnimationSystem::OnStartSkillMagicAnim(*playerEnt);
  co_await Seconds(AnimationSeconds);
  SkillAnimationCompleteEventSystem::OnStartAndClear(*playerEnt, Script.SkillKey);
  PlayerAttackHitEventSystem::OnSetReadyStop(*playerEnt);
}

void SkillBehaviorActive::Finish() {
  if (!std::exchange(IsPlaying, false)) return;  // the play's last strike ended it
  SkillActionCompleteEventSystem::OnStartAndClear(*playerEnt, Script.SkillKey);
}

void SkillBehaviorActive::EndWithoutTarget() {
  SkillActionStopEventSystem::OnStart(*playerEnt, Script.SkillKey);
}

// --- Whom and where ---

Vec3 SkillBehaviorActive::Place() const {
  return GetObject().Position();
}

ObjectEntity* SkillBehaviorActive::FaceTargetInRange() const {
  ObjectEntity* target = PlayerSightToGetObjectEntitySystem::GetNearInAttackRangeObjectEntityOrNull(*playerEnt);
  if (target) Face(target->Position());
  return target;
}

std::optional<Vec3> SkillBehaviorActive::NearestEnemyPosition() const {
  return WorldObjectFindEnemyNearSystem::GetNearEnemyObjectEntityPosition(*playerEnt->ObjectEnt);
}

std::optional<Vec3> SkillBehaviorActive::RandomEnemyPosition() const {
  return WorldObjectFindEnemyRandomSystem::GetEnemyPositionByRandomOrDefault(*playerEnt->ObjectEnt);
}

std::vector<Vec3> SkillBehaviorActive::RandomEnemyPositions() const {
  return WorldObjectFindEnemyRandomSystem::GetEnemyPositionListByRandomOrDefault(*playerEnt->ObjectEnt,
                                                                                 Info().Target_Count);
}

SkillBehaviorActive::Targets SkillBehaviorActive::NearestEnemies() const {
  return Held(
      WorldObjectFindEnemyNearSystem::GetNearEnemyObjectEntityListOrNull(*playerEnt->ObjectEnt, Info().Target_Count));
}

SkillBehaviorActive::Targets SkillBehaviorActive::EnemiesAround(Vec3 position, float radius) const {
  return Held(WorldObjectFindEnemyInAreaSystem::GetAreaEnemyListOrDefault(*playerEnt->ObjectEnt, position, radius));
}

SkillBehaviorActive::Targets SkillBehaviorActive::HitCircle(Vec3 position) const {
  return Held(SkillHitBoxSystem::GetHitsObjectEntityList(*playerEnt, position.Flat(), Info().Target_Range_Size));
}

const ActiveSkillInfo& SkillBehaviorActive::Info() const {
  static const ActiveSkillInfo None;
  const ActiveSkillInfo* info = SkillInfoSystem::GetSkillInfo(Script.SkillKey);
  return info ? *info : None;
}

// --- What is seen and heard ---

void SkillBehaviorActive::Sound() const {
  for (const auto& [key, delay] : Script.Sounds) {
    SoundManager::GetInstance().PlaySys->OnEffectSoundPlay(key, delay);
  }
}

void SkillBehaviorActive::Shake() const {
  CameraSystem& camera = *WorldManager::GetInstance().CameraSys;
  if (Script.Shake == SkillShakeEnum::Middle) camera.OnStartMiddleShake();
  if (Script.Shake == SkillShakeEnum::MiddleSize) camera.OnStartMiddleSizeShake();
}

void SkillBehaviorActive::Face(Vec3 position) const {
  PlayerAvatarDirectionSystem::OnSetDirection(*playerEnt, GetCalculate::Direction(Place(), position));
}

void SkillBehaviorActive::Effect(std::string_view key, Vec3 position) const {
  EffectTargetPositionPlaySystem::OnStartPositionEffect(position, key, false);
}

// --- What it does ---

void SkillBehaviorActive::Damage(const Targets& targets, AttackTypeEnum attackType) const {
  std::vector<ObjectEntity*> present;
  for (const Ref<ObjectEntity>& target : targets) {
    if (target) present.push_back(target.Get());
  }
  WorldObjectDamageToObjectEntitySystem::OnSendDamagePlayerToObjectEntity(*playerEnt, present, Script.SkillKey,
                                                                          attackType, false);
}

void SkillBehaviorActive::Pull(const Targets& targets, float seconds, float shareOfWay) const {
  for (const Ref<ObjectEntity>& target : targets) {
    if (WorldObjectEnemyCheckSystem::IsDie(target.Get())) continue;
    SkillObjectEntityGatherSystem::OnGather(*playerEnt->ObjectEnt, *target, seconds, shareOfWay);
  }
}

Routine SkillBehaviorActive::Bullet(Vec3 from, Vec3 to, Action onArrival) const {
  BulletEntity* bullet = BulletEntity::GetSpawnBullet(Script.Bullet);
  return SkillBulletMoveSystem::OnBulletMove(bullet, from, to, BulletSpeed, true, std::move(onArrival));
}

void SkillBehaviorActive::Explode(Vec3 position, AttackTypeEnum attackType) const {
  SkillBulletExplosionToDamageSystem::OnStartExplosionAndDamage(*playerEnt, position, Info().Target_Range_Size / 2,
                                                                PlainOf(attackType));
}

void SkillBehaviorActive::FlyOn(Vec3 from, Vec3 position, AttackTypeEnum attackType) const {
  const Vec3 direction = GetCalculate::Direction(from, position);
  BulletEntity* bullet = direction.Length() > 0 ? BulletEntity::GetSpawnBullet(Script.Bullet) : nullptr;
  if (!bullet) return;
  const double damage =
      CalculationDefaultDamageSystem::GetDefaultDamage(playerEnt->ObjectEnt->BattleDataUse, PlainOf(attackType), 0);
  bullet->OwnerObjectEnt = playerEnt->ObjectEnt;
  bullet->OnBulletDefaultData(position + direction * (Info().Target_Range_Size / 2), direction.Flat(), BulletSpeed,
                              damage, PlainOf(attackType));
  bullet->GetObject().LocalTurn = GetCalculate::Angle(direction) - 90;
  bullet->SkillBulletPatternMoveCom->OnStartBullet();
}

Routine SkillBehaviorActive::Dash(Vec3 to) const {
  SkillDashPlaySystem::OnStartDash(*playerEnt, to);
  co_await Until([player = playerEnt] { return SkillDashPlaySystem::IsDashComplete(*player); });
}

void SkillBehaviorActive::Teleport(Vec3 to) const {
  SkillPlaySystem::OnTeleportTargetPositionPlay(*playerEnt, to);
}

void SkillBehaviorActive::TeleportToNearest() const {
  playerEnt->PlayerSkillCom->BehaviorTeleport->OnPlayStart();
}

SkillBehaviorDic AddSkillBehaviors(PlayerEntity& player) {
  SkillBehaviorDic behaviors;
  for (const SkillScript& script : SkillScripts()) {
    SkillBehaviorActive& behavior = player.GetObject().Add<SkillBehaviorActive>(script);
    behavior.OnInit(player);
    behaviors.Add(script.SkillKey, &behavior);
  }
  return behaviors;
}

}  // namespace Tovalen
