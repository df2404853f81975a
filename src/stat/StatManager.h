// What makes a fighter strong: its stats, and what the fight makes of them.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

struct StatBattleDataSystem;
struct StatBattlePowerSystem;
struct StatInfoSystem;
struct StatMonsterDefaultToDicSystem;
struct StatNameSystem;
struct StatSourceSystem;
struct StatStatDicRecordSystem;
struct StatUnitSystem;

class StatManager : public Singleton<StatManager> {
 public:
  StatManager();
  ~StatManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<StatInfoSystem> InfoSys;  // rows of the stat table
  std::unique_ptr<StatUnitSystem> UnitSys;  // how a value is written
  std::unique_ptr<StatMonsterDefaultToDicSystem> MonsterDefaultToDicSys;  // the stats of monsters
  std::unique_ptr<StatStatDicRecordSystem> StatDicRecordSys;  // sums of stats
  std::unique_ptr<StatBattleDataSystem> BattleDataSys;  // from stats to battle data
  std::unique_ptr<StatBattlePowerSystem> BattlePowerSys;  // the one number of a player's strength
  std::unique_ptr<StatNameSystem> StatNameSys;
  std::unique_ptr<StatSourceSystem> SourceSys;  // where the player's stats come from
};

}  // namespace Tovalen
