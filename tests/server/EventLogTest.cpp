#include "server/Analytics.h"
#include "server/AuthFlowLog.h"
#include "server/EventLog.h"
#include "server/ServerFixture.h"

namespace Tovalen {
namespace {

class EventLogTest : public ServerFixture {
 protected:
  std::string Column(const std::string& path) {
    std::string all;
    Database::Rows rows = services->Data.Query("SELECT json_extract(body, ?1) FROM event ORDER BY id", {path});
    while (rows.Next()) all += rows.Text(0) + " ";
    return all;
  }
};

TEST_F(EventLogTest, SendsWhatThePlayerIsWithEachRecord) {
  ServerEventLogSystem::OnServerSaveLog("SaveButton");
  data->IsDoneLoadPlayerData = true;
  GetData::PlayerTitleData().Level = 12;
  GetData::PlayerInventoryData().ItemInventoryDic["Item_Diamond"].Amount = 345;
  ServerEventLogSystem::OnDeviceChangeLog(11, 12, true, "phone");
  EXPECT_EQ(services->Data.Text("SELECT body FROM event", {}).value_or(""),
            R"({"ServerNo":"1","MarketName":"None","LocalSaveVersion":"Unknown","BuildVersion":"122",)"
            R"("AppVersion":")" TOVALEN_VERSION R"(","Platform":"Linux","ClientTimestamp":")" +
                DeviceClock::Get().UtcNow().Format() +
                R"(","PlayDay":"1","PlayerLevel":"0","StageLevel":"0","ClassLevel":"0","DiamondAmount":"0",)"
                R"("SoulStoneAmount":"0","PayerTier":"Unknown","SubType":"Server_Save","LogName":"SaveButton"})");
  EXPECT_EQ(Column("$.PlayerLevel") + Column("$.DiamondAmount") + Column("$.ServerLoad"), "0 12 0 345  True ");
}

// What a record says after the fields that all of them have.
TEST_F(EventLogTest, WritesEachKindOfValueInItsForm) {
  using Log = ServerEventLogSystem;
  const auto item = [](const char* key, int64_t amount) {
    ItemInventoryData data;
    data.ItemKey = key;
    data.Amount = amount;
    return data;
  };
  const std::vector<ItemInventoryData> items{item("A", 5), item("B", 120), item("A", 1)};
  const struct {
    std::function<void()> Write;
    std::string Event, Fields;
  } cases[] = {
      {[] { Log::OnLevelUpLog(); }, "Content_Play", R"("Level")"},
      {[] { Log::OnClassUpLog("C", 12.5); }, "Content_Play",
       R"("Content","ContentId":"ClassChallenge","ClassKey":"C","Play":"New","RemainTime":"12.5")"},
      {[] { Log::OnClassReplayLog("C", 0.00004); }, "Content_Play",
       R"("Content","ContentId":"ClassChallenge","ClassKey":"C","Play":"Replay","RemainTime":"0")"},
      {[] { Log::OnSpinPlayLog(8); }, "Content_Play", R"("Spin","GetStartAngle":8)"},
      {[&] { Log::OnGeneralBossClaim(1, 3, items); }, "Content_Play",
       R"("Content","ContentId":"GeneralBoss","StartStep":"1","EndStep":"3","ItemList":"A,5/B,120/A,1/")"},
      {[&] { Log::OnPetSummonGachaLog("Pet_Summon_Partner_Soul_Stone", 10, items, false, true); }, "Gacha_Claim",
       R"("Gacha_Claim","GachaId":"Partner","IsAdAndTicket":"False|True","Count":"10","ItemList":"A,6/B,120/")"},
      {[] { Log::OnSendRiteUpgradeLogs({}); }, "", ""},
      {[] {
         Log::OnSendRiteUpgradeLogs({"1", "2"});
       },
       "Content_Play", R"("Content","ContentName":"Rite_Upgrade","Count":"2","RiteSlots":"1,2","Season":"0")"},
  };
  for (const auto& test : cases) {
    services->Data.Run("DELETE FROM event", {});
    test.Write();
    const std::string body = services->Data.Text("SELECT body FROM event", {}).value_or("");
    EXPECT_EQ(services->Data.Text("SELECT name FROM event", {}).value_or(""), test.Event);
    EXPECT_TRUE(body.ends_with(test.Fields.empty() ? "" : "\"SubType\":" + test.Fields + "}")) << body;
  }
}

// A reward, twelve sweeps after it, and a purchase.
TEST_F(EventLogTest, SendsTogetherWhatComesOften) {
  BatchEventLogger& batches = *ServerManager::GetInstance().EventLogSys->Batches;
  const auto names = [this] { return services->Data.Text("SELECT group_concat(name) FROM event", {}).value_or(""); };
  ServerEventLogSystem::OnEventNoviceClaim.Later("Hello");
  for (int i = 0; i < 12; ++i) {
    Run(1);
    ServerEventLogSystem::OnContentPlayLog.Later("Dungeon", i, 0);
  }
  batches.AddEvent(PlayfabPlayerEventEnum::Purchase, {});
  EXPECT_EQ(names(), "Purchase");
  Run(130);
  EXPECT_EQ(names(), "Purchase,Content_Play");
  EXPECT_EQ(Column("$.BatchCount") + Column("$.TimeSpan").substr(0, 3), " 12  11");
  EXPECT_EQ(Column("$.Count_0") + Column("$.Count_9") + Column("$.Count_10"), " 0  9   ");
  EXPECT_EQ(Column("$.SubType_9") + Column("$.ServerNo_0"), " Content   ");
  Run(240);
  EXPECT_EQ(names(), "Purchase,Content_Play,Reward_Claim");
  EXPECT_EQ(Column("$.SubType") + Column("$.EventKey"), "  Event_Novice   Hello ");  // alone it stays as it was

  ServerEventLogSystem::OnServerSaveLog.Later("Last");
  batches.ForceSendAllPending();
  EXPECT_EQ(Column("$.LogName"), "   Last ");
}

TEST_F(EventLogTest, KeepsAPurchaseUntilThePlayerIsSignedIn) {
  ServerEventLogSystem::OnPurchaseLog(BuildMarketEnum::AppStore, "gems");
  ServerEventLogSystem::OnLevelUpLog();
  Run(1);
  EXPECT_EQ(Column("$.ProductId"), " ");
  data->IsDoneLogin = true;
  Run(1);
  EXPECT_EQ(Column("$.ProductId"), " gems ");
}

TEST_F(EventLogTest, CountsMilestonesHoweverManyArePassedAtOnce) {
  using Milestones = std::vector<int>;
  EXPECT_EQ(CollectMilestonesCrossed(8, 31, 10), (Milestones{10, 20, 30}));
  EXPECT_EQ(CollectMilestonesCrossed(199, 400, 100), (Milestones{200, 300, 400}));
  EXPECT_EQ(CollectMilestonesCrossed(250, 250, 10), Milestones());
  GetData::PlayerMainStageData().StageLevel = 21;
  GetData::PlayerMainStageData().PlayStageLevel = 7;
  AnalyticsLogSystem::OnStageUp(9, 21);
  EXPECT_EQ(services->Data.Text("SELECT group_concat(parameters ->> 'stage_number') FROM analytics", {}), "10,20");
  EXPECT_EQ(services->Data.Text("SELECT value FROM user_property WHERE name = 'tv_stage_level'", {}), "7");
}

TEST_F(EventLogTest, SendsARepeatedErrorOnceInSomeMinutes) {
  for (const char* message : {"A", "A", "B", "A"}) server->EventLogSys->OnErrorLog(message);
  Run(299);
  server->EventLogSys->OnErrorLog("A");
  EXPECT_EQ(Column("$.Message"), "A B ");
  Run(2);
  for (const char* message : {"A", "A"}) server->EventLogSys->OnErrorLog(message);
  EXPECT_EQ(Column("$.Message"), "A B A ");
}

TEST_F(EventLogTest, SendsTheStepsOfTheStartOnceSignedIn) {
  AuthFlowLogBufferSystem& steps = *user->AuthFlowLogBufferSys;
  steps.OnStartWatchdog();
  steps.OnRecordStep("Network_Done");
  steps.OnRecordStep("AutoLogin_Start", "Guest");
  steps.OnFlushBufferToServer();
  EXPECT_EQ(Column("$.Step"), "");

  const UIBase& notice = *FlowNoticeUIMgr;
  Run(89);
  EXPECT_FALSE(notice.IsOpenUI());
  for (int i = 0; i < 70 && !notice.IsOpenUI(); ++i) Run(0.1);
  EXPECT_EQ(notice.TextUIDic.at("Set_Notice")->GetText(),
            GetWord::Key("Lang_Auth_Flow_Stall_Notice", {"AutoLogin_Start", "None"}));

  data->IsDoneLogin = true;
  steps.OnFlushBufferToServer();
  steps.OnRecordStep("Login_Done");
  EXPECT_EQ(Column("$.Step"), "Network_Done AutoLogin_Start Login_Done ");
}

}  // namespace
}  // namespace Tovalen
