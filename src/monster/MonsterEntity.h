// A monster on the field.
#pragma once

#include "data/records/BattleRecords.h"
#include "data/records/ItemRecords.h"
#include "data/tables/MonsterSTO.h"
#include "engine/Action.h"
#include "engine/scene/Component.h"
#include "world/AvatarEnums.h"

namespace Tovalen {

class Body;
class ClipPlayer;
class MonsterHumanBehaviorComponent;
class ObjectEntity;
class WorldHpBarEntity;

// Where a monster is going: after an enemy, or to a place.
struct MonsterTargetingComponent {
  Ref<ObjectEntity> TargetObjectEnt;
  bool IsTargetPosition = false;
  Vec3 TargetPosition;
};

// Holds what a monster is and does at this moment; the systems of MonsterManager change it. Its object is used again
// and again, for one monster after the other.
class MonsterEntity : public Component {
 public:
  std::string MonsterKey;
  bool IsBoss = false;
  bool IsFlip = false;  // looks to the right
  MonsterTargetKindEnum TargetKindType = MonsterTargetKindEnum::Around;
  MonsterKindEnum MonsterKindType = MonsterKindEnum::None;
  AvatarStatusEnum AvatarStatusType = AvatarStatusEnum::Idle;
  ElementalEnum ElementalType = ElementalEnum::None;

  double WaitingRemainTime = 0;
  double RemainAttackDelay = 0;
  double KnockBackTime = 0;

  ObjectEntity* ObjectEnt = nullptr;
  Body* MonsterRigidbody = nullptr;
  ClipPlayer* AvatarAnimator = nullptr;
  AvatarAnimationEnum AvatarAnimationType = AvatarAnimationEnum::Idle;
  std::string MonsterAnimationKey;  // whose clips the body has
  MonsterHumanBehaviorComponent* HumanBehaviorCom = nullptr;
  WorldHpBarEntity* WorldHPBarEnt = nullptr;

  MonsterTargetingComponent TargetingCom;
  Action DieEventAction;  // runs once, at its death
  StatDic MonsterUseStatDic;
  std::vector<ItemInventoryData> DropItemList;

  void OnInitToHumanMonster(std::string_view monsterKey);
  void OnRelease();  // back to the pool
  void SetBoss() { IsBoss = true; }

 private:
  void OnAttackEvent();  // the blow lands
};

}  // namespace Tovalen
