// Monsters: what the tables say of them, how they come, fight, die and what they leave behind.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class MonsterMainStageKillSystem;

// Systems without state are called by name:
//   monster/MonsterBehavior.h
//     MonsterHumanBehaviorAnimationSystem: from state to state
//   monster/MonsterDie.h
//     MonsterClearSystem: takes all away at once
//     MonsterDieSystem
//     MonsterHpSystem
//   monster/MonsterDrop.h
//     MonsterDropItemListSystem: what a monster will leave behind
//     ItemDropMonoUpdateSystem: brings it onto the field
//   monster/MonsterInfo.h
//     MonsterInfoSystem
//     MonsterSpawnPackInfoSystem
//   monster/MonsterSpawn.h
//     MonsterMainStageSpawnSystem: refills the main world
//     MonsterSpawnSystem: builds a monster from its description
class MonsterManager : public Singleton<MonsterManager> {
 public:
  MonsterManager();
  ~MonsterManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<MonsterMainStageKillSystem> MainStageKillSys;  // how fast the player kills
};

}  // namespace Tovalen
