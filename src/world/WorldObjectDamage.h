// How attacks reach those who bear them.
#pragma once

#include "data/enums/FightEnums.h"
#include "data/enums/StageEnums.h"
#include "engine/Vec.h"

namespace Tovalen {

class Fighter;
class ObjectEntity;

// Nothing is hurt while no battle runs. Lists are copied first: a death changes the world.
struct WorldObjectDamageToObjectEntitySystem {
  static void OnSendDamagePlayerToObjectEntity(const Fighter& sender, ObjectEntity* target, double damage,
                                               AttackTypeEnum attackType, bool isKnockBack);

  // A hit of a skill at the level that the player has in it.
  static void OnSendDamagePlayerToObjectEntity(const Fighter& sender, const std::vector<ObjectEntity*>& targets,
                                               std::string_view skillKey, AttackTypeEnum attackType, bool isKnockBack);

  // A hit without a skill.
  static void OnSendDamagePlayerToObjectEntity(const Fighter& sender, const std::vector<ObjectEntity*>& targets,
                                               AttackTypeEnum attackType, bool isKnockBack);

  static void OnSendDamageMonsterToTargetObjectEntity(ObjectEntity* target, double damage);
};

struct WorldObjectDamageToAreaSystem {
  static void OnSendDamageToCircleArea(ObjectEntity& sender, Vec3 position, float radius, double damage,
                                       AttackTypeEnum attackType);
};

}  // namespace Tovalen
