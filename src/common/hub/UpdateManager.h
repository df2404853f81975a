// Where features hear of each other: something happens in one, and others go on from there.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class UpdateBattleDataUpdateSystem;
class UpdateBattleKillCountGoalEventSystem;
class UpdateBattleTimeOutEventSystem;
class UpdateButtonRepeatSystem;
class UpdateCampaignPointEventSystem;
class UpdateLevelUpEventSystem;
class UpdateLookChangeEventSystem;
class UpdateMinutesTimerChangeEventSystem;
class UpdateMonsterDieEventSystem;
class UpdateMonsterHitEventSystem;
class UpdateOwnerPlayerDieEventSystem;
class UpdateStageExitEventSystem;
class UpdateStageStopAndClearEventSystem;
class UpdateStageVictoryEventSystem;
class UpdateTownEventSystem;

class UpdateManager : public Singleton<UpdateManager> {
 public:
  UpdateManager();
  ~UpdateManager() override;

  void OnInit();
  bool isDone = false;

  std::unique_ptr<UpdateStageVictoryEventSystem> StageVictoryEventSys;
  std::unique_ptr<UpdateStageExitEventSystem> StageExitEventSys;  // the player leaves by the button
  std::unique_ptr<UpdateLevelUpEventSystem> LevelUpEventSys;
  std::unique_ptr<UpdateLookChangeEventSystem> LookChangeEventSys;  // the hero wears or holds something else
  std::unique_ptr<UpdateBattleDataUpdateSystem> BattleDataUpdateSys;  // reckons the player's power anew on request
  std::unique_ptr<UpdateMonsterHitEventSystem> MonsterHitEventSys;
  std::unique_ptr<UpdateMinutesTimerChangeEventSystem> MinutesTimerChangeEventSys;  // a minute of play has passed
  std::unique_ptr<UpdateTownEventSystem> TownEventSys;  // the hero has come to a town, or left it: campaign/Towns.h
  // A town was visited, a dungeon won, a boss beaten or the tower climbed for the first time. The hero is home again, and
  // stands there on the map: CampaignRecordSystem::GetCurrentWorldPositionCampaignKey.
  std::unique_ptr<UpdateCampaignPointEventSystem> CampaignPointEventSys;
  std::unique_ptr<UpdateMonsterDieEventSystem> MonsterDieEventSys;
  std::unique_ptr<UpdateButtonRepeatSystem> ButtonRepeatSys;  // buttons that are held
  std::unique_ptr<UpdateBattleKillCountGoalEventSystem> BattleKillCountGoalEventSys;  // each counted kill
  std::unique_ptr<UpdateBattleTimeOutEventSystem> BattleTimeOutEventSys;
  std::unique_ptr<UpdateOwnerPlayerDieEventSystem> OwnerPlayerDieEventSys;  // the player's own fighter is dead
  std::unique_ptr<UpdateStageStopAndClearEventSystem> StageStopAndClearEventSys;  // the stage is being cleared away
};

}  // namespace Tovalen
