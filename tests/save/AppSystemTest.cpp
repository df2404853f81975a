#include <fstream>

#include "GameFixture.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/ServerLoadingUI.h"
#include "common/ui/StandardPopups.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Widgets.h"
#include "save/AppSystem.h"
#include "save/SaveLoadFixture.h"
#include "server/ServerManager.h"

namespace Tovalen {
namespace {

class AppSystemTest : public SaveLoadFixture {
 protected:
  AppSystemTest() {
    ServerManager::GetInstance().OnInit();
    ServerLoadingUIMgr.Make(UIManager::GetInstance().GetObject());
    Load();
    GetDataRealTime.IsPlaySceneLoadDone = true;
    GetData::PlayerTitleData().TotalExp = 77;
  }

  int64_t ExpOnTheNextStart() {
    Start("phone");
    Load();
    return GetData::PlayerTitleData().TotalExp;
  }
};

TEST_F(AppSystemTest, QuitsOnceAllIsSaved) {
  AppSystem::OnGameSaveAndQuit();
  Run(0.1);
  EXPECT_EQ(Time.Scale, 0);
  EXPECT_FALSE(FrameLoop::Get().IsQuitRequested());
  Run(3);
  EXPECT_TRUE(FrameLoop::Get().IsQuitRequested());
  EXPECT_TRUE(save->IsEverythingOnServer());
  EXPECT_EQ(ExpOnTheNextStart(), 77);
}

TEST_F(AppSystemTest, SaysThatTheServersAreSilentAndQuitsAllTheSame) {
  services->Faults.push_back({.Call = "UpdateUserData", .Use = 0, .IsLost = true});
  AppSystem::OnGameSaveAndQuit();
  Run(1);
  EXPECT_TRUE(ServerLoadingUIMgr.IsOpen());
  Run(SaveLoadManager::LongestSaveSeconds);
  ChoicePopupUIManager& question = *ChoicePopupUIMgr;
  ASSERT_TRUE(question.IsOpenUI());
  EXPECT_EQ(question.TextUIDic.at("Set_Description")->GetText(), GetWord::Key("Lang_Save_Only_Here_Desc"));
  question.ButtonUIDic.at("Cancel_Button")->Click.Run();
  Run(0.1);
  EXPECT_TRUE(FrameLoop::Get().IsQuitRequested());
  EXPECT_EQ(ExpOnTheNextStart(), 77);
}

TEST_F(AppSystemTest, WhoHasGoneOnElsewhereHearsOfNothingElse) {
  services->Data.Run("UPDATE document SET json = json_patch(json, ?1)", {R"({"AuthKey": "tablet"})"});
  AppSystem::OnGameSaveAndQuit();
  Run(30);
  EXPECT_TRUE(NoticePopupUIMgr.IsOpen());
  EXPECT_FALSE(ChoicePopupUIMgr.IsOpen());
}

TEST_F(AppSystemTest, AsksBeforeItQuitsUnsaved) {
  const std::string saves = folder + "/phone/saves";
  std::filesystem::rename(saves, saves + "-away");
  std::ofstream(saves) << "no folder";
  AppSystem::OnGameSaveAndQuit();
  Run(30);
  ChoicePopupUIManager& question = *ChoicePopupUIMgr;
  ASSERT_TRUE(question.IsOpen);
  EXPECT_FALSE(FrameLoop::Get().IsQuitRequested());
  std::filesystem::remove(saves);
  question.ButtonUIDic.at("Accept_Button")->Click.Run();
  Run(5);
  EXPECT_TRUE(FrameLoop::Get().IsQuitRequested());
  EXPECT_EQ(ExpOnTheNextStart(), 77);
}

TEST_F(AppSystemTest, SavesWhenThePlayerLeaves) {
  const int uploads = Uploads();
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  GetDataRealTime.IsPauseSaveBlocked = true;
  Scenes::Get().TellPause(true);
  EXPECT_EQ(Uploads(), uploads);
  GetDataRealTime.IsPauseSaveBlocked = false;
  Scenes::Get().TellPause(true);  // no frame may follow
  Scenes::Get().TellQuit();
  EXPECT_EQ(Uploads(), uploads + 1);
  EXPECT_EQ(ExpOnTheNextStart(), 77);
}

// Fights ask for no save. Still, no device may think that its older game is the newer one.
TEST_F(AppSystemTest, ThePlayerGoesOnWithAnotherDevice) {
  for (const char* next : {"tablet", "phone", "tablet"}) {
    GetDataRealTime.IsPlaySceneLoadDone = true;
    const int64_t exp = ++GetData::PlayerTitleData().TotalExp;
    Scenes::Get().TellPause(true);
    Start(next);
    ASSERT_TRUE(Load());
    EXPECT_EQ(GetData::PlayerTitleData().TotalExp, exp);
  }
}

TEST_F(AppSystemTest, WhoLeavesWhileACopyIsBeingPreparedFindsTheLatestOnAnotherDevice) {
  save->ServerPlayerDataSaveSys->Save(ServerSaveType::CallSave);
  Run(0.1);
  GetData::PlayerTitleData().TotalExp = 78;
  Scenes::Get().TellPause(true);  // no frame follows in which the first copy could go
  Start("tablet");
  ASSERT_TRUE(Load());
  EXPECT_EQ(GetData::PlayerTitleData().TotalExp, 78);
}

TEST_F(AppSystemTest, SetsTheClockWhenThePlayerComesBack) {
  Scenes::Get().TellPause(true);
  DeviceClock::Get().Shift(TimeSpan::FromHours(3));
  Scenes::Get().TellPause(false);
  Run(0.5);
  EXPECT_GE(GetDataRealTime.ServerDateTime, now.AddHours(3));
}

// He did nothing here since, so nothing of it can be lost. The phone hears late that he has played on the tablet.
TEST_F(GameFixture, WhoComesBackAfterHePlayedElsewhereHasLostNothing) {
  Start();
  Online().Faults = {{.Call = "ListenDocument", .Use = 0, .IsLost = true}};
  StartPlaying();
  Run(60);
  Scenes::Get().TellPause(true);
  PlayerData tablet = GetData::Player();
  DeviceClock::Get().Shift(TimeSpan::FromHours(8));
  tablet.Version += 100;
  tablet.ServerVersionDeviceId = "tablet";
  tablet.ServerVersionLastDateTime = DeviceClock::Get().UtcNow();
  Online().Data.Run("UPDATE user_data SET value = ?1 WHERE key = 'PlayerData@1'",
                    {Compression::Compress(ToJson(tablet))});
  Online().Data.Run("UPDATE document SET json = json_set(json, '$.AuthKey', 'tablet') WHERE collection = 'UserLogin'",
                    {});
  Online().Faults.push_back({.Call = "GetDocument", .Use = 0, .Delay = 2});
  Scenes::Get().TellPause(false);
  ASSERT_TRUE(RunUntil([&] { return IsShown("NoticePopupUI"); }));
  EXPECT_FALSE(RunUntil([&] { return IsShown("IdleRewardUI"); }, 3)) << "welcomed where he can't play on";
  Kill();
  ASSERT_TRUE(RunUntil([&] { return IsShown("ServerSelectUI/Button_Start"); }));
  TapOn("ServerSelectUI/Button_Start");
  ASSERT_TRUE(RunUntil([&] { return IsShown("ChoicePopupUI"); }));
  EXPECT_EQ(TextAt("ChoicePopupUI/Set_Description"),
            GetWord::Key("Lang_Server_Player_Data_Load_System_Down_Pop_Desc",
                         {tablet.ServerVersionLastDateTime.ToLocal().Format()}));
}

TEST(BackKey, ClosesWhatIsOpenAndThenAsksToLeave) {
  const LogCapture log;
  GetDataRealTime = {};
  UIManager& screens = UIManager::GetInstance();
  screens.OnInit();
  screens.OnSetFirstUI();
  screens.GetObject().Add<UpdateAndroidBackKeyCheckSystem>();
  const auto hold = [](int frames) {
    ScreenInput::Get().SetBackHeld(true);
    for (int i = 0; i < frames; ++i) FrameLoop::Get().RunFrame(0.03);
    ScreenInput::Get().SetBackHeld(false);
  };
  const auto isAsked = [&] { return ChoicePopupUIMgr.IsOpen(); };

  struct Screen {
    void Close() { UIManager::GetInstance().AndroidBackButtonCloseSys->OnRemoveStack({this, &Screen::Close}); }
  } one, two;
  screens.AndroidBackButtonCloseSys->OnAddStack({&one, &Screen::Close});
  screens.AndroidBackButtonCloseSys->OnAddStack({&two, &Screen::Close});
  hold(1);
  EXPECT_TRUE(screens.AndroidBackButtonCloseSys->IsHaveStack());
  hold(1);
  EXPECT_FALSE(screens.AndroidBackButtonCloseSys->IsHaveStack());
  hold(1);
  EXPECT_FALSE(isAsked());  // there is no game to leave yet

  GetDataRealTime.IsPlaySceneLoadDone = true;
  hold(20);
  EXPECT_TRUE(isAsked());
  ChoicePopupUIMgr->ButtonUIDic.at("Cancel_Button")->Click.Run();
  for (int i = 0; i < 20; ++i) FrameLoop::Get().RunFrame(0.03);
  EXPECT_FALSE(isAsked());

  FrameLoop::Get().Clear();
  GetDataRealTime = {};
}

}  // namespace
}  // namespace Tovalen
