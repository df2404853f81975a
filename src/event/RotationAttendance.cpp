#include "event/RotationAttendance.h"

#include "common/CustomLog.h"
#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"

namespace Tovalen {

// Any row of its kind counts, and its end no longer belongs to it: a new cycle may begin at the same moment.
bool RotationAttendanceCheckSystem::IsPlayingEvent() {
  const DateTime now = GetDateTime::GetServerTime();
  return std::ranges::any_of(EventSTO::GetInstance().InfoDic, [&](const auto& event) {
    const EventInfo& info = event.Value;
    return info.Event_Type == EventEnum::Rotation_Attendance && info.Start_Date_UTC_Time <= now &&
           now < info.End_Date_UTC_Time;
  });
}

bool RotationAttendanceCheckSystem::IsPossibleClaimTodayReward() {
  const DateTime now = GetDateTime::GetServerTime();
  const DateTime last = GetData::PlayerEventData().RotationAttendanceLastClaimDate;
  return last <= now && last.Date() != now.Date();
}

int RotationAttendanceClaimSystem::GetLastClaimDay() {
  return GetData::PlayerEventData().RotationAttendanceLastClaimDay;
}

std::vector<ItemInventoryData> RotationAttendanceClaimSystem::GetDayRewardList(int day) {
  const auto& rows = EventSTO::GetInstance().RotationAttendanceList;
  const auto row = std::ranges::find(rows, day, &EventRotationAttendanceRowData::Day);
  std::vector<ItemInventoryData> items;
  if (row != rows.end()) items = ItemPackSystem::GetItemPackList(row->Reward_Item_Pack_Key);
  if (items.empty()) CustomLog::ErrorStop("[RotationAttendance] no reward for day " + std::to_string(day));
  return items;
}

bool RotationAttendanceClaimSystem::OnGetTodayRewardClaimProgress() {
  const int next = GetLastClaimDay() + 1;
  const std::vector<ItemInventoryData> rewards = GetDayRewardList(next);
  return !rewards.empty() && ItemTransaction{.Gains = rewards,
                                             .Change =
                                                 [next] {
                                                   EventData& data = GetData::PlayerEventData();
                                                   data.RotationAttendanceLastClaimDay = next;
                                                   data.RotationAttendanceLastClaimDate = GetDateTime::GetServerTime();
                                                 }}
                                 .Run();
}

void RotationAttendanceNewDaySystem::OnCheckNewDay() {
  const auto& rows = EventSTO::GetInstance().RotationAttendanceList;
  if (RotationAttendanceClaimSystem::GetLastClaimDay() >= static_cast<int>(rows.size())) {
    GetData::PlayerEventData().RotationAttendanceLastClaimDay = 0;
  }
}

}  // namespace Tovalen
