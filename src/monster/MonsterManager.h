// Monsters: what the tables say of them, how they come, fight, die and what they leave behind.
#pragma once

#include "engine/data/Dic.h"
#include "engine/scene/Ref.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {

class MonsterMainStageKillSystem;

class MonsterManager : public Singleton<MonsterManager> {
 public:
  MonsterManager();
  ~MonsterManager() override;

  void OnInit();

  std::unique_ptr<MonsterMainStageKillSystem> MainStageKillSys;  // how fast the player kills
  Dic<std::string, Ref<Object>> DropCounters;  // where the player sees how much there is of an item: drops fly there
};

}  // namespace Tovalen
