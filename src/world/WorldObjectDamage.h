// How a hit becomes lost health, and at the end a death.
#pragma once

#include "data/enums/FightEnums.h"
#include "data/enums/StageEnums.h"
#include "engine/Vec.h"

namespace Tovalen {

class MonsterEntity;
class ObjectEntity;
class PlayerEntity;

// Nothing is hurt while no battle runs. Lists are copied first: a death changes the world.
struct WorldObjectDamageToObjectEntitySystem {
  static void OnSendDamagePlayerToObjectEntity(PlayerEntity& sender, ObjectEntity* target, double damage,
                                               StageEnum stage, AttackTypeEnum attackType, bool isKnockBack);

  // A hit of a skill at the level that the player has in it.
  static void OnSendDamagePlayerToObjectEntity(PlayerEntity& sender, const std::vector<ObjectEntity*>& targets,
                                               std::string_view skillKey, AttackTypeEnum attackType, bool isKnockBack);
  static void OnSendDamagePlayerToObjectEntity(PlayerEntity& sender, ObjectEntity* target, std::string_view skillKey,
                                               AttackTypeEnum attackType, bool isKnockBack);

  // A hit without a skill.
  static void OnSendDamagePlayerToObjectEntity(PlayerEntity& sender, const std::vector<ObjectEntity*>& targets,
                                               AttackTypeEnum attackType, bool isKnockBack);

  static void OnSendDamageMonsterToTargetObjectEntity(ObjectEntity* target, double damage);
};

struct WorldObjectDamageToAreaSystem {
  static void OnSendDamageToCircleArea(ObjectEntity& sender, Vec3 position, float radius, double damage,
                                       AttackTypeEnum attackType);
};

}  // namespace Tovalen
