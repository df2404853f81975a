#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/TouchSystems.h"
#include "common/ui/UIManager.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/ServerRecords.h"
#include "data/records/TitleRecords.h"
#include "engine/Log.h"
#include "engine/Number.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"
#include "services/local/LocalServices.h"
#include "start/ui/LoadingUI.h"
#include "start/ui/LoginUI.h"
#include "start/ui/TermsAgreeUI.h"

namespace Tovalen {
namespace {

class ShellTest : public GameFixture {
 protected:
  ShellTest() { Start(); }

  bool ReachServerSelect() {
    return RunUntil([&] { return IsShown("ServerSelectUI/Button_Start"); });
  }
};

TEST_F(ShellTest, AllScreensHaveWhatTheirCodeLooksFor) {
  LogCapture log;
  ASSERT_TRUE(ReachServerSelect());
  Object& scene = Scenes::Get().Current();
  LoadUI<LoginUIManager>("LoginUI", scene);
  LoadUI<TermsAgreeUIManager>("TermsAgreeUI", scene);
  EXPECT_FALSE(log.Contains(".xml")) << testing::PrintToString(log.Lines);
}

TEST_F(ShellTest, GuestsComeFromTheAppStoreOnlyWhereAccountsAreReal) {
  ASSERT_TRUE(ReachServerSelect());
  LoginUIManager& login = LoadUI<LoginUIManager>("LoginUI", Scenes::Get().Current());
  for (const auto& [areReal, market, isGuestWelcome] : {std::tuple(false, BuildMarketEnum::GooglePlayStore, true),
                                                        {true, BuildMarketEnum::GooglePlayStore, false},
                                                        {true, BuildMarketEnum::AppStore, true}}) {
    LoginUIManager::AreAccountsReal = areReal;
    GetDataRealTime.CurrentMarket = market;
    login.OnOpenUI();
    EXPECT_EQ(IsShown("LoginUI/Guest_Login_Button"), isGuestWelcome) << NameOf(market);
  }
}

// Once, before the choice of the server: what has come since the last start, and what is new enough for a new player.
TEST_F(ShellTest, NewsOpenByThemselves) {
  StartPlaying();
  const std::string fresh =
      R"({"News": [{"Timestamp": "2026-03-02 00:00:00", "en": {"Title": "Fair", "Body": "Come!"}}]})";
  bool hasCome = false;
  for (const bool isNew : {false, true, false}) {
    Restart();
    hasCome |= isNew;
    if (hasCome) Online().Publish(fresh);
    ASSERT_TRUE(RunUntil([&] { return IsShown("NewsPopupUI") || IsShown("ServerSelectUI"); }));
    EXPECT_EQ(IsShown("NewsPopupUI"), isNew);
    if (isNew) {
      Run(5);
      EXPECT_EQ(TextAt("NewsPopupUI/Set_Description"), "Come!");
      EXPECT_FALSE(IsShown("ServerSelectUI"));
      TapOn("NewsPopupUI/Close_Button");
    }
    ASSERT_TRUE(ReachServerSelect());
  }
  Forget();
  Online().Publish(fresh);
  EXPECT_TRUE(RunUntil([&] { return IsShown("NewsPopupUI"); }));
}

TEST_F(ShellTest, NewsComeInAnotherLanguageAndBack) {
  StartPlaying();
  UIManager::GetInstance().Open("NewsPopupUI");
  Run(1);
  const std::string before = TextAt("NewsPopupUI/Set_Description");
  for (const char* failing : {"SetProfileLanguage", "GetTitleNews", ""}) {
    Online().Faults = {{.Call = failing, .Error = ServiceError::ServiceUnavailable}};
    TapOn("NewsPopupUI/Button_Exchange_Language");
    Run(1);
    TapOn("LanguageUI/LanguageSlotUI[1]/Button_Lang");
    Run(1);
    const bool isDone = *failing == 0;
    EXPECT_EQ(TextAt("NewsPopupUI/Set_Description") != before, isDone) << failing;
    EXPECT_EQ(IsShown("FlowNoticeUI"), !isDone);
  }
  Restart();  // the account still has that language
  StartPlaying();
  UIManager::GetInstance().Open("NewsPopupUI");
  Run(1);
  EXPECT_NE(TextAt("NewsPopupUI/Set_Description"), before);
  TapOn("NewsPopupUI/Button_Exchange_Language");
  Run(1);
  TapOn("LanguageUI/LanguageSlotUI[0]/Button_Lang");
  Run(1);
  EXPECT_EQ(TextAt("NewsPopupUI/Set_Description"), before);
}

TEST_F(ShellTest, TheTermsNeedBothChecks) {
  ASSERT_TRUE(ReachServerSelect());
  LoadUI<TermsAgreeUIManager>("TermsAgreeUI", Scenes::Get().Current()).OnInit();
  const PlayerPrefsSystem& device = *SystemManager::GetInstance().PlayerPrefsSys;
  for (const char* button : {"Use_Agree_Button", "Private_Agree_Button", "Use_Agree_Button"}) {
    TapOn(std::string("TermsAgreeUI/") + button);
    TapOn("TermsAgreeUI/Accept_Button");
    if (device.GetTermsAgreeIntBool()) break;
    EXPECT_TRUE(IsShown("FlowNoticeUI"));
  }
  EXPECT_TRUE(device.GetTermsAgreeIntBool());
  EXPECT_TRUE(DataManager::GetInstance().IsDoneTermsAgree);
  EXPECT_FALSE(IsShown("TermsAgreeUI"));
}

TEST_F(ShellTest, ThePlayerTakesAnOpenServer) {
  ASSERT_TRUE(ReachServerSelect());
  DataManager& data = DataManager::GetInstance();
  std::vector<ServerRowData>& servers = data.serverInfoContainer->ServerList;
  EXPECT_EQ(data.UseServerNo, servers.front().ServerNo);
  servers.resize(1);
  for (int no = 2; no <= 7; ++no) servers.push_back({.ServerNo = no, .IsOpen = no != 3});

  TapOn("ServerSelectUI/Button_List");
  Run(0.5);
  EXPECT_TRUE(IsShown("ServerSelectUI/ServerUISlot[6]"));
  TapOn("ServerSelectUI/ServerUISlot[2]/Button_Select_Server");
  EXPECT_TRUE(IsShown("FlowNoticeUI"));
  EXPECT_TRUE(IsShown("ServerSelectUI/Window_List"));
  TapOn("ServerSelectUI/ServerUISlot[4]/Button_Select_Server");
  Run(0.5);
  EXPECT_FALSE(IsShown("ServerSelectUI/Window_List"));
  EXPECT_EQ(data.UseServerNo, 5);

  servers[4].IsOpen = false;
  TapOn("ServerSelectUI/Button_Start");
  EXPECT_FALSE(data.IsDoneServerSelected);
  servers[4].IsOpen = true;
  TapOn("ServerSelectUI/Button_Start");
  EXPECT_TRUE(data.IsDoneServerSelected);
}

TEST_F(ShellTest, ShowsHowFarTheLevelIs) {
  StartPlaying();
  EXPECT_EQ(TextAt("TopInfoUI/Set_Exp"), "0.00%");  // also before the first kill
  GetDataRealTime.IsPlayerMaxLevel = true;  // experience goes on to gather
  GetDataRealTime.NextLevelNeedExpGuide = 1'000'000'000;
  const std::pair<double, const char*> cases[] = {{0, "0.00%"}, {0.4567, "45.67%"}, {1.5, "100.00%"}};
  for (const auto& [share, shown] : cases) {
    GetData::PlayerTitleData().NowExp = static_cast<int64_t>(share * 1e9);
    Run(1.1);
    EXPECT_EQ(TextAt("TopInfoUI/Set_Exp"), shown);
  }
  EXPECT_EQ(FindOnScreen("TopInfoUI/Get_Exp_Slider")->Get<Slider>()->Value(), 1);
}

TEST_F(ShellTest, TheLoadingGaugeFollowsItsNumber) {
  ASSERT_TRUE(ReachServerSelect());
  LoadingUIManager& loading = LoadUI<LoadingUIManager>("LoadingUI", Scenes::Get().Current());
  loading.OnInit();
  loading.GaugePanelSys->OnSetGaugeAmountFill(0.3f);
  loading.GaugePanelSys->OnSetGaugeAmountFill(0.005f);
  const Slider& bar = *loading.GetObjectUIDic.at("Get_Loading_Slider")->Get<Slider>();
  for (const double seconds : {0.5, 2.6}) {
    Run(seconds);
    EXPECT_EQ(loading.TextUIDic.at("Set_Loading_Count")->GetText(), FormatNumber(bar.Value() * 100, "N0") + "%");
  }
  EXPECT_FLOAT_EQ(bar.Value(), 0.3f);
}

TEST_F(ShellTest, TheBlackWallStaysBlackWhenCalledAgain) {
  ASSERT_TRUE(ReachServerSelect());
  BlackWallUIManager& wall = *BlackWallUIMgr;
  const float& alpha = UIRect::Of(wall.GetObject())->Alpha;
  wall.OnOpenFadeInOutBlackWallTween(1, 1, 1);
  Run(0.5);
  EXPECT_NEAR(alpha, 0.5, 0.05);
  Run(1);
  EXPECT_EQ(alpha, 1);
  const std::string tip = TextAt("BlackWallUI/Set_Tip");
  EXPECT_NE(tip, "");
  wall.OnOpenFadeInOutBlackWallTween(1, 2, 0.5);
  Run(1.9);
  EXPECT_EQ(alpha, 1);
  EXPECT_EQ(TextAt("BlackWallUI/Set_Tip"), tip);
  Run(0.7);
  EXPECT_FALSE(wall.IsOpenUI());
}

TEST_F(ShellTest, TheJoystickPointsWhereTheFingerGoes) {
  StartPlaying();
  JoystickSystem& joystick = *UIManager::GetInstance().JoystickSys;
  ScreenInput& input = ScreenInput::Get();
  joystick.OnJoystickOpen();
  input.PointerDown({500, 800});
  input.PointerMove({500, 400});
  EXPECT_EQ(joystick.Direction(), (Vec2{0, 1}));
  joystick.OnJoystickClose();
  EXPECT_EQ(joystick.Direction(), Vec2());
}

}  // namespace
}  // namespace Tovalen
