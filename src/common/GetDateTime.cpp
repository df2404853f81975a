#include "common/GetDateTime.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/CampaignRecords.h"
#include "data/records/ContentRecords.h"
#include "engine/Number.h"

namespace Tovalen {
namespace {

constexpr std::string_view DayFormat = "yyyy-MM-dd";

// What is left until something, in whole units.
struct Remaining {
  explicit Remaining(double seconds) : Total(std::max<int64_t>(ToInt64(seconds), 0)) {}

  int64_t Total;  // seconds
  int64_t Days() const { return Total / 86400; }
  int64_t Hours() const { return Total / 3600 % 24; }
  int64_t Minutes() const { return Total / 60 % 60; }
  int64_t Seconds() const { return Total % 60; }
};

std::string TwoDigits(int64_t number) {
  return FormatNumber(number, "D2");
}

}  // namespace

// --- Now ---

DateTime GetDateTime::GetServerTime() {
  return GetDataRealTime.ServerDateTime;
}
bool GetDateTime::IsClockLost() {
  return GetServerTime() < DateTime::Of(2025, 1, 1);
}
int GetDateTime::GetServerTodayInt() {
  return GetServerTime().DayInt();
}
std::string GetDateTime::GetServerToday() {
  return GetServerTime().Format(DayFormat);
}
std::string GetDateTime::GetServerCaptureToday() {
  return GetDataRealTime.ServerDateTimeCapture.Format(DayFormat);
}
double GetDateTime::GetSecondsUntilNextMonth1Utc() {
  const DateTime now = GetServerTime();
  const DateTime nextMonth = DateTime::Of(now.Year(), now.Month(), 1).AddMonths(1);
  return std::max(CompareDateTime(now, nextMonth), 0.0);
}

std::string GetDateTime::GetUtcZeroTimeToLocalStr() {
  return GetServerTime().Date().ToLocal().Format("HH:mm");
}

DateTime GetDateTime::GetCampaignHistoryTime() {
  const CampaignPlayData& campaign = GetData::PlayerContentData().CampaignPlayUseData;
  if (campaign.CampaignHistoryDateTime.IsSet()) return campaign.CampaignHistoryDateTime;
  if (campaign.LastChargeDateTime.IsSet()) return campaign.LastChargeDateTime;
  return GetServerTime();
}

// --- Of a given time ---

std::string GetDateTime::Today(DateTime time) {
  return time.Format(DayFormat);
}
double GetDateTime::CompareDateTime(DateTime start, DateTime end) {
  return (end - start).TotalSeconds();
}
int GetDateTime::GetNextMondayDateInt(DateTime today) {
  return today.WeekStart().AddDays(7).DayInt();
}
DateTime GetDateTime::GetDateIntToDateTime(int day) {
  return DateTime::FromDayInt(day).value_or(DateTime());
}

// --- For people ---

std::string GetDateTime::GetMonthlyDungeonLocalOpenTimeText(DateTime utc) {
  return utc.ToLocal().Format("MM-dd HH:mm");
}
std::string GetDateTime::GetCountryMonthDayHour(DateTime utc) {
  return utc.IsSet() ? utc.ToLocal().Format("MM/dd HH:mm") : "";
}

// --- Reading texts ---

std::optional<DateTime> GetDateTime::TryParseUtcDateTimeStr(std::string_view text) {
  if (const auto parsed = DateTime::FromIso(text)) return parsed;
  std::string withColons(text);
  const size_t time = std::min(text.find(' '), text.size());
  std::replace(withColons.begin() + static_cast<std::ptrdiff_t>(time), withColons.end(), '.', ':');
  for (const std::string_view form :
       {"yyyy-M-d H:mm:ss", "yyyy-M-d H:mm", "yyyy-M-d", "M/d/yyyy H:mm:ss", "M/d/yyyy H:mm", "M/d/yyyy"}) {
    if (const auto parsed = DateTime::Parse(withColons, form)) return parsed;
  }
  return std::nullopt;
}

std::string GetDateTime::UTCStrToLocalStr(std::string_view text) {
  if (const auto time = TryParseUtcDateTimeStr(text)) return time->ToLocal().Format();
  CustomLog::ErrorStop("UTCStrToLocalStr Error : " + std::string(text));
  return DateTime().Format();
}

// --- How long something still takes ---

std::string GetDateTime::GetSecondsToDayH(double seconds) {
  const Remaining left(seconds);
  return GetWord::Key("Lang_Default_Date_Time_Remain_D_H", {left.Days(), left.Hours()});
}

std::string GetDateTime::GetSecondsToDayHmsOrHms(double seconds) {
  const Remaining left(seconds);
  const std::string h = TwoDigits(left.Hours()), m = TwoDigits(left.Minutes()), s = TwoDigits(left.Seconds());
  if (left.Days() < 1) return GetWord::Key("Lang_Default_Date_Time_H_M_S", {h, m, s});
  return GetWord::Key("Lang_Default_Date_Time_D_H_M", {left.Days(), h, m, s});
}

std::string GetDateTime::GetSecondsToDayHmOrHm(double seconds) {
  const Remaining left(seconds);
  const std::string h = TwoDigits(left.Hours()), m = TwoDigits(left.Minutes());
  if (left.Days() < 1) return GetWord::Key("Lang_Default_Date_Time_H_M", {h, m});
  return GetWord::Key("Lang_Default_Date_Time_D_H_M", {left.Days(), h, m});
}

std::string GetDateTime::GetSecondsToHms(double seconds) {
  const Remaining left(seconds);
  return TwoDigits(left.Total / 3600) + ":" + TwoDigits(left.Minutes()) + ":" + TwoDigits(left.Seconds());
}

std::string GetDateTime::GetSecondsToMs(double seconds) {
  const Remaining left(seconds);
  return TwoDigits(left.Total / 60) + ":" + TwoDigits(left.Seconds());
}

std::string GetDateTime::GetHMIBySeconds(double seconds) {
  return GetSecondsToHms(static_cast<double>(Remaining(seconds).Total % 86400));
}

std::string GetDateTime::GetMinuteAndSecondsBySeconds(double seconds) {
  return GetSecondsToMs(static_cast<double>(Remaining(seconds).Total % 3600));
}

}  // namespace Tovalen
