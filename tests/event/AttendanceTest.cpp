#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/records/TitleRecords.h"
#include "event/EventSchedule.h"
#include "event/attendance/AttendanceDaily.h"
#include "event/attendance/AttendanceHoliday.h"
#include "event/attendance/AttendanceLoginDay.h"
#include "event/attendance/AttendancePass.h"
#include "event/attendance/AttendanceSevenDay.h"
#include "event/attendance/RotationAttendance.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "shop/PurchaseRecords.h"
#include "start/EventStart.h"
#include "start/NotedDates.h"

namespace Tovalen {
namespace {

// A winter in which every kind of attendance runs.
class AttendanceTest : public GameFixture {
 protected:
  AttendanceTest() {
    Now = InSeason;
    Start();
    StartPlaying();
    GoTo(DateTime::Of(2027, 12, 31, 23));
    EventStartSystem::OnStartEvent();
  }

  static void GoTo(DateTime now) { GetDataRealTime.ServerDateTime = now; }
  static std::vector<PostboxPostRowData> LettersOfPasses() {
    std::vector<PostboxPostRowData> letters = GetData::PlayerTitleData().LocalPostboxUseList;
    std::erase_if(letters, [](const auto& letter) { return !letter.Titles.starts_with("Pass of the week"); });
    return letters;
  }
  static int64_t Diamonds() { return ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"); }
};

TEST_F(AttendanceTest, EventsRunWithinTheirTimes) {
  const std::string holiday = "Event_Starlight_2028";
  EXPECT_EQ(EventInfoSystem::GetPlayEventKeyOrNull(EventEnum::Attendance_Holiday), holiday);
  EXPECT_EQ(EventInfoSystem::GetPlayingInventoryEventList().front().first, holiday);
  EXPECT_FALSE(EventInfoSystem::IsValidInventoryEventKey("Event_Rotation_Attendance"));  // it has no tab
  GoTo(DateTime::Of(2028, 1, 24, 23, 59, 59));
  EXPECT_TRUE(EventCheckSystem::IsPlayingEvent(EventEnum::Attendance_Holiday));
  GoTo(DateTime::Of(2028, 1, 25));
  EXPECT_NE(EventInfoSystem::GetPlayEventKeyOrNull(EventEnum::Attendance_Holiday), holiday);
  EXPECT_FALSE(EventInfoSystem::IsValidInventoryEventKey(holiday));
}

TEST_F(AttendanceTest, AWeekPaysEveryDayOnce) {
  GoTo(DateTime::Of(2027, 12, 30));
  const std::string week = AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull();
  EXPECT_EQ(AttendanceDailyInfoSystem::GetAvailableDayCount(week), 4);  // Thursday
  const int64_t before = Diamonds();
  AttendanceDailyRecordSystem::OnClaimAll(week);
  AttendanceDailyRecordSystem::OnClaimAll(week);
  const int64_t free = InPack("Pack_Week_Day_1") + InPack("Pack_Week_Day_4");
  EXPECT_EQ(Diamonds() - before, free);
  EXPECT_FALSE(AttendanceDailyCheckSystem::HasAnyClaimableReward(week));

  AttendanceDailyRecordSystem::OnPassPurchased(week);
  AttendanceDailyRecordSystem::OnClaimAll(week);  // the days before it, too
  EXPECT_EQ(Diamonds() - before, free + InPack("Pack_Week_Pass_Day_1") + InPack("Pack_Week_Pass_Day_4"));
  GoTo(DateTime::Of(2028, 1, 4));
  EXPECT_TRUE(AttendanceDailyCheckSystem::HasAnyClaimableReward(AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull()));
}

TEST_F(AttendanceTest, WhatAPassOfTheWeekHasPaidForComesByLetter) {
  const std::string week = AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull();
  AttendanceDailyRecordSystem::OnPassPurchased(week);
  GoTo(DateTime::Of(2028, 1, 2));
  EventStartSystem::OnNewDayEvent();
  EXPECT_TRUE(LettersOfPasses().empty());  // its last day
  GoTo(DateTime::Of(2028, 1, 3));
  AttendanceDailyRecordSystem::OnPassPurchased(week);  // a second order, paid late, takes nothing from the first
  EventStartSystem::OnNewDayEvent();
  EventStartSystem::OnNewDayEvent();
  ASSERT_EQ(LettersOfPasses().size(), 1);
  int64_t paid = 0;
  for (const char* day : {"1", "4", "7"}) paid += InPack("Pack_Week_Pass_Day_" + std::string(day));
  const std::vector<ItemInventoryData> gifts = LettersOfPasses()[0].ItemRewardList;
  EXPECT_EQ(std::ranges::find(gifts, "Item_Diamond", &ItemInventoryData::ItemKey)->Amount, paid);
}

// Paid on Sunday night, or by an order that lost its week.
TEST_F(AttendanceTest, APassOfTheWeekThatComesTooLateCountsForTheNext) {
  GoTo(DateTime::Of(2026, 4, 5));  // the table has later years before this one
  const std::string week = AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull();
  GoTo(DateTime::Of(2026, 4, 7));
  AttendanceDailyRecordSystem::OnPassPurchased(week);
  EXPECT_TRUE(AttendanceDailyCheckSystem::HasPass(week));
  EXPECT_TRUE(AttendanceDailyCheckSystem::HasPass("Week_2026_15"));
  EventStartSystem::OnNewDayEvent();
  EXPECT_TRUE(LettersOfPasses().empty());  // not for both
  EXPECT_FALSE(AttendanceDailyCheckSystem::HasPass("Week_2026_16"));
  AttendanceDailyRecordSystem::OnPassPurchased("");
  EXPECT_TRUE(AttendanceDailyCheckSystem::HasPass("Week_2026_16"));
}

TEST_F(AttendanceTest, APassOfDaysCountsThoseThatArePlayed) {
  using Check = AttendancePassCheckSystem;
  using Record = AttendancePassRecordSystem;
  const std::string pass = AttendancePassInfoSystem::GetCurrentAttendancePassShopKey();
  const auto due = [&] { return Claim::GetDue(Check::Claims(pass)).size(); };
  size_t reached = due();
  for (const int day : {5, 5, 4, 9}) {  // twice on one day, by a clock that was set back, after days without play
    GoTo(DateTime::Of(2028, 1, day));
    Record::OnSetNewDayAttendance();
  }
  EXPECT_EQ(due(), reached += 2);
  EXPECT_TRUE(Record::OnClaimAll());
  PurchaseDataInfoSystem::SetAddPurchaseRecord(pass);
  EXPECT_EQ(due(), reached);
  EXPECT_TRUE(Record::OnClaimDay("1"));
  EXPECT_EQ(due(), reached - 1);

  for (int day = 10; day < 40; ++day) {
    GoTo(DateTime::Of(2028, 1, 1).AddDays(day));
    Record::OnSetNewDayAttendance();
  }
  EXPECT_TRUE(Record::OnClaimAll());
  GoTo(DateTime::Of(2028, 2, 16, 23));
  EXPECT_TRUE(Check::IsMainIconVisible());
  GoTo(DateTime::Of(2028, 2, 17));
  EXPECT_FALSE(Check::IsMainIconVisible());
}

TEST_F(AttendanceTest, AHolidayCountsFromThePlayersFirstDay) {
  EXPECT_EQ(Claim::GetDue(AttendanceHolidayDays).size(), 1u);
  UIManager::GetInstance().Open("AttendanceHolidayUI");
  Run(1);
  DoubleTapOn("AttendanceHolidayUI/HolidayDay[0]/Day_Button");
  EXPECT_FALSE(IsShown("ItemUseInfoPopupUI")) << "tells of the gift that was just claimed";
  EXPECT_FALSE(Claim::RunAll(AttendanceHolidayDays));
  GoTo(DateTime::Of(2028, 1, 3, 1));
  EXPECT_EQ(Claim::GetDue(AttendanceHolidayDays).size(), 3u);
  GoTo(DateTime::Of(2028, 1, 20));
  EXPECT_EQ(Claim::GetDue(AttendanceHolidayDays).size(), 11u);  // also after its last day
  EXPECT_TRUE(Claim::RunAll(AttendanceHolidayDays));
  GoTo(DateTime::Of(2028, 1, 5));  // a clock that was set back
  NotedDates::OnNewDay();
  EXPECT_TRUE(AttendanceHolidayCheckSystem::IsEventAllClear());
  GetData::PlayerEventData().AttendanceHolidayProgressList.front().FirstLoginDateInt = 0;  // it can't be read
  EventStartSystem::OnNewDayEvent();
  EXPECT_TRUE(AttendanceHolidayCheckSystem::IsEventAllClear());
}

TEST_F(AttendanceTest, TheCalendarMovesOnlyWhenItIsClaimed) {
  EXPECT_TRUE(RotationAttendanceClaimSystem::OnGetTodayRewardClaimProgress());
  EXPECT_FALSE(RotationAttendanceCheckSystem::IsPossibleClaimTodayReward());
  GoTo(DateTime::Of(2027, 12, 30));  // a clock that was set back
  EXPECT_FALSE(RotationAttendanceCheckSystem::IsPossibleClaimTodayReward());
  for (int day = 2; day <= 28; ++day) {
    GoTo(DateTime::Of(2028, 1, 1).AddDays(day * 3));
    ASSERT_TRUE(RotationAttendanceCheckSystem::IsPossibleClaimTodayReward());
    ASSERT_TRUE(RotationAttendanceClaimSystem::OnGetTodayRewardClaimProgress());
    ASSERT_EQ(RotationAttendanceClaimSystem::GetLastClaimDay(), day);
  }
  EXPECT_FALSE(RotationAttendanceClaimSystem::OnGetTodayRewardClaimProgress());
  GoTo(GetDataRealTime.ServerDateTime.AddDays(1));
  RotationAttendanceNewDaySystem::OnCheckNewDay();
  EXPECT_TRUE(RotationAttendanceClaimSystem::OnGetTodayRewardClaimProgress());
  EXPECT_EQ(RotationAttendanceClaimSystem::GetLastClaimDay(), 1);
}

// Whoever leaves one open over night.
TEST_F(AttendanceTest, AnOpenCalendarHasTheGiftOfTheNewDay) {
  struct Case {
    std::string_view Screen;
    std::string Claim;
    ClaimTrack Days;
  };
  GetData::PlayerEventData().RotationAttendanceLastClaimDay = 27;  // it begins anew with the second gift
  for (const Case& c : {Case{"RotationAttendanceUI", "Accept_Button", RotationAttendanceDays},
                        Case{"AttendanceSevenDayUI", "Accept_Button", AttendanceSevenDays},
                        Case{"AttendanceLoginDayUI", "Button_Claim", AttendanceLoginDays}}) {
    GoTo(DateTime::Of(2028, 7, 1, 23));
    GetData::PlayerEventData().AttendanceLoginDayPlayData.StartTodayInt = 20280701;
    ASSERT_TRUE(Claim::RunAll(c.Days));
    UIManager::GetInstance().Open(c.Screen);
    Run(2);
    ASSERT_FALSE(Claim::IsPossibleEvenOne(c.Days));
    GoTo(DateTime::Of(2028, 7, 2));
    Run(2);
    TapOn(std::string(c.Screen) + "/" + c.Claim);
    EXPECT_FALSE(Claim::IsPossibleEvenOne(c.Days)) << c.Screen;
    UIManager::GetInstance().AndroidBackButtonCloseSys->OnCloseAll();
  }
  EXPECT_EQ(RotationAttendanceClaimSystem::GetLastClaimDay(), 1);
}

TEST_F(AttendanceTest, ATouchClaimsTheGiftOfTodayAndTellsOfAnyOther) {
  struct Case {
    std::string Screen, Today, Tomorrow;
    ClaimTrack Days;
  };
  GoTo(DateTime::Of(2028, 7, 1));  // a Saturday
  GetData::PlayerEventData().AttendanceLoginDayPlayData.StartTodayInt = 20280701;
  const std::string row = "AttendanceLoginDaySlotUI", cell = "AttendanceItemSlotUI", card = "AttendanceDailyDaySlotUI";
  for (const Case& c :
       {Case{"RotationAttendanceUI", cell + "[0]/Day_Button", cell + "[1]/Day_Button", RotationAttendanceDays},
        Case{"AttendanceSevenDayUI", "Slot_Day_1/Day_Button", "Slot_Day_2/Day_Button", AttendanceSevenDays},
        Case{"AttendanceLoginDayUI", row + "[0]/Day_Button", row + "[1]/Item_Button", AttendanceLoginDays},
        Case{"AttendanceDailyUI", card + "[5]/Day_Button", card + "[6]/Day_Button",
             AttendanceDailyCheckSystem::Claims(AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull())}}) {
    UIManager::GetInstance().Open(c.Screen);
    Run(1);
    TapOn(c.Screen + "/" + c.Tomorrow);
    EXPECT_TRUE(IsShown("ItemUseInfoPopupUI")) << c.Screen;
    UIManager::GetInstance().AndroidBackButtonCloseSys->OnUseStack();
    Run(1);
    EXPECT_TRUE(Claim::IsPossibleEvenOne(c.Days)) << c.Screen;
    TapOn(c.Screen + "/" + c.Today);
    EXPECT_FALSE(Claim::IsPossibleEvenOne(c.Days)) << c.Screen;
    UIManager::GetInstance().AndroidBackButtonCloseSys->OnCloseAll();
  }
}

TEST_F(AttendanceTest, FirstDaysWaitAndASeasonPaysOneADay) {
  GoTo(DateTime::Of(2027, 3, 3));  // two days after the first start
  EXPECT_TRUE(AttendanceLoginDayRecordSystem::OnClaimProcess());
  EXPECT_FALSE(AttendanceLoginDayRecordSystem::OnClaimProcess());
  GoTo(DateTime::Of(2028, 6, 1));
  EXPECT_TRUE(AttendanceLoginDayRecordSystem::OnClaimProcess());
  EXPECT_FALSE(AttendanceLoginDayCheckSystem::IsShown());

  int days = 0;
  for (GoTo(DateTime::Of(2028, 7, 1)); days < 9; GoTo(GetDataRealTime.ServerDateTime.AddDays(2))) {
    if (!EventAttendanceSevenDaySystem::OnTodayClaim()) break;
    EXPECT_FALSE(EventAttendanceSevenDaySystem::OnTodayClaim());
    ++days;
  }
  EXPECT_EQ(days, 7);
  EXPECT_TRUE(EventAttendanceSevenDaySystem::IsAllClearClaim());
}

}  // namespace
}  // namespace Tovalen
