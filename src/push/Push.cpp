#include "push/Push.h"

#include "common/GetDataRealTime.h"
#include "common/Period.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/words/GetWord.h"
#include "content/MissionQuest.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "engine/loop/DeviceClock.h"
#include "engine/loop/FrameTime.h"
#include "partner/PartnerForge.h"
#include "progress/Claim.h"
#include "quest/Quests.h"
#include "server/Analytics.h"
#include "services/NotificationService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {

constexpr double Hour = 3600;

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

double SecondsUntil(DateTime serverTime) {
  return (serverTime - GetDateTime::GetServerTime()).TotalSeconds();
}

double SecondsOfForging() {
  return PartnerForgeInfoSystem::GetCurrentRecipe() ? SecondsUntil(PartnerForgeInfoSystem::GetEndDateTime()) : 0;
}

double SecondsUntilAllAreBack() {
  double longest = 0;
  const size_t begun = GetData::PlayerContentData().MissionQuestPlayList.size();
  for (int slot = 0; slot < std::min(static_cast<int>(begun), MissionQuestInfoSystem::GetFullSlotCount()); ++slot) {
    const bool isAway = MissionQuestInfoSystem::GetState(slot) == MissionQuestState::Playing;
    if (isAway) longest = std::max(longest, MissionQuestInfoSystem::GetRemainSeconds(slot));
  }
  return longest;
}

// The rewards of a week go with it.
double SecondsUntilTheWeeksLastEvening() {
  const bool isAnythingLeft = Claim::IsPossibleEvenOne(WeeklyQuests.Claims);
  return isAnythingLeft ? SecondsUntil(Period::Week.GetEnd()) - 12 * Hour : 0;
}

// What calls back a player who is away, and after how many seconds; 0: nothing does. Lang_Push_KEY_Title and _Body say it.
struct Reminder {
  std::string_view Key;
  double (*GetSeconds)();
};
constexpr Reminder Reminders[] = {
    {"Retention_Step1", [] { return 20 * Hour; }},
    {"Retention_Step2", [] { return 3 * 24 * Hour; }},
    {"Retention_Step3", [] { return 7 * 24 * Hour; }},
    {"Retention_Step4", [] { return 14 * 24 * Hour; }},
    {"Workshop", &SecondsOfForging},
    {"Errands", &SecondsUntilAllAreBack},
    {"Week", &SecondsUntilTheWeeksLastEvening},
};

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
  for (const Reminder& reminder : Reminders) {
    const std::string key = "Lang_Push_" + std::string(reminder.Key);
    PushLocalSystem::RegisterLocalDelayed(GetWord::Key(key + "_Title"), GetWord::Key(key + "_Body"),
                                          reminder.GetSeconds());
  }
}

void PushLocalSystem::RegisterLocal(std::string_view title, std::string_view text, DateTime time) {
  if (!Device().GetPushAgree() || time <= DeviceClock::Get().UtcNow()) return;
  Notifications().Schedule(title, text, AfterQuietHours(time));
  AnalyticsLogSystem::OnPushLog("local_register", title);
}

void PushLocalSystem::RegisterLocalDelayed(std::string_view title, std::string_view text, double seconds) {
  RegisterLocal(title, text, DeviceClock::Get().UtcNow().AddSeconds(seconds));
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

Routine MessagePushPermissionSystem::RequestPushPermissionAndWaitCoroutine(double longestSeconds) {
  if (!PushRemoteSystem::CheckAgree() || IsPushPermissionGranted()) co_return;
  const Call<Done> request = Notifications().RequestPermission();
  const double end = Time.Real + longestSeconds;
  while (!request.IsDone() && Time.Real < end) co_await NextFrame();
}

}  // namespace Tovalen
