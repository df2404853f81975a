#include "common/hub/UpdateManager.h"

#include "common/hub/UpdateEventSystems.h"
#include "common/hub/UpdateInputSystems.h"

namespace Tovalen {

UpdateManager::UpdateManager() = default;
UpdateManager::~UpdateManager() = default;

void UpdateManager::OnInit() {
  StageVictoryEventSys = std::make_unique<UpdateStageVictoryEventSystem>();
  StageExitEventSys = std::make_unique<UpdateStageExitEventSystem>();
  LevelUpEventSys = std::make_unique<UpdateLevelUpEventSystem>();
  LookChangeEventSys = std::make_unique<UpdateLookChangeEventSystem>();
  BattleDataUpdateSys = std::make_unique<UpdateBattleDataUpdateSystem>();
  MonsterHitEventSys = std::make_unique<UpdateMonsterHitEventSystem>();
  MinutesTimerChangeEventSys = std::make_unique<UpdateMinutesTimerChangeEventSystem>();
  MonsterDieEventSys = std::make_unique<UpdateMonsterDieEventSystem>();
  ButtonRepeatSys = std::make_unique<UpdateButtonRepeatSystem>();
  BattleKillCountGoalEventSys = std::make_unique<UpdateBattleKillCountGoalEventSystem>();
  BattleTimeOutEventSys = std::make_unique<UpdateBattleTimeOutEventSystem>();
  OwnerPlayerDieEventSys = std::make_unique<UpdateOwnerPlayerDieEventSystem>();
  StageStopAndClearEventSys = std::make_unique<UpdateStageStopAndClearEventSystem>();
  TownEventSys = std::make_unique<UpdateTownEventSystem>();
  CampaignPointEventSys = std::make_unique<UpdateCampaignPointEventSystem>();
  isDone = true;
}

}  // namespace Tovalen
