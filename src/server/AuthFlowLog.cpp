#include "server/AuthFlowLog.h"

#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "engine/loop/FrameTime.h"
#include "server/EventLog.h"

namespace Tovalen {

namespace {
constexpr double StallTimeoutSec = 90;
constexpr double WatchdogPollSec = 5;

void SendStep(const std::string& step, const std::string& detail) {
  ServerEventLogSystem::OnAuthFlowLog(step, detail);
}
}  // namespace

void AuthFlowLogBufferSystem::OnStartWatchdog() {
  if (isStallNoticeShown || watchdogHandle.IsRunning()) return;
  stepEnteredRealtime = Time.Real;
  watchdogHandle = Watch();
}

void AuthFlowLogBufferSystem::OnRecordStep(std::string_view step, std::string_view detail) {
  current = {std::string(step), std::string(detail)};
  stepEnteredRealtime = Time.Real;
  if (DataManager::GetInstance().IsDoneLogin) {
    SendStep(current.Step, current.Detail);
  } else {
    buffer.push_back(current);
  }
}

void AuthFlowLogBufferSystem::OnFlushBufferToServer() {
  if (!DataManager::GetInstance().IsDoneLogin) return;
  for (const AuthFlowLogEntry& entry : buffer) SendStep(entry.Step, entry.Detail);
  buffer.clear();
  OnStopWatchdog();
}

Routine AuthFlowLogBufferSystem::Watch() {
  while (Time.Real - stepEnteredRealtime < StallTimeoutSec) {
    co_await RealSeconds(WatchdogPollSec);
    if (DataManager::GetInstance().IsDoneLogin) co_return;
  }
  isStallNoticeShown = true;
  const std::string loginType = SystemManager::GetInstance().PlayerPrefsSys->GetLoginTypeStringOrDefault();
  Alert::FlowNotice::Text(
      GetWord::Key("Lang_Auth_Flow_Stall_Notice", {current.Step, loginType.empty() ? "None" : loginType}));
}

}  // namespace Tovalen
