// How a monster acts by itself: it wanders about or goes for an enemy, strikes, rests, and decides anew.
#pragma once

#include "engine/Vec.h"
#include "engine/scene/Component.h"
#include "world/AvatarEnums.h"

namespace Tovalen {

class MonsterEntity;

// Acts at each physics step, while a battle runs.
class MonsterHumanBehaviorComponent final : public Component {
 public:
  void OnInit(MonsterEntity& entity) { monster = &entity; }
  void OnStartBehavior() { isPhysicsStepStart = true; }
  void OnStopBehavior();

  void OnStep(float seconds) override;

 private:
  void Begin();  // what it has just decided to do
  void Move(float seconds);
  void FindPlace();
  void FindEnemy();
  void Rest(double& remaining, float seconds);

  MonsterEntity* monster = nullptr;
  bool isPhysicsStepStart = false;
  int moveFrameCount = 0;  // steps since the last decision
};

// Changes what a monster does, with the clip that belongs to it.
struct MonsterHumanBehaviorAnimationSystem {
  static void OnStart(MonsterEntity& entity);  // its life begins where it stands
  static void OnFindOrFindObject(MonsterEntity& entity);  // the next decision, by its TargetKindType
  static void OnAttack(MonsterEntity& entity);
  static void OnStartAttackAnim(MonsterEntity& entity);
  static void OnWait(MonsterEntity& entity, double seconds);
  static void OnKnockBack(MonsterEntity& entity, Vec3 from);  // a little away from there
  static void OnDie(MonsterEntity& entity);
  static void SetAnimation(MonsterEntity& entity, AvatarAnimationEnum animation);
};

}  // namespace Tovalen
