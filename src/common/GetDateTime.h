// The time of the game and how it is written. "Server" times are those of the server's clock, which every rule goes by;
// nothing here asks the device's own clock. Days and months as numbers are yyyyMMdd and yyyyMM, in UTC.
#pragma once

#include "engine/DateTime.h"

namespace Tovalen::GetDateTime {

// --- Now ---
DateTime GetServerTime();
// A device whose clock has lost its battery starts years ago. That passes, and nothing is put right by it.
bool IsClockLost();
int GetServerTodayInt();
std::string GetServerToday();  // yyyy-MM-dd, and so is the next
std::string GetServerCaptureToday();  // as the server last told it
double GetSecondsUntilNextMonth1Utc();
std::string GetUtcZeroTimeToLocalStr();  // 09:00: when a new day begins where the player lives
DateTime GetCampaignHistoryTime();  // up to when the campaign was reckoned

// --- Of a given time ---
std::string Today(DateTime time);  // yyyy-MM-dd
double CompareDateTime(DateTime start, DateTime end);  // seconds from the one to the other
int GetNextMondayDateInt(DateTime today);  // never today
DateTime GetDateIntToDateTime(int day);  // the smallest date when there is no such day

// --- For people, where the player lives ---
std::string GetMonthlyDungeonLocalOpenTimeText(DateTime utc);  // MM-dd HH:mm
std::string GetCountryMonthDayHour(DateTime utc);  // MM/dd HH:mm, or nothing for no date

// --- Reading texts; they are taken as UTC ---
std::optional<DateTime> TryParseUtcDateTimeStr(std::string_view text);  // also with dots within the time
std::string UTCStrToLocalStr(std::string_view text);

// --- How long something still takes; nothing is left of what is over ---
std::string GetSecondsToDayH(double seconds);  // in words: days and hours
std::string GetSecondsToDayHmsOrHms(double seconds);  // within the last day hours, minutes and seconds
std::string GetSecondsToDayHmOrHm(double seconds);  // within the last day hours and minutes
std::string GetSecondsToHms(double seconds);  // 25:01:01
std::string GetSecondsToMs(double seconds);  // 62:05
std::string GetHMIBySeconds(double seconds);  // 01:01:01, without the days
std::string GetMinuteAndSecondsBySeconds(double seconds);  // 02:05, without the hours

}  // namespace Tovalen::GetDateTime
