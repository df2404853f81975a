#include "monster/MonsterBehavior.h"

#include "common/GetCalculate.h"
#include "common/GetDataRealTime.h"
#include "engine/Random.h"
#include "engine/loop/Tween.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/scene/Object.h"
#include "engine/scene/Physics.h"
#include "monster/MonsterEntity.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/WorldObjectSearch.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSkillComponent.h"

namespace Tovalen {
namespace {

constexpr int MostStepsToOneTarget = 91;
constexpr double NobodyThereSeconds = 1;
constexpr float MostEqualSteps = 10;  // of who wanders; then it looks anew where it is
constexpr float SightRadius = 3;
constexpr float StrikesFromWithin = 0.5f;  // the range of an attack
constexpr double KnockBackSeconds = 1;
constexpr double KnockBackWaySeconds = 0.3;
constexpr float KnockBackWay = 0.2f;

// Where monsters wander to: about where they stand, a little nearer to the hero, and not off the field.
constexpr Vec2 WanderReach{3, 2};
constexpr Vec2 FieldReach{9.4f, 4};
constexpr float BelowThePeople = 3.1f;  // of a town, who stand at its upper end
constexpr float DriftToHero = 0.045f;  // of the way; the more, the more he kills
constexpr float Elbowroom = 1.8f;  // more than that counts for nothing

float WanderTo(float from, float reach, float low, float high) {
  const auto to = static_cast<float>(Random::Shared().Range(from - reach, from + reach));
  return to >= low && to <= high ? to : std::clamp(from, low, high);
}

// Reckoned at once.
using Four = float __attribute__((vector_size(16)));

// The one with the most room of four: a crowd spreads over the field.
Vec2 NextPlace(const ObjectEntity& own) {
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  const Vec2 at = own.Position().Flat();
  const Vec2 from = hero ? at + (hero->ObjectEnt->Position().Flat() - at) * DriftToHero : at;
  const float highest = WorldObjectPeopleSystem::IsAnybodyToMeet() ? BelowThePeople : FieldReach.Y;
  Four x, y, room = Elbowroom * Elbowroom - Four{};  // squared, as all distances here
  for (size_t i = 0; i < 4; ++i) {
    x[i] = WanderTo(from.X, WanderReach.X, -FieldReach.X, FieldReach.X);
    y[i] = WanderTo(from.Y, WanderReach.Y, -FieldReach.Y, highest);
  }
  for (const ObjectEntity* other : WorldManager::GetInstance().ObjectEntList) {
    if (other == &own) continue;
    const Vec2 place = other->Position().Flat();
    const Four wide = x - place.X, high = y - place.Y, away = wide * wide + high * high;
    room = away < room ? away : room;
  }
  size_t best = 0;
  for (size_t i = 1; i < 4; ++i) {
    if (room[i] > room[best]) best = i;
  }
  return {x[best], y[best]};
}

// A boss waits where it stands, and the hero comes up to it. It comes itself when he doesn't walk on his own.
float ReachOf(const MonsterEntity& monster) {
  constexpr float wholeField = 30;
  const PlayerEntity* hero = monster.IsBoss ? WorldManager::GetInstance().PlayerEnt : nullptr;
  const bool isWaiting = hero && hero->PlayerSkillCom->IsUseAutoSkill;
  return isWaiting ? wholeField : monster.ObjectEnt->BattleDataUse.AttackRange.Get();
}

// Something that it does where it stands.
void StandAnd(MonsterEntity& entity, AvatarStatusEnum status) {
  entity.AvatarStatusType = status;
  entity.MonsterRigidbody->Stop();
}

void LookTo(MonsterEntity& entity, Vec3 place) {
  entity.IsFlip = place.X > entity.ObjectEnt->Position().X;
  entity.ObjectEnt->BodyObject->LocalScale.X = entity.IsFlip ? -1.f : 1.f;
}

void RestAWhile(MonsterEntity& entity) {
  entity.TargetingCom = {};
  MonsterHumanBehaviorAnimationSystem::OnWait(entity, Random::Shared().Range(0.1, 1.0));
}

ObjectEntity* NearestInSight(const ObjectEntity& own) {
  const std::vector<ObjectEntity*> seen =
      WorldObjectFindEnemyInAreaSystem::GetAreaEnemyListOrDefault(own, own.Position(), SightRadius);
  const auto nearest = std::ranges::min_element(
      seen, {}, [&](const ObjectEntity* other) { return Distance(other->Position().Flat(), own.Position().Flat()); });
  return nearest == seen.end() ? nullptr : *nearest;
}

}  // namespace

void MonsterHumanBehaviorComponent::OnStopBehavior() {
  isPhysicsStepStart = false;
  monster->MonsterRigidbody->Stop();
}

void MonsterHumanBehaviorComponent::OnStep(float seconds) {
  if (!isPhysicsStepStart) return;
  const AvatarStatusEnum status = monster->AvatarStatusType;
  if (!GetDataRealTime.IsBattleStart) {
    if (status == AvatarStatusEnum::Move) MonsterHumanBehaviorAnimationSystem::OnWait(*monster, 0);
    return;
  }
  switch (status) {
    case AvatarStatusEnum::Move:
      return Move(seconds);
    case AvatarStatusEnum::AttackDelay:
      return Rest(monster->RemainAttackDelay, seconds);
    case AvatarStatusEnum::Waiting:
      return Rest(monster->WaitingRemainTime, seconds);
    case AvatarStatusEnum::KnockBack:
      return Rest(monster->KnockBackTime, seconds);
    default:
      return Begin();
  }
}

void MonsterHumanBehaviorComponent::Begin() {
  switch (monster->AvatarStatusType) {
    case AvatarStatusEnum::Find:
      return FindPlace();
    case AvatarStatusEnum::FindObject:
      return FindEnemy();
    case AvatarStatusEnum::Attack:
      return MonsterHumanBehaviorAnimationSystem::OnStartAttackAnim(*monster);
    case AvatarStatusEnum::Die:
      return OnStopBehavior();
    default:
      return;
  }
}

void MonsterHumanBehaviorComponent::Move(float seconds) {
  if (moveFrameCount >= MostStepsToOneTarget) return RestAWhile(*monster);
  ++moveFrameCount;
  const MonsterTargetingComponent& targeting = monster->TargetingCom;
  const ObjectEntity* enemy = targeting.TargetObjectEnt.Get();
  if (!enemy && !targeting.IsTargetPosition) return MonsterHumanBehaviorAnimationSystem::OnFindOrFindObject(*monster);
  if (enemy) LookTo(*monster, enemy->Position());
  const ObjectEntity& own = *monster->ObjectEnt;
  const Vec2 at = GetObject().Position().Flat();
  const Vec2 way = (enemy ? enemy->Position() : targeting.TargetPosition).Flat() - at;
  const float distance = way.Length();
  const float left = distance - (ReachOf(*monster) - StrikesFromWithin);
  if (left >= 0) {
    MonsterHumanBehaviorAnimationSystem::SetAnimation(*monster, AvatarAnimationEnum::Run);
    const float step = seconds * own.BattleDataUse.MoveSpeed;
    const Vec2 stride = distance > 0 ? way * (step / distance) : Vec2();
    const int steps = enemy ? 1 : static_cast<int>(std::clamp(left / step, 1.f, MostEqualSteps));
    if (steps == 1) return monster->MonsterRigidbody->MovePosition(at + stride);
    moveFrameCount += steps - 1;
    return monster->MonsterRigidbody->Walk(stride, steps, *this);
  }
  if (targeting.IsTargetPosition) return RestAWhile(*monster);
  monster->TargetingCom = {};
  MonsterHumanBehaviorAnimationSystem::OnAttack(*monster);
}

void MonsterHumanBehaviorComponent::FindPlace() {
  moveFrameCount = 0;
  monster->TargetingCom = {.IsTargetPosition = true, .TargetPosition = NextPlace(*monster->ObjectEnt)};
  LookTo(*monster, monster->TargetingCom.TargetPosition);
  monster->AvatarStatusType = AvatarStatusEnum::Move;
}

void MonsterHumanBehaviorComponent::FindEnemy() {
  moveFrameCount = 0;
  ObjectEntity* enemy = WorldObjectFindEnemyNearSystem::GetNearEnemyObjectEntityOrNull(*monster->ObjectEnt);
  monster->TargetingCom = {.TargetObjectEnt = enemy};
  if (!enemy) return MonsterHumanBehaviorAnimationSystem::OnWait(*monster, NobodyThereSeconds);
  monster->AvatarStatusType = AvatarStatusEnum::Move;
}

void MonsterHumanBehaviorComponent::Rest(double& remaining, float seconds) {
  remaining -= seconds;
  if (remaining < 0) return MonsterHumanBehaviorAnimationSystem::OnFindOrFindObject(*monster);
  const int steps = static_cast<int>(remaining / seconds);
  if (steps == 0) return;
  remaining -= steps * seconds;
  monster->MonsterRigidbody->Walk({}, steps, *this);
}

void MonsterHumanBehaviorAnimationSystem::OnStart(MonsterEntity& entity) {
  OnFindOrFindObject(entity);
  entity.HumanBehaviorCom->OnStartBehavior();
}

void MonsterHumanBehaviorAnimationSystem::OnFindOrFindObject(MonsterEntity& entity) {
  using enum MonsterTargetKindEnum;
  if (entity.TargetKindType == EnemySight) {
    if (ObjectEntity* enemy = NearestInSight(*entity.ObjectEnt)) {
      entity.TargetKindType = ToPlayer;  // for good
      entity.TargetingCom.TargetObjectEnt = enemy;
      entity.AvatarStatusType = AvatarStatusEnum::Move;
      return;
    }
  }
  SetAnimation(entity, AvatarAnimationEnum::Idle);
  if (entity.TargetKindType == ToPlayer) entity.AvatarStatusType = AvatarStatusEnum::FindObject;
  if (entity.TargetKindType == Around || entity.TargetKindType == EnemySight) {
    entity.AvatarStatusType = AvatarStatusEnum::Find;
  }
}

void MonsterHumanBehaviorAnimationSystem::OnAttack(MonsterEntity& entity) {
  SetAnimation(entity, AvatarAnimationEnum::Idle);
  StandAnd(entity, AvatarStatusEnum::Attack);
}

void MonsterHumanBehaviorAnimationSystem::OnStartAttackAnim(MonsterEntity& entity) {
  entity.RemainAttackDelay = entity.ObjectEnt->BattleDataUse.AttackDelay;
  SetAnimation(entity, AvatarAnimationEnum::Attack);
  StandAnd(entity, AvatarStatusEnum::AttackDelay);
}

void MonsterHumanBehaviorAnimationSystem::OnWait(MonsterEntity& entity, double seconds) {
  entity.WaitingRemainTime = seconds;
  SetAnimation(entity, AvatarAnimationEnum::Idle);
  StandAnd(entity, AvatarStatusEnum::Waiting);
}

void MonsterHumanBehaviorAnimationSystem::OnKnockBack(MonsterEntity& entity, Vec3 from) {
  StandAnd(entity, AvatarStatusEnum::KnockBack);
  SetAnimation(entity, AvatarAnimationEnum::Idle);
  entity.KnockBackTime = KnockBackSeconds;
  const Vec3 at = entity.ObjectEnt->Position();
  Tween::Move(entity.GetObject(), at - GetCalculate::Direction(at, from) * KnockBackWay, KnockBackWaySeconds);
}

void MonsterHumanBehaviorAnimationSystem::OnDie(MonsterEntity& entity) {
  StandAnd(entity, AvatarStatusEnum::Die);
}

void MonsterHumanBehaviorAnimationSystem::SetAnimation(MonsterEntity& entity, AvatarAnimationEnum animation) {
  const bool isAttack = animation == AvatarAnimationEnum::Attack;
  if (entity.AvatarAnimationType == animation && !isAttack) return;
  entity.AvatarAnimationType = animation;
  ClipPlayer& clips = *entity.AvatarAnimator;
  if (animation != AvatarAnimationEnum::Run) clips.ResetTrigger("OnMove");
  clips.Speed = isAttack ? entity.ObjectEnt->BattleDataUse.AttackSpeed.Get() : 1.f;
  clips.SetTrigger(isAttack ? "OnAttack" : animation == AvatarAnimationEnum::Run ? "OnMove" : "OnIdle");
}

}  // namespace Tovalen
