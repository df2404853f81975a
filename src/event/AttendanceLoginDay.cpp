#include "event/AttendanceLoginDay.h"

#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"

namespace Tovalen {

namespace {

EventAttendanceLoginDayPlayData& Progress() {
  return GetData::PlayerEventData().AttendanceLoginDayPlayData;
}

}  // namespace

int AttendanceLoginDayInfoSystem::GetMaxDayCount() {
  return static_cast<int>(EventSTO::GetInstance().AttendanceLoginDayList.size());
}

std::vector<ItemInventoryData> AttendanceLoginDayInfoSystem::GetRemainRewardItemList() {
  std::vector<std::string> packs;
  for (const AttendanceLoginDayRowData& row : EventSTO::GetInstance().AttendanceLoginDayList) {
    if (!AttendanceLoginDayCheckSystem::IsAlreadyClaimed(row.Day) &&
        AttendanceLoginDayCheckSystem::IsPossibleClaimed(row.Day)) {
      packs.push_back(row.Reward_Item_Pack_Key);
    }
  }
  return ItemPackSystem::GetItemPackList(packs);
}

int AttendanceLoginDayRecordSystem::GetCurrentDayCount() {
  if (Progress().StartTodayInt == 0) return 1;
  return (GetDateTime::GetServerTime() - GetDateTime::GetDateIntToDateTime(Progress().StartTodayInt)).Days() + 1;
}

int AttendanceLoginDayRecordSystem::GetLastClaimDayCount() {
  return Progress().ClaimDay;
}

bool AttendanceLoginDayRecordSystem::OnClaimProcess() {
  const std::vector<ItemInventoryData> rewards = AttendanceLoginDayInfoSystem::GetRemainRewardItemList();
  return !rewards.empty() && ItemTransaction{.Gains = rewards,
                                             .Toast = GainToast::Popup,
                                             .Change = [] { Progress().ClaimDay = GetCurrentDayCount(); },
                                             .Log = [&] { ServerEventLogSystem::OnAttendanceLoginDayLog(rewards); }}
                                 .Run();
}

bool AttendanceLoginDayCheckSystem::IsShown() {
  return EventCheckSystem::IsPlayingEvent(EventEnum::Attendance_Login_Day) && !IsEventAllClear();
}

void AttendanceLoginDayStartSystem::OnCheckFirstUserThenSet() {
  if (Progress().StartTodayInt != 0) return;
  Progress().StartTodayInt = GetDateTime::GetServerTodayInt();
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

}  // namespace Tovalen
