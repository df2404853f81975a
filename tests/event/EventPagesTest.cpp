#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/records/EventRecords.h"
#include "event/EventSchedule.h"
#include "event/EventSeason.h"
#include "event/attendance/AttendanceHoliday.h"
#include "event/ui/AttendanceHolidayUI.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "start/EventStart.h"

namespace Tovalen {
namespace {

// Three holidays: the second follows the first at once, the third has no tab. And gifts of one week.
std::string Events() {
  std::string week;
  for (const char day : {'1', '2', '3', '4', '5', '6', '7'}) {
    week += std::string(day == '1' ? "" : ", ") + R"({"Week_Key": "Week", "Day": )" + day +
            R"(, "Free_Pack_Key": "Pack_Honor_Common", "Pass_Pack_Key": "Pack_Honor_Common"})";
  }
  return R"({
  "InfoDic": {
    "First": {"Event_Type": "Attendance_Holiday", "Name_Language_Key": "Lang_Event_Starlight", "Tab_Name_Language_Key": "Lang_Default_UI_Close",
              "Start_Date_UTC_Time": "2026-03-01", "End_Date_UTC_Time": "2026-03-03 23:59:59",
              "Is_Show_Inventory": true, "Tab_Sort_No": 10, "Tab_Icon_Address": "Menu_Seven_Days"},
    "Second": {"Event_Type": "Attendance_Holiday", "Name_Language_Key": "Lang_Event_Starlight",
               "Start_Date_UTC_Time": "2026-03-04", "End_Date_UTC_Time": "2026-03-05 23:59:59",
               "Is_Show_Inventory": true, "Tab_Sort_No": 10, "Tab_Icon_Address": "Menu_Seven_Days"},
    "Third": {"Event_Type": "Attendance_Holiday", "Name_Language_Key": "Lang_Event_Starlight",
              "Start_Date_UTC_Time": "2026-04-01", "End_Date_UTC_Time": "2026-04-09"},
    "Weekly": {"Event_Type": "Attendance_Daily", "Name_Language_Key": "Lang_Attendance_Daily_UI_Title",
               "Start_Date_UTC_Time": "2026-03-01", "End_Date_UTC_Time": "2026-03-08 23:59:59",
               "Is_Show_Inventory": true, "Tab_Sort_No": 20, "Tab_Icon_Address": "Menu_Attendance"},
    "No page": {"Event_Type": "Rotation_Attendance", "Name_Language_Key": "Lang_Event_Starlight",
                "Start_Date_UTC_Time": "2026-03-01", "End_Date_UTC_Time": "2026-03-08", "Is_Show_Inventory": true},
    "Oasis 1": {"Event_Type": "Roulette", "Name_Language_Key": "Lang_Event_Starlight",
                "Start_Date_UTC_Time": "2026-03-01", "End_Date_UTC_Time": "2026-03-03"},
    "Oasis 2": {"Event_Type": "Roulette", "Name_Language_Key": "Lang_Event_Starlight",
                "Start_Date_UTC_Time": "2026-03-06", "End_Date_UTC_Time": "2026-03-08"}},
  "AttendanceHolidayList": [{"Day": 1, "Reward_Item_Pack_Key": "Pack_Honor_Common"},
                            {"Day": 2, "Reward_Item_Pack_Key": "Pack_Honor_Common"},
                            {"Day": 3, "Reward_Item_Pack_Key": "Pack_Honor_Common"}],
  "AttendanceDailyWeekInfoDic": {"Week": {"Start_Date_UTC_Time": "2026-03-02", "End_Date_UTC_Time": "2026-03-08 23:59:59"}},
  "AttendanceDailyList": [)" +
         week + "]}";
}

void GoTo(int month, int day, int hour = 12) {
  GetDataRealTime.ServerDateTime = DateTime::Of(2026, month, day, hour);
}

class EventScheduleTest : public PlayerFixture {
 protected:
  EventScheduleTest() { tables.Write("EventSTO.json", Events()); }
};

TEST_F(EventScheduleTest, OfEachKindTheOneThatRunsCounts) {
  struct Case {
    int Month, Day;
    std::string Row, Running;
  };
  for (const Case& c : {Case{2, 1, "First", ""},
                        {3, 2, "First", "First"},
                        {3, 4, "Second", "Second"},
                        {3, 20, "First", ""},
                        {4, 2, "Third", "Third"}}) {
    GoTo(c.Month, c.Day);
    EXPECT_EQ(EventInfoSystem::GetEventInfoPair(EventEnum::Attendance_Holiday).first, c.Row) << c.Day;
    EXPECT_EQ(EventInfoSystem::GetPlayEventKeyOrNull(EventEnum::Attendance_Holiday), c.Running) << c.Day;
  }
}

TEST_F(EventScheduleTest, WhatRunsAndWhatComesIsToldButNotWhatIsAlwaysThere) {
  tables.Write("EventSTO.json", R"({"InfoDic": {
    "Later": {"Event_Type": "Bingo", "Name_Language_Key": "Lang_Event_Sheep",
              "Start_Date_UTC_Time": "2026-03-10", "End_Date_UTC_Time": "2026-03-20"},
    "Now": {"Event_Type": "Arena", "Name_Language_Key": "Lang_Event_Sheep",
            "Start_Date_UTC_Time": "2026-02-01", "End_Date_UTC_Time": "2026-03-03"},
    "Off": {"Event_Type": "None", "Name_Language_Key": "Lang_Event_Sheep",
            "Start_Date_UTC_Time": "2026-03-01", "End_Date_UTC_Time": "2026-03-03"},
    "Half a year": {"Event_Type": "Exchange", "Name_Language_Key": "Lang_Event_Sheep",
                    "Start_Date_UTC_Time": "2026-01-31", "End_Date_UTC_Time": "2026-07-31"},
    "For ever": {"Event_Type": "Exchange", "Name_Language_Key": "Lang_Event_Sheep",
                 "Start_Date_UTC_Time": "2026-08-01", "End_Date_UTC_Time": "2027-02-01 00:00:01"}}})");
  const auto keysAt = [](int month, int day, int hour) {
    GoTo(month, day, hour);
    std::string keys;
    for (const auto& [key, event] : EventInfoSystem::GetUnfinishedEventList()) keys += key + ", ";
    return keys;
  };
  EXPECT_EQ(keysAt(3, 2, 12), "Half a year, Now, Later, ");
  EXPECT_EQ(keysAt(3, 3, 0), "Half a year, Later, ");
}

TEST_F(EventScheduleTest, ARecordIsSettledAndBeginsAnewWithTheNextSeason) {
  RoulettePlayData record{.BonusPoint = 7};
  std::string settled;
  const EventSeason season(
      {.Event = EventEnum::Roulette,
       .Key = [&]() -> std::string& { return record.SavedEventKey; },
       .Record = {.BeginAnew = [&] { record = {}; }},
       .Settle = [&](const std::string& key) { settled += key + ":" + std::to_string(record.BonusPoint) + " "; }});
  GoTo(2, 1);
  EXPECT_FALSE(season.Bind());
  GoTo(3, 2);
  EventSeason::BindAll();
  EXPECT_EQ(record.SavedEventKey, "Oasis 1");
  EXPECT_EQ(record.BonusPoint, 7);  // it was for no season yet
  GoTo(3, 5);
  EXPECT_FALSE(season.Bind());
  EXPECT_EQ(record.BonusPoint, 7);  // its letters may still need it
  GoTo(3, 7);
  EventStartSystem::OnNewDayEvent();
  EXPECT_TRUE(season.Bind());
  EXPECT_EQ(record.SavedEventKey, "Oasis 2");
  EXPECT_EQ(record.BonusPoint, 0);
  EXPECT_EQ(settled, "Oasis 1:7 Oasis 1:7 ");
}

class EventPagesTest : public GameFixture {
 protected:
  EventPagesTest() {
    tables.Write("EventSTO.json", Events());
    Start();
    StartPlaying();
    GoTo(3, 2);
    Run(1.2);
  }
  static int64_t Diamonds() { return ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"); }

  OwnTables tables;
};

TEST_F(EventPagesTest, TheWindowFollowsTheClock) {
  TapOn("MainIconUI/Event_Inventory/Button_Go");
  EXPECT_TRUE(IsShown("AttendanceHolidayUI"));
  EXPECT_FALSE(IsShown("EventInventoryUI/No page"));
  EXPECT_EQ(TextAt("EventInventoryUI/First/Set_Name"), "Close");  // the short one
  EXPECT_TRUE(IsShown("EventInventoryUI/First/Get_Dot"));
  const int64_t before = Diamonds();
  TapOn("AttendanceHolidayUI/Day_Button");
  Run(1.2);
  EXPECT_EQ(Diamonds() - before, InPack("Pack_Honor_Common"));
  EXPECT_FALSE(IsShown("EventInventoryUI/First/Get_Dot"));
  GoTo(3, 3);
  Run(1.2);
  EXPECT_TRUE(IsShown("EventInventoryUI/First/Get_Dot"));

  GoTo(3, 4);  // the next holiday, in the same window
  Run(1.2);
  EXPECT_FALSE(IsShown("EventInventoryUI/First"));
  EXPECT_TRUE(IsShown("AttendanceHolidayUI"));
  EXPECT_TRUE(IsShown("EventInventoryUI/Second/Get_Dot"));
  EXPECT_EQ(AttendanceHolidayDays.GetSteps().size(), 2);  // it lasts for two of the three days

  GoTo(3, 6);  // over, without another
  Run(1.2);
  EXPECT_FALSE(IsShown("AttendanceHolidayUI"));
  TapOn("AttendanceDailyUI/Button_Close");
  Run(0.1);
  EXPECT_FALSE(IsShown("AttendanceDailyUI") || IsShown("EventInventoryUI"));
  TapOn("MainIconUI/Event_Inventory/Button_Go");
  EXPECT_TRUE(IsShown("AttendanceDailyUI"));
  GoTo(3, 9);
  Run(1.2);
  EXPECT_FALSE(IsShown("AttendanceDailyUI") || IsShown("EventInventoryUI"));
}

TEST_F(EventPagesTest, WhoLooksAtAnEventHearsThatItIsOver) {
  TapOn("MainIconUI/Event_Inventory/Button_Go");
  Run(0.5);  // so the window looks at the clock before the page does
  TapOn("EventInventoryUI/Weekly/Tab_Button");
  GoTo(3, 9);
  Run(1.2);
  EXPECT_FALSE(IsShown("AttendanceDailyUI") || IsShown("EventInventoryUI"));
  EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), GetWord::Key("Lang_Default_Alert_Event_End"));
}

TEST_F(EventPagesTest, AnEventWithoutATabStandsAlone) {
  GoTo(4, 2);
  AttendanceHolidayUIMgr->OnOpenUI();
  Run(1.2);
  EXPECT_TRUE(IsShown("AttendanceHolidayUI"));
  EXPECT_FALSE(IsShown("EventInventoryUI"));
  TapOn("AttendanceHolidayUI/Button_Close");
  EXPECT_FALSE(IsShown("AttendanceHolidayUI"));
  AttendanceHolidayUIMgr->OnOpenUI();
  GoTo(4, 10);
  Run(1.2);
  EXPECT_FALSE(IsShown("AttendanceHolidayUI"));
  AttendanceHolidayUIMgr->OnOpenUI();  // tells that there is none
  EXPECT_FALSE(IsShown("AttendanceHolidayUI"));
}

}  // namespace
}  // namespace Tovalen
