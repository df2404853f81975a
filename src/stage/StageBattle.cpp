#include "stage/StageBattle.h"

#include "common/GetDataRealTime.h"
#include "common/hub/UpdateEventSystems.h"
#include "common/hub/UpdateManager.h"
#include "data/DataManager.h"
#include "data/records/StageRecords.h"

namespace Tovalen {

namespace {

StageContainer& Container() {
  return *DataManager::GetInstance().stageContainer;
}
UpdateManager& Events() {
  return UpdateManager::GetInstance();
}

}  // namespace

void StageBattleStartSystem::OnBattleStart() {
  GetDataRealTime.IsBattleStart = true;
}
void StageBattleStartSystem::OnBattleStop() {
  GetDataRealTime.IsBattleStart = false;
}

// --- What ends a battle ---

void StageSettingSystem::OnSetTimeOutAction(const Action& action) {
  Events().BattleTimeOutEventSys->OnReplaceEvent(action);
}
void StageSettingSystem::OnSetExitAction(const Action& action) {
  Events().StageExitEventSys->OnReplaceEvent(action);
}

void StageSettingSystem::OnClearEvents() {
  Events().StageVictoryEventSys->Clear();
  Events().BattleTimeOutEventSys->OnClear();
  Events().StageExitEventSys->OnClear();
  Events().BattleKillCountGoalEventSys->Clear();
  Events().OwnerPlayerDieEventSys->OnClear();
}

void StageSettingSystem::OnSetRound(int round) {
  Container().StageRound = round;
}

// --- Kills ---

void StageBattleKillCountSystem::OnStartKillCount(int killCount, const Action& actionEvent) {
  OnSetCurrentKillCount(0);
  OnSetGaolKillCount(killCount);
  Events().BattleKillCountGoalEventSys->OnReplaceEvent(actionEvent);
}

void StageBattleKillCountSystem::OnUpdateKillCount() {
  StageContainer& container = Container();
  ++container.KillCountCurrent;
  if (container.KillCountCurrent < container.KillCountGaol) return;
  Events().BattleKillCountGoalEventSys->OnStartEventAndRepeat();
}

void StageBattleKillCountSystem::OnSetGaolKillCount(int totalKillCount) {
  Container().KillCountGaol = totalKillCount;
}
void StageBattleKillCountSystem::OnSetCurrentKillCount(int killCount) {
  Container().KillCountCurrent = killCount;
}

}  // namespace Tovalen
