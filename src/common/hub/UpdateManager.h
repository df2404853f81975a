// Where features hear of each other. Whoever makes a moment happen needn't know who listens:
//
//   UpdateManager& update = UpdateManager::GetInstance();
//   update.PlayerLevelUpEvent.Add({this, &Goals::OnLevelUp});
//   update.PlayerLevelUpEvent.Run();
//
// None carries data: listeners look at the game. Who listens to a stage or its battle hears of that one only: with the next
// stage all of them are gone. What counts kills for longer follows the QuestTracker.
#pragma once

#include "engine/Action.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {

class UpdateButtonRepeatSystem;

// Many changes within a second cost one reckoning of what the player can do in battle.
class UpdateBattleDataUpdateSystem {
 public:
  void OnRequestBattleDataAndPowerUpdate(bool isNeeded) { isRequested = isNeeded; }
  bool TakeRequest() { return std::exchange(isRequested, false); }

 private:
  bool isRequested = false;
};

class UpdateManager : public Singleton<UpdateManager> {
 public:
  UpdateManager();
  ~UpdateManager() override;

  // --- Stages: each happens once, and its listeners go with it ---
  Event StageVictoryEvent;
  Event StageExitEvent;  // the player leaves by the button
  Event StageStopAndClearEvent;  // the stage is being cleared away

  // --- Battle: listeners go with the stage, too ---
  Event BattleKillCountGoalEvent;  // each counted kill
  Event BattleTimeOutEvent;
  Event MonsterHitEvent;
  Event MonsterDieEvent;
  Event OwnerPlayerDieEvent;  // the player's own fighter is dead

  // --- The road of the campaign ---
  Event TownEvent;  // the hero has come to a town, or left it: campaign/Towns.h
  // A town was visited, a dungeon won, a boss beaten or the tower climbed for the first time. The hero is home again, and
  // stands there on the map: CampaignRecordSystem::GetCurrentWorldPositionCampaignKey.
  Event CampaignPointEvent;

  // --- The player ---
  Event PlayerLevelUpEvent;
  Event NewStageEvent;  // the main world's boss was beaten for the first time
  Event PartyChangeEvent;  // somebody else walks beside the hero, or belongs to a party
  Event LookChangeEvent;  // the hero wears or holds something else
  Event MinutesTimerChangeEvent;  // a minute of play has passed
  Event PlayerLeaveEvent;  // maybe for good: what is still on its way arrives now, and all is saved

  UpdateBattleDataUpdateSystem BattleDataUpdateSys;  // reckons the player's power anew on request
  const std::unique_ptr<UpdateButtonRepeatSystem> ButtonRepeatSys;  // buttons that are held
};

}  // namespace Tovalen
