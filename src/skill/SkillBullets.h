// Bullets: what they are, the ways in which they fly, and what they do when they arrive.
#pragma once

#include "data/Enums.h"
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
  void OnInit(BulletEntity& bullet) { BulletEnt = &bullet; }
  void OnStartMoveToTargetPosition(Vec3 targetPosition, float speed);  // then the bullet's arrival action runs
  void OnStartMoveToTargetObject(ObjectEntity& owner, float hitBoxRange, Vec3 targetPosition, float speed,
                                 double damage);  // then it hurts all around

 private:
  void MoveAndTurn(Vec3 targetPosition, float speed, const Action& onArrival);

  BulletEntity* BulletEnt = nullptr;
};

// Flies on in its direction, through all whom it hurts, until it leaves the field.
class SkillBulletPatternMoveComponent : public Component {
 public:
  void OnInit(BulletEntity& bullet);
  void OnStartBullet() { isMoving = true; }
  void OnStopBullet() { isMoving = false; }
  void OnStep(float seconds) override;
  void OnTriggerEnter(Object& other) override;

 private:
  BulletEntity* BulletEnt = nullptr;
  bool isMoving = false;
};

// A bullet out of the pool.
class BulletEntity : public Component {
 public:
  std::string BulletKey;  // of its pool
  Ref<ObjectEntity> OwnerObjectEnt;
  SkillBulletMoveComponent* SkillBulletMoveCom = nullptr;
  SkillBulletPatternMoveComponent* SkillBulletPatternMoveCom = nullptr;

  // --- Of a free flight ---
  Vec2 BulletDirection;
  float BulletSpeed = 0;  // units a second
  double BulletDamage = 0;
  StageEnum StageType = StageEnum::None;
  AttackTypeEnum AttackType = AttackTypeEnum::None;

  Action TargetArrivedCompleteEvent;

  void OnInit(std::string key, ObjectEntity* owner = nullptr);
  void OnBulletDefaultData(Vec3 startPosition, Vec2 direction, float speed, double damage, StageEnum stageType,
                           AttackTypeEnum attackType);
  void OnRelease();
};

class SkillBulletCompleteEventSystem {
 public:
  void OnReplaceEvent(BulletEntity& bullet, const Action& action) const;
  void OnStartCompleteEventAndClear(BulletEntity& bullet) const;
};

class SkillBulletMoveSystem {
 public:
  // A straight flight, after which the bullet is back in its pool. The action runs only if it arrives: not when the
  // battle stops before.
  Routine OnBulletMove(Ref<BulletEntity> bullet, Vec3 startPosition, Vec3 targetPosition, float speed, bool isFocus,
                       Action completeEvent = {}) const;
};

// Many bullets, one a frame, that fall around a place.
class SkillBulletBombStartSystem {
 public:
  void OnMakeAndStartBullet(ObjectEntity& owner, std::string_view bulletName, int count, Vec3 startPosition,
                            Vec3 targetPosition, float targetRadius, float speed, double damage) const;
  void SetAllReleaseBullets(const std::vector<BulletMoveData>& bullets) const;
};

// A flight in an arc, at whose end the bullet explodes.
class SkillBulletPathMoveSystem {
 public:
  void OnStartPathBullet(ObjectEntity& owner, const BulletMoveData& bullet) const;
};

class SkillBulletExplosionToDamageSystem {
 public:
  void OnStartExplosionAndDamage(PlayerEntity& player, const Object& bullet, float radius,
                                 AttackTypeEnum attackType) const;
};

}  // namespace Tovalen
