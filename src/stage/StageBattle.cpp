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

void StageSettingSystem::OnSetVictoryAction(const Action& action) {
  Events().StageVictoryEventSys->OnReplaceEvent(action);
}
void StageSettingSystem::OnSetFailAction(const Action& action) {
  Events().StageFailEventSys->OnRemoveEvent(action);
}
void StageSettingSystem::OnSetTimeOutAction(const Action& action) {
  Events().BattleTimeOutEventSys->OnReplaceEvent(action);
}
void StageSettingSystem::OnSetExitAction(const Action& action) {
  Events().StageExitEventSys->OnReplaceEvent(action);
}

void StageSettingSystem::OnClearEvents() {
  Events().StageVictoryEventSys->Clear();
  Events().StageFailEventSys->OnClear();
  Events().BattleTimeOutEventSys->OnClear();
  Events().StageExitEventSys->OnClear();
  Events().BattleKillCountGoalEventSys->Clear();
  Events().OwnerPlayerDieEventSys->OnClear();
}

void StageSettingSystem::OnSetRound(int round) {
  Container().StageRound = round;
}

// --- Waves ---

void StagePhaseSystem::OnZeroPhase() {
  Container().MainStageCurrentPhase = 0;
}
void StagePhaseSystem::OnPlusPhase() {
  ++Container().MainStageCurrentPhase;
}
int StagePhaseSystem::GetCurrentPhase() {
  return Container().MainStageCurrentPhase;
}

void StagePhaseSystem::OnZeroDungeonPhase() {
  Container().DungeonPlayPhase = 0;
}
void StagePhaseSystem::OnPlusDungeonPhase() {
  ++Container().DungeonPlayPhase;
}
int StagePhaseSystem::GetCurrentDungeonPhase() {
  return Container().DungeonPlayPhase;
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

// --- The phases of main stages ---

bool StageContainerCheckSystem::IsSpawnMonsterCountToZero() {
  return Container().MainStageRemainSpawnMonsterCount == 0;
}
bool StageContainerCheckSystem::IsPhaseOver(int phase) {
  return phase < Container().MainStageCurrentPhase;
}
bool StageContainerCheckSystem::IsMainStagePhaseFullCleared(int stageLevel) {
  return std::ranges::count(Container().MainStagePhaseFullClearList, stageLevel) > 0;
}

void StageContainerRecordSystem::OnPlusSpawnMonsterCount(int count) {
  Container().MainStageRemainSpawnMonsterCount += count;
}
void StageContainerRecordSystem::OnSetPhase(int phase) {
  Container().MainStageCurrentPhase = phase;
}
void StageContainerRecordSystem::OnSetPhaseFullClear(int stageLevel) {
  if (StageContainerCheckSystem::IsMainStagePhaseFullCleared(stageLevel)) return;
  Container().MainStagePhaseFullClearList.push_back(stageLevel);
}

}  // namespace Tovalen
