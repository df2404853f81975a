// The player on the field: the user's own fighter.
#pragma once

#include "data/records/BattleRecords.h"
#include "engine/Action.h"
#include "world/Fighter.h"

namespace Tovalen {

class Body;
class PlayerBehaviorComponent;
class PlayerSkillComponent;

// Whom a fighter is after.
struct PlayerTargetingComponent {
  Ref<ObjectEntity> TargetObjectEnt;
  Vec3 TargetObjectAddRandomPosition;  // so that not all stop at the same spot
};

// Holds what a player is and does at this moment; the systems of PlayerManager change it.
class PlayerEntity : public Fighter {
 public:
  bool IsAttackAnimationPlay = false;  // a skill strikes: the next attack waits for it
  bool IsDashPlay = false;

  float RemainAttackDelay = 0;
  float RemainWaitingDelay = 0;
  float AttackDelayAnimWaitAccum = 0;  // how long an attack has waited for the strike of a skill
  double AttackDelayStuckHealLogSuppressUntil = 0;  // real time

  Body* PlayerRigidbody = nullptr;
  PlayerBehaviorComponent* PlayerBehaviorCom = nullptr;
  PlayerSkillComponent* PlayerSkillCom = nullptr;

  PlayerTargetingComponent PlayerTargetingCom;
  Action AttackHitAction;  // runs once, when the blow lands
  StatDic PlayerUseStatDic;
  std::string SkinItemKey;
  std::string HeldItemKey;  // what its hand shows
  size_t WeaponMetal = 0;  // of the worn weapon, from iron up

  void OnInit();  // for the field
  bool IsAlive() const override { return AvatarStatusType != AvatarStatusEnum::Die; }
  void OnHit(const Hit& hit) override;
  void OnRelease() override;

 private:
  void OnAttackEvent();  // the blow lands
};

}  // namespace Tovalen
