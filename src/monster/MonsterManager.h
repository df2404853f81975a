// Monsters: what the tables say of them, how they come, fight, die and what they leave behind.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class ItemDropMonoUpdateSystem;
class MonsterMainStageKillSystem;
struct MonsterBattleDataSystem;
struct MonsterClearSystem;
struct MonsterCreateSystem;
struct MonsterDieSystem;
struct MonsterDropItemListSystem;
struct MonsterHpSystem;
struct MonsterHumanBehaviorAnimationSystem;
struct MonsterInfoSystem;
struct MonsterMainBossSpawnSystem;
struct MonsterMainStageSpawnSystem;
struct MonsterPositionSystem;
struct MonsterSpawnPackInfoSystem;
struct MonsterStageSpawnHumanSystem;
struct MonsterWorldHpBarSystem;

class MonsterManager : public Singleton<MonsterManager> {
 public:
  MonsterManager();
  ~MonsterManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<MonsterMainBossSpawnSystem> MainBossSpawnSys;  // the boss of a stage
  ItemDropMonoUpdateSystem* itemDropMonoUpdateSys = nullptr;  // brings drops onto the field
  std::unique_ptr<MonsterPositionSystem> PositionSys;
  std::unique_ptr<MonsterDieSystem> DieSys;
  std::unique_ptr<MonsterClearSystem> MonsterClearSys;  // takes all away at once
  std::unique_ptr<MonsterHpSystem> HpSys;
  std::unique_ptr<MonsterStageSpawnHumanSystem> StageSpawnHumanSys;  // builds an ordinary monster
  std::unique_ptr<MonsterHumanBehaviorAnimationSystem> HumanBehaviorAnimationSys;  // from state to state
  std::unique_ptr<MonsterWorldHpBarSystem> WorldHpBarSys;
  std::unique_ptr<MonsterDropItemListSystem> DropItemListSys;  // what a monster will leave behind
  std::unique_ptr<MonsterBattleDataSystem> BattleDataSys;
  std::unique_ptr<MonsterMainStageSpawnSystem> MainStageSpawnSys;  // refills the main world
  std::unique_ptr<MonsterSpawnPackInfoSystem> SpawnPackInfoSys;
  std::unique_ptr<MonsterCreateSystem> CreateSys;
  std::unique_ptr<MonsterInfoSystem> InfoSys;
  std::unique_ptr<MonsterMainStageKillSystem> MainStageKillSys;  // how fast the player kills
};

}  // namespace Tovalen
