#include "stage/FieldMonsters.h"

#include "common/GetChance.h"
#include "engine/scene/Physics.h"
#include "monster/MonsterEntity.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {

void StageObjectEntityCircleCleanerSystem::OnStartKillMonster(int teamNumber) {
  captureHandle.Stop();
  captureHandle = Sweep(teamNumber);
}

Routine StageObjectEntityCircleCleanerSystem::Sweep(int teamNumber) {
  constexpr float farthest = 40;
  constexpr float growth = 1.5f;
  IsComplete = false;
  const Vec2 center = WorldManager::GetInstance().PlayerEnt->ObjectEnt->Position().Flat();
  std::vector<Collider*> found;
  for (float radius = 1; radius < farthest;) {
    radius *= growth;
    Physics::Get().OverlapCircle(center, radius, found);
    for (const Collider* collider : found) {
      ObjectEntity* entity = ObjectEntity::Of(*collider);
      if (!entity || entity->TeamNumber == teamNumber || !entity->MonsterEnt) continue;
      EffectTargetPositionPlaySystem::OnStartPositionEffect(entity->Position(), "Effect_Monster_Die", false);
      entity->MonsterEnt->OnRelease();
    }
    co_await Seconds(0.3);
  }
  IsComplete = true;
}

std::string StageRandomMonsterSystem::GetRandomMonsterKey(const std::vector<std::string>& monsterKeyList,
                                                          const std::vector<float>& monsterRate, int& index) {
  index = GetChance::WeightRandomIndex(monsterRate);
  return index >= 0 && index < std::ssize(monsterKeyList) ? monsterKeyList[static_cast<size_t>(index)] : "";
}

}  // namespace Tovalen
