// How a player fights by itself: it looks for the nearest enemy, walks there, strikes or uses a skill, waits, and looks
// again.
#pragma once

#include "engine/Vec.h"
#include "engine/scene/Component.h"
#include "world/AvatarEnums.h"

namespace Tovalen {

class ObjectEntity;
class PlayerEntity;

// Takes the next decision at each physics step, while a battle runs. Without the auto flag the player stays where it is
// and only strikes what comes within reach. The user's own fighter goes where the stick on the screen leads it.
class PlayerBehaviorComponent : public Component {
 public:
  void OnInit(PlayerEntity& entity) { player = &entity; }
  void OnStartBehavior() { isPhysicsStepStart = true; }
  void OnStopBehavior() { isPhysicsStepStart = false; }

  void OnStep(float seconds) override;

 private:
  bool FollowStick(float seconds);  // false when nobody holds it
  void Walk(Vec3 direction, float seconds);
  void Move(float seconds);
  void Attack();
  void StepBack(float seconds);
  void ProcessAttackDelayState(float seconds);

  PlayerEntity* player = nullptr;
  bool isPhysicsStepStart = false;
  int moveFrameCount = 0;  // steps towards the same target
};

// Changes what a player does, with the clip that belongs to it. The dead stay dead until OnIdleForce.
struct PlayerBehaviorAnimationSystem {
  static void OnFindObject(PlayerEntity& entity);  // choose whom to go for
  static void OnMove(PlayerEntity& entity);
  static void OnAttack(PlayerEntity& entity);
  static void OnAttackReady(PlayerEntity& entity);  // wait until somebody comes within reach
  static void OnWait(PlayerEntity& entity, float seconds);
  static void OnAttackDelay(PlayerEntity& entity, float seconds);
  static void OnSkillPlay(PlayerEntity& entity);  // until the skill sends it on
  static void OnDie(PlayerEntity& entity);
  static void OnIdleForce(PlayerEntity& entity);

  // --- All living players in the world ---
  static void OnAllPlayerFindObjectStart();  // a battle begins
  static void OnAllPauseStop();  // the stage is cleared away
  static void OnAllPlayerEntityToIdleOrDie();
  static void OnAllPlayerTired();  // the battle is lost: they nod off, and see stars

  // --- Only the clip ---
  static void SetIdleAnimation(PlayerEntity& entity);
  static void SetMoveAnimation(PlayerEntity& entity);
  static void OnStartAttackAnim(PlayerEntity& entity);
  static void OnStartSkillMagicAnim(PlayerEntity& entity);
  static void OnTeleportAnim(PlayerEntity& entity);
};

struct PlayerAvatarDirectionSystem {
  static void OnSetDirection(PlayerEntity& entity, Vec3 direction);
  static void OnSetDirection(PlayerEntity& entity, const ObjectEntity& target);
  static void OnSetDirectionByTargetObject(PlayerEntity& entity);
};

}  // namespace Tovalen
