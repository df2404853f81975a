// What every fighter can do besides its skills: dash, teleport, and strike with a small bullet.
#pragma once

#include "data/enums/FightEnums.h"
#include "engine/Vec.h"
#include "skill/SkillBehaviorBase.h"

namespace Tovalen {

// Runs to a point at high speed, up to walls.
class SkillBehaviorDash : public Component {
 public:
  void OnInit(PlayerEntity& player) { playerEnt = &player; }

  void OnPlay(Vec3 targetPosition);  // not while another dash runs
  void OnStop();
  void OnDisable() override { OnStop(); }

 private:
  Routine Run(Vec3 targetPosition);
  void ShowEffect(bool isShown);

  PlayerEntity* playerEnt = nullptr;
  Ref<Object> dashEffectObj;
  Routine dashHandle;
};

// Puts its fighter next to a point, within the field. One at a time in the whole game.
class SkillBehaviorTeleport : public SkillBehaviorBase {
 public:
  void OnPlayStart();  // to the nearest enemy
  void OnPlayStart(Vec3 targetPosition);

  void OnDestroy() override;

 private:
  Routine Run(Vec3 targetPosition);
};

// The hit without a skill: a bullet that hurts all who stand where the target stood when it was shot.
class SkillBehaviorDefaultBulletAttack : public Component {
 public:
  void OnInit(PlayerEntity& player) { playerEnt = &player; }

  void OnPlay(AttackTypeEnum attackType);

 private:
  void OnLaunchBullet(Vec3 targetPosition, AttackTypeEnum attackType);

  PlayerEntity* playerEnt = nullptr;
};

struct SkillDashPlaySystem {
  static void OnStartDash(PlayerEntity& player, Vec3 targetPosition);
  static bool IsDashComplete(const PlayerEntity& player);
};

struct SkillTeleportPlaySystem {
  static void OnStartTeleportMove(PlayerEntity& player, Vec3 targetPosition);
};

// The hit without a skill.
struct SkillDefaultAttackSystem {
  static void OnAttackStart(PlayerEntity& player, AttackTypeEnum attackType);
};

}  // namespace Tovalen
