#include "stage/StageTimers.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "data/DataManager.h"
#include "data/records/StageRecords.h"
#include "engine/loop/FrameTime.h"
#include "stage/StageBattle.h"

namespace Tovalen {

void StageNewBattleTimerSystem::OnSetTimerAndOverAction(float battleTime, const Action& playAction) {
  SetTimerMaxSeconds(battleTime);
  SetTimerRemainSeconds(battleTime);
  StageSettingSystem::OnSetTimeOutAction(playAction);
}

void StageNewBattleTimerSystem::SetTimerMaxSeconds(float battleTime) {
  DataManager::GetInstance().stageContainer->NewTimerMaxSeconds = battleTime;
}

void StageNewBattleTimerSystem::SetTimerRemainSeconds(float setTime) {
  DataManager::GetInstance().stageContainer->NewTimerRemainSeconds = setTime;
}

void StageNewBattleTimerSystem::OnStartTimerCountDown() {
  if (countDownHandle.IsRunning()) return CustomLog::ErrorStop("[Timer] 타이머 중복 중대한 오류");
  countDownHandle = CountDown();
}

void StageNewBattleTimerSystem::OnSTopTimerCountDown() {
  countDownHandle.Stop();
}

Routine StageNewBattleTimerSystem::CountDown() {
  co_await Until{[] { return GetDataRealTime.IsBattleStart; }};
  StageContainer& container = *DataManager::GetInstance().stageContainer;
  while (container.NewTimerRemainSeconds > 0) {
    co_await NextFrame{};
    container.NewTimerRemainSeconds -= static_cast<float>(Time.Delta);
  }
  UpdateManager::GetInstance().BattleTimeOutEvent.RunThenClear();
}

}  // namespace Tovalen
