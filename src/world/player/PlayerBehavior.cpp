#include "world/player/PlayerBehavior.h"

#include "common/CustomLog.h"
#include "common/GetCalculate.h"
#include "common/GetDataRealTime.h"
#include "common/ui/TouchSystems.h"
#include "common/ui/UIManager.h"
#include "engine/loop/FrameTime.h"
#include "engine/loop/Tween.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/scene/Physics.h"
#include "monster/MonsterEntity.h"
#include "skill/SkillMoves.h"
#include "skill/SkillPlay.h"
#include "world/Blows.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerAttack.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerLife.h"
#include "world/player/PlayerSkillComponent.h"
#include "world/player/PlayerSpawn.h"
#include "world/player/PlayerTargeting.h"

namespace Tovalen {
namespace {

constexpr int MostStepsToOneTarget = 31;
constexpr double SecondsToBlow = 0.26;  // of a stroke at attack speed 1
constexpr float LongestOvershoot = 0.05f;  // seconds; who comes from afar has no blow in hand
constexpr float StepBackSpeed = 8;
constexpr float StepsBackSeconds = 0.1f;  // when the auto flag goes off on the way to a target

// How long an attack waits for the strike of a skill that never reports its end.
constexpr float StuckAttackDelays = 3;
constexpr float StuckMinSeconds = 2;
constexpr double StuckLogSeconds = 30;

Vec2 StickDirection() {
  const JoystickSystem* stick = UIManager::GetInstance().JoystickSys;
  return stick ? stick->Direction() : Vec2();
}

bool CanChange(const PlayerEntity& entity) {
  return !PlayerDieSystem::IsDie(entity);
}

void Play(PlayerEntity& entity, std::initializer_list<std::string_view> resets, std::string_view trigger,
          AvatarAnimationEnum animation, float speed = 1) {
  for (const std::string_view reset : resets) entity.AvatarAnimator->ResetTrigger(reset);
  entity.AvatarAnimator->Speed = speed;
  entity.AvatarAnimator->SetTrigger(trigger);
  entity.AvatarAnimationType = animation;
}

std::vector<PlayerEntity*> LivingPlayers() {
  std::vector<PlayerEntity*> players;
  for (const ObjectEntity* entity : WorldManager::GetInstance().ObjectEntList) {
    if (entity->PlayerEnt && !PlayerDieSystem::IsDie(*entity->PlayerEnt)) players.push_back(entity->PlayerEnt);
  }
  return players;
}

}  // namespace

void PlayerBehaviorComponent::OnStep(float seconds) {
  if (!isPhysicsStepStart || !GetDataRealTime.IsBattleStart) return;
  const bool isLedAway = player->AvatarStatusType != AvatarStatusEnum::AttackDelay;
  if (isLedAway) player->RemainAttackDelay -= seconds;  // the last blow counts wherever it goes meanwhile
  if (FollowStick(seconds)) return;
  switch (player->AvatarStatusType) {
    case AvatarStatusEnum::FindObject:
      moveFrameCount = 0;
      PlayerTargetObjectSystem::OnClearObjectTargeting(*player);
      return PlayerTargetFindSystem::OnFindTargetObject(*player);
    case AvatarStatusEnum::Move:
      return Move(seconds);
    case AvatarStatusEnum::Attack:
      return Attack();
    case AvatarStatusEnum::AttackDelay:
      return ProcessAttackDelayState(seconds);
    case AvatarStatusEnum::Waiting:
      player->RemainWaitingDelay -= seconds;
      if (player->RemainWaitingDelay < 0) PlayerBehaviorAnimationSystem::OnFindObject(*player);
      return;
    case AvatarStatusEnum::AttackReady:
      if (PlayerSightToGetObjectEntitySystem::IsNearInAttackRangeObjectEntity(*player)) {
        PlayerBehaviorAnimationSystem::OnAttack(*player);
      }
      return;
    case AvatarStatusEnum::Die:
      return OnStopBehavior();
    default:
      return;
  }
}

// A skill is played to its end before the player follows.
bool PlayerBehaviorComponent::FollowStick(float seconds) {
  AvatarStatusEnum& status = player->AvatarStatusType;
  if (status == AvatarStatusEnum::Die || status == AvatarStatusEnum::SkillPlay) return false;
  const Vec2 direction = StickDirection();
  if (direction == Vec2()) {
    if (status == AvatarStatusEnum::CustomMove) PlayerBehaviorAnimationSystem::OnFindObject(*player);
    return false;
  }
  status = AvatarStatusEnum::CustomMove;
  PlayerTargetObjectSystem::OnClearObjectTargeting(*player);
  PlayerBehaviorAnimationSystem::SetMoveAnimation(*player);
  Walk(direction, seconds);
  return true;
}

void PlayerBehaviorComponent::Walk(Vec3 direction, float seconds) {
  PlayerAvatarDirectionSystem::OnSetDirection(*player, direction);
  const Vec3 way = direction * (seconds * player->ObjectEnt->BattleDataUse.MoveSpeed);
  player->PlayerRigidbody->MovePosition((player->ObjectEnt->Position() + way).Flat());
}

void PlayerBehaviorComponent::Move(float seconds) {
  if (!player->PlayerSkillCom->IsUseAutoSkill) return PlayerBehaviorAnimationSystem::OnWait(*player, StepsBackSeconds);
  const bool isNewTargetDue = moveFrameCount >= MostStepsToOneTarget;
  if (!isNewTargetDue) ++moveFrameCount;
  if (isNewTargetDue || PlayerTargetCheckSystem::IsTargetDie(*player)) {
    return PlayerBehaviorAnimationSystem::OnFindObject(*player);
  }
  if (PlayerTargetCheckSystem::IsArrivedToTargetObject(*player))
    return PlayerBehaviorAnimationSystem::OnAttack(*player);
  PlayerBehaviorAnimationSystem::OnMove(*player);
  Walk(PlayerTargetObjectSystem::GetObjectTargetPosition(*player), seconds);
}

void PlayerBehaviorComponent::Attack() {
  if (PlayerTargetCheckSystem::IsTargetDie(*player) || !PlayerTargetCheckSystem::IsArrivedToTargetObject(*player)) {
    return PlayerBehaviorAnimationSystem::OnFindObject(*player);
  }
  if (player->RemainAttackDelay > 0) {
    return PlayerBehaviorAnimationSystem::OnAttackDelay(*player, player->RemainAttackDelay);
  }
  const MonsterEntity* monster = player->PlayerTargetingCom.TargetObjectEnt->MonsterEnt;
  const double untilBlow = SecondsToBlow / std::max<float>(player->ObjectEnt->BattleDataUse.AttackSpeed, 1);
  if (monster && monster->IsStillComing(untilBlow)) return PlayerBehaviorAnimationSystem::SetIdleAnimation(*player);
  const AttackTypeEnum attackType = PlayerAttackSystem::GetAttackTypeNormalOrSkill(*player);
  if (attackType >= AttackTypeEnum::NormalSkill) {
    if (player->PlayerSkillCom->IsUseAutoSkill) return SkillPlaySystem::OnAutoPlay(*player, attackType);
    return SkillPlaySystem::OnManualPlay(*player, attackType);
  }
  PlayerAvatarDirectionSystem::OnSetDirectionByTargetObject(*player);
  BlowSystem::OnStrike(*player);
  PlayerAttackHitEventSystem::OnSetAttackHitEventOnce(
      *player, {this, [this, attackType] { SkillDefaultAttackSystem::OnAttackStart(*player, attackType); }});
  PlayerBehaviorAnimationSystem::OnStartAttackAnim(*player);
  PlayerExpressionSystem::OnAttackPlayerExpression(*player);
  // The next delay begins where the last one ended: between two steps, which a fast fighter would lose with each blow.
  const float overshot = std::max(player->RemainAttackDelay, -LongestOvershoot);
  PlayerBehaviorAnimationSystem::OnAttackDelay(*player, player->ObjectEnt->BattleDataUse.AttackDelay + overshot);
}

// A dash ends in the middle of a boss, and hides it.
void PlayerBehaviorComponent::StepBack(float seconds) {
  if (!player->PlayerSkillCom->IsUseAutoSkill) return;  // the player says where to stand
  const std::optional<Vec3> place = PlayerTargetObjectSystem::GetPlaceBesideBoss(*player);
  if (!place) return;
  const Vec3 at = player->ObjectEnt->Position();
  player->PlayerRigidbody->MovePosition((at + GetCalculate::Direction(at, *place) * (StepBackSpeed * seconds)).Flat());
}

void PlayerBehaviorComponent::ProcessAttackDelayState(float seconds) {
  StepBack(seconds);
  if (player->IsAttackAnimationPlay) {
    player->AttackDelayAnimWaitAccum += seconds;
    const float longest = std::max(StuckAttackDelays * player->ObjectEnt->BattleDataUse.AttackDelay, StuckMinSeconds);
    if (player->AttackDelayAnimWaitAccum < longest) return;
    PlayerAttackHitEventSystem::OnSetReadyStop(*player);
    if (Time.Real >= player->AttackDelayStuckHealLogSuppressUntil) {
      player->AttackDelayStuckHealLogSuppressUntil = Time.Real + StuckLogSeconds;
      CustomLog::DevelopWarning("A skill never reported the end of its strike");
    }
  }
  player->AttackDelayAnimWaitAccum = 0;
  player->RemainAttackDelay -= seconds;
  if (player->RemainAttackDelay < 0) PlayerBehaviorAnimationSystem::OnAttack(*player);
}

// --- From state to state ---

void PlayerBehaviorAnimationSystem::OnFindObject(PlayerEntity& entity) {
  if (CanChange(entity) && GetDataRealTime.IsBattleStart) entity.AvatarStatusType = AvatarStatusEnum::FindObject;
}

void PlayerBehaviorAnimationSystem::OnMove(PlayerEntity& entity) {
  if (!CanChange(entity) || !GetDataRealTime.IsBattleStart) return;
  entity.AvatarStatusType = AvatarStatusEnum::Move;
  SetMoveAnimation(entity);
}

void PlayerBehaviorAnimationSystem::OnAttack(PlayerEntity& entity) {
  if (CanChange(entity)) entity.AvatarStatusType = AvatarStatusEnum::Attack;
}

void PlayerBehaviorAnimationSystem::OnAttackReady(PlayerEntity& entity) {
  if (!CanChange(entity)) return;
  entity.AvatarStatusType = AvatarStatusEnum::AttackReady;
  SetIdleAnimation(entity);
}

void PlayerBehaviorAnimationSystem::OnWait(PlayerEntity& entity, float seconds) {
  if (!CanChange(entity)) return;
  entity.AvatarStatusType = AvatarStatusEnum::Waiting;
  entity.RemainWaitingDelay = seconds;
  SetIdleAnimation(entity);
}

void PlayerBehaviorAnimationSystem::OnAttackDelay(PlayerEntity& entity, float seconds) {
  if (!CanChange(entity)) return;
  entity.AvatarStatusType = AvatarStatusEnum::AttackDelay;
  entity.RemainAttackDelay = seconds;
  entity.AttackDelayAnimWaitAccum = 0;
}

void PlayerBehaviorAnimationSystem::OnSkillPlay(PlayerEntity& entity) {
  if (!CanChange(entity) || !GetDataRealTime.IsBattleStart) return;
  entity.AvatarStatusType = AvatarStatusEnum::SkillPlay;
  SetIdleAnimation(entity);
}

void PlayerBehaviorAnimationSystem::OnDie(PlayerEntity& entity) {
  entity.AvatarStatusType = AvatarStatusEnum::Die;
  Play(entity, {"OnIdle", "OnMove"}, "OnDie", AvatarAnimationEnum::Die);
}

void PlayerBehaviorAnimationSystem::OnIdleForce(PlayerEntity& entity) {
  entity.AvatarStatusType = AvatarStatusEnum::Idle;
  entity.IsAttackAnimationPlay = false;
  entity.RemainAttackDelay = entity.AttackDelayAnimWaitAccum = entity.RemainWaitingDelay = 0;
  Play(entity, {"OnMove", "OnAttack"}, "OnIdle", AvatarAnimationEnum::Idle);
}

void PlayerBehaviorAnimationSystem::OnAllPlayerFindObjectStart() {
  for (PlayerEntity* player : LivingPlayers()) {
    player->PlayerBehaviorCom->OnStartBehavior();
    OnFindObject(*player);
  }
}

void PlayerBehaviorAnimationSystem::OnAllPauseStop() {
  for (PlayerEntity* player : LivingPlayers()) {
    player->PlayerBehaviorCom->OnStopBehavior();
    OnIdleForce(*player);
    Tween::KillAll(player->GetObject());
  }
}

void PlayerBehaviorAnimationSystem::OnAllPlayerEntityToIdleOrDie() {
  for (PlayerEntity* player : LivingPlayers()) OnIdleForce(*player);
}

void PlayerBehaviorAnimationSystem::OnAllPlayerTired() {
  for (PlayerEntity* player : LivingPlayers()) {
    Play(*player, {"OnMove", "OnAttack", "OnIdle"}, "OnSleep", AvatarAnimationEnum::Die);
    EffectFollowPlaySystem::OnStartTargetPositionEffectAndFollow(*player->ObjectEnt, "Effect_Player_Tired");
  }
}

// --- Clips ---

void PlayerBehaviorAnimationSystem::SetIdleAnimation(PlayerEntity& entity) {
  if (!CanChange(entity) || entity.AvatarAnimationType == AvatarAnimationEnum::Idle) return;
  Play(entity, {"OnMove"}, "OnIdle", AvatarAnimationEnum::Idle);
}

void PlayerBehaviorAnimationSystem::SetMoveAnimation(PlayerEntity& entity) {
  if (CanChange(entity)) Play(entity, {"OnIdle", "OnAttack"}, "OnMove", AvatarAnimationEnum::Run);
}

void PlayerBehaviorAnimationSystem::OnStartAttackAnim(PlayerEntity& entity) {
  if (!CanChange(entity)) return;
  Play(entity, {"OnMove"}, "OnAttack", AvatarAnimationEnum::Attack, entity.ObjectEnt->BattleDataUse.AttackSpeed);
}

void PlayerBehaviorAnimationSystem::OnStartSkillMagicAnim(PlayerEntity& entity) {
  if (CanChange(entity)) Play(entity, {"OnIdle", "OnMove"}, "OnSkillMagic", AvatarAnimationEnum::Skill);
}

void PlayerBehaviorAnimationSystem::OnTeleportAnim(PlayerEntity& entity) {
  if (CanChange(entity)) Play(entity, {"OnMove"}, "OnTeleport", AvatarAnimationEnum::Idle);
}

void PlayerAvatarDirectionSystem::OnSetDirection(PlayerEntity& entity, Vec3 direction) {
  entity.IsFlip = direction.X > 0;
  entity.ObjectEnt->BodyObject->LocalScale.X = entity.IsFlip ? -1.f : 1.f;
}

void PlayerAvatarDirectionSystem::OnSetDirection(PlayerEntity& entity, const ObjectEntity& target) {
  OnSetDirection(entity, target.Position() - entity.ObjectEnt->Position());
}

void PlayerAvatarDirectionSystem::OnSetDirectionByTargetObject(PlayerEntity& entity) {
  if (entity.PlayerTargetingCom.TargetObjectEnt) OnSetDirection(entity, *entity.PlayerTargetingCom.TargetObjectEnt);
}

}  // namespace Tovalen
