#include "monster/MonsterManager.h"

#include "common/hub/UpdateManager.h"
#include "monster/MonsterDrop.h"
#include "monster/MonsterMainStageKill.h"

namespace Tovalen {

MonsterManager::MonsterManager() = default;
MonsterManager::~MonsterManager() = default;

void MonsterManager::OnInit() {
  ItemDropMonoUpdateSystem& drops = GetObject().Add<ItemDropMonoUpdateSystem>();
  UpdateManager::GetInstance().PlayerLeaveEvent.Add({&drops, &ItemDropMonoUpdateSystem::OnPlayerLeave});
  MainStageKillSys = std::make_unique<MonsterMainStageKillSystem>();
}

}  // namespace Tovalen
