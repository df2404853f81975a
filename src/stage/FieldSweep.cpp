#include "stage/FieldSweep.h"

#include "common/GetDataRealTime.h"
#include "monster/MonsterEntity.h"
#include "world/Fallen.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {

void StageObjectEntityCircleCleanerSystem::OnStartKillMonster(int teamNumber) {
  constexpr float firstRadius = 1.5f, growth = 1.5f;
  constexpr double ringSeconds = 0.3;
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  const Vec2 middle = hero ? hero->ObjectEnt->Position().Flat() : Vec2();
  const std::vector<ObjectEntity*> everybody = WorldManager::GetInstance().ObjectEntList;
  for (const ObjectEntity* entity : everybody) {
    if (!entity->MonsterEnt || entity->TeamNumber == teamNumber) continue;
    const float away = std::max(Distance(entity->Position().Flat(), middle), firstRadius);
    const double ring = std::log(away / firstRadius) / std::log(growth);
    if (!GetDataRealTime.IsPowerSaveMode) Fallen::ShowDozing(*entity->MonsterEnt, ring * ringSeconds);
    entity->MonsterEnt->OnRelease();
  }
}

}  // namespace Tovalen
