#include "event/AttendanceHoliday.h"

#include "common/CustomLog.h"
#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "server/EventLog.h"

namespace Tovalen {

namespace {

std::vector<AttendanceHolidayProgressData>& AllProgress() {
  return GetData::PlayerEventData().AttendanceHolidayProgressList;
}

// Days are kept by their dates, counted from the first.
int DateOfDay(const AttendanceHolidayProgressData& progress, int day) {
  return GetDateTime::GetDateIntToDateTime(progress.FirstLoginDateInt).AddDays(day - 1).DayInt();
}

}  // namespace

std::string AttendanceHolidayInfoSystem::GetCurrentPlayEventKeyOrNull() {
  return EventInfoSystem::GetPlayEventKeyOrNull(EventEnum::Attendance_Holiday);
}

const EventInfo* AttendanceHolidayInfoSystem::GetCurrentPlayEventInfoOrDefault() {
  return EventInfoSystem::GetEventInfoByKey(GetCurrentPlayEventKeyOrNull());
}

int AttendanceHolidayInfoSystem::GetMaxDay() {
  return static_cast<int>(EventSTO::GetInstance().AttendanceHolidayList.size());
}

const AttendanceHolidayRowData* AttendanceHolidayInfoSystem::GetDayInfoOrNull(int dayKey) {
  const auto& rows = EventSTO::GetInstance().AttendanceHolidayList;
  const auto row = std::ranges::find(rows, dayKey, &AttendanceHolidayRowData::Day);
  if (row != rows.end()) return &*row;
  CustomLog::ErrorStop("GetDayInfoOrNull Fault Key : " + std::to_string(dayKey));
  return nullptr;
}

std::vector<ItemInventoryData> AttendanceHolidayInfoSystem::GetDayRewardItemList(int day) {
  const AttendanceHolidayRowData* row = GetDayInfoOrNull(day);
  return row ? ItemPackSystem::GetItemPackList(row->Reward_Item_Pack_Key) : std::vector<ItemInventoryData>();
}

int AttendanceHolidayCheckSystem::GetCurrentDayNumber(std::string_view eventKey) {
  const AttendanceHolidayProgressData* progress = AttendanceHolidayRecordSystem::GetProgressOrNull(eventKey);
  if (!progress) return 1;
  const DateTime firstDay = GetDateTime::GetDateIntToDateTime(progress->FirstLoginDateInt);
  return (GetDateTime::GetServerTime().Date() - firstDay).Days() + 1;
}

bool AttendanceHolidayCheckSystem::IsClaimed(std::string_view eventKey, int day) {
  const AttendanceHolidayProgressData* progress = AttendanceHolidayRecordSystem::GetProgressOrNull(eventKey);
  return progress && std::ranges::count(progress->ClaimedDateIntList, DateOfDay(*progress, day)) > 0;
}

bool AttendanceHolidayCheckSystem::IsCurrentDay(std::string_view eventKey, int day) {
  return AttendanceHolidayRecordSystem::GetProgressOrNull(eventKey) && day <= GetCurrentDayNumber(eventKey) &&
         !IsClaimed(eventKey, day);
}

bool AttendanceHolidayCheckSystem::IsEventAllClear() {
  const std::string event = AttendanceHolidayInfoSystem::GetCurrentPlayEventKeyOrNull();
  if (event.empty()) return true;
  for (int day = 1; day <= AttendanceHolidayInfoSystem::GetMaxDay(); ++day) {
    if (!IsClaimed(event, day)) return false;
  }
  return true;
}

bool AttendanceHolidayCheckSystem::IsRemainTodayClaimReward() {
  const std::string event = AttendanceHolidayInfoSystem::GetCurrentPlayEventKeyOrNull();
  return !event.empty() && GetCurrentDayNumber(event) <= AttendanceHolidayInfoSystem::GetMaxDay() &&
         !AttendanceHolidayClaimSystem::GetAllClaimableDays(event).empty();
}

const AttendanceHolidayProgressData* AttendanceHolidayRecordSystem::GetProgressOrNull(std::string_view eventKey) {
  const auto progress = std::ranges::find(AllProgress(), eventKey, &AttendanceHolidayProgressData::EventKey);
  return progress == AllProgress().end() ? nullptr : &*progress;
}

void AttendanceHolidayRecordSystem::OnRecordFirstLoginDate(std::string_view eventKey) {
  if (eventKey.empty() || GetProgressOrNull(eventKey)) return;
  AttendanceHolidayProgressData& progress = AllProgress().emplace_back();
  progress.EventKey = eventKey;
  progress.FirstLoginDateInt = GetDateTime::GetServerTodayInt();
}

void AttendanceHolidayRecordSystem::OnClaimDay(std::string_view eventKey, int day) {
  const auto progress = std::ranges::find(AllProgress(), eventKey, &AttendanceHolidayProgressData::EventKey);
  if (progress == AllProgress().end() || AttendanceHolidayCheckSystem::IsClaimed(eventKey, day)) return;
  progress->ClaimedDateIntList.push_back(DateOfDay(*progress, day));
}

std::vector<int> AttendanceHolidayClaimSystem::GetAllClaimableDays(std::string_view eventKey) {
  std::vector<int> days;
  for (int day = 1; day <= AttendanceHolidayInfoSystem::GetMaxDay(); ++day) {
    if (AttendanceHolidayCheckSystem::IsCurrentDay(eventKey, day)) days.push_back(day);
  }
  return days;
}

int AttendanceHolidayClaimSystem::OnAllClaimProcess(std::string_view eventKey) {
  const std::vector<int> days = GetAllClaimableDays(eventKey);
  std::vector<ItemInventoryData> rewards;
  for (const int day : days) {
    for (ItemInventoryData& item : AttendanceHolidayInfoSystem::GetDayRewardItemList(day)) rewards.push_back(item);
  }
  const bool isClaimed =
      !days.empty() &&
      ItemTransaction{.Gains = rewards,
                      .Change =
                          [&] {
                            for (const int day : days) AttendanceHolidayRecordSystem::OnClaimDay(eventKey, day);
                          },
                      .Log = [&] { ServerEventLogSystem::OnAttendanceHolidayAllClaimLog(eventKey, days, rewards); }}
          .Run();
  return isClaimed ? static_cast<int>(days.size()) : 0;
}

void AttendanceHolidayStartSystem::OnCheckFirstUserOrPlayUser() {
  AttendanceHolidayRecordSystem::OnRecordFirstLoginDate(AttendanceHolidayInfoSystem::GetCurrentPlayEventKeyOrNull());
}

}  // namespace Tovalen
