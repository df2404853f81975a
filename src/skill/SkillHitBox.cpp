#include "skill/SkillHitBox.h"

#include "engine/loop/Tween.h"
#include "engine/scene/Physics.h"
#include "world/ObjectEntity.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {

std::vector<ObjectEntity*> SkillHitBoxSystem::GetHitsObjectEntityList(const PlayerEntity& player, Vec2 startPosition,
                                                                      float hitBoxCircleDiameter) {
  static std::vector<Collider*> found;
  Physics::Get().OverlapCircle(startPosition, hitBoxCircleDiameter * 0.5f, found);
  std::vector<ObjectEntity*> hits;
  for (const Collider* collider : found) {
    ObjectEntity* target =
        SkillTriggerEnterToAddTargetObjectListSystem::GetWhenAttackTargetTrueOrDefault(*collider, player);
    if (target) hits.push_back(target);
  }
  return hits;
}

ObjectEntity* SkillTriggerEnterToAddTargetObjectListSystem::GetWhenAttackTargetTrueOrDefault(
    const Collider& collider, const PlayerEntity& player) {
  ObjectEntity* target = ObjectEntity::Of(collider);
  if (!target || target == player.ObjectEnt) return nullptr;
  const bool hasSides =
      target->ObjectEntityType == ObjectEntityEnum::Monster || target->ObjectEntityType == ObjectEntityEnum::Player;
  return hasSides && target->TeamNumber == player.ObjectEnt->TeamNumber ? nullptr : target;
}

void SkillObjectEntityGatherSystem::OnGather(const ObjectEntity& origin, ObjectEntity& target, float seconds,
                                             float distanceRatio) {
  const Vec3 way = origin.Position() - target.Position();
  Tween::Move(target.GetObject(), target.Position() + way * distanceRatio, seconds);
}

}  // namespace Tovalen
