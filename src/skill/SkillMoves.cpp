#include "skill/SkillMoves.h"

#include "common/GetCalculate.h"
#include "common/GetDataRealTime.h"
#include "common/sound/PlaySound.h"
#include "data/tables/SettingSTO.h"
#include "engine/Random.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/Physics.h"
#include "skill/SkillBullets.h"
#include "world/EffectEntity.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldObjectDamage.h"
#include "world/WorldObjectSearch.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSkillComponent.h"

namespace Tovalen {

namespace {
constexpr float DashSpeed = 16;
constexpr float DashArrivalDistance = 0.5f;
constexpr double LongestDash = 2;  // seconds: a wall may stand between

constexpr float BulletSpeed = 10;
constexpr float BulletHitRadius = 1;

void HurtAround(PlayerEntity& player, Vec3 position, AttackTypeEnum attackType) {
  const std::vector<ObjectEntity*> enemies =
      WorldObjectFindEnemyInAreaSystem::GetAreaEnemyListOrDefault(*player.ObjectEnt, position, BulletHitRadius);
  WorldObjectDamageToObjectEntitySystem::OnSendDamagePlayerToObjectEntity(player, enemies, attackType, false);
  EffectTargetPositionPlaySystem::OnStartPositionEffect(position, "Effect_Player_Attack_Bomb", false);
}
}  // namespace

void SkillBehaviorDash::OnPlay(Vec3 targetPosition) {
  if (!dashHandle.IsRunning()) dashHandle = Run(targetPosition);
}

void SkillBehaviorDash::OnStop() {
  if (!dashHandle.IsRunning()) return;
  dashHandle.Stop();
  playerEnt->IsDashPlay = false;
  ShowEffect(false);
}

Routine SkillBehaviorDash::Run(Vec3 targetPosition) {
  const double latest = Time.Game + LongestDash;
  playerEnt->IsDashPlay = true;
  ShowEffect(true);
  while ((targetPosition - GetObject().Position()).Length() >= DashArrivalDistance && Time.Game < latest &&
         GetDataRealTime.IsBattleStart && playerEnt->AvatarStatusType != AvatarStatusEnum::Die) {
    const Vec3 at = GetObject().Position();
    const Vec3 direction = GetCalculate::Direction(at, targetPosition);
    PlayerAvatarDirectionSystem::OnSetDirection(*playerEnt, direction);
    playerEnt->PlayerRigidbody->MovePosition((at + direction * (DashSpeed * static_cast<float>(Time.Delta))).Flat());
    co_await NextFrame();
  }
  ShowEffect(false);
  co_await NextFrame();
  playerEnt->IsDashPlay = false;
}

void SkillBehaviorDash::ShowEffect(bool isShown) {
  if (isShown && !dashEffectObj) {
    const EffectEntity* effect =
        EffectObjectOnlyOnePlaySystem::GetAttachPreLoad("Effect_Dash", *playerEnt->ObjectEnt, playerEnt->IsFlip);
    if (effect) dashEffectObj = effect->EffectObject;
  }
  if (dashEffectObj) dashEffectObj->SetActive(isShown);
}

void SkillBehaviorTeleport::OnPlayStart() {
  const std::optional<Vec3> enemy =
      WorldObjectFindEnemyNearSystem::GetNearEnemyObjectEntityPosition(*playerEnt->ObjectEnt);
  if (enemy) OnPlayStart(*enemy);
}

void SkillBehaviorTeleport::OnPlayStart(Vec3 targetPosition) {
  if (!GetDataRealTime.IsTeleportPlay) playHandle = Run(targetPosition);
}

void SkillBehaviorTeleport::OnDestroy() {
  if (playHandle.IsRunning()) GetDataRealTime.IsTeleportPlay = false;
  SkillBehaviorBase::OnDestroy();
}

Routine SkillBehaviorTeleport::Run(Vec3 targetPosition) {
  GetDataRealTime.IsTeleportPlay = true;
  co_await NextFrame();

  PlaySound("Sound_Skill_Teleport");
  const Vec2 from = SettingSTO::GetInstance().TeleportSpawnMapPositionRangeStart;
  const Vec2 to = SettingSTO::GetInstance().TeleportSpawnMapPositionRangeEnd;
  Vec3 place = targetPosition;
  place.X = std::clamp(place.X + static_cast<float>(Random::Shared().Range(-1.0, 1.0)), from.X, to.X);
  place.Y = std::clamp(place.Y + static_cast<float>(Random::Shared().Range(-1.0, 1.0)), from.Y, to.Y);
  const Vec3 start = GetObject().Position();
  EffectTargetPositionPlaySystem::OnStartPositionEffect(start, "Effect_Player_Teleport", false);
  co_await NextFrame();

  PlayerAvatarDirectionSystem::OnSetDirection(*playerEnt, GetCalculate::Direction(start, place));
  SkillTeleportPlaySystem::OnStartTeleportMove(*playerEnt, place);
  EffectTargetPositionPlaySystem::OnStartPositionEffect(place, "Effect_Player_Teleport", false);
  co_await NextFrame();

  PlayerBehaviorAnimationSystem::OnTeleportAnim(*playerEnt);
  GetDataRealTime.IsTeleportPlay = false;
}

void SkillBehaviorDefaultBulletAttack::OnPlay(AttackTypeEnum attackType) {
  const ObjectEntity* target = playerEnt->PlayerTargetingCom.TargetObjectEnt.Get();
  if (!target) return;
  EffectTargetPositionPlaySystem::OnStartPositionEffect(GetObject().Position(), "Effect_Player_Attack",
                                                        playerEnt->IsFlip);
  OnLaunchBullet(target->Position(), attackType);
}

void SkillBehaviorDefaultBulletAttack::OnLaunchBullet(Vec3 targetPosition, AttackTypeEnum attackType) {
  BulletEntity* bullet = BulletEntity::GetSpawnBullet("Bullet_Default_Ball");
  if (!bullet) return;
  const Vec3 at = GetObject().Position();
  bullet->GetObject().SetPosition({at.X + (playerEnt->IsFlip ? 0.3f : -0.3f), at.Y + 0.2f});
  const auto burst = [player = Ref(playerEnt), targetPosition, attackType, &object = bullet->GetObject()] {
    if (player) HurtAround(*player, targetPosition, attackType);
    BulletEntity::OnReleaseBullet(object);
  };
  SkillBulletCompleteEventSystem::OnReplaceEvent(*bullet, {bullet, burst});
  bullet->SkillBulletMoveCom->OnStartMoveToTargetPosition(targetPosition.Flat(), BulletSpeed);
}

void SkillDashPlaySystem::OnStartDash(PlayerEntity& player, Vec3 targetPosition) {
  player.PlayerSkillCom->BehaviorDash->OnPlay(targetPosition);
}

bool SkillDashPlaySystem::IsDashComplete(const PlayerEntity& player) {
  return !player.IsDashPlay;
}

void SkillTeleportPlaySystem::OnStartTeleportMove(PlayerEntity& player, Vec3 targetPosition) {
  player.GetObject().SetPosition(targetPosition);
}

void SkillDefaultAttackSystem::OnAttackStart(PlayerEntity& player, AttackTypeEnum attackType) {
  player.PlayerSkillCom->BehaviorDefaultBulletAttack->OnPlay(attackType);
}

}  // namespace Tovalen
