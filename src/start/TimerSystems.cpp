#include "start/TimerSystems.h"

#include "common/GetDataRealTime.h"
#include "common/hub/UpdateEventSystems.h"
#include "common/hub/UpdateManager.h"
#include "engine/loop/FrameTime.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSave.h"
#include "save/ServerSync.h"
#include "server/ServerManager.h"
#include "server/ServerTime.h"
#include "server/UserLogin.h"
#include "server/UserManager.h"
#include "start/TimerManager.h"
#include "world/player/PlayerLife.h"

namespace Tovalen {

void TimerScheduleSystem::OnAddOrUpdateSchedule(std::string_view key, DateTime time, const Action& action) {
  std::vector<TimeScheduleData>& list = GetDataRealTime.TimeScheduleList;
  const auto known = std::ranges::find(list, key, &TimeScheduleData::ScheduleKey);
  if (known == list.end()) {
    list.push_back({time, action, std::string(key)});
  } else {
    known->CheckDateTime = time;
    known->PlayAction = action;
  }
}

void TimerScheduleSystem::OnRemoveSchedule(std::string_view key) {
  std::vector<TimeScheduleData>& list = GetDataRealTime.TimeScheduleList;
  const auto known = std::ranges::find(list, key, &TimeScheduleData::ScheduleKey);
  if (known != list.end()) list.erase(known);
}

void TimerScheduleSystem::OnCheckAndPlaySchedule() {
  std::vector<TimeScheduleData>& list = GetDataRealTime.TimeScheduleList;
  // No more than there are now, or an action that is always due again would never let go.
  for (size_t left = list.size(); left > 0 && !list.empty(); --left) {
    const auto next = std::ranges::min_element(list, {}, &TimeScheduleData::CheckDateTime);
    if (next->CheckDateTime > GetDataRealTime.ServerDateTime) return;
    const Action action = next->PlayAction;
    list.erase(next);
    action();
  }
}

void TimerRealtimeSystem::OnFrame() {
  if (!isTimerStart) return;
  GetDataRealTime.ServerDateTime += TimeSpan::FromSeconds(Time.Delta);
  for (Period& period : periods) period.Passed += Time.Delta;
  for (Period& period : periods) {
    if (period.Passed < period.Seconds) continue;
    period.Passed = 0;  // a long frame calls each check once
    (this->*period.Check)();
  }
}

void TimerRealtimeSystem::OnCheck1Seconds() {
  TimerManager::GetInstance().ScheduleSys->OnCheckAndPlaySchedule();
  UpdateManager::GetInstance().BattleDataUpdateSys->OnCheckSetBattlePowerUiAndData();
  SaveLoadManager::GetInstance().ClientSaveCheckSys->OnCheckAndSave();
}

void TimerRealtimeSystem::OnCheck60Seconds() {
  if (GetDataRealTime.ServerDateTime.IsSet()) {
    PlayerDataRecordSystem::OnSetLastPlayDateTime(GetDataRealTime.ServerDateTime);
  }
  SaveLoadManager::GetInstance().ClientSaveSys->OnPlayerDataSave();  // fights alone ask for no save
  ServerManager::GetInstance().ServerTimeSys->OnSetServerTimeAndWait();
  UpdateManager::GetInstance().MinutesTimerChangeEventSys->OnStartEvent();
}

void TimerRealtimeSystem::OnCheck600Seconds() {
  SaveLoadManager::GetInstance().ServerPlayerDataSaveSys->Save(ServerSaveType::Auto10MSave);
}

void TimerRealtimeSystem::OnCheck3600Seconds() {
  UserManager::GetInstance().PlayfabLoginAnonymousSys->OnRetryPlayfabAnonymousLogin();
  SaveLoadManager::GetInstance().PlayerDataFirebaseBackupSys->OnSaveRunTask();
}

}  // namespace Tovalen
