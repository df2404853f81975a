// Bullets: what they are, the ways in which they fly, and what they do where they arrive.
#pragma once

#include "data/enums/FightEnums.h"
#include "engine/Action.h"
#include "engine/Vec.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"

namespace Tovalen {

class BulletEntity;
class ObjectEntity;
class PlayerEntity;
struct BulletMoveData;

// Flies to a place, at an even speed.
class SkillBulletMoveComponent : public Component {
 public:
  // Then the bullet's arrival action runs.
  void OnStartMoveToTargetPosition(Vec3 targetPosition, float speed);
  // Then it hurts the owner's enemies all around.
  void OnStartMoveToTargetObject(ObjectEntity& owner, float hitBoxRange, Vec3 targetPosition, float speed,
                                 double damage);

 private:
  void Move(Vec3 targetPosition, float speed, const Action& onArrival);
};

// Flies on in its direction, through all whom it hurts, until it leaves the field.
class SkillBulletPatternMoveComponent : public Component {
 public:
  void OnStartBullet();
  void OnStopBullet() { isMoving = false; }
  void OnStep(float seconds) override;
  void OnTriggerEnter(Object& other) override;

 private:
  bool isMoving = false;
};

// A bullet out of the pool. Any picture can fly.
class BulletEntity final : public Component {
 public:
  static BulletEntity* GetSpawnBullet(std::string_view name);  // none without a picture of that name
  static void OnReleaseBullet(Object& bullet);  // wherever it flies

  Ref<ObjectEntity> OwnerObjectEnt;
  SkillBulletMoveComponent* SkillBulletMoveCom = nullptr;
  SkillBulletPatternMoveComponent* SkillBulletPatternMoveCom = nullptr;
  Action TargetArrivedCompleteEvent;

  // --- Of a free flight ---
  Vec2 BulletDirection;
  float BulletSpeed = 0;  // units a second
  double BulletDamage = 0;
  AttackTypeEnum AttackType = AttackTypeEnum::None;

  void OnInit();
  void OnBulletDefaultData(Vec3 startPosition, Vec2 direction, float speed, double damage, AttackTypeEnum attackType);
  void OnRelease();
};

struct SkillBulletCompleteEventSystem {
  static void OnReplaceEvent(BulletEntity& bullet, const Action& action);
  static void OnStartCompleteEventAndClear(BulletEntity& bullet);
};

struct SkillBulletMoveSystem {
  // A straight flight, after which the bullet is back in its pool. The action runs only if it arrives, not when the
  // battle stops before.
  static Routine OnBulletMove(Ref<BulletEntity> bullet, Vec3 startPosition, Vec3 targetPosition, float speed,
                              bool isFocus, Action completeEvent);
};

// Many bullets, one a frame, that come down around a place.
struct SkillBulletBombStartSystem {
  static void OnMakeAndStartBullet(ObjectEntity& owner, std::string_view bulletName, int count, Vec3 startPosition,
                                   Vec3 targetPosition, float targetRadius, float speed, double damage);
  static void SetAllReleaseBullets(const std::vector<BulletMoveData>& bullets);
};

// A flight in an arc, at whose end the bullet explodes.
struct SkillBulletPathMoveSystem {
  static void OnStartPathBullet(ObjectEntity& owner, const BulletMoveData& bullet);
};

// Hurts and pushes back all around the place where a bullet was.
struct SkillBulletExplosionToDamageSystem {
  static void OnStartExplosionAndDamage(PlayerEntity& player, Vec3 bulletPosition, float radius,
                                        AttackTypeEnum attackType);
};

}  // namespace Tovalen
