// The steps that all fought stages have in common. What is particular to a mode is a short script over them: its start
// and its victory.
#pragma once

#include "engine/Action.h"
#include "engine/loop/Routine.h"

namespace Tovalen::BattleSteps {

// The player's fighter comes onto the field as good as new. An empty action: the battle goes on without it.
void PlaceFighters(const Action& onOwnerDeath = {});

// The battle bar, with the button by which the player leaves.
void OpenBattleBar(const Action& onExit);

// Shows the time that the battle has. StartTime lets it run as soon as the battle does.
void SetTime(float seconds, const Action& onTimeOut);
void StartTime();

void StartBattle();

// All stand still, and nothing ends the battle a second time.
void StopBattle();

void ReturnToMainWorld();

// A whole defeat, from the last blow to the main world. The seconds lie around the moment at which the player is told.
Routine Defeat(double secondsBefore, double secondsAfter);

}  // namespace Tovalen::BattleSteps
