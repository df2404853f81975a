// The fights that the places beside the stages have in common. A mode of battle tells what is particular to it:
//
//   Routine DungeonPlaySystem::Play() {
//     const Fight fight{.MapKey = info.Map_Key, .SpawnKey = chapter.Monster_Spawn_Key, ..., .Win = ..., .Lose = ...};
//     co_await FightCrowd(fight);  // g++ 12 breaks a fight that is made within the co_await
//   }
#pragma once

#include "engine/Action.h"
#include "engine/LiveText.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

struct Fight {
  std::string MapKey;  // blank: that of the stage
  std::string SpawnKey;  // who comes
  std::string FriendsKey;  // who comes with a boss
  int StageLevel = 1;
  float Seconds = 60;
  LiveText Title;  // shown when it begins
  std::string Floor;  // of the tower; shown in the battle bar
  Action OnField;  // when all stand there: who only watches comes now
  Action Win;
  Action Lose;  // dead, too late or gone
};

Routine FightCrowd(Fight fight);  // all of them have to fall
Routine FightBoss(Fight fight);  // the first of the pack, whose death wins
Routine FightForDamage(Fight fight);  // with a boss that never falls: every end is the victory

}  // namespace Tovalen
