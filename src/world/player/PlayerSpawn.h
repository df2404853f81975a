// How the player comes onto the field, and where.
#pragma once

#include "engine/Vec.h"
#include "engine/loop/Routine.h"
#include "skin/Skin.h"
#include "world/AvatarEnums.h"

namespace Tovalen {

class PlayerEntity;

struct PlayerCreateSystem {
  // The user's own fighter, made at the first call.
  static PlayerEntity& GetPlayerEntity();
};

struct PlayerSpawnSystem {
  static void OnSpawn();  // the user's own fighter, as good as new, in the middle of the field
};

struct PlayerPositionSystem {
  static void OnSetPosition(PlayerEntity& entity, Vec2 position);
  static void OnSetPosition(PlayerEntity& entity, std::string_view mapPositionKey);  // the middle if there is no such
};

// The body is one picture, which shows the weapon in its hand.
struct PlayerSkinEquipSystem {
  static void OnEquip(PlayerEntity& entity);  // what the user wears now
};

// The face that it pulls in a fight: a picture of the whole body, which its costume names.
struct PlayerExpressionSystem {
  static void OnChangeExpression(PlayerEntity& entity, SkinExpressionEnum expression);
  static Routine OnAttackPlayerExpression(PlayerEntity& entity);
  static Routine OnSkillPlayPlayerExpression(PlayerEntity& entity);
};

}  // namespace Tovalen
