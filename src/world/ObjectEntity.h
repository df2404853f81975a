// What all that fights has in common.
#pragma once

#include "data/records/BattleRecords.h"
#include "engine/scene/Object.h"
#include "world/AvatarEnums.h"
#include "world/EffectEntity.h"

namespace Tovalen {

class Collider;
class Fighter;
class FollowCamera;
class MonsterEntity;
class PlayerEntity;
class Sprite;
struct Rect;

// The handle by which the whole world knows a fighter: the world's list holds it; searches, damage and teams work on
// it. It sits on the same object as the entity of its kind. Hold a Ref to it across waits:
// the next life of a pooled fighter is another one.
class ObjectEntity final : public Component {
 public:
  static constexpr std::string_view Tag = "ObjectEntity";  // of its object

  ObjectEntityEnum ObjectEntityType = ObjectEntityEnum::None;
  int ObjectInstanceId = 0;  // of its object; other records name the fighter by it
  int TeamNumber = 0;  // whoever has another number is an enemy; 0: the player's side, 2: monsters
  int KillTargetNumber = 0;  // the wave that it belongs to, 0: none
  Fighter* FighterEnt = nullptr;  // what it is: one of the next two, or of another kind
  PlayerEntity* PlayerEnt = nullptr;
  MonsterEntity* MonsterEnt = nullptr;
  Object* BodyObject = nullptr;  // what is seen of it; looks to the left, or to the right with a negative scale on x
  Sprite* BodySprite = nullptr;
  Dic<std::string, EffectEntity> AttachEffectDic;  // effects that stay on its body and are shown again and again

  BattleData BattleDataUse;  // what the fight goes by: both of the next together.
  BattleData StatBattleData;  // from stats
  BattleData BuffBattleData;  // from buffs that run out

  void OnInit(ObjectEntityEnum type, Fighter& fighter);  // a new life begins

  Vec3 Position() const { return GetObject().Position(); }
  bool IsAlive() const;  // can be fought
  Rect SeenIn(const FollowCamera& camera) const;  // from its feet to its head, as wide as high

  // Whose collider it is; nullptr for walls and the like.
  static ObjectEntity* Of(const Collider& collider);
};

}  // namespace Tovalen
