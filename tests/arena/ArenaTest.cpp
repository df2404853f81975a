#include "GameFixture.h"
#include "arena/Arena.h"
#include "arena/Travellers.h"
#include "arena/ui/DuelUI.h"
#include "arena/ui/EventArenaUI.h"
#include "campaign/Campaign.h"
#include "campaign/TownPerson.h"
#include "campaign/Towns.h"
#include "common/GetDataRealTime.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/StageRecords.h"
#include "data/records/TitleRecords.h"
#include "data/records/UserInfoData.h"
#include "data/tables/EventSTO.h"
#include "engine/loop/DeviceClock.h"
#include "item/ItemInventory.h"
#include "ranking/RankingManager.h"
#include "services/local/LocalServices.h"
#include "skin/Skin.h"
#include "snapshot/BattleSnapshot.h"
#include "stat/StatBattleData.h"
#include "stat/StatBattlePower.h"
#include "world/ObjectEntity.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSpawn.h"
#include "world/ui/WorldEffectUI.h"

namespace Tovalen {
namespace {

using Candidate = EventArenaOpponentCandidateData;

// Play begins on the first of March; the arena opens on the 15th.
class ArenaTest : public GameFixture {
 protected:
  ArenaTest() {
    Now = InSeason;
    Start();
    StartPlaying();
    GoToSeason();
  }

  void GoToSeason() {
    DeviceClock::Get().Shift(TimeSpan::FromDays(14));
    Run(130);
  }
  static EventArenaOpponentSystem& Opponents() { return EventArenaManager::GetInstance().OpponentSys; }
  std::vector<std::string> Ids() {
    Opponents().OnFillWait();
    EXPECT_TRUE(RunUntil([] { return !Opponents().IsFilling(); }, 200));
    std::vector<std::string> ids;
    for (const Candidate& one : Opponents().GetOpponentCandidateList()) ids.push_back(one.PlayfabId);
    return ids;
  }
  static EventArenaRecordData& Record() { return GetData::PlayerContentData().EventArenaRecordUseData; }
};

TEST_F(ArenaTest, EachDuelCountsAndSomebodyNewTakesThePlace) {
  const std::vector<std::string> first = Ids();
  ASSERT_EQ(std::set(first.begin(), first.end()).size(), 3u);
  EXPECT_EQ(std::ranges::count(first, GetData::UserInfo().PlayfabId), 0);
  for (int duels = 1; duels <= 5; ++duels) {
    const std::vector<std::string> before = Ids();
    const std::string opponent = before[1];
    const int score = Record().SeasonScore;
    const ArenaDuel* duel = EventArenaRecordSystem::OnResolveDuel(opponent, true);
    ASSERT_TRUE(duel);
    const auto isWeaker = [](const Candidate& one) {
      return one.Combat.battlePower <= StatBattlePowerSystem::GetNormalBattlePower();
    };
    EXPECT_TRUE(std::ranges::any_of(Opponents().GetOpponentCandidateList(), isWeaker)) << "somebody can be beaten";
    EXPECT_EQ(duel->Score, std::max(score + (duel->Result.IsWin ? 20 : -10), 0));
    EXPECT_EQ(duel->ScoreDelta, duel->Score - score);
    EXPECT_EQ(Record().SeasonScore, duel->Score);
    const std::vector<std::string> after = Ids();
    EXPECT_EQ(after[0], before[0]);
    EXPECT_EQ(after[2], before[2]);
    EXPECT_NE(after[1], opponent);
    EXPECT_FALSE(after[1].empty());
  }
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Arena_Rosette"), 5);
  EXPECT_EQ(Record().LocalBattleLogList.size(), 5u);
  EXPECT_FALSE(EventArenaRecordSystem::OnResolveDuel(Ids()[0], true)) << "five are free a day, and there is no ticket";
  EXPECT_EQ(Record().Contest.TotalPlayCount, 5);
}

TEST_F(ArenaTest, WhoHasFoughtStandsOnTheBoardWithNoPointsToo) {
  const auto rank = [&] {
    RankingManager::GetInstance().LoadSys.OnLoadWait(LeaderboardEnum::PvpDuel);
    Run(2);
    return RankingContainerRecordSystem::GetMyRanking(LeaderboardEnum::PvpDuel);
  };
  EXPECT_EQ(rank(), 0);
  Record().SeasonScore = 0;
  ASSERT_TRUE(ArenaContest.Fight());
  RankingManager::OnNewScore(LeaderboardEnum::PvpDuel);
  Run(2);
  EXPECT_GT(rank(), 0);
}

TEST_F(ArenaTest, NewRivalsComeAfterAPauseAndNotForEver) {
  EventArenaRecordSystem::OnRefreshOpponentList();
  EXPECT_FALSE(EventArenaRecordSystem::OnRefreshOpponentList());
  int times = 1;
  for (; Run(11), EventArenaRecordSystem::OnRefreshOpponentList(); ++times) EXPECT_LT(times, 10);
  EXPECT_EQ(times, EventSTO::GetInstance().EventArenaSetting.Refresh_Max_Consecutive);
  EXPECT_TRUE(EventArenaRecordSystem::OnResolveDuel(Ids()[0], true));
  Run(11);
  EXPECT_TRUE(EventArenaRecordSystem::OnRefreshOpponentList());
}

TEST_F(ArenaTest, NewRivalsMayBeAskedForWhileTheLastAreStillLoaded) {
  for (double seconds = 0; seconds < 0.5; seconds += 0.02) {
    Opponents().OnFillWait();
    Run(seconds);
    Opponents().OnClear();
  }
  const std::vector<std::string> ids = Ids();
  EXPECT_EQ(std::set(ids.begin(), ids.end()).size(), 3u);
}

// What others have published may be anything, and the servers may be silent.
TEST_F(ArenaTest, ThereIsAlwaysSomebodyToFight) {
  Online().Data.Run("INSERT INTO player(id, display_name) VALUES('Cheat', 'Cheat')", {});
  Online().Data.Run("INSERT INTO statistic(board, version, player, value, time) VALUES('Stage@1', 0, 'Cheat', 1, 0)",
                    {});
  const std::string power = FormatNumber(StatBattlePowerSystem::GetNormalBattlePower(), "0");  // looks like a match
  const std::string combat = R"({\"battlePower\": )" + power + R"(, \"coreStats\": {\"normalDamage\": 1e99}})";
  Online().Data.Run("INSERT INTO document(collection, id, json) VALUES('PlayerBattleSnapshot@1', 'Cheat', ?1)",
                    {R"({"PlayfabId": "Cheat", "CombatJson": ")" + combat + "\"}"});
  const Candidate* cheat = nullptr;
  for (int i = 0; i < 20 && !cheat; ++i) {
    Ids();
    cheat = Opponents().Find("Cheat");
    if (!cheat) Opponents().OnClear();
  }
  ASSERT_TRUE(cheat);
  EXPECT_TRUE(cheat->IsBot);
  EXPECT_EQ(cheat->DisplayName, "Cheat");
  EXPECT_GT(cheat->Combat.coreStats.normalDamage, 0);

  Opponents().OnClear();
  Run(301);  // the board is known for so long
  for (const char* call : {"GetLeaderboardAroundPlayer", "QueryDocuments"}) {
    Online().Faults.push_back({.Call = call, .Use = 0, .Error = ServiceError::ServiceUnavailable});
  }
  EXPECT_TRUE(EventArenaRecordSystem::OnResolveDuel(Ids()[2], true));
}

TEST_F(ArenaTest, InventedStrengthGoesByTheDistanceOnTheBoard) {
  using Bots = EventArenaOpponentBotFallbackSystem;
  EXPECT_NEAR(Bots::GetSpecMultiplier(15, 20), 1.089588, 1e-6);
  EXPECT_NEAR(Bots::GetSpecMultiplier(25, 20), 0.910412, 1e-6);
  EXPECT_NEAR(Bots::GetSpecMultiplier(1, 2000), 1.35, 1e-9);
  EXPECT_EQ(Bots::GetSpecMultiplier(7, 7), 1);
}

TEST_F(ArenaTest, WhoHasHarderCriticalHitsMeetsThemToo) {
  ObjectEntity& hero = *PlayerCreateSystem::GetPlayerEntity().ObjectEnt;
  for (BattleData* stats : {&hero.StatBattleData, &hero.BattleDataUse}) {
    stats->SuperCriticalChance = stats->HyperCriticalChance = 0.5;
    stats->SuperCriticalDamage = 30 * stats->CriticalDamage;
    stats->HyperCriticalDamage = 500 * stats->CriticalDamage;
  }
  const Candidate same = EventArenaOpponentBotFallbackSystem::BuildSyntheticCandidate("Bot", "Bot", {}, 7, 7);
  const EventArenaDuelJudgeResult duel = same.Judge();
  EXPECT_NEAR(duel.TotalDamageOpponent / duel.TotalDamageMine, 1, 0.5);
}

TEST_F(ArenaTest, ADuelIsWatchedOrSkippedAndLeadsBack) {
  for (const bool isSkipped : {true, false}) {
    EventArenaUIMgr->OnOpenUI();
    Ids();
    Run(1);
    TapOn("EventArenaUI/EventArenaPlayerSlotUI/Button_Challenge");
    EXPECT_EQ(GetDataRealTime.PlayStageType, StageEnum::PvpDuel);
    EXPECT_TRUE(RunUntil([] { return GetDataRealTime.IsBattleStart; }, 10));
    Run(2);
    if (isSkipped) TapOn("DuelUI/Button_Exit");
    const auto isResultShown = [] { return WorldEffectUIMgr->IsArenaResultWindowActive(); };
    EXPECT_TRUE(RunUntil(isResultShown, isSkipped ? 1 : 31));
    if (!isSkipped) {
      const EventArenaDuelJudgeResult& result = EventArenaManager::GetInstance().LastDuel->Result;
      EXPECT_EQ(TextAt("DuelUI/Set_Player_Damage"), FormatNumber(result.TotalDamageMine, "#,##0"));
    }
    Run(10);  // nobody presses "Close"
    EXPECT_EQ(GetDataRealTime.PlayStageType, StageEnum::MainWorld);
    EXPECT_TRUE(IsShown("EventArenaUI"));
    EXPECT_FALSE(IsShown("DuelUI"));
    EventArenaUIMgr->OnCloseUI();
  }
}

TEST_F(ArenaTest, WhomOneMeetsInTownHasADuelForFun) {
  const auto isInTown = [] { return TownPerson::GetAll().size() == 4 + 2; };
  GetData::PlayerMainStageData().StageLevel = 3000;
  GetData::PlayerContentData().ClassChallengeLevel = 12;
  CampaignRecordSystem::OnFirstCheckNewOrCharge();
  TownSystem::OnEnter("Campaign_001");
  ASSERT_TRUE(RunUntil(isInTown));
  Run(3);  // until the black wall is gone
  EXPECT_TRUE(TravellerSystem::IsGiftDue());
  TownPerson::GetAll().back()->OnTap();
  Run(0.5);
  TapOn("TravellerUI/Button_Duel");
  EXPECT_TRUE(RunUntil([] { return GetDataRealTime.IsBattleStart; }, 10));
  TapOn("DuelUI/Button_Exit");
  EXPECT_TRUE(RunUntil(isInTown, 20));
  EXPECT_EQ(TownSystem::GetTown(), "Campaign_001");
  EXPECT_FALSE(IsShown("EventArenaUI"));
  EXPECT_TRUE(EventArenaRecordSystem::GetDuels().empty());
  EXPECT_FALSE(TravellerSystem::IsGiftDue());  // until tomorrow
  TownSystem::OnLeave();
  EXPECT_TRUE(RunUntil([] { return TownPerson::GetAll().empty(); }));
}

TEST_F(ArenaTest, OnePlayerFightsTheOther) {
  GetData::PlayerContentData().ClassChallengeLevel = 5;  // who sees the rankings is seen
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Skin_Player_11", 1);
  EXPECT_TRUE(SkinEquipSystem::OnEquip("Item_Skin_Player_11"));
  PlayerBattleSnapshotManager::OnChange(true);
  Run(3);
  const std::string first = GetData::UserInfo().PlayfabId;
  Kill();
  Device = "Other";
  Start();
  StartPlaying();
  GetData::PlayerTitleData().Level = 150;  // the first one has grown meanwhile, too
  StatBattleDataSystem::OnSetRealTimeUseSumStatDataAndSetPlayerBattleData();
  Run(2);
  const Candidate* other = nullptr;
  for (int i = 0; i < 20 && !other; ++i) {
    Ids();
    other = Opponents().Find(first);
    if (!other) Opponents().OnClear();
  }
  ASSERT_TRUE(other);
  EXPECT_FALSE(other->IsBot);
  EXPECT_EQ(other->Look.SkinItemKey, "Item_Skin_Player_11") << "his profile doesn't tell it yet";
  EXPECT_TRUE(EventArenaRecordSystem::OnResolveDuel(first, true));
}

}  // namespace
}  // namespace Tovalen
