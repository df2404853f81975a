// The moments of the game that other features wait for. Whoever makes one happen needn't know who listens:
//
//   UpdateManager& update = UpdateManager::GetInstance();
//   update.MonsterDieEventSys->Add({this, &MainBossStage::OnMonsterDie});
//   update.MonsterDieEventSys->OnStartEvent();
//
// None carries data: listeners look at the game. Listeners of a stage don't go away by themselves when it ends.
#pragma once

#include "engine/Action.h"

namespace Tovalen {

// clang-format off

// Each moment has names of its own for what can be done with it.
#define ADD(Verb) void Verb(const Action& action) { event.Add(action); }
#define REPLACE(Verb) void Verb(const Action& action) { event.Replace(action); }
#define REMOVE(Verb) void Verb(const Action& action) { event.Remove(action); }
#define CLEAR(Verb) void Verb() { event.Clear(); }
#define RUN(Verb) void Verb() { event.Run(); }
#define RUN_THEN_CLEAR(Verb) void Verb() { event.RunThenClear(); }
#define MOMENT(System, Verbs) class System { public: Verbs private: Event event; };

// --- Stages ---
MOMENT(UpdateStageVictoryEventSystem, REPLACE(OnReplaceEvent) CLEAR(Clear) RUN_THEN_CLEAR(OnStartThenClear))
MOMENT(UpdateStageExitEventSystem, REPLACE(OnReplaceEvent) CLEAR(OnClear) RUN_THEN_CLEAR(OnStartAndClear))
MOMENT(UpdateStageStopAndClearEventSystem,
       ADD(OnAddEvent) REMOVE(OnRemoveEvent) CLEAR(OnClear) RUN_THEN_CLEAR(OnStartAndClearEvent))

// --- Battle ---
MOMENT(UpdateBattleKillCountGoalEventSystem, REPLACE(OnReplaceEvent) CLEAR(Clear) RUN(OnStartEventAndRepeat))
MOMENT(UpdateBattleTimeOutEventSystem, REPLACE(OnReplaceEvent) CLEAR(OnClear) RUN_THEN_CLEAR(OnStartAndClear))
MOMENT(UpdateMonsterHitEventSystem, ADD(Add) REMOVE(Delete) CLEAR(Clear) RUN(OnStartContinue))
MOMENT(UpdateMonsterDieEventSystem, ADD(Add) REMOVE(Delete) CLEAR(Clear) RUN(OnStartEvent))
MOMENT(UpdateOwnerPlayerDieEventSystem,
       REPLACE(OnReplaceEvent) REMOVE(OnRemove) CLEAR(OnClear) RUN_THEN_CLEAR(OnStartAndClear))

// --- The road of the campaign ---
MOMENT(UpdateTownEventSystem, ADD(OnAddEvent) REMOVE(OnRemoveEvent) RUN(OnStartEvent))
MOMENT(UpdateCampaignPointEventSystem, ADD(OnAddEvent) REMOVE(OnRemoveEvent) RUN(OnStartEvent))

// --- The player and the application ---
MOMENT(UpdateLevelUpEventSystem, ADD(OnAddEvent) REMOVE(OnRemoveEvent) CLEAR(OnClearEvent) RUN(OnStartEvent))
MOMENT(UpdateLookChangeEventSystem, ADD(OnAddEvent) RUN(OnStartEvent))
MOMENT(UpdateMinutesTimerChangeEventSystem, ADD(Add) REMOVE(Delete) CLEAR(Clear) RUN(OnStartEvent))

// clang-format on

#undef ADD
#undef REPLACE
#undef REMOVE
#undef CLEAR
#undef RUN
#undef RUN_THEN_CLEAR
#undef MOMENT

// Many changes within a second cost one reckoning of what the player can do in battle.
class UpdateBattleDataUpdateSystem {
 public:
  void OnRequestBattleDataAndPowerUpdate(bool isNeeded) { isRequested = isNeeded; }
  bool TakeRequest() { return std::exchange(isRequested, false); }

 private:
  bool isRequested = false;
};

}  // namespace Tovalen
