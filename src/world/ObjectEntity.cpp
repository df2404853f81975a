#include "world/ObjectEntity.h"

#include "engine/scene/FollowCamera.h"
#include "engine/scene/Object.h"
#include "engine/scene/Physics.h"
#include "engine/scene/Sprite.h"
#include "world/Fighter.h"

namespace Tovalen {

// Effects stay on the body for the next life.
void ObjectEntity::OnInit(ObjectEntityEnum type, Fighter& fighter) {
  ObjectEntityType = type;
  FighterEnt = &fighter;
  ObjectInstanceId = GetObject().InstanceId();
  TeamNumber = KillTargetNumber = 0;
  BattleDataUse.OnClear();
  StatBattleData.OnClear();
  BuffBattleData.OnClear();
  BodyObject->LocalPosition = {};
  BodySprite->BeginAnew();
  for (auto& [key, effect] : AttachEffectDic) {
    if (effect.EffectObject) effect.EffectObject->SetActive(false);
  }
}

bool ObjectEntity::IsAlive() const {
  return FighterEnt && FighterEnt->IsAlive();
}

Rect ObjectEntity::SeenIn(const FollowCamera& camera) const {
  const float height = BodySprite->Size * std::abs(GetObject().Scale().Y) * camera.PixelsPerUnit();
  const Vec2 feet = camera.ToCanvas(BodySprite->SeenPosition());
  return {feet.X - height / 2, feet.Y - height, height, height};
}

ObjectEntity* ObjectEntity::Of(const Collider& collider) {
  const Object& object = collider.GetObject();
  return object.Tag == Tag ? object.Get<ObjectEntity>() : nullptr;
}

}  // namespace Tovalen
