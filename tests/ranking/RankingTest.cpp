#include <climits>

#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "common/words/GetWord.h"
#include "content/GeneralBoss.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/StageRecords.h"
#include "data/records/UserInfoData.h"
#include "engine/loop/DeviceClock.h"
#include "ranking/RankingManager.h"
#include "ranking/ui/RankingUI.h"
#include "save/DeviceCache.h"
#include "services/BoardService.h"
#include "services/local/LocalServices.h"

namespace Tovalen {
namespace {

using enum LeaderboardEnum;

class RankingTest : public GameFixture {
 protected:
  RankingTest() {
    Start();
    StartPlaying();
    GetData::PlayerContentData().ClassChallengeLevel = 30;
    Run(2);
  }

  int Sent(std::string_view board) {
    return static_cast<int>(std::ranges::count(Online().CallLog, "UpdatePlayerStatistic " + std::string(board) + "@1"));
  }
  int OnServer(std::string_view board) {
    return std::stoi(
        Online().Data.Text("SELECT value FROM statistic WHERE board = ?1", {std::string(board) + "@1"}).value_or("0"));
  }
  static void Reach(int stage) {
    GetData::PlayerMainStageData().StageLevel = stage;
    UpdateManager::GetInstance().NewStageEvent.Run();
  }
};

TEST_F(RankingTest, ScoresAreGatheredAndNoneIsLost) {
  const int before = Sent("Stage");
  Reach(120);
  Run(100);
  Reach(121);
  Run(79);
  EXPECT_EQ(Sent("Stage"), before);
  Online().Faults.push_back({.Call = "UpdatePlayerStatistic", .Use = 0, .Error = ServiceError::ServiceUnavailable});
  Run(5);
  EXPECT_EQ(Sent("Stage"), before + 1);
  EXPECT_LT(OnServer("Stage"), 121);

  GetData::PlayerContentData().InfiniteTowerLastClearFloor = 7;
  Online().Faults.clear();
  Kill();
  StartPlaying();
  GetData::PlayerMainStageData().StageLevel = 122;  // the save was older
  GetData::PlayerContentData().InfiniteTowerLastClearFloor = 7;
  RankingManager::GetInstance().OnPlayStart();
  Run(3);
  EXPECT_EQ(OnServer("Stage"), 122) << "what differs is sent as play begins";
  EXPECT_EQ(OnServer("Tower"), 7);
}

TEST_F(RankingTest, BattlePowerOnlyRisesOnItsBoard) {
  SaveLoadCacheBattlePowerRankingSystem::UpdateAfterSave({}, INT_MAX);
  Run(1);
  Kill();
  Online().Faults.push_back({.Call = "GetPlayerStatistics", .Use = 0, .Error = ServiceError::ServiceUnavailable});
  StartPlaying();
  Run(5);
  EXPECT_GT(Sent("Level"), 0);
  EXPECT_EQ(Sent("Power"), 0);
}

TEST_F(RankingTest, NothingIsSentOnceTheAccountIsPlayedElsewhere) {
  const int before = Sent("Stage");
  Reach(120);
  GetDataRealTime.IsPauseSaveBlocked = true;
  Run(200);
  EXPECT_EQ(Sent("Stage"), before);
}

TEST_F(RankingTest, PagesAreKeptForTenMinutesAndWhenNoneComes) {
  RankingManager& ranking = RankingManager::GetInstance();
  ranking.LoadSys.OnLoadWait(Level);
  Run(1);
  const auto page = [] { return RankingContainerRecordSystem::GetRankingServerDataOrNew(Level).RankingList; };
  ASSERT_FALSE(page().empty());
  EXPECT_GT(RankingContainerRecordSystem::GetMyRanking(Level), 0);
  EXPECT_FALSE(RankingCheckSystem::IsNeedReload(Level));
  Run(601);
  EXPECT_TRUE(RankingCheckSystem::IsNeedReload(Level));

  Online().Faults.push_back(
      {.Call = "GetLeaderboardAroundPlayer", .Use = 0, .Error = ServiceError::ServiceUnavailable});
  ranking.LoadSys.OnLoadWait(Level);
  Run(1);
  EXPECT_FALSE(page().empty());
  EXPECT_TRUE(RankingCheckSystem::IsNeedReload(Level)) << "the next opening tries again";
}

TEST_F(RankingTest, PlayersSeeEachOther) {
  Reach(500);
  Run(400);
  const std::string first = GetData::UserInfo().PlayfabId;
  Device = "tablet";
  Kill();
  StartPlaying();
  Run(5);
  EXPECT_NE(GetData::UserInfo().PlayfabId, first);
  EXPECT_GT(RankingContainerRecordSystem::GetRankOf(Stage, first), 0) << "the first hundred are known from the start";
}

TEST_F(RankingTest, TheScreenShowsTheBoardThatWasChosenLast) {
  Online().Faults.push_back({.Call = "GetLeaderboardAroundPlayer", .Use = 0, .Delay = 2});
  RankingUIMgr->OnOpenUI();
  Run(0.5);
  TapOn("RankingUI/Tab_Level/Tab_Button");
  Run(6);
  const int level = RankingContainerRecordSystem::GetMyRankingDataOrNew(Level).Point;
  EXPECT_GT(level, 0);
  EXPECT_EQ(TextAt("RankingUI/Place_Middle/Set_Point"), std::to_string(level));
  Run(610);
  EXPECT_FALSE(RankingCheckSystem::IsNeedReload(Level)) << "new numbers come while it is open";
  TapOn("RankingUI/Button_Daily_Reward");
  EXPECT_FALSE(RankingDailyRewardSystem::IsCanClaim());
  EXPECT_FALSE(RankingDailyRewardSystem::TryClaimDailyReward()) << "once a day";
}

// Also when the servers tell the time late, and when a month ends while the game is open.
TEST_F(RankingTest, RecordsOfTheGeneralBossStandOnTheBoardOfTheirMonth) {
  const auto months = [&] {
    return Online().Data.Text("SELECT group_concat(version) FROM statistic WHERE board = 'GeneralBoss@1'", {});
  };
  const auto fight = [&] {
    GeneralBossRecordSystem::OnBattleEnd(5e6);
    Run(1);
    return months();
  };
  EXPECT_EQ(fight(), "202603");
  Restart();
  DeviceClock::Get().Shift(TimeSpan::FromDays(31));
  Online().Faults = {{.Call = "GetTime", .Use = 2, .Error = ServiceError::ServiceUnavailable}};
  StartPlaying();
  Run(5);
  EXPECT_EQ(months(), "202603");
  EXPECT_EQ(fight(), "202603,202604");
  DeviceClock::Get().Shift(TimeSpan::FromDays(31));
  Run(61);
  EXPECT_EQ(fight(), "202603,202604,202605");
}

TEST_F(RankingTest, NobodyIsSentToATowerThatIsLocked) {
  for (const int level : {6, 7}) {
    GetData::PlayerContentData().ClassChallengeLevel = level;
    RankingUIMgr->OnOpenUI("Tab_Tower");
    Run(1);
    TapOn("RankingUI/Button_Go_Content");
    EXPECT_EQ(RankingUIMgr.IsOpen(), level < 7);
    EXPECT_EQ(IsShown("ContentTowerUI"), level == 7);
  }
}

TEST_F(RankingTest, BoardsOfSeasonsAreOpenToWhoeverCompetes) {
  GetData::PlayerContentData().ClassChallengeLevel = 0;
  RankingUIMgr->OnOpenUI();
  EXPECT_FALSE(RankingUIMgr.IsOpen());
  RankingUIMgr->OnOpenUI("Tab_World_Boss");
  EXPECT_TRUE(RankingUIMgr.IsOpen());
  EXPECT_EQ(TextAt("RankingUI/Tab_World_Boss/Set_Name"), GetWord::Key("Lang_Main_Icon_UI_Event_World_Boss"));
  GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddDays(25);
  Run(1.5);
  EXPECT_FALSE(IsShown("RankingUI/Tab_World_Boss"));
  EXPECT_TRUE(IsShown("RankingUI/Tab_Pvp_Duel"));
}

}  // namespace
}  // namespace Tovalen
