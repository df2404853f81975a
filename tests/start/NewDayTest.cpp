#include "GameFixture.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "engine/loop/DeviceClock.h"
#include "engine/scene/Scenes.h"
#include "quest/Quests.h"
#include "services/local/LocalServices.h"
#include "shop/MonthlyCards.h"
#include "start/NewDay.h"

namespace Tovalen {
namespace {

// The first day is Monday, 2 March 2026; play begins at nine.
class NewDayTest : public GameFixture {
 protected:
  NewDayTest() {
    Start();
    StartPlaying();
  }

  // The player comes back after so long by the clock, and the next minute passes.
  void ComeBackAfter(TimeSpan time) {
    Scenes::Get().TellPause(true);
    DeviceClock::Get().Shift(time);
    Scenes::Get().TellPause(false);
    Run(0.2);
    TimerNewDayCheckSystem::OnCheckNewDay();
    Run(0.2);
  }

  // The days that were begun, and those of them that the event log tells of.
  std::string Days() {
    std::string all;
    for (const std::string& day : GetData::PlayerTitleData().NewDayList) all += day.substr(8) + " ";
    return all + "| " +
           Online()
               .Data
               .Text("SELECT group_concat(body ->> 'NewDay') FROM event WHERE body ->> 'SubType' = 'Date_Change'", {})
               .value_or("");
  }
};

TEST_F(NewDayTest, BeginsAtMidnightWhilePlaying) {
  const std::string card = "Shop_Monthly_Moonlight";
  PlayerData& player = GetData::Player();
  player.PlayerPurchaseUseData.DailyShopAdPlayList.resize(1);
  player.PlayerPurchaseUseData.DailyMonsterKillPassCount = 1'000'000;
  player.ContentPlayUseData.PartnerGachaDailyPlayCountList.resize(1);
  player.ContentPlayUseData.MissionQuestDailyResetCount = 3;
  PurchaseMonthlyRecordSystem::OnPurchase(card);
  const size_t quests = player.QuestUseData.SevenDayQuestPlayDic.size();
  player.QuestUseData.WeeklyQuestNextResetDate = 20260309;
  player.QuestUseData.WeeklyQuestDic["W"].IsClaim = true;
  ComeBackAfter(TimeSpan::FromHours(14.98));
  EXPECT_EQ(Days(), "02 | ");
  Run(130);  // midnight is a minute away
  EXPECT_EQ(Days(), "02 03 | 20260303");
  EXPECT_EQ(player.PlayDays, 2);
  EXPECT_EQ(Claim::StepOf(WeeklyQuests.Claims, "Quest_Weekly_Play_Day").Count, 2);
  EXPECT_TRUE(player.PlayerPurchaseUseData.DailyShopAdPlayList.empty());
  EXPECT_TRUE(player.ContentPlayUseData.PartnerGachaDailyPlayCountList.empty());
  EXPECT_EQ(player.ContentPlayUseData.MissionQuestDailyResetCount, 0);
  EXPECT_EQ(PurchaseMonthlyRecordSystem::GetRemainDay(card), 28);
  EXPECT_GT(player.QuestUseData.SevenDayQuestPlayDic.size(), quests);
  EXPECT_GE(player.PlayerPurchaseUseData.DailyMonsterKillPassCount, 1'000'000);  // until Monday
  EXPECT_TRUE(player.QuestUseData.WeeklyQuestDic["W"].IsClaim);

  ComeBackAfter(TimeSpan::FromDays(6));
  EXPECT_EQ(Days(), "02 03 09 | 20260303,20260309");
  EXPECT_FALSE(player.QuestUseData.WeeklyQuestDic["W"].IsClaim);
  EXPECT_EQ(player.QuestUseData.WeeklyQuestNextResetDate, 20260316);
  EXPECT_LT(player.PlayerPurchaseUseData.DailyMonsterKillPassCount, 1000);
}

TEST_F(NewDayTest, BeginsWhenThePlayerComesBack) {
  Restart();
  StartPlaying();
  Run(1);
  EXPECT_EQ(Days(), "02 | ");
  Restart();
  DeviceClock::Get().Shift(TimeSpan::FromDays(2));
  StartPlaying();
  Run(1);
  EXPECT_EQ(Days(), "02 04 | 20260304");
}

// Who turns the clock back, or on and back, gets no day twice.
TEST_F(NewDayTest, BeginsNoDayTwice) {
  for (const int days : {1, -1, 1, -3, 3}) {
    ComeBackAfter(TimeSpan::FromDays(days));
    EXPECT_EQ(Days(), "02 03 | 20260303") << days;
  }
}

TEST_F(NewDayTest, GoesOnAfterAClockThatWasYearsAhead) {
  ComeBackAfter(TimeSpan::FromDays(3000));
  ComeBackAfter(TimeSpan::FromDays(-3000));
  EXPECT_EQ(Days(), "02 19 | 20340519");
  ComeBackAfter(TimeSpan::FromDays(1));
  EXPECT_EQ(Days(), "02 19 03 | 20340519,20260303");
}

TEST_F(NewDayTest, KeepsTheLatestDays) {
  std::vector<std::string>& days = GetData::PlayerTitleData().NewDayList;
  days.assign(31, "2026-01-01");
  TimerNewDayRecordSystem::OnAddNewDay("2026-03-03");
  EXPECT_EQ(days.size(), 21u);
  EXPECT_EQ(days.back(), "2026-03-03");
}

}  // namespace
}  // namespace Tovalen
