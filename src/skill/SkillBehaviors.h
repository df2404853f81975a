// What all skills share: how a play begins and ends, and the steps of which it is made. The skills themselves are rows
// and short scripts in SkillScripts.cpp.
#pragma once

#include "data/enums/FightEnums.h"
#include "engine/Vec.h"
#include "engine/data/Dic.h"
#include "skill/SkillBehaviorBase.h"

namespace Tovalen {

class ObjectEntity;
class SkillBehaviorActive;
struct ActiveSkillInfo;

enum class SkillShakeEnum { None, Middle, MiddleSize };

struct SkillSound {
  std::string Key;
  double Delay = 0;  // seconds
};

// How a skill is played, and what is seen and heard of it. Its numbers stand in SkillSTO.
struct SkillScript {
  std::string SkillKey;
  Routine (*Play)(SkillBehaviorActive& skill, AttackTypeEnum attackType);  // ends with Finish or EndWithoutTarget
  std::string Effect;
  std::string Bullet;
  std::vector<SkillSound> Sounds;
  SkillShakeEnum Shake = SkillShakeEnum::None;
  double StrikeDelay = 0;  // seconds from what is seen to what is felt
  bool EndsWhenHidden = false;  // with the fighter
  bool HasSkillAnimation = true;
};

const std::vector<SkillScript>& SkillScripts();

// Plays one skill of one fighter.
class SkillBehaviorActive : public SkillBehaviorBase {
 public:
  // Whoever is gone when its turn comes is spared, and so is the next life of the same monster.
  using Targets = std::vector<Ref<ObjectEntity>>;

  explicit SkillBehaviorActive(const SkillScript& script) : Script(script) {}

  const SkillScript& Script;

  void OnPlay(AttackTypeEnum attackType);
  void OnDisable() override;

  // --- The end ---
  void Finish();
  void EndWithoutTarget();

  // --- Whom and where ---
  Vec3 Place() const;  // of the fighter
  ObjectEntity* FaceTargetInRange() const;  // none: nobody is there
  std::optional<Vec3> NearestEnemyPosition() const;
  std::optional<Vec3> RandomEnemyPosition() const;
  std::vector<Vec3> RandomEnemyPositions() const;  // as many as the skill takes
  Targets NearestEnemies() const;  // as many as the skill takes
  Targets EnemiesAround(Vec3 position, float radius) const;
  Targets HitCircle(Vec3 position) const;  // as wide as the skill strikes
  const ActiveSkillInfo& Info() const;

  // --- What is seen and heard ---
  void Sound() const;
  void Shake() const;  // only for the one who looks through the camera
  void Face(Vec3 position) const;
  void Effect(Vec3 position) const { Effect(Script.Effect, position); }
  void Effect(std::string_view key, Vec3 position) const;

  // --- What it does ---
  void Damage(const Targets& targets, AttackTypeEnum attackType) const;
  void Strike(Vec3 position, AttackTypeEnum attackType) const { Damage(HitCircle(position), attackType); }
  void Pull(const Targets& targets, float seconds, float shareOfWay) const;
  Routine Bullet(Vec3 from, Vec3 to, Action onArrival = {}) const;  // flies on by itself
  // As strong as a plain blow, besides what the skill itself does.
  void Explode(Vec3 position, AttackTypeEnum attackType) const;  // as wide as it strikes; pushes back
  void FlyOn(Vec3 from, Vec3 position, AttackTypeEnum attackType) const;  // through all who stand behind that place
  Routine Dash(Vec3 to) const;
  void Teleport(Vec3 to) const;  // next to that place, a moment later
  void TeleportToNearest() const;

 private:
  Routine Animate();
  void Stop();

  int lastPlay = 0;
};

using SkillBehaviorDic = Dic<std::string, SkillBehaviorActive*>;  // by skill key

// Gives a fighter's object a behaviour for each active skill.
SkillBehaviorDic AddSkillBehaviors(PlayerEntity& player);

}  // namespace Tovalen
