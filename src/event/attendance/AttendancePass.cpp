#include "event/attendance/AttendancePass.h"

#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/enums/ServerEnums.h"
#include "data/records/EventRecords.h"
#include "data/tables/ShopSTO.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"
#include "shop/PurchaseRecords.h"

namespace Tovalen {
namespace {

using Row = AttendancePassClaimRecordRowData;

constexpr int DaysShownWhenDone = 7;
enum Column : uint8_t { Free, Paid };

EventData& Record() {
  return GetData::PlayerEventData();
}

std::string CurrentKey() {
  return AttendancePassInfoSystem::GetCurrentAttendancePassShopKey();
}

int DaysOf(std::string_view shopKey) {
  const ObscuredInt* days = Record().AttendancePassDayDic.Find(shopKey);
  return days ? days->Get() : 0;
}

ClaimMarks Marks(const std::string& shopKey, bool Row::*flag) {
  const auto find = [shopKey](std::string_view day) {
    return std::ranges::find_if(Record().AttendancePassClaimList, [&](const Row& row) {
      return row.Day == ClaimMarks::NumberOf(day) && row.ShopPassKey == shopKey;
    });
  };
  return {.Has =
              [find, flag](std::string_view day) {
                const auto row = find(day);
                return row != Record().AttendancePassClaimList.end() && (*row).*flag;
              },
          .Add =
              [find, flag, shopKey](std::string_view day) {
                auto row = find(day);
                std::vector<Row>& rows = Record().AttendancePassClaimList;
                if (row == rows.end()) {
                  rows.push_back({.ShopPassKey = shopKey, .Day = ClaimMarks::NumberOf(day)});
                  row = std::prev(rows.end());
                }
                (*row).*flag = true;
              }};
}

void NoteIfDone(const std::string& shopKey) {
  std::string& doneOn = Record().AttendancePassFreeCompleteDateDic[shopKey];
  const std::string last = std::to_string(AttendancePassInfoSystem::GetMaxDay(shopKey));
  if (doneOn.empty() && Marks(shopKey, &Row::IsFreeClaim).Has(last)) doneOn = GetDateTime::GetServerToday();
}

// What follows once these steps were claimed. The operators hear of those that the pass has paid for.
bool AfterClaim(bool isClaimed, const std::string& shopKey, const std::vector<Claim::Due>& due) {
  if (!isClaimed) return false;
  for (const auto& [step, column] : due) {
    if (column == Paid) ServerEventLogSystem::OnAttendancePassLog(shopKey, ClaimMarks::NumberOf(step.Key));
  }
  NoteIfDone(shopKey);
  SaveLoadSaveRequestSystem::OnSetServerPlayerDataSaveRequest(ServerSaveType::CallSave);
  return true;
}

}  // namespace

std::string AttendancePassInfoSystem::GetCurrentAttendancePassShopKey() {
  std::string first;
  for (const auto& [key, pass] : ShopSTO::GetInstance().ShopAttendancePassInfoDic) {
    if (first.empty() || key < first) first = key;
  }
  return first;
}

int AttendancePassInfoSystem::GetMaxDay(std::string_view shopKey) {
  int most = 0;
  for (const AttendancePassRewardData& row : ShopSTO::GetInstance().AttendancePassRewardList) {
    if (row.Info_Key == shopKey) most = std::max(most, row.Day);
  }
  return most;
}

bool AttendancePassInfoSystem::IsSpecial(std::string_view day) {
  return std::ranges::any_of(
      ShopSTO::GetInstance().AttendancePassRewardList,
      [key = CurrentKey(), number = ClaimMarks::NumberOf(day)](const AttendancePassRewardData& row) {
        return row.Info_Key == key && row.Day == number && row.Effect_Light == EffectShowEnum::Show;
      });
}

ClaimTrack AttendancePassCheckSystem::Claims(std::string_view shopKey) {
  const std::string key(shopKey);
  const auto days = [key] {
    std::vector<ClaimStep> steps;
    const int reached = DaysOf(key);
    for (const AttendancePassRewardData& row : ShopSTO::GetInstance().AttendancePassRewardList) {
      if (row.Info_Key != key) continue;
      steps.push_back({std::to_string(row.Day),
                       static_cast<double>(reached),
                       static_cast<double>(row.Day),
                       {row.Reward_Item_Free_Pack_Key, row.Reward_Item_Paid_Pack_Key}});
    }
    return steps;
  };
  const auto isBought = [key] { return PurchaseCheckSystem::IsPurchased(key); };
  return {.GetSteps = days,
          .Columns = {{.Marks = Marks(key, &Row::IsFreeClaim)},
                      {.Marks = Marks(key, &Row::IsPaidClaim), .IsOpen = isBought}}};
}

bool AttendancePassCheckSystem::HasAnyClaimableReward() {
  return IsPlayEvent() && Claim::IsPossibleEvenOne(Claims(CurrentKey()));
}

bool AttendancePassCheckSystem::IsMainIconVisible() {
  if (!IsPlayEvent()) return false;
  const std::string* doneOn = Record().AttendancePassFreeCompleteDateDic.Find(CurrentKey());
  const std::optional<DateTime> done = doneOn ? DateTime::FromIso(*doneOn) : std::nullopt;
  return !done || GetDateTime::GetServerTime().Date() <= done->AddDays(DaysShownWhenDone) || HasAnyClaimableReward();
}

// The count ends with the pass.
void AttendancePassRecordSystem::OnSetNewDayAttendance() {
  const std::string key = CurrentKey(), today = GetDateTime::GetServerToday();
  if (key.empty() || today <= Record().AttendanceLastCheckDate) return;
  NoteIfDone(key);  // it may have become shorter
  if (DaysOf(key) >= AttendancePassInfoSystem::GetMaxDay(key)) return;
  ObscuredInt& days = Record().AttendancePassDayDic[key];
  days = days + 1;
  Record().AttendanceLastCheckDate = today;
}

bool AttendancePassRecordSystem::OnClaimDay(std::string_view day) {
  const std::string key = CurrentKey();
  const ClaimTrack claims = AttendancePassCheckSystem::Claims(key);
  bool isClaimed = false;
  std::vector<Claim::Due> due = Claim::GetDue(claims);
  std::erase_if(due, [day](const Claim::Due& one) { return one.Step.Key != day; });
  for (const Claim::Due& one : due) isClaimed |= Claim::Run(claims, day, one.Column);
  return AfterClaim(isClaimed, key, due);
}

bool AttendancePassRecordSystem::OnClaimAll() {
  const std::string key = CurrentKey();
  const ClaimTrack claims = AttendancePassCheckSystem::Claims(key);
  const std::vector<Claim::Due> due = Claim::GetDue(claims);
  return AfterClaim(Claim::RunAll(claims), key, due);
}

}  // namespace Tovalen
