// How bullets fly.
#pragma once

#include "data/enums/FightEnums.h"
#include "engine/Vec.h"
#include "engine/scene/Ref.h"

namespace Tovalen {

class BulletEntity;

// One flying bullet of a volley.
struct BulletMoveData {
  AttackTypeEnum AttackType = AttackTypeEnum::None;
  float BombRadius = 0;
  Ref<BulletEntity> BulletEnt;
  double Damage = 0;
  float Speed = 0;  // units a second
  Vec3 StartPosition;
  Vec3 TargetPosition;
};

}  // namespace Tovalen
