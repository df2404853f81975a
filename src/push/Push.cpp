#include "push/Push.h"

#include "common/GetDataRealTime.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/words/GetWord.h"
#include "engine/loop/DeviceClock.h"
#include "engine/loop/FrameTime.h"
#include "server/Analytics.h"
#include "services/NotificationService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {

constexpr double LongestRequestSeconds = 30;
constexpr std::array<double, 4> ReminderHours{20, 3 * 24, 7 * 24, 14 * 24};

PlayerPrefsSystem& Device() {
  return *SystemManager::GetInstance().PlayerPrefsSys;
}

NotificationService& Notifications() {
  return Services::Get().Notifications;
}

bool IsQuiet(const PushDND& quiet, int hour) {
  if (!quiet.IsDND) return false;
  if (quiet.StartHour <= quiet.EndHour) return quiet.StartHour <= hour && hour < quiet.EndHour;
  return hour >= quiet.StartHour || hour < quiet.EndHour;
}

// The quiet hours are those of the clock on the wall.
DateTime AfterQuietHours(DateTime time) {
  const PushDND quiet = Device().GetPushDND();
  const DateTime local = time.ToLocal();
  if (!IsQuiet(quiet, local.Hour())) return time;
  const DateTime end = local.Date().AddHours(quiet.EndHour);
  return (end > local ? end : end.AddDays(1)).FromLocal();
}

}  // namespace

// --- Reminders ---

void PushRetentionSystem::OnPause(bool isPaused) {
  if (!GetDataRealTime.IsPlaySceneLoadDone) return;
  PushLocalSystem::CancelAllLocalNotification();
  if (isPaused) RegisterRetentionSteps();
}

void PushRetentionSystem::OnQuit() {
  PushLocalSystem::CancelAllLocalNotification();
  RegisterRetentionSteps();
}

void PushRetentionSystem::RegisterRetentionSteps() {
  for (size_t i = 0; i < ReminderHours.size(); ++i) {
    const std::string key = "Lang_Push_Retention_Step" + std::to_string(i + 1);
    PushLocalSystem::RegisterLocal(GetWord::Key(key + "_Title"), GetWord::Key(key + "_Body"),
                                   DeviceClock::Get().UtcNow().AddHours(ReminderHours[i]));
  }
}

void PushLocalSystem::RegisterLocal(std::string_view title, std::string_view text, DateTime time) {
  if (!Device().GetPushAgree() || time <= DeviceClock::Get().UtcNow()) return;
  Notifications().Schedule(title, text, AfterQuietHours(time));
  AnalyticsLogSystem::OnPushLog("local_register", title);
}

void PushLocalSystem::CancelAllLocalNotification() {
  Notifications().CancelAll();
}

// --- Messages of the operators ---

void PushRemoteSystem::OnInit() {
  PushLocalSystem::CancelAllLocalNotification();
  Notifications().MessageReceived.Replace([] {
    if (CheckAgree()) AnalyticsLogSystem::OnPushLog("remote_receive", "foreground");
  });
  FollowTopics();
}

bool PushRemoteSystem::CheckAgree() {
  return Device().GetPushAgree();
}

void PushRemoteSystem::OnPushAgree() {
  Device().OnSetPushAgree(true);
  FollowTopics();
}

void PushRemoteSystem::OnPushDisagree() {
  Device().OnSetPushAgree(false);
  FollowTopics();
}

void PushRemoteSystem::FollowTopics() {
  std::vector<std::string> topics;
  if (CheckAgree()) {
    topics = {std::string(NameOf(GetDataRealTime.LanguageUse)), std::string(NameOf(GetDataRealTime.CurrentMarket))};
  }
  Notifications().FollowTopics(topics);
}

// --- Whether the device lets them through ---

bool MessagePushPermissionSystem::IsPushPermissionGranted() {
  return Notifications().IsPermitted();
}

bool MessagePushPermissionSystem::IsPushFullyEnabled() {
  return PushRemoteSystem::CheckAgree() && IsPushPermissionGranted();
}

void MessagePushPermissionSystem::OnOpenDeviceSettings() {
  PushRemoteSystem::OnPushAgree();
  Notifications().OpenSettings();
}

Routine MessagePushPermissionSystem::RequestPushPermissionAndWait() {
  if (!PushRemoteSystem::CheckAgree() || IsPushPermissionGranted()) co_return;
  const Call<Done> request = Notifications().RequestPermission();
  const double end = Time.Real + LongestRequestSeconds;
  while (!request.IsDone() && Time.Real < end) co_await NextFrame();
}

}  // namespace Tovalen
