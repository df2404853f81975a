#include "save/AppSystem.h"
#include "save/SaveLoadFixture.h"
#include "server/ServerManager.h"

namespace Tovalen {
namespace {

class AppSystemTest : public SaveLoadFixture {
 protected:
  AppSystemTest() {
    ServerManager::GetInstance().OnInit();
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
  SystemManager::GetInstance().AppSys->OnGameSaveAndQuit();
  Run(0.1);
  EXPECT_EQ(Time.Scale, 0);
  EXPECT_FALSE(FrameLoop::Get().IsQuitRequested());
  Run(3);
  EXPECT_TRUE(FrameLoop::Get().IsQuitRequested());
  EXPECT_TRUE(save->IsEverythingOnServer());
  EXPECT_EQ(ExpOnTheNextStart(), 77);
}

TEST_F(AppSystemTest, QuitsAlsoWhenTheServersAreSilent) {
  services->Faults.push_back({.Call = "UpdateUserData", .Use = 0, .IsLost = true});
  SystemManager::GetInstance().AppSys->OnGameSaveAndQuit();
  Run(SaveLoadManager::LongestSaveSeconds + 1);
  EXPECT_TRUE(FrameLoop::Get().IsQuitRequested());
  EXPECT_EQ(ExpOnTheNextStart(), 77);
}

TEST_F(AppSystemTest, SavesWhenThePlayerLeaves) {
  const int uploads = Uploads();
  save->SaveRequestSys->OnSetClientPlayerDataSaveRequest();
  GetDataRealTime.IsPauseSaveBlocked = true;
  Scenes::Get().TellPause(true);
  EXPECT_EQ(Uploads(), uploads);
  GetDataRealTime.IsPauseSaveBlocked = false;
  Scenes::Get().TellPause(true);  // no frame may follow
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

TEST_F(AppSystemTest, SetsTheClockWhenThePlayerComesBack) {
  Scenes::Get().TellPause(true);
  DeviceClock::Get().Shift(TimeSpan::FromHours(3));
  Scenes::Get().TellPause(false);
  Run(0.5);
  EXPECT_GE(GetDataRealTime.ServerDateTime, now.AddHours(3));
}

}  // namespace
}  // namespace Tovalen
