// The fights of the places beside the stages. A key says whom a fight is for; each step that the place adds is told it.
//
//   Routine StageWantedPlaySystem::Play(std::string missionKey) {  // the row of StageModes.cpp names it
//     const Fight fight{.Key = missionKey, .SpawnKey = mission.Spawn_Boss_Pack_Key, .Win = &PayFor, .Back = &OpenAreaOf};
//     return FightBoss(fight);  // no co_await: what is returned ends when the player leaves
//   }
//
//   Fights::Enter(StageEnum::Wanted, missionKey);
#pragma once

#include "data/enums/StageEnums.h"
#include "engine/Action.h"
#include "engine/LiveText.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

struct Fight {
  using Step = std::function<void(const std::string& key)>;

  std::string Key;  // whom it is for; each of the steps below is told
  std::string MapKey;  // blank: that of the stage
  std::string SpawnKey;  // who comes
  std::vector<std::string> LaterSpawnKeys;  // and who comes after a crowd, each when those before have fallen
  std::string FriendsKey;  // who comes with a boss
  int StageLevel = 1;
  float Seconds = 60;
  LiveText Title;  // shown when it begins
  std::string Floor;  // of the tower; shown in the battle bar
  double BestDamage = 0;  // the record, where only the damage counts

  // --- What the place does of its own. A blank step does nothing ---
  Step OnField;  // when all stand there: who only watches comes now
  Step OnBegin;  // when they run at each other
  // Takes what the fight costs and pays, in one ItemTransaction; what it returns is seen at home, on top of all.
  std::function<Action(const std::string& key)> Win;
  Step Lose;  // dead, too late or gone
  std::function<Routine(std::string key)> After;  // what is seen on the field when all have fallen
  // Whether another fight can follow, if the player wants one after the other.
  std::function<bool(const std::string& key)> GoesOn;
  Step Back;  // opens the screen that one came from
};

struct Fights {
  // False: another one is fought, and the player knows. All screens close.
  static bool Enter(StageEnum stage, const std::string& key = {}, bool isAutoPlay = false);
};

Routine FightCrowd(Fight fight);  // all of them have to fall
Routine FightBoss(Fight fight);  // the first of the pack; a mode without StageVictoryEnum::Boss wants its friends, too
Routine FightForDamage(Fight fight);  // with a boss that never falls: every end is the victory

}  // namespace Tovalen
