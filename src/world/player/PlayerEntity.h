// A player on the field: the user's own fighter, or an opponent's.
#pragma once

#include "data/records/BattleRecords.h"
#include "engine/Action.h"
#include "engine/scene/Component.h"
#include "world/AvatarEnums.h"

namespace Tovalen {

class Body;
class ClipPlayer;
class ObjectEntity;
class PlayerBehaviorComponent;
class PlayerSkillComponent;
class WorldHpBarEntity;

// Whom a fighter is after.
struct PlayerTargetingComponent {
  Ref<ObjectEntity> TargetObjectEnt;
  Vec3 TargetObjectAddRandomPosition;  // so that not all stop at the same spot
};

// Holds what a player is and does at this moment; the systems of PlayerManager change it.
class PlayerEntity : public Component {
 public:
  AvatarStatusEnum AvatarStatusType = AvatarStatusEnum::None;
  PlayerCharacterEnum CharacterType = PlayerCharacterEnum::None;
  bool IsFlip = false;  // looks to the right
  bool IsAttackAnimationPlay = false;  // a skill strikes: the next attack waits for it
  bool IsDashPlay = false;

  float RemainAttackDelay = 0;
  float RemainWaitingDelay = 0;
  float AttackDelayAnimWaitAccum = 0;  // how long an attack has waited for the strike of a skill
  double AttackDelayStuckHealLogSuppressUntil = 0;  // real time

  ObjectEntity* ObjectEnt = nullptr;
  Body* PlayerRigidbody = nullptr;
  ClipPlayer* AvatarAnimator = nullptr;
  AvatarAnimationEnum AvatarAnimationType = AvatarAnimationEnum::Idle;
  PlayerBehaviorComponent* PlayerBehaviorCom = nullptr;
  PlayerSkillComponent* PlayerSkillCom = nullptr;
  WorldHpBarEntity* WorldHPBarEnt = nullptr;

  PlayerTargetingComponent PlayerTargetingCom;
  Action AttackHitAction;  // runs once, when the blow lands
  StatDic PlayerUseStatDic;
  Tovalen::PlayerPrivateData PlayerPrivateData;
  std::string SkinItemKey;
  std::string WeaponSkinItemKey;

  void OnInit();  // for the field
  void OnRelease();  // back to the pool

 private:
  void OnAttackEvent();  // the blow lands
};

}  // namespace Tovalen
