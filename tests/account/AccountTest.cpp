#include "GameFixture.h"
#include "account/ui/AccountSheetUI.h"
#include "chat/Chat.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "engine/Log.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "server/ServerManager.h"
#include "server/ServerTime.h"
#include "services/IdentityService.h"
#include "services/PlayerService.h"
#include "services/local/LocalServices.h"
#include "start/Boot.h"

namespace Tovalen {
namespace {

class AccountTest : public GameFixture {
 protected:
  void StartOn(const std::string& device) {
    Device = device;
    std::exchange(isStarted, true) ? Restart() : Start();
    Online().ChooseAccount = [this](std::string_view, const auto& end) { end(account); };
  }

  bool IsAtLogin() { return IsShown("LoginUI") && IsInteractable("LoginUI/Google_Login_Button"); }
  static bool IsInteractable(std::string_view path) {
    const Object* found = FindOnScreen(path);
    return found && found->Get<Button>()->Interactable;
  }
  bool IsQuestion() { return IsShown("ChoicePopupUI") || IsShown("NoticePopupUI"); }

  void Leave(const std::string& button) {
    UIManager::GetInstance().Open("AccountUI");
    TapOn("AccountUI/" + button);
    Run(1);
    TapOn("ChoicePopupUI/Accept_Button");
    RunUntil([&] { return FrameLoop::Get().IsQuitRequested() || IsShown("NoticePopupUI"); });
  }

  static Preferences& Settings() { return *SystemManager::GetInstance().DevicePreferences; }

  std::string account = "gil@mail.com";
  LogCapture log;

 private:
  bool isStarted = false;
};

TEST_F(AccountTest, EverySignInEndsAtTheLoginScreenOrWithAButton) {
  IsLoginAsked = true;
  const Fault faults[] = {{.Use = 0, .Error = ServiceError::ServiceUnavailable},
                          {.Use = 0, .Message = "refused"},
                          {.Use = 0, .IsAnswerLost = true},
                          {.Use = 0, .IsRepeated = true}};
  for (const std::string button : {"Google_Login_Button", "Guest_Login_Button"}) {
    const bool isGuest = button == "Guest_Login_Button";
    for (const char* call : {isGuest ? "SignInAnonymously" : "SignIn", "LoginWithCustomID"}) {
      for (const Fault& fault : faults) {
        SCOPED_TRACE(button + " " + call + " " + std::to_string(&fault - faults));
        StartOn("phone");
        ASSERT_TRUE(RunUntil([&] { return IsAtLogin(); }));
        Online().Faults = {fault};
        Online().Faults[0].Call = call;
        const auto press = [&] {
          TapOn("LoginUI/" + button);
          Run(1);
          if (isGuest) TapOn("ChoicePopupUI/Accept_Button");
          Run(1);
        };
        const auto isIn = [&] { return IsShown("ServerSelectUI/Button_Start"); };
        press();
        ASSERT_TRUE(RunUntil([&] { return isIn() || IsAtLogin() || IsQuestion(); }, 400)) << VisibleTree();
        EXPECT_EQ(isIn(), fault.IsRepeated);
        Online().Faults.clear();
        if (IsQuestion()) {
          TapOn("ChoicePopupUI/Accept_Button");
        } else if (!isIn()) {
          press();
        }
        EXPECT_TRUE(RunUntil(isIn)) << VisibleTree();
        Forget();
      }
    }
  }
}

TEST_F(AccountTest, NewPlayersAreAskedForTheirNameUntilTheyPlay) {
  IsLoginAsked = true;
  StartOn("phone");
  ASSERT_TRUE(RunUntil([&] { return IsAtLogin(); }));
  TapOn("LoginUI/Google_Login_Button");
  const auto isAskedForName = [&] {
    if (IsShown("ServerSelectUI/Button_Start")) TapOn("ServerSelectUI/Button_Start");
    return IsShown("NicknameChangeUI");
  };
  ASSERT_TRUE(RunUntil(isAskedForName));
  Restart();
  ASSERT_TRUE(RunUntil(isAskedForName));  // a call came in before the answer
  TapOn("NicknameChangeUI/Enter_Button");
  const auto isPlaying = [&] { return IsShown("TopInfoUI") && !IsShown("BlackWallUI"); };
  ASSERT_TRUE(RunUntil(isPlaying));
  Restart();
  ASSERT_TRUE(RunUntil([&] { return isAskedForName() || isPlaying(); }));
  EXPECT_TRUE(isPlaying());
}

TEST_F(AccountTest, TheIdentityThatTheDeviceKeepsIsUsedAgain) {
  const struct {
    std::string Stored, Provider, Step;  // what the event log tells
  } cases[] = {
      {"Google", "Google.COM", "AutoLogin_Skip Google"},
      {"Google", "apple.com", "AutoLogin_Fallback Google:NoProvider"},
      {"Google", "", "AutoLogin_Fallback Google:CurrentUserNull"},
      {"Apple", "apple.com", "AutoLogin_Skip Apple"},
      {"google", "google.com", "AutoLogin_None LoginUI"},
      {"Guest", "google.com", "AutoLogin_Skip Google"},  // linked, and killed before the device noted it
      {"", "guest", "AutoLogin_Start Guest"},  // who would be lost with another way to sign in
  };
  IsLoginAsked = true;
  for (const auto& test : cases) {
    SCOPED_TRACE(test.Step);
    StartOn("phone");
    if (test.Provider == "guest") {
      Online().Identity.SignInAnonymously();
    } else if (!test.Provider.empty()) {
      Online().Identity.SignIn(test.Provider);
    }
    Settings().SetString("AutoLoginType", test.Stored);
    Kill();
    Online().ChooseAccount = [this](std::string_view, const auto& end) { end(account); };
    ASSERT_TRUE(RunUntil([&] { return IsAtLogin() || IsShown("ServerSelectUI/Button_Start"); }));
    if (IsAtLogin()) TapOn("LoginUI/Google_Login_Button");
    ASSERT_TRUE(RunUntil([&] { return IsShown("ServerSelectUI/Button_Start"); }));
    EXPECT_TRUE(Online().Data.Text("SELECT id FROM event WHERE body ->> 'Step' || ' ' || (body ->> 'Detail') = ?1",
                                   {test.Step}));
    Forget();
  }
}

// A guest links an account, logs out, goes on elsewhere, removes the account and begins anew.
TEST_F(AccountTest, TheGameFollowsItsAccountAndEndsWithIt) {
  StartOn("phone");
  StartPlaying();
  const std::string player = GetData::UserInfo().PlayfabId;
  ServerChatBanSystem::OnSetBan("a loudmouth", "Bob");
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Diamond", 777);
  UIManager::GetInstance().Open("AccountUI");
  account = "";
  TapOn("AccountUI/Google_Login_Button");
  Run(1);
  EXPECT_TRUE(IsShown("AccountUI/Get_Account_Connect_Layer"));  // the player closed the sheet
  EXPECT_TRUE(GetData::UserInfo().IsGuestUser);
  account = "gil@mail.com";
  TapOn("AccountUI/Google_Login_Button");
  Run(3);
  EXPECT_FALSE(IsShown("AccountUI/Get_Account_Connect_Layer") || GetData::UserInfo().IsGuestUser);
  EXPECT_EQ(Settings().GetString("AutoLoginType"), "Google");

  // Another server was left without a connection: its game goes to the servers before it leaves the device.
  const std::filesystem::path saves = Folder / Device / "saves";
  FinishSaves();
  std::filesystem::copy_file(saves / "PlayerData@1", saves / "PlayerData@2");
  std::filesystem::copy_file(saves / "PlayerData@1", saves / "PlayerData@1-of-SomebodyElse");
  Online().Faults = {{.Call = "UpdateUserData", .Use = 0, .Error = ServiceError::ServiceUnavailable}};
  Leave("Button_Account_Logout");
  EXPECT_FALSE(FrameLoop::Get().IsQuitRequested());
  EXPECT_TRUE(std::filesystem::exists(saves / "PlayerData@1"));
  EXPECT_TRUE(Online().Identity.CurrentUser());
  TapOn("NoticePopupUI/Accept_Button");
  Online().Faults.clear();
  Run(1);
  Settings().SetInt("TermsAgreeIntBool", 1);
  Leave("Button_Account_Logout");
  ASSERT_TRUE(FrameLoop::Get().IsQuitRequested());
  EXPECT_TRUE(Online().Data.Text("SELECT id FROM event WHERE body LIKE '%SaveButton%'", {}));
  EXPECT_TRUE(Online().Data.Text("SELECT key FROM user_data WHERE key = 'PlayerData@2'", {}));
  EXPECT_FALSE(Settings().Has("AutoLoginType"));
  EXPECT_FALSE(Settings().Has("DisplayName"));
  EXPECT_TRUE(Settings().Has("TermsAgreeIntBool"));
  EXPECT_EQ(Settings().GetString("LastLoginTypeForNotice"), "Google");

  Scenes::Get().TellQuit();
  EXPECT_TRUE(Online().Reminders.empty());
  IsLoginAsked = true;
  Restart();
  const auto files = std::filesystem::directory_iterator(saves);
  EXPECT_EQ(std::distance(begin(files), end(files)), 1);  // somebody else's
  ASSERT_TRUE(RunUntil([&] { return IsAtLogin(); }));

  const auto signInOn = [&](const std::string& device) {
    StartOn(device);
    ASSERT_TRUE(RunUntil([&] { return IsAtLogin(); }));
    TapOn("LoginUI/Google_Login_Button");
    ASSERT_TRUE(RunUntil([&] { return IsShown("ServerSelectUI/Button_Start"); }));
    TapOn("ServerSelectUI/Button_Start");
    const auto isPlaying = [&] { return IsShown("TopInfoUI") && !IsShown("BlackWallUI"); };
    const auto isAskedForName = [&] { return IsShown("NicknameChangeUI"); };
    ASSERT_TRUE(RunUntil([&] { return isPlaying() || IsQuestion() || isAskedForName(); }));
    if (IsQuestion()) TapOn("ChoicePopupUI/Accept_Button");  // to go on from the servers' copy
    if (isAskedForName()) {
      TapOn("NicknameChangeUI/Get_Input_Text");
      ScreenInput::Get().TypeText("Nell");
      TapOn("NicknameChangeUI/Enter_Button");
    }
    ASSERT_TRUE(RunUntil(isPlaying));
  };
  signInOn("phone");
  EXPECT_TRUE(ServerChatBanSystem::IsBanChatId("a loudmouth"));
  signInOn("tablet");
  EXPECT_EQ(GetData::UserInfo().PlayfabId, player);
  EXPECT_TRUE(ItemInventoryCheckSystem::IsEnoughItem("Item_Diamond", 777));
  Online().Player.UpdateUserTitleDisplayName("Nell");  // who begins anew takes it again

  account = "ann@mail.com";
  Leave("Button_Account_Remove");
  EXPECT_EQ(TextAt("NoticePopupUI/Set_Description"), GetWord::Key("Lang_Account_Delete_Other"));
  TapOn("NoticePopupUI/Accept_Button");
  Run(1);
  account = "gil@mail.com";
  Online().Faults = {{.Call = "DeleteUser", .Error = ServiceError::ServiceUnavailable}};
  Leave("Button_Account_Remove");
  EXPECT_FALSE(FrameLoop::Get().IsQuitRequested());
  EXPECT_TRUE(Online().Identity.CurrentUser());
  TapOn("NoticePopupUI/Accept_Button");
  Run(1);
  Leave("Button_Account_Remove");
  ASSERT_TRUE(FrameLoop::Get().IsQuitRequested());
  EXPECT_TRUE(Online().Data.Text("SELECT id FROM event WHERE body ->> 'Email' = ?1", {account}));
  Scenes::Get().TellQuit();
  FinishSaves();
  EXPECT_FALSE(std::filesystem::exists(Folder / Device / "Qarendus.1"));
  signInOn("tablet");
  EXPECT_NE(GetData::UserInfo().PlayfabId, player);
  EXPECT_EQ(GetData::UserInfo().DisplayNickname, "Nell");
  EXPECT_FALSE(ItemInventoryCheckSystem::IsEnoughItem("Item_Diamond", 777));
}

TEST_F(AccountTest, TheAnswerToAnEarlierPressChangesNothingInPlay) {
  IsLoginAsked = true;
  StartOn("phone");
  ASSERT_TRUE(RunUntil([&] { return IsAtLogin(); }));
  Online().Faults = {{.Call = "SignIn", .Delay = 30}};
  for (const char* chosen : {"gil@mail.com", "nell@mail.com"}) {
    account = chosen;
    TapOn("LoginUI/Apple_Login_Button");
    Run(1);
  }
  ASSERT_TRUE(RunUntil([&] { return IsShown("ServerSelectUI/Button_Start"); }));
  TapOn("ServerSelectUI/Button_Start");
  ASSERT_TRUE(RunUntil([&] { return IsShown("NicknameChangeUI"); }));
  TapOn("NicknameChangeUI/Enter_Button");
  ASSERT_TRUE(RunUntil([&] { return IsShown("TopInfoUI"); }));
  Run(40);
  EXPECT_EQ(DataManager::GetInstance().FirebaseAuthId, Online().Identity.CurrentUser()->Id);
}

TEST_F(AccountTest, WhoBecomesAGuestStaysOneWhenALateSheetAnswers) {
  IsLoginAsked = true;
  StartOn("phone");
  ASSERT_TRUE(RunUntil([&] { return IsAtLogin(); }));
  Online().Faults = {{.Call = "SignIn", .Delay = 5},
                     {.Call = "SignIn", .Use = 2, .Error = 1},
                     {.Call = "LoginWithCustomID", .Delay = 10}};
  for (const char* button :
       {"LoginUI/Apple_Login_Button", "LoginUI/Apple_Login_Button", "LoginUI/Guest_Login_Button"}) {
    TapOn(button);
    Run(1);
  }
  TapOn("ChoicePopupUI/Accept_Button");
  ASSERT_TRUE(RunUntil([&] { return IsShown("ServerSelectUI/Button_Start"); }));
  EXPECT_EQ(Settings().GetString("AutoLoginType"), "Guest");
}

TEST_F(AccountTest, WhoCantLogOutWithoutAConnectionPlaysOn) {
  StartOn("phone");
  StartPlaying();
  Online().Faults = {{.Call = "UpdateUserData", .Use = 0, .Error = ServiceError::ServiceUnavailable},
                     {.Call = "GetTime", .Use = 0, .Error = ServiceError::ServiceUnavailable}};
  ServerManager::GetInstance().ServerTimeSys->OnSetServerTimeAndWait();  // as in each minute
  Leave("Button_Account_Logout");
  ASSERT_TRUE(IsShown("NoticePopupUI") && IsShown("ChoicePopupUI"));
  Online().Faults.clear();
  Run(60);  // the question about the connection closes by itself
  const double before = Time.Game;
  Run(1);
  EXPECT_GT(Time.Game, before);
}

TEST_F(AccountTest, AnAccountOfAnotherGameIsNoFault) {
  for (const char* device : {"phone", "tablet"}) {
    StartOn(device);
    StartPlaying();
    UIManager::GetInstance().Open("AccountUI");
    TapOn("AccountUI/Google_Login_Button");
    Run(3);
  }
  EXPECT_EQ(TextAt("NoticePopupUI/Set_Description"), GetWord::Key("Lang_User_Login_Connect_Notice_In_Use"));
  EXPECT_FALSE(log.Contains("Credential"));
}

TEST_F(AccountTest, TheSheetStaysOpenUntilAnAddressIsWritten) {
  StartOn("phone");
  StartPlaying();
  std::string chosen;
  AccountSheetUIMgr->OnOpenUI(GoogleProvider, [&chosen](const std::string& address) { chosen = address; });
  InputField& field = *FindOnScreen("AccountSheetUI/Get_Input_Text")->Get<InputField>();
  for (const char* text : {"my owl", "a=b", "owl@mail.com"}) {
    EXPECT_EQ(chosen, "");
    field.SetText(text);
    TapOn("AccountSheetUI/Enter_Button");
  }
  EXPECT_EQ(chosen, "owl@mail.com");
  EXPECT_FALSE(IsShown("AccountSheetUI"));
}

}  // namespace
}  // namespace Tovalen
