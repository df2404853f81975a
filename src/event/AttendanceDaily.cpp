#include "event/AttendanceDaily.h"

#include "common/CustomLog.h"
#include "common/GetDateTime.h"
#include "common/RowOf.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "save/ClientSave.h"

namespace Tovalen {

namespace {

constexpr int DaysOfWeek = 7;

AttendanceDailyPlayData& Progress() {
  return GetData::PlayerEventData().AttendanceDailyPlayData;
}

auto IsOfDay(int day) {
  return [day](const AttendanceDailyClaimDayData& claim) { return claim.Day == day; };
}

}  // namespace

bool AttendanceDailyInfoSystem::IsEventPlaying() {
  return EventCheckSystem::IsPlayingEvent(EventEnum::Attendance_Daily);
}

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

bool AttendanceDailyCheckSystem::HasAnyClaimableReward(std::string_view weekKey) {
  const int days = AttendanceDailyInfoSystem::GetAvailableDayCount(weekKey);
  for (int day = 1; day <= days; ++day) {
    if (IsClaimableFreeReward(weekKey, day) || IsClaimablePassReward(weekKey, day)) return true;
  }
  return false;
}

bool AttendanceDailyCheckSystem::IsClaimableFreeReward(std::string_view weekKey, int day) {
  return day <= AttendanceDailyInfoSystem::GetAvailableDayCount(weekKey) && !IsFreeClaimed(weekKey, day);
}

bool AttendanceDailyCheckSystem::IsClaimablePassReward(std::string_view weekKey, int day) {
  return day <= AttendanceDailyInfoSystem::GetAvailableDayCount(weekKey) && HasPass(weekKey) &&
         !IsPassClaimed(weekKey, day);
}

bool AttendanceDailyCheckSystem::IsFreeClaimed(std::string_view weekKey, int day) {
  const AttendanceDailyClaimDayData* claim = AttendanceDailyRecordSystem::GetClaimDayDataOrNull(weekKey, day);
  return claim && claim->IsFreeClaim;
}

bool AttendanceDailyCheckSystem::IsPassClaimed(std::string_view weekKey, int day) {
  const AttendanceDailyClaimDayData* claim = AttendanceDailyRecordSystem::GetClaimDayDataOrNull(weekKey, day);
  return claim && claim->IsPassClaim;
}

bool AttendanceDailyCheckSystem::HasPass(std::string_view weekKey) {
  return std::ranges::count(Progress().PassPurchasedWeekList, weekKey) > 0;
}

const AttendanceDailyClaimDayData* AttendanceDailyRecordSystem::GetClaimDayDataOrNull(std::string_view weekKey,
                                                                                      int day) {
  const auto* claims = std::as_const(Progress().ClaimDic).Find(weekKey);
  if (!claims) return nullptr;
  const auto claim = std::ranges::find_if(*claims, IsOfDay(day));
  return claim == claims->end() ? nullptr : &*claim;
}

void AttendanceDailyRecordSystem::OnClaimAll(std::string_view weekKey) {
  if (!AttendanceDailyCheckSystem::HasAnyClaimableReward(weekKey)) return;
  struct Claim {
    int Day;
    bool IsFree, IsPass;
  };
  std::vector<Claim> claims;
  std::vector<std::string> packs;
  for (const AttendanceDailyRowData& row : AttendanceDailyInfoSystem::GetRewardDataList(weekKey)) {
    const Claim claim{row.Day, AttendanceDailyCheckSystem::IsClaimableFreeReward(weekKey, row.Day),
                      AttendanceDailyCheckSystem::IsClaimablePassReward(weekKey, row.Day)};
    if (claim.IsFree) packs.push_back(row.Free_Pack_Key);
    if (claim.IsPass) packs.push_back(row.Pass_Pack_Key);
    claims.push_back(claim);
  }
  ItemTransaction{.Gains = ItemPackSystem::GetItemPackList(packs),
                  .Toast = GainToast::Popup,
                  .Change =
                      [&] {
                        for (const Claim& claim : claims)
                          OnSetClaimRecord(weekKey, claim.Day, claim.IsFree, claim.IsPass);
                      }}
      .Run();
}

void AttendanceDailyRecordSystem::OnSetClaimRecord(std::string_view weekKey, int day, bool isFreeClaim,
                                                   bool isPassClaim) {
  if (!isFreeClaim && !isPassClaim) return;
  std::vector<AttendanceDailyClaimDayData>& claims = Progress().ClaimDic[weekKey];
  auto claim = std::ranges::find_if(claims, IsOfDay(day));
  if (claim == claims.end()) {
    claims.emplace_back().Day = day;
    claim = std::prev(claims.end());
  }
  claim->IsFreeClaim |= isFreeClaim;
  claim->IsPassClaim |= isPassClaim;
}

void AttendanceDailyRecordSystem::OnPassPurchased(std::string_view weekKey) {
  if (weekKey.empty() || AttendanceDailyCheckSystem::HasPass(weekKey)) return;
  Progress().PassPurchasedWeekList.emplace_back(weekKey);
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

}  // namespace Tovalen
