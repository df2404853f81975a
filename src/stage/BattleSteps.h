// The steps that all fought stages have in common. What is particular to a mode is a row in StageModes.cpp and a short
// script over them.
#pragma once

#include "data/enums/StageEnums.h"
#include "engine/Action.h"
#include "engine/LiveText.h"
#include "engine/Vec.h"
#include "engine/loop/Routine.h"

namespace Tovalen {
class MonsterEntity;
struct MonsterSpawnPackData;
}  // namespace Tovalen

namespace Tovalen::BattleSteps {

// --- The field ---

// The player's fighter comes as good as new.
void PlaceFighters(Vec2 place = {});

// A boss waits where it stands, and the hero comes up to it.
void PlaceFightersBeforeBoss();
MonsterEntity* SpawnBoss(const MonsterSpawnPackData& row, int stageLevel, Vec2 fromItsPlace = {},
                         bool isInHaste = false);  // none: no body

// The battle bar, with the button by which the player leaves, and who fights. They close with the stage.
void OpenBattleBar();

// --- What ends the battle. Without an action of its own it is lost ---

void Lose();
void EndAtOwnerDeath(const Action& end = &Lose);
void EndAtExit(const Action& end = &Lose);  // the button of the battle bar
void SetTime(float seconds, const Action& end = &Lose);  // shown in the battle bar; runs from StartTime on
void StartTime();
void EndAtKills(int kills, const Action& end);  // counted in the battle bar

// Waits until nobody of a wave is left. Call it as soon as they are on the field: one that never came isn't beaten.
Routine NobodyLeft(int killTargetNumber);

// --- The fight ---

void StartBattle();

// All stand still, and nothing ends the battle a second time.
void StopBattle();

// --- The end, from the last blow to the next stage ---

// Whoever calls Win or Lose goes on to its next wait only: what is to happen around the return goes in here.
struct Ending {
  double SecondsBefore = 0;  // until the player is told
  double SecondsAfter = 1;
  Action BeforeReturn;  // what the battle pays
  Action AfterReturn;  // in the next stage
  StageEnum Next = StageEnum::MainWorld;
  std::string NextKey = {};  // whom that one is for
  LiveText Title = {};  // said in place of "Victory"
  LiveText Won = {};  // said below it
};
void Win(const Ending& ending);
void Lose(const Ending& ending);

}  // namespace Tovalen::BattleSteps
