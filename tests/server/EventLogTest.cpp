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
  server->EventLogSys->OnServerSaveLog("SaveButton");
  data->IsDoneLoadPlayerData = true;
  GetData::PlayerTitleData().Level = 12;
  GetData::PlayerInventoryData().ItemInventoryDic["Item_Diamond"].Amount = 345;
  server->EventLogSys->OnDeviceChangeLog(11, 12, true);
  EXPECT_EQ(services->Data.Text("SELECT body FROM event", {}).value_or(""),
            R"({"ServerNo":"1","MarketName":"None","LocalSaveVersion":"Unknown","BuildVersion":"122",)"
            R"("AppVersion":")" TOVALEN_VERSION R"(","Platform":"Linux","ClientTimestamp":")" +
                DeviceClock::Get().UtcNow().Format() +
                R"(","PlayDay":"1","PlayerLevel":"0","StageLevel":"0","ClassLevel":"0","DiamondAmount":"0",)"
                R"("SoulStoneAmount":"0","PayerTier":"Unknown","SubType":"Server_Save","LogName":"SaveButton"})");
  EXPECT_EQ(Column("$.PlayerLevel") + Column("$.DiamondAmount") + Column("$.ServerLoad"), "0 12 0 345  True ");
}

TEST_F(EventLogTest, SendsARepeatedErrorOnce) {
  for (const char* message : {"A", "A", "B", "A"}) server->EventLogSys->OnErrorLog(message);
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
