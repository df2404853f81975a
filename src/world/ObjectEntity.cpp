#include "world/ObjectEntity.h"

#include "engine/scene/Object.h"
#include "engine/scene/Physics.h"

namespace Tovalen {

void ObjectEntity::OnSetPlayer(PlayerEntity& player) {
  OnSet(ObjectEntityEnum::Player);
  PlayerEnt = &player;
}

void ObjectEntity::OnSetMonster(MonsterEntity& monster) {
  OnSet(ObjectEntityEnum::Monster);
  MonsterEnt = &monster;
}

// Effects stay on the body for the next life.
void ObjectEntity::OnSet(ObjectEntityEnum type) {
  ObjectEntityType = type;
  ObjectInstanceId = GetObject().InstanceId();
  TeamNumber = KillTargetNumber = 0;
  BattleDataUse.OnClear();
  StatBattleData.OnClear();
  BuffBattleData.OnClear();
  for (auto& [key, effect] : AttachEffectDic) {
    if (effect.EffectObject) effect.EffectObject->SetActive(false);
  }
}

Vec3 ObjectEntity::Position() const {
  return GetObject().Position();
}

ObjectEntity* ObjectEntity::Of(const Collider& collider) {
  const Object& object = collider.GetObject();
  return object.Tag == Tag ? object.Get<ObjectEntity>() : nullptr;
}

}  // namespace Tovalen
