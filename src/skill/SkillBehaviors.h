// The skills themselves: what a fighter does, step by step, when it plays one.
#pragma once

#include "data/Enums.h"
#include "engine/Vec.h"
#include "engine/data/Dic.h"
#include "skill/SkillBehaviorBase.h"

namespace Tovalen {

class ObjectEntity;
struct ActiveSkillInfo;

// What all skills share: how a play starts and ends, and the steps of which it is made. A skill is a short script over
// these steps.
class SkillBehaviorActive : public SkillBehaviorBase {
 public:
  void OnPlay(AttackTypeEnum attackType);

  void OnDisable() override;
  void OnDestroy() override;

 protected:
  struct Traits {
    bool EndsWhenHidden = false;    // the play ends with its fighter's being seen
    bool HasSkillAnimation = true;  // else the fighter does what the script says
  };
  SkillBehaviorActive(std::string skillKey, Traits traits) : skillKey(std::move(skillKey)), traits(traits) {}

  virtual Routine Play(AttackTypeEnum attackType) = 0;

  const std::string skillKey;

 private:
  Routine Animate();
  void StopPlay();

  const Traits traits;
};

using SkillBehaviorDic = Dic<std::string, SkillBehaviorActive*>;

// Gives the fighter's object a behaviour for each active skill, by skill key. Once for each object.
SkillBehaviorDic AddSkillBehaviors(PlayerEntity& player);

}  // namespace Tovalen
