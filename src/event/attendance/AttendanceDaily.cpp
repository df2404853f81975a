#include "event/attendance/AttendanceDaily.h"

#include "common/GetDateTime.h"
#include "common/RowOf.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "post/Postbox.h"
#include "save/ClientSave.h"
#include "shop/Purchase.h"
#include "shop/PurchaseGoods.h"

namespace Tovalen {

namespace {

AttendanceDailyPlayData& Progress() {
  return GetData::PlayerEventData().AttendanceDailyPlayData;
}

bool IsOver(std::string_view weekKey) {
  const auto* week = EventSTO::GetInstance().AttendanceDailyWeekInfoDic.Find(weekKey);
  return week && week->End_Date_UTC_Time < GetDateTime::GetServerTime();
}

// All that the pass still has to give.
ItemAmounts TakePaid(std::string_view weekKey) {
  return Claim::TakeAll(AttendanceDailyCheckSystem::Claims(weekKey), PaidColumn);
}

}  // namespace

std::string AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull() {
  const DateTime now = GetDateTime::GetServerTime();
  for (const auto& [key, week] : EventSTO::GetInstance().AttendanceDailyWeekInfoDic) {
    if (week.Start_Date_UTC_Time <= now && now <= week.End_Date_UTC_Time) return key;
  }
  return "";
}

const AttendanceDailyWeekInfoData* AttendanceDailyInfoSystem::GetWeekInfo(std::string_view weekKey) {
  if (weekKey.empty()) return nullptr;
  return FindRow(EventSTO::GetInstance().AttendanceDailyWeekInfoDic, weekKey,
                 "[AttendanceDaily-Info] GetWeekInfo Fault Key: ");
}

const std::vector<AttendanceDailyRowData>& AttendanceDailyInfoSystem::GetRewardDataList(std::string_view weekKey) {
  static const std::vector<AttendanceDailyRowData> None;
  if (weekKey.empty()) return None;
  return RowOf(EventSTO::GetInstance().AttendanceDailyInfoDic, weekKey,
               "[AttendanceDaily-Info] GetRewardDataList Fault Key: ");
}

int AttendanceDailyInfoSystem::GetAvailableDayCount(std::string_view weekKey) {
  const AttendanceDailyWeekInfoData* week = GetWeekInfo(weekKey);
  if (!week) return 0;
  const TimeSpan passed = GetDateTime::GetServerTime().Date() - week->Start_Date_UTC_Time.Date();
  return std::clamp(passed.Days() + 1, 1, DaysOfWeek);
}

std::string AttendanceDailyInfoSystem::GetPassShopKeyOrNull(std::string_view weekKey) {
  const AttendanceDailyWeekInfoData* week = GetWeekInfo(weekKey);
  return week ? week->Shop_Pass_Key : "";
}

ClaimTrack AttendanceDailyCheckSystem::Claims(std::string_view weekKey) {
  const std::string week(weekKey);
  const auto days = [week] {
    const int today = AttendanceDailyInfoSystem::GetAvailableDayCount(week);
    return ClaimStepsOf(AttendanceDailyInfoSystem::GetRewardDataList(week), [&](const AttendanceDailyRowData& row) {
      return ClaimStep(std::to_string(row.Day), today, row.Day, {row.Free_Pack_Key, row.Pass_Pack_Key});
    });
  };
  const auto claims = [week]() -> auto& {
    return Progress().ClaimDic[week];
  };
  using Row = AttendanceDailyClaimDayData;
  return {.GetSteps = days,
          .Columns = {{.Marks = ClaimMarks::Flag(claims, &Row::Day, &Row::IsFreeClaim)},
                      {.Marks = ClaimMarks::Flag(claims, &Row::Day, &Row::IsPassClaim),
                       .IsOpen = [week] { return HasPass(week); }}}};
}

bool AttendanceDailyCheckSystem::HasPass(std::string_view weekKey) {
  return std::ranges::count(Progress().PassPurchasedWeekList, weekKey) > 0;
}

void AttendanceDailyRecordSystem::OnInit() {
  for (const auto& [key, week] : EventSTO::GetInstance().AttendanceDailyWeekInfoDic) {
    if (!week.Shop_Pass_Key.empty()) PurchaseGoods::WhenBought(week.Shop_Pass_Key, &OnPassPurchased);
  }
}

void AttendanceDailyRecordSystem::OnPurchaseButton(std::string_view weekKey, const Action& whenBought) {
  const std::string shopKey = AttendanceDailyInfoSystem::GetPassShopKeyOrNull(weekKey);
  if (shopKey.empty() || AttendanceDailyCheckSystem::HasPass(weekKey)) return;
  PurchaseManager::GetInstance().OnPurchasePass(shopKey, whenBought, weekKey);
}

void AttendanceDailyRecordSystem::OnPassPurchased(std::string_view weekKey) {
  const auto& weeks = EventSTO::GetInstance().AttendanceDailyWeekInfoDic;
  std::vector<std::string> notOver;
  for (const auto& [key, week] : weeks) {
    if (GetDateTime::GetServerTime() <= week.End_Date_UTC_Time) notOver.push_back(key);
  }
  // The table may have them in any order.
  std::ranges::sort(notOver, {}, [&weeks](const std::string& key) { return weeks.at(key).Start_Date_UTC_Time; });
  const bool isSecond = AttendanceDailyCheckSystem::HasPass(weekKey);
  PurchaseGoods::AddPass(Progress().PassPurchasedWeekList, weekKey, notOver);
  if (IsOver(weekKey) && !isSecond) TakePaid(weekKey);  // the next week pays in its place
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

void AttendanceDailyRecordSystem::OnSendLeftBehind() {
  for (const std::string& week : Progress().PassPurchasedWeekList) {
    if (IsOver(week)) PostSendSystem::OnSendLeftBehind("Lang_Shop_Daily_Pass", TakePaid(week));
  }
}

}  // namespace Tovalen
