#include <fstream>

#include "FullDisk.h"
#include "GameFixture.h"
#include "common/words/GetWord.h"
#include "data/records/SaveLoadContainerData.h"
#include "save/SaveLoadFixture.h"
#include "services/local/LocalServices.h"

namespace Tovalen {
namespace {

class SaveTest : public SaveLoadFixture {
 protected:
  SaveTest() { Load(); }

  // The moments of the uploads, in seconds from now on.
  std::vector<double> UploadTimes(double seconds) {
    std::vector<double> times;
    const double start = Time.Real;
    for (int sent = Uploads(); Time.Real - start < seconds; sent = Uploads()) {
      FrameLoop::Get().RunFrame(0.1);
      if (Uploads() > sent) times.push_back(std::round((Time.Real - start) * 10) / 10);
    }
    return times;
  }
};

TEST_F(SaveTest, WritesOnceASecondAndComesBack) {
  const int version = GetData::Player().Version;
  for (int i = 0; i < 10; ++i) SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  for (int i = 0; i < 3; ++i) SaveLoadClientSaveCheckSystem::OnCheckAndSave();
  EXPECT_EQ(GetData::Player().Version, version + 1);

  GetData::PlayerTitleData().TotalExp = 31;
  GetData::UserInfo().AppStartCount = 4;
  save->ClientSaveSys->OnPlayerDataSave();
  save->ClientSaveSys->OnUserInfoDataSave();
  Start("phone");
  EXPECT_EQ(GetData::PlayerTitleData().TotalExp, 0);
  save->ClientSaveSys->OnPlayerDataSave();  // nothing is loaded yet
  ASSERT_TRUE(Load());
  EXPECT_EQ(GetData::PlayerTitleData().TotalExp, 31);
  EXPECT_EQ(GetData::UserInfo().AppStartCount, 4);

  save->ClientSaveSys->DeleteLocalSaveFiles();
  save->ClientSaveSys->DeleteLocalSaveFiles();
  EXPECT_FALSE(save->SaveFiles->Exists("PlayerData@1") || save->SaveFiles->Exists("UserInfoData"));
}

TEST_F(SaveTest, AsksAgainForWhatTheDiskRefused) {
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  {
    const FullDisk full;
    SaveLoadClientSaveCheckSystem::OnCheckAndSave();
    save->SaveFiles->WaitForSaves();
  }
  EXPECT_FALSE(save->SaveFiles->Exists("PlayerData@1"));
  SaveLoadClientSaveCheckSystem::OnCheckAndSave();
  EXPECT_TRUE(log.Contains("[SaveLoad] Save failed: "));
  save->ClientSaveSys->OnFinishSaves();
  EXPECT_TRUE(save->SaveFiles->Exists("PlayerData@1"));
}

TEST_F(SaveTest, TellsOfADeviceThatCannotSaveAndRecovers) {
  const std::string saves = folder + "/phone/saves";
  NoticePopupUIManager& notice = *NoticePopupUIMgr;
  std::filesystem::remove_all(saves);
  std::ofstream(saves) << "no folder";
  const int version = GetData::Player().Version;
  log.Lines.clear();
  const auto play = [&](int seconds) {
    for (int i = 0; i < seconds; ++i) {
      Play(1);
      save->SaveFiles->WaitForSaves();
    }
  };
  play(2);
  EXPECT_FALSE(notice.IsOpen);
  play(88);
  EXPECT_TRUE(notice.IsOpen);
  EXPECT_LT(GetData::Player().Version, version + 20);
  EXPECT_EQ(std::ranges::count_if(log.Lines, [](const std::string& line) { return line.starts_with("error"); }), 1);
  EXPECT_EQ(Uploads(), 0);  // the player's own device would be taken for another one

  std::filesystem::remove(saves);
  Play(90);
  save->ClientSaveSys->OnFinishSaves();
  EXPECT_TRUE(save->ClientSaveSys->IsOnDevice());
  EXPECT_GT(Uploads(), 0);
  const int saved = GetData::Player().Version;
  Play(5);
  EXPECT_EQ(GetData::Player().Version, saved + 5);
}

TEST_F(SaveTest, SendsOneUploadAfterTheOther) {
  ServerPlayerDataSaveSystem& server = *save->ServerPlayerDataSaveSys;
  std::string ended;
  const auto send = [&](const std::string& name) {
    server.Save(ServerSaveType::CallSave, name, Action::Free([&ended, name] { ended += name; }),
                Action::Free([&ended, name] { ended += "!" + name; }));
  };
  send("a");
  Run(0.2);  // it is on its way, b and c wait
  send("b");
  send("c");
  EXPECT_EQ(UploadTimes(5), (std::vector<double>{1.3}));
  EXPECT_EQ(ended, "ac");
  EXPECT_TRUE(server.IsComplete);

  server.Save(ServerSaveType::CallSave, "", [] { throw std::runtime_error("a listener fails"); });
  Run(0.1);
  send("d");
  Run(2);
  EXPECT_EQ(ended, "acd");

  server.Save(ServerSaveType::Auto10MSave);  // there was one lately
  EXPECT_TRUE(server.IsComplete);
  Run(300);
  server.Save(ServerSaveType::Auto10MSave);
  EXPECT_FALSE(server.IsComplete);
}

TEST_F(SaveTest, TriesAgainWhatPassesByItself) {
  ServerPlayerDataSaveSystem& server = *save->ServerPlayerDataSaveSys;
  const struct {
    int Error, Times;
    std::vector<double> Sent;
    bool IsSaved;
  } cases[] = {
      {1287, 3, {0.2, 2.5, 6.8, 13.1}, true},
      {1123, 4, {0.2, 2.5, 6.8, 13.1}, false},
      {1, 1, {0.2}, false},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.Error);
    Run(2);
    for (int use = 1; use <= test.Times; ++use) {
      services->Faults.push_back({.Call = "UpdateUserData", .Use = use, .Error = test.Error});
    }
    Time.Scale = 0;  // the way out of the game waits for it
    server.Save(ServerSaveType::SaveButton);
    EXPECT_EQ(UploadTimes(20), test.Sent);
    EXPECT_TRUE(server.IsComplete);
    EXPECT_EQ(server.IsFailed, !test.IsSaved);
  }
}

TEST_F(SaveTest, ServersFollowTheDevice) {
  Play(65);
  EXPECT_EQ(Uploads(), 3);
  EXPECT_TRUE(save->PendingServerPlayerDataSyncSys->HasUnsyncedServerData());

  // On leaving the request is out before the call returns.
  save->PendingServerPlayerDataSyncSys->FlushPendingServerPlayerDataSyncIfNeeded(true);
  EXPECT_EQ(Uploads(), 4);
  PlayerData copy;
  ASSERT_TRUE(FromJson(Compression::Decompress(OnServer("PlayerData@1")), copy));
  EXPECT_EQ(copy.PlayerTitleUseData.TotalExp, 65);
  Run(1);
  EXPECT_FALSE(save->PendingServerPlayerDataSyncSys->HasUnsyncedServerData());
  Run(60);
  SaveLoadClientSaveCheckSystem::OnCheckAndSave();
  EXPECT_EQ(Uploads(), 4);

  // What was bought doesn't wait for the half minute.
  Play(2);
  EXPECT_EQ(Uploads(), 5);
  save->PendingServerPlayerDataSyncSys->OnFlushSoon();
  Play(2);
  Run(1);
  EXPECT_EQ(Uploads(), 6);

  // Nor does what luck has decided.
  SaveLoadSaveRequestSystem::OnSetSaveAtOnce();
  SaveLoadClientSaveCheckSystem::OnCheckAtOnce();
  Play(2);
  Run(1);
  EXPECT_EQ(Uploads(), 7);
}

// Else the player of one device, killed at this moment, would be asked about the game of another.
TEST_F(SaveTest, ServersAreNotAheadOfTheDisk) {
  save->ClientSaveSys->OnPlayerDataSave();
  save->ServerPlayerDataSaveSys->SaveAtOnce(ServerSaveType::ForceSave);
  EXPECT_NE(OnServer("PlayerData@1"), "");
  EXPECT_TRUE(std::filesystem::exists(folder + "/phone/saves/PlayerData@1"));
}

TEST_F(SaveTest, SavesEverywhereBeforeTheEnd) {
  const struct {
    const char* Name;
    Fault Wrong;
    double Seconds;
    bool IsOnServer;
  } cases[] = {
      {"all is well", {}, 0.3, true},
      {"busy", {.Error = 1287}, 2.5, true},
      {"refused", {.Error = 1}, 0.3, false},
      {"no answer", {.IsLost = true}, SaveLoadManager::LongestSaveSeconds, false},
  };
  for (auto test : cases) {
    SCOPED_TRACE(test.Name);
    Start("phone");
    ASSERT_TRUE(Load());
    const int version = GetData::Player().Version;
    test.Wrong.Call = "UpdateUserData";
    services->Faults = {test.Wrong};
    Time.Scale = 0;
    const double start = Time.Real;
    const Routine saving = save->SaveEverywhere();
    EXPECT_FALSE(save->IsEverythingOnServer());
    while (saving.IsRunning()) FrameLoop::Get().RunFrame(0.1);
    EXPECT_NEAR(Time.Real - start, test.Seconds, 0.11);
    EXPECT_EQ(save->IsEverythingOnServer(), test.IsOnServer);
    EXPECT_EQ(GetData::Player().Version, version + 1);
  }
}

// A copy that could not be written is tried again an hour later.
TEST_F(SaveTest, KeepsACopyOfEachDayOfTheWeek) {
  services->Faults = {{.Call = "SetDocument", .Error = ServiceError::ServiceUnavailable}};
  std::string slots;
  for (int day = 0; day < 8; ++day) {
    for (int hour = 0; hour < 2; ++hour) {
      ServerPlayerDataFirebaseBackupSystem::OnSaveRunTask();
      Run(1);
    }
    slots += std::to_string(GetData::Player().LastBackupSlot);
    GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddDays(1);
  }
  EXPECT_EQ(slots, "23456712");
  EXPECT_EQ(std::ranges::count(services->CallLog, "SetDocument Backup@1/" + PlayfabId() + "@2"), 3);
}

// All else is answered. He doesn't hear of copies that are late for a while, and once of those that stay away.
TEST_F(GameFixture, WhoPlaysHearsThatNoCopyGetsThrough) {
  Start();
  StartPlaying();
  const auto isTold = [&] {
    return IsShown("NoticePopupUI") && TextAt("NoticePopupUI/Set_Title") == GetWord::Key("Lang_Save_Only_Here_Title");
  };
  const auto isOver = [&] { return TextAt("FlowNoticeUI/Set_Notice") == GetWord::Key("Lang_Save_Works_Again"); };
  for (const double minutes : {8, 60}) {
    Online().Faults = {{.Call = "UpdateUserData", .Use = 0, .Error = ServiceError::ServiceUnavailable}};
    EXPECT_EQ(RunUntil(isTold, minutes * 60), minutes > 10);
    if (minutes > 10) {
      TapOn("NoticePopupUI/Accept_Button");
      Run(1);
      EXPECT_FALSE(RunUntil(isTold, 900));
    }
    Online().Faults.clear();
    EXPECT_EQ(RunUntil(isOver, 60), minutes > 10);
  }
}

// Nothing is sent either, then. That his progress is only on this device would be untrue.
TEST_F(GameFixture, WhoseDeviceIsFullHearsOnlyOfThat) {
  const LogCapture log;
  Start();
  StartPlaying();
  const auto isTold = [&] { return IsShown("NoticePopupUI"); };
  const FullDisk full;
  ASSERT_TRUE(RunUntil(isTold));
  EXPECT_EQ(TextAt("NoticePopupUI/Set_Title"), GetWord::Key("Lang_Save_Failed_Title"));
  TapOn("NoticePopupUI/Accept_Button");
  Run(1);
  EXPECT_FALSE(RunUntil(isTold, 900));
}

}  // namespace
}  // namespace Tovalen
