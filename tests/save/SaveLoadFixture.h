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
  SaveLoadFixture();
  ~SaveLoadFixture() override;

  void Start(const std::string& device);
  void End();
  static void Run(double seconds);

  // Loads both records, for a player who answers all questions by going on. False when it hasn't ended after so long.
  bool Load(double seconds = 10);
  void WaitFor(const bool& isDone, double& seconds);
  void Play(int seconds);  // the player gets on, each second a little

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
  std::string asked;  // the last one
};

}  // namespace Tovalen
