// The attack of a player: how hard it is, and what happens when the blow lands.
#pragma once

#include "data/enums/FightEnums.h"
#include "engine/Action.h"

namespace Tovalen {

class PlayerEntity;
struct BattleData;

// Draws how hard the next attack is.
struct PlayerAttackSystem {
  static AttackTypeEnum GetAttackTypeNormalOrSkill(const PlayerEntity& entity);

  static AttackTypeEnum GetAttackType(const BattleData& battleData, bool isSkillReady);
};

// Each swing lands once at most: the body's clip says when.
struct PlayerAttackHitEventSystem {
  static void OnSetAttackHitEventOnce(PlayerEntity& entity, const Action& action);
  static void OnStartEventOnce(PlayerEntity& entity);

  // Around the strike of a skill, for which the next attack waits.
  static void OnSetReady(PlayerEntity& entity);
  static void OnSetReadyStop(PlayerEntity& entity);
};

}  // namespace Tovalen
