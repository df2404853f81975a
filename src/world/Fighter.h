// What players, monsters and all others on the field have in common.
#pragma once

#include "data/enums/FightEnums.h"
#include "engine/scene/Component.h"
#include "world/AvatarEnums.h"

namespace Tovalen {

class ClipPlayer;
class ObjectEntity;
class WorldHpBarEntity;

struct Hit {
  double Damage = 0;
  Vec3 From;  // where the blow comes from
  AttackTypeEnum AttackType = AttackTypeEnum::Normal;
  bool IsKnockBack = false;
};

// One kind of those who stand on the field. Search, damage, effects and health bars know no more of it than this: a new
// kind derives from it and says what is particular. Who doesn't fight is never a target and bears no hits.
class Fighter : public Component {
 public:
  ObjectEntity* ObjectEnt = nullptr;  // by which the world knows it: its place, team, wave and strength
  ClipPlayer* AvatarAnimator = nullptr;
  WorldHpBarEntity* WorldHPBarEnt = nullptr;
  AvatarStatusEnum AvatarStatusType = AvatarStatusEnum::None;
  AvatarAnimationEnum AvatarAnimationType = AvatarAnimationEnum::Idle;
  bool IsFlip = false;  // looks to the right

  virtual bool IsAlive() const { return false; }  // can be fought
  virtual void OnHit(const Hit& hit) { static_cast<void>(hit); }
  virtual void OnRelease() = 0;  // back to the pool
};

}  // namespace Tovalen
