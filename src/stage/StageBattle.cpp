#include "stage/StageBattle.h"

#include "common/GetDataRealTime.h"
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
  Events().BattleTimeOutEvent.Replace(action);
}
void StageSettingSystem::OnSetExitAction(const Action& action) {
  Events().StageExitEvent.Replace(action);
}

void StageSettingSystem::OnClearEvents() {
  Events().StageVictoryEvent.Clear();
  Events().BattleTimeOutEvent.Clear();
  Events().StageExitEvent.Clear();
  Events().BattleKillCountGoalEvent.Clear();
  Events().OwnerPlayerDieEvent.Clear();
}

void StageSettingSystem::OnSetRound(int round) {
  Container().StageRound = round;
}

// --- Kills ---

void StageBattleKillCountSystem::OnStartKillCount(int killCount, const Action& actionEvent) {
  OnSetCurrentKillCount(0);
  OnSetGaolKillCount(killCount);
  Events().BattleKillCountGoalEvent.Replace(actionEvent);
}

void StageBattleKillCountSystem::OnUpdateKillCount() {
  StageContainer& container = Container();
  ++container.KillCountCurrent;
  if (container.KillCountCurrent < container.KillCountGaol) return;
  Events().BattleKillCountGoalEvent.Run();
}

void StageBattleKillCountSystem::OnSetGaolKillCount(int totalKillCount) {
  Container().KillCountGaol = totalKillCount;
}
void StageBattleKillCountSystem::OnSetCurrentKillCount(int killCount) {
  Container().KillCountCurrent = killCount;
}

}  // namespace Tovalen
