// One account on one server, played on several devices. Each start is a new run of the game.
#pragma once

#include <unistd.h>

#include <filesystem>

#include "common/GetDataRealTime.h"
#include "common/device/SystemManager.h"
#include "common/ui/StandardPopups.h"
#include "common/ui/UIManager.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "data/records/PlayfabContainer.h"
#include "data/records/UserInfoData.h"
#include "engine/Log.h"
#include "engine/loop/DeviceClock.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/FrameTime.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/SaveFileStore.h"
#include "engine/ui/Widgets.h"
#include "save/ClientSave.h"
#include "save/CompareCopies.h"
#include "save/Compression.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSave.h"
#include "save/ServerSync.h"
#include "server/ServerManager.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

class SaveLoadFixture : public testing::Test {
 protected:
  SaveLoadFixture() {
    std::filesystem::remove_all(folder);
    Start("phone");
  }
  ~SaveLoadFixture() override {
    End();
    DeviceClock::Get().FollowSystem();
    std::filesystem::remove_all(folder);
  }

  void Start(const std::string& device) {
    End();
    DeviceClock::Get().UseVirtual(now);
    GetDataRealTime.ServerDateTime = now;
    services = std::make_unique<LocalServices>(folder + "/services.db");
    preferences = std::make_unique<Preferences>(folder + "/" + device + "/preferences");
    SystemManager::GetInstance().DevicePreferences = preferences.get();
    SystemManager::GetInstance().OnInit();
    UIManager::GetInstance().OnInit();
    UIManager::GetInstance().OnSetFirstUI();
    ServerManager::GetInstance().OnInit();
    save = &SaveLoadManager::GetInstance();
    save->DeviceFolder = folder + "/" + device;
    save->OnInit();
    data = &DataManager::GetInstance();
    data->UseServerNo = 1;
    const Call<LoginResult> login = services->Player.LoginWithCustomID({.CustomId = account, .CreateAccount = true});
    while (!login.IsDone()) Run(0.1);
    data->PlayfabContainerUse->LoginResultUse = login.Answer().Value;
    services->CallLog.clear();
  }

  void End() {
    if (save) now = std::max(now, DeviceClock::Get().UtcNow());
    FrameLoop::Get().Clear();
    GetDataRealTime = {};
    services = nullptr;
    save = nullptr;
  }

  static void Run(double seconds) {
    for (double passed = 0; passed < seconds - 0.01; passed += 0.1) FrameLoop::Get().RunFrame(0.1);
  }

  // Loads both records, for a player who answers all questions by going on. False when it hasn't ended after so long.
  bool Load(double seconds = 10) {
    questions = 0;
    CompareServerClientUserInfoSystem::OnCompareData();
    WaitFor(data->IsDoneLoadUserInfoData, seconds);
    if (data->IsDoneLoadUserInfoData) CompareServerClientPlayerDataSystem::OnCampareData();
    WaitFor(data->IsDoneLoadPlayerData, seconds);
    return data->IsDoneLoadPlayerData;
  }

  void WaitFor(const bool& isDone, double& seconds) {
    ChoicePopupUIManager& popup = *ChoicePopupUIMgr;
    for (; seconds > 0 && !isDone; seconds -= 0.1) {
      Run(0.1);
      if (popup.IsOpen && !popup.ButtonUIDic.at("Accept_Button")->Click.IsEmpty()) {
        ++questions;
        popup.ButtonUIDic.at("Accept_Button")->Click.Run();
      }
    }
  }

  // The player gets on, each second a little.
  void Play(int seconds) {
    for (int i = 0; i < seconds; ++i) {
      ++GetData::PlayerTitleData().TotalExp;
      SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
      Run(1);
      SaveLoadClientSaveCheckSystem::OnCheckAndSave();
    }
  }

  std::string PlayfabId() const { return data->PlayfabContainerUse->LoginResultUse->PlayFabId; }
  std::string OnServer(const std::string& key) const {
    return services->Data.Text("SELECT value FROM user_data WHERE key = ?1", {key}).value_or("");
  }
  int Uploads() const { return static_cast<int>(std::ranges::count(services->CallLog, "UpdateUserData PlayerData@1")); }

  const std::string folder = testing::TempDir() + "saveload-" + std::to_string(getpid());
  std::string account = "me";
  DateTime now = DateTime::Of(2026, 3, 2, 9);
  LogCapture log;
  std::unique_ptr<LocalServices> services;
  std::unique_ptr<Preferences> preferences;
  SaveLoadManager* save = nullptr;
  DataManager* data = nullptr;
  int questions = 0;  // asked while loading
};

}  // namespace Tovalen
