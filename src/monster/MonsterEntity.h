// A monster on the field.
#pragma once

#include "data/records/BattleRecords.h"
#include "data/records/ItemRecords.h"
#include "data/tables/MonsterSTO.h"
#include "engine/Action.h"
#include "world/Fighter.h"

namespace Tovalen {

class Body;
class MonsterHumanBehaviorComponent;

// Where a monster is going: after an enemy, or to a place.
struct MonsterTargetingComponent {
  Ref<ObjectEntity> TargetObjectEnt;
  bool IsTargetPosition = false;
  Vec3 TargetPosition;
};

// Holds what a monster is and does at this moment; the systems of MonsterManager change it. Its object is used again
// and again, for one monster after the other.
class MonsterEntity final : public Fighter {
 public:
  std::string MonsterKey;
  bool IsBoss = false;
  MonsterTargetKindEnum TargetKindType = MonsterTargetKindEnum::Around;

  double WaitingRemainTime = 0;
  double RemainAttackDelay = 0;
  double KnockBackTime = 0;
  double ThereAt = 0;  // game time; a boss who falls from the sky can't be struck before

  Body* MonsterRigidbody = nullptr;
  std::string MonsterAnimationKey;  // whose clips the body has
  MonsterHumanBehaviorComponent* HumanBehaviorCom = nullptr;

  MonsterTargetingComponent TargetingCom;
  Action DieEventAction;  // runs once, at its death
  StatDic MonsterUseStatDic;
  std::vector<ItemInventoryData> DropItemList;

  void OnInitToHumanMonster(std::string_view monsterKey);
  bool IsAlive() const override;
  bool IsStillComing(double secondsAhead = 0) const;
  void OnHit(const Hit& hit) override;
  void OnRelease() override;

 private:
  void OnAttackEvent();  // the blow lands
};

}  // namespace Tovalen
