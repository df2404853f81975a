#include "world/player/PlayerEntity.h"

#include "common/PoolManager.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/scene/Physics.h"
#include "skill/SkillActionEvents.h"
#include "skill/SkillManager.h"
#include "skill/SkillSlots.h"
#include "world/ObjectEntity.h"
#include "world/WorldHpBar.h"
#include "world/WorldLists.h"
#include "world/player/PlayerAttack.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerLife.h"
#include "world/player/PlayerSkillComponent.h"

namespace Tovalen {

void PlayerEntity::OnInit() {
  Object& object = GetObject();
  ObjectEnt = object.Get<ObjectEntity>();
  ObjectEnt->OnInit(ObjectEntityEnum::Player, *this);
  ObjectEnt->PlayerEnt = this;
  AvatarStatusType = AvatarStatusEnum::None;
  IsAttackAnimationPlay = IsDashPlay = false;
  PlayerTargetingCom = {};
  AttackHitAction = {};
  PlayerUseStatDic.Clear();
  PlayerRigidbody = object.Get<Body>();
  AvatarAnimator = object.GetInChildren<ClipPlayer>();
  AvatarAnimator->Listener = [this](std::string_view event) {
    if (event == "OnAttackEvent") OnAttackEvent();
  };
  PlayerBehaviorCom = &object.GetOrAdd<PlayerBehaviorComponent>();
  PlayerBehaviorCom->OnInit(*this);

  if (PlayerSkillCom) return PlayerSkillCom->OnClear();
  PlayerSkillCom = &object.Add<PlayerSkillComponent>();
  PlayerSkillCom->OnInitSkillBehavior(*this);
}

void PlayerEntity::OnAttackEvent() {
  const bool isFighting = AvatarStatusType != AvatarStatusEnum::Die && AvatarStatusType != AvatarStatusEnum::CustomMove;
  if (isFighting) PlayerAttackHitEventSystem::OnStartEventOnce(*this);
}

void PlayerEntity::OnHit(const Hit& hit) {
  PlayerHpSystem::OnHit(*this, hit);
}

void PlayerEntity::OnRelease() {
  AvatarAnimator->Rebind();
  PlayerBehaviorCom->OnStopBehavior();
  SkillManager::GetInstance().CoolTimeSys->OnCoolTimeAllStop(*this);
  SkillActionStopEventSystem::OnAllStopStartAndClear(*this);
  WorldHpBarSystem::OnSetHpBarHide(*this);
  WorldObjectListSystem::SetDeleteList(*ObjectEnt);
  SkinItemKey.clear();
  PoolManager::GetInstance().ReleasePrefab(&GetObject());
}

}  // namespace Tovalen
