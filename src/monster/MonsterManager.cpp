#include "monster/MonsterManager.h"

#include "monster/MonsterDrop.h"
#include "monster/MonsterMainStageKill.h"

namespace Tovalen {

MonsterManager::MonsterManager() = default;
MonsterManager::~MonsterManager() = default;

void MonsterManager::OnInit() {
  GetObject().Add<ItemDropMonoUpdateSystem>();
  MainStageKillSys = std::make_unique<MonsterMainStageKillSystem>();
}

}  // namespace Tovalen
