#include "event/AttendanceSevenDay.h"

#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"

namespace Tovalen {

// Its end no longer belongs to it.
std::string EventAttendanceSevenDaySystem::GetCurrentEventKey() {
  const DateTime now = GetDateTime::GetServerTime();
  for (const auto& [key, info] : EventSTO::GetInstance().InfoDic) {
    if (info.Event_Type == EventEnum::Seven_Day_Attendance && info.Start_Date_UTC_Time <= now &&
        now < info.End_Date_UTC_Time) {
      return key;
    }
  }
  return "";
}

std::vector<EventSevenDayAttendanceRowData> EventAttendanceSevenDaySystem::GetEventDataSortList(
    std::string_view eventKey) {
  const auto* rows = EventSTO::GetInstance().SevenDayAttendanceDic.Find(eventKey);
  return rows ? *rows : std::vector<EventSevenDayAttendanceRowData>();
}

int EventAttendanceSevenDaySystem::GetClaimedCount(std::string_view eventKey) {
  const auto* claims = std::as_const(GetData::PlayerEventData().SevenDayClaimDic).Find(eventKey);
  return claims ? static_cast<int>(claims->size()) : 0;
}

// With a clock that was set back, the last claim stands in the future: it counts until that day has come.
bool EventAttendanceSevenDaySystem::IsCurrentDay(std::string_view eventKey, int day) {
  const int claimed = GetClaimedCount(eventKey);
  return day == claimed + 1 && (claimed == 0 || GetData::PlayerEventData().SevenDayClaimDic.at(eventKey).back() <
                                                    GetDateTime::GetServerToday());
}

bool EventAttendanceSevenDaySystem::IsRemainTodayClaimReward() {
  return !IsAllClearClaim() && IsCurrentDay(GetCurrentEventKey(), GetClaimedCount(GetCurrentEventKey()) + 1);
}

bool EventAttendanceSevenDaySystem::IsAllClearClaim() {
  const std::string event = GetCurrentEventKey();
  return event.empty() || GetClaimedCount(event) >= static_cast<int>(GetEventDataSortList(event).size());
}

std::vector<ItemInventoryData> EventAttendanceSevenDaySystem::GetTodayRewardItemList() {
  const std::string event = GetCurrentEventKey();
  const std::vector<EventSevenDayAttendanceRowData> rows = GetEventDataSortList(event);
  const auto row = std::ranges::find(rows, GetClaimedCount(event) + 1, &EventSevenDayAttendanceRowData::Day);
  return row == rows.end() ? std::vector<ItemInventoryData>()
                           : ItemPackSystem::GetItemPackList(row->Reward_Item_Pack_Key);
}

bool EventAttendanceSevenDaySystem::OnTodayClaim() {
  const std::vector<ItemInventoryData> rewards = GetTodayRewardItemList();
  return IsRemainTodayClaimReward() && !rewards.empty() &&
         ItemTransaction{.Gains = rewards,
                         .Change =
                             [] {
                               GetData::PlayerEventData().SevenDayClaimDic[GetCurrentEventKey()].push_back(
                                   GetDateTime::GetServerToday());
                             }}
             .Run();
}

}  // namespace Tovalen
