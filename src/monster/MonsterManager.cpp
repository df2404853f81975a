#include "monster/MonsterManager.h"

#include "monster/MonsterBehavior.h"
#include "monster/MonsterDie.h"
#include "monster/MonsterDrop.h"
#include "monster/MonsterInfo.h"
#include "monster/MonsterMainStageKill.h"
#include "monster/MonsterSpawn.h"
#include "world/WorldHpBar.h"

namespace Tovalen {

MonsterManager::MonsterManager() = default;
MonsterManager::~MonsterManager() = default;

void MonsterManager::OnInit() {
  MainBossSpawnSys = std::make_unique<MonsterMainBossSpawnSystem>();
  itemDropMonoUpdateSys = &GetObject().Add<ItemDropMonoUpdateSystem>();
  PositionSys = std::make_unique<MonsterPositionSystem>();
  DieSys = std::make_unique<MonsterDieSystem>();
  MonsterClearSys = std::make_unique<MonsterClearSystem>();
  HpSys = std::make_unique<MonsterHpSystem>();
  StageSpawnHumanSys = std::make_unique<MonsterStageSpawnHumanSystem>();
  HumanBehaviorAnimationSys = std::make_unique<MonsterHumanBehaviorAnimationSystem>();
  WorldHpBarSys = std::make_unique<MonsterWorldHpBarSystem>();
  DropItemListSys = std::make_unique<MonsterDropItemListSystem>();
  BattleDataSys = std::make_unique<MonsterBattleDataSystem>();
  MainStageSpawnSys = std::make_unique<MonsterMainStageSpawnSystem>();
  SpawnPackInfoSys = std::make_unique<MonsterSpawnPackInfoSystem>();
  CreateSys = std::make_unique<MonsterCreateSystem>();
  InfoSys = std::make_unique<MonsterInfoSystem>();
  MainStageKillSys = std::make_unique<MonsterMainStageKillSystem>();
  IsDone = true;
}

}  // namespace Tovalen
