#include "monster/MonsterEntity.h"

#include "common/PoolManager.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/scene/Physics.h"
#include "engine/scene/Sprite.h"
#include "monster/MonsterBehavior.h"
#include "monster/MonsterDie.h"
#include "stage/StageMode.h"
#include "world/BossMoments.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldLists.h"

namespace Tovalen {

void MonsterEntity::OnInitToHumanMonster(std::string_view monsterKey) {
  Object& object = GetObject();
  ObjectEnt = object.Get<ObjectEntity>();
  ObjectEnt->OnInit(ObjectEntityEnum::Monster, *this);
  ObjectEnt->MonsterEnt = this;
  MonsterRigidbody = object.Get<Body>();
  AvatarAnimator = object.GetInChildren<ClipPlayer>();
  AvatarAnimator->Listener = [this](std::string_view event) {
    if (event == "OnAttackEvent") OnAttackEvent();
  };
  HumanBehaviorCom = &object.GetOrAdd<MonsterHumanBehaviorComponent>();
  HumanBehaviorCom->OnInit(*this);

  MonsterKey = monsterKey;
  IsBoss = false;
  ThereAt = 0;
  AvatarStatusType = AvatarStatusEnum::Idle;
  AvatarAnimationType = AvatarAnimationEnum::Idle;
  TargetingCom = {};
  DieEventAction = {};
  MonsterUseStatDic.Clear();
  DropItemList.clear();
  object.SetPosition({});
}

// Only shown: what monsters do never hurts anybody.
void MonsterEntity::OnAttackEvent() {
  if (!IsBoss || !PlayedMode().IsBossAttackShown || AvatarStatusType == AvatarStatusEnum::Die) return;
  if (!ObjectEnt->BodySprite->HasSettled()) return;
  EffectObjectOnlyOnePlaySystem::OnAttachAndEffectPlay("Effect_Monster_Boss_Attack", *ObjectEnt, IsFlip, false);
  BossMomentSystem::OnStrike();
}

bool MonsterEntity::IsAlive() const {
  return !MonsterDieSystem::IsMonsterDie(*this);
}

bool MonsterEntity::IsStillComing(double secondsAhead) const {
  return Time.Game + secondsAhead < ThereAt;
}

void MonsterEntity::OnHit(const Hit& hit) {
  MonsterHpSystem::OnHit(*this, hit);
}

void MonsterEntity::OnRelease() {
  WorldObjectListSystem::SetDeleteList(*ObjectEnt);
  HumanBehaviorCom->OnStopBehavior();
  TargetingCom = {};
  PoolManager::GetInstance().ReleasePrefab(&GetObject());
}

}  // namespace Tovalen
