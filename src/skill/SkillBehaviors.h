// The skills themselves: what a fighter does, step by step, when it plays one.
#pragma once

#include "data/enums/FightEnums.h"
#include "engine/Vec.h"
#include "engine/data/Dic.h"
#include "skill/SkillBehaviorBase.h"

namespace Tovalen {

class ObjectEntity;
struct ActiveSkillInfo;

// What all skills share: how a play begins and ends, and the steps of which it is made. Each skill is a short script
// over these steps.
class SkillBehaviorActive : public SkillBehaviorBase {
 public:
  const std::string SkillKey;

  void OnPlay(AttackTypeEnum attackType);
  void OnDisable() override;

 protected:
  struct Traits {
    bool EndsWhenHidden = false;  // with the fighter
    bool HasSkillAnimation = true;
  };
  SkillBehaviorActive(std::string skillKey, Traits traits) : SkillKey(std::move(skillKey)), traits(traits) {}

  // The script. It ends with one of the next two.
  virtual Routine Play(AttackTypeEnum attackType) = 0;
  void Finish();
  void EndWithoutTarget();

  // --- Whom and where ---
  Vec3 Place() const;  // of the fighter
  ObjectEntity* TargetInRange() const;
  std::optional<Vec3> NearestEnemyPosition() const;
  std::vector<Ref<ObjectEntity>> NearestEnemies() const;  // as many as the skill takes
  std::vector<ObjectEntity*> HitCircle(Vec3 position) const;
  const ActiveSkillInfo& Info() const;

  // --- What it does ---
  void Sound(const std::string& key) const;
  void Face(Vec3 position) const;
  void Effect(std::string_view key, Vec3 position) const;
  void Damage(const std::vector<ObjectEntity*>& targets, AttackTypeEnum attackType) const;
  Routine Bullet(std::string_view name, Vec3 from, Vec3 to, Action onArrival = {}) const;  // flies on by itself
  Routine Dash(Vec3 to) const;

 private:
  Routine Animate();
  void Stop();

  const Traits traits;
};

using SkillBehaviorDic = Dic<std::string, SkillBehaviorActive*>;  // by skill key

// Gives a fighter's object a behaviour for each active skill.
SkillBehaviorDic AddSkillBehaviors(PlayerEntity& player);

}  // namespace Tovalen
