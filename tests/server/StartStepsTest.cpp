#include "server/ServerFixture.h"
#include "server/ServerList.h"
#include "server/ServerTime.h"
#include "server/TitleData.h"
#include "server/TitleNews.h"
#include "server/user/FirstNickname.h"
#include "server/user/UserInfo.h"
#include "server/user/UserLogin.h"
#include "services/IdentityService.h"
#include "start/AccountSystems.h"

namespace Tovalen {
namespace {

class StartStepsTest : public ServerFixture {
 protected:
  Routine SignIn() { return UserLoginProcessSystem::OnLoginStart(LoginEnum::Guest); }

  Routine AllChecks() {
    co_await SignIn();
    co_await ServerWhiteListLoadSystem::OnLoadServerWhiteList();
    co_await ServerInfoLoadSystem::OnLoadServerInfo();
    co_await ServerFeatureGateLoadSystem::OnLoadFeatureGate();
    co_await GameConnectionSystem::OnWaitConnectionCheck();
    co_await MarketVersionSystem::OnWaitMarketVersionCheck();
  }
};

TEST_F(StartStepsTest, WaitForTheNetwork) {
  services->HasNetwork = false;
  const Routine step = NetworkCheckSystem::OnCheckNetworkConnectedAndStop();
  EXPECT_TRUE(FlowNoticeUIMgr.IsOpen());
  Run(5);
  EXPECT_TRUE(step.IsRunning());
  services->HasNetwork = true;
  Run(0.2);
  EXPECT_FALSE(step.IsRunning());
}

// Never silence, and never a wrong answer in place of a missing one.
TEST_F(StartStepsTest, GoOnOrAskHoweverTheServicesAnswer) {
  const std::string retry = GetWord::Key("Lang_Default_Server_Error");
  const std::string reconnect = GetWord::Key("Lang_Server_Network_Check_System_Not_Reachable_Description");
  const struct {
    const char* Call;
    std::function<Routine()> Step;
    std::string WithoutAnswer;
  } steps[] = {
      {"SignInAnonymously", [&] { return SignIn(); }, retry},
      {"LoginWithCustomID", [&] { return SignIn(); }, retry},
      {"UpdateUserTitleDisplayName", [&] { return ServerFirstNicknameSystem::OnWaitSetFirstNickname(); }, retry},
      {"GetTitleData", [&] { return ServerWhiteListLoadSystem::OnLoadServerWhiteList(); }, retry},
      {"GetDocument", [&] { return ServerInfoLoadSystem::OnLoadServerInfo(); }, retry},
      {"QueryDocuments", [&] { return ServerInfoLoadSystem::OnLoadServerInfo(); }, retry},
      {"GetTitleData", [&] { return ServerFeatureGateLoadSystem::OnLoadFeatureGate(); }, retry},
      {"SetProfileLanguage", [&] { return ServerUserLanguageSetSystem::OnSetPlayFabLanguage(SystemLanguage::Korean); },
       "goes on"},
      {"GetTitleNews", [&] { return ServerTitleNewsSystem::OnLoadWaitNews(); }, "goes on"},
      {"GetTime", [&] { return server->ServerTimeSys->OnSetServerTimeAndWait(); }, reconnect},
  };
  for (const auto& step : steps) {
    SCOPED_TRACE(step.Call);
    for (const Fault& passing : {Fault{.Error = 1123}, Fault{.IsRepeated = true}, Fault{.Delay = 20}}) {
      Restart();
      services->Faults = {passing};
      services->Faults[0].Call = step.Call;
      EXPECT_EQ(Follow(step.Step()), "goes on");
    }
    for (const Fault& lasting : {Fault{.Error = 1123}, Fault{.IsLost = true}, Fault{.IsAnswerLost = true}}) {
      Restart();
      services->Faults = {lasting};
      services->Faults[0].Call = step.Call;
      services->Faults[0].Use = 0;
      const Routine running = step.Step();
      EXPECT_EQ(Follow(running, 200), step.WithoutAnswer);
      if (step.WithoutAnswer == "goes on") continue;
      services->Faults.clear();
      ChoicePopupUIMgr->ButtonUIDic.at("Accept_Button")->Click.Run();
      Run(1);
      EXPECT_EQ(Follow(running), "goes on");
    }
  }
}

TEST_F(StartStepsTest, StopWhereThePlayerMayNotPlay) {
  const auto meta = [](const std::string& fields) {
    return R"({"Documents": {"ServerListMeta": {"google": {)" + fields + "}}}}";
  };
  const std::string down = R"({"TitleData": {"WhiteList": {"ServerDownEnd": "2026-03-02 10:00:00"}}})";
  const std::string end = DateTime::Of(2026, 3, 2, 10).ToLocal().Format("MM-dd HH:mm");
  const std::string closed = GetWord::Key("Lang_Server_Select_System_Not_Open", {"\n~" + end});
  const std::string gates = GetWord::Key("Lang_Feature_Gate_Load_Failed_Description");
  const std::string old = GetWord::Key("Lang_App_Version_Is_Low_Desc");
  const struct {
    std::string Published, Result;
  } cases[] = {
      {"{}", "goes on"},
      {R"({"Documents": {"ServerListMeta": {"google": null}}})", "goes on"},
      {R"({"Documents": {"ServerList": {"1": null, "2": null}}})",
       GetWord::Key("Lang_Server_Select_System_Not_Open", {""})},
      {R"({"TitleData": {"FeatureGate": null}})", gates},
      {R"({"TitleData": {"FeatureGate": "{"}})", gates},
      {R"({"TitleData": {"FeatureGate": {"FeatureGateDic": {"Mastery": "yes"}}}})", "goes on"},
      {meta(R"("GameVersion": 122, "AppVersion": 1.22)"), "goes on"},
      {meta(R"("GameVersion": 123)"), old},
      {meta(R"("AppVersion": 1.23)"), old},
      {meta(R"("Connection": false)"), closed},
      {meta(R"("AppVersion": "1,3", "Connection": false)"), closed},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.Published);
    Restart();
    services->Publish(down);
    services->Publish(test.Published);
    EXPECT_EQ(Follow(AllChecks()), test.Result);
  }

  SCOPED_TRACE("on the white list");
  Restart();
  ASSERT_EQ(Follow(SignIn()), "goes on");
  services->Publish(R"({"TitleData": {"WhiteList": {"PlayfabIdList": [")" + PlayfabId() + R"("]}}})");
  services->Publish(meta(R"("Connection": false)"));
  EXPECT_EQ(Follow(AllChecks()), "goes on");

  SCOPED_TRACE("banned");
  services->Data.Run("UPDATE player SET banned = 1");
  EXPECT_EQ(Follow(AllChecks()), GetWord::Key("Lang_User_Login_System_Banned", {""}));
}

TEST_F(StartStepsTest, NameANewGuestOnce) {
  EXPECT_EQ(UserLoginProcessSystem::GetAutoLoginType(), LoginEnum::None);
  ASSERT_EQ(Follow(SignIn()), "goes on");
  EXPECT_TRUE(UserInfoCheckSystem::IsFirstNickname());
  services->Faults = {{.Call = "UpdateUserTitleDisplayName", .Error = ServiceError::NameNotAvailable}};
  ASSERT_EQ(Follow(ServerFirstNicknameSystem::OnWaitSetFirstNickname()), "goes on");
  const UserInfoData first = GetData::UserInfo();
  EXPECT_TRUE(first.DisplayNickname.starts_with("U"));
  EXPECT_EQ(first.NicknameChangeCount, 1);
  const std::string id = PlayfabId();

  Restart();
  EXPECT_EQ(UserLoginProcessSystem::GetAutoLoginType(), LoginEnum::Guest);
  ASSERT_EQ(Follow(SignIn()), "goes on");
  EXPECT_EQ(PlayfabId(), id);
  EXPECT_FALSE(UserInfoCheckSystem::IsFirstNickname());
  ServerFirstNicknameSystem::OnSetServerNicknameToUserInfo();
  EXPECT_EQ(GetData::UserInfo().DisplayNickname, first.DisplayNickname);

  services->Data.Run("UPDATE player SET display_name = NULL");  // the servers lost it
  Restart();
  ASSERT_EQ(Follow(SignIn()), "goes on");
  GetData::UserInfo() = first;
  ServerFirstNicknameSystem::OnSetServerNicknameToUserInfo();
  EXPECT_EQ(services->Data.Text("SELECT display_name FROM player WHERE id = ?1", {id}), first.DisplayNickname);
}

TEST_F(StartStepsTest, TellWhatIsWrongWithTheSignIn) {
  services->Faults = {{.Call = "UpdateUserTitleDisplayName", .Use = 0, .Error = ServiceError::NameNotAvailable}};
  ASSERT_EQ(Follow(SignIn()), "goes on");
  EXPECT_EQ(Follow(ServerFirstNicknameSystem::OnWaitSetFirstNickname()), GetWord::Key("Lang_First_Nickname_Refused"));

  Restart();
  services->Data.Run("UPDATE player SET id = 'another' WHERE custom_id = ?1", {services->Identity.CurrentUser()->Id});
  EXPECT_EQ(Follow(SignIn()), GetWord::Key("Lang_User_Login_System_Error"));
}

TEST_F(StartStepsTest, RenewTheLoginEveryTenHours) {
  ASSERT_EQ(Follow(SignIn()), "goes on");
  services->CallLog.clear();
  std::string renewals;
  for (int hour = 1; hour <= 12; ++hour) {
    GetDataRealTime.ServerDateTime = now.AddHours(hour);
    UserPlayfabLoginAnonymousSystem::OnRetryPlayfabAnonymousLogin();
    Run(0.2);
    if (!services->CallLog.empty()) renewals += std::to_string(hour) + " ";
    services->CallLog.clear();
  }
  EXPECT_EQ(renewals, "1 11 ");

  services->Data.Run("UPDATE player SET banned = 1", {});
  GetDataRealTime.ServerDateTime = now.AddHours(30);
  UserPlayfabLoginAnonymousSystem::OnRetryPlayfabAnonymousLogin();
  Run(0.2);
  EXPECT_TRUE(NoticePopupUIMgr.IsOpen());
}

TEST_F(StartStepsTest, SetTheClockByTheServers) {
  services->ClockAhead = TimeSpan::FromHours(5);
  services->Faults = {{.Call = "GetTime", .Error = 1}};
  server->ServerTimeSys->OnSetServerTimeAndWait();
  Run(1);
  EXPECT_FALSE(GetDataRealTime.IsSetServerDateTime);
  EXPECT_EQ(Follow(server->ServerTimeSys->OnSetServerTimeAndWait()), "goes on");
  EXPECT_EQ(std::ranges::count(services->CallLog, "GetTime"), 2);  // the second asker waited for the first one's answer
  EXPECT_TRUE(GetDataRealTime.IsSetServerDateTime);
  EXPECT_NEAR((GetDataRealTime.ServerDateTime - DeviceClock::Get().UtcNow()).TotalHours(), 5, 0.001);

  // An hour without a network, in which nobody answers the question.
  services->Faults = {{.Call = "GetTime", .Use = 0, .Error = 1123}};
  const Routine asking = server->ServerTimeSys->OnSetServerTimeAndWait();
  Run(3600);
  EXPECT_TRUE(asking.IsRunning());
  services->Faults.clear();
  Run(40);
  EXPECT_FALSE(ChoicePopupUIMgr.IsOpen() || asking.IsRunning());
  EXPECT_EQ(Time.Scale, 1);
}

TEST_F(StartStepsTest, ShowNewsOfTheOwnStore) {
  services->Publish(R"({"News": [{"Timestamp": "2026-03-01 00:00:00", "en": {"Title": "[Google] Sale "}},
                                 {"Timestamp": "2026-02-01 00:00:00", "en": {"Title": "Hello [IOS]"}},
                                 {"Timestamp": "2026-01-01 00:00:00", "en": {"Title": "[ios][google] Both"}},
                                 {"Timestamp": "2025-01-01 00:00:00", "en": {"Title": "All"}}]})");
  const auto titles = [&](BuildMarketEnum market) {
    GetDataRealTime.CurrentMarket = market;
    EXPECT_EQ(Follow(ServerTitleNewsSystem::OnLoadWaitNews()), "goes on");
    std::string all;
    for (const TitleNewsItem& news : data->NewsList) all += news.Title + "|";
    return all;
  };
  EXPECT_EQ(titles(BuildMarketEnum::GooglePlayStore), "Sale|All|");
  EXPECT_EQ(titles(BuildMarketEnum::AppStore), "Hello|All|");
}

}  // namespace
}  // namespace Tovalen
