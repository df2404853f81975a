#include "minigame/MaturingPot.h"

#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"
#include "post/Postbox.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

constexpr int DailyRewardWindowCalendarDayCount = 30;

std::string RunningKey() {
  return EventInfoSystem::GetPlayEventKeyOrNull(EventEnum::Maturing_Pot);
}

// Of the plant that grows now. None: it wasn't seen yet, or none grows.
EventMaturingPotProgressData* Progress() {
  return GetData::PlayerEventData().MaturingPotProgressDic.Find(RunningKey());
}

int DaysSinceStart(const EventMaturingPotProgressData& progress, DateTime time) {
  return (time.Date() - progress.DailyRewardStartUTCDateTime.Date()).Days();
}

// The fruits of one plant, as old as it was at that time.
std::vector<ClaimStep> GetFruits(const EventMaturingPotProgressData& progress, DateTime time) {
  const double age = (time - progress.StartMatureUTCDateTime).TotalSeconds();
  std::vector<ClaimStep> fruits;
  for (const auto& [key, fruit] : EventSTO::GetInstance().MaturingPotMilestoneDic) {
    if (fruit.Event_Key != progress.EventKey) continue;
    fruits.push_back({key, age, fruit.Wait_Time_Seconds, {fruit.Reward_Item_Pack_Key}});
  }
  std::ranges::stable_sort(fruits, {}, &ClaimStep::Goal);
  return fruits;
}

std::vector<ClaimStep> GetFruits() {
  const EventMaturingPotProgressData* progress = Progress();
  return progress ? GetFruits(*progress, GetDateTime::GetServerTime()) : std::vector<ClaimStep>();
}

// The gift is known by its date.
std::vector<ClaimStep> GetGiftOfToday() {
  const EventMaturingPotProgressData* progress = Progress();
  const EventMaturingPotInfo* info =
      progress ? EventSTO::GetInstance().MaturingPotInfoDic.Find(progress->EventKey) : nullptr;
  if (!info || info->Daily_Reward_Item_Pack_Key.empty()) return {};
  const int day = DaysSinceStart(*progress, GetDateTime::GetServerTime());
  if (day < 0 || day >= DailyRewardWindowCalendarDayCount) return {};
  if (progress->DailyRewardClaimCount >= DailyRewardWindowCalendarDayCount) return {};
  return {{std::to_string(GetDateTime::GetServerTodayInt()), 1, 1, {info->Daily_Reward_Item_Pack_Key}}};
}

bool IsGiftClaimed(std::string_view date) {
  return Progress()->DailyRewardLastClaimedDateInt >= ClaimMarks::NumberOf(date);
}

void MarkGift(std::string_view date) {
  Progress()->DailyRewardLastClaimedDateInt = ClaimMarks::NumberOf(date);
  Progress()->DailyRewardClaimCount = Progress()->DailyRewardClaimCount + 1;
}

void LogGift(const std::vector<std::string>&, const ItemAmounts& paid) {
  ServerEventLogSystem::OnMaturingPotDailyRewardClaimLog(RunningKey(), paid);
}

}  // namespace

const ClaimTrack MaturingPotFruits{
    .GetSteps = [] { return GetFruits(); },
    .Columns = {{.Marks = ClaimMarks::In([]() -> auto& { return Progress()->ClaimedMilestoneKeys; })}}};

const ClaimTrack MaturingPotGifts{
    .GetSteps = &GetGiftOfToday, .Columns = {{.Marks = {.Has = &IsGiftClaimed, .Add = &MarkGift}}}, .Log = &LogGift};

bool EventMaturingPotCheckSystem::IsMainIconVisible() {
  return EventCheckSystem::IsPlayingEvent(EventEnum::Maturing_Pot) && !IsPlayerMaturingPotFinished();
}

bool EventMaturingPotCheckSystem::IsPlayerMaturingPotFinished() {
  const std::vector<ClaimStep> fruits = GetFruits();
  return !fruits.empty() && GetGiftOfToday().empty() && std::ranges::all_of(fruits, [](const ClaimStep& fruit) {
    return Claim::StateOf(MaturingPotFruits, fruit) == ClaimState::Claimed;
  });
}

bool EventMaturingPotCheckSystem::IsMaturingPotReddotVisible() {
  return Claim::IsPossibleEvenOne(MaturingPotFruits) || IsDailyRewardFullyClaimable();
}

// Fruits that were ripe before their plant went come by letter.
void EventMaturingPotStartSystem::OnSendLeftBehind() {
  for (auto& [key, progress] : GetData::PlayerEventData().MaturingPotProgressDic) {
    const EventInfo* event = EventInfoSystem::GetEventInfoByKey(key);
    if (!event || event->End_Date_UTC_Time > GetDateTime::GetServerTime()) continue;
    const ClaimTrack fruits{
        .GetSteps = [&] { return GetFruits(progress, event->End_Date_UTC_Time); },
        .Columns = {{.Marks = ClaimMarks::In([&]() -> auto& { return progress.ClaimedMilestoneKeys; })}}};
    PostSendSystem::OnSendLeftBehind(event->Name_Language_Key, Claim::TakeAll(fruits));
  }
}

void EventMaturingPotStartSystem::OnStartCheckAndProcess() {
  const std::string key = RunningKey();
  if (key.empty()) return;
  EventMaturingPotProgressData* progress = Progress();
  if (!progress) {
    const DateTime now = GetDateTime::GetServerTime();
    GetData::PlayerEventData().MaturingPotProgressDic[key] = {
        .EventKey = key, .StartMatureUTCDateTime = now, .DailyRewardStartUTCDateTime = now};
    return SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  }
  // Older records lack the first day, or how often it was claimed.
  const bool lacksStart = progress->DailyRewardStartUTCDateTime == DateTime();
  const bool lacksCount = progress->DailyRewardClaimCount == 0 && progress->DailyRewardLastClaimedDateInt > 0;
  if (lacksStart) progress->DailyRewardStartUTCDateTime = progress->StartMatureUTCDateTime;
  if (lacksCount) {
    const DateTime last = GetDateTime::GetDateIntToDateTime(progress->DailyRewardLastClaimedDateInt);
    progress->DailyRewardClaimCount =
        std::clamp(DaysSinceStart(*progress, last) + 1, 1, DailyRewardWindowCalendarDayCount);
  }
  if (lacksStart || lacksCount) SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

}  // namespace Tovalen
