#include "start/Boot.h"

#include "common/GetDataRealTime.h"
#include "common/device/SystemManager.h"
#include "common/words/GetWord.h"
#include "common/words/LanguageSystem.h"
#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Widgets.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"
#include "services/local/LocalServices.h"
#include "start/PlayScene.h"
#include "start/StartScene.h"

namespace Tovalen {

namespace {

// What lies outside of the game: the device's settings and the online services.
struct Surroundings {
  explicit Surroundings(const std::filesystem::path& folder)
      : Device((folder / "device.txt").string()), Online((folder / "services.db").string()) {
    Online.PublishFile(AssetPath("services/published.json"));
  }

  Preferences Device;
  LocalServices Online;
};

std::unique_ptr<Surroundings> surroundings;

}  // namespace

void StartGame(const GameStart& start) {
  Log::Least = LogLevel::Error;
  Text::FindCaption = [](std::string_view key) { return GetWord::Key(key); };
  std::filesystem::create_directories(start.SaveFolder);
  surroundings = std::make_unique<Surroundings>(start.SaveFolder);

  GetDataRealTime.CurrentMarket = BuildMarketEnum::GooglePlayStore;
  GetDataRealTime.DeviceLanguage = DeviceLanguage(start.Language);
  if (!start.Language.empty()) GetDataRealTime.LanguageUse = GetDataRealTime.DeviceLanguage;
  SystemManager::GetInstance().DevicePreferences = &surroundings->Device;
  SaveLoadManager::GetInstance().DeviceFolder = start.SaveFolder.string();

  Scenes& scenes = Scenes::Get();
  scenes.Define("Start", [](Object& scene) { scene.AddChild("StartScene").Add<StartScene>(); });
  scenes.Define("Play", [](Object& scene) { scene.AddChild("PlayScene").Add<PlayScene>(); });
  scenes.Load("Start");
}

Routine StartOrFail(Routine way) {
  try {
    co_await way;
  } catch (const std::exception& error) {
    FrameLoop::Get().Fail(std::string("The game can't start: ") + error.what());
  }
}

void FinishSaves() {
  if (!SaveLoadManager::CheckInstance() || !SaveLoadManager::GetInstance().IsDone) return;
  SaveLoadManager::GetInstance().ClientSaveSys->OnFinishSaves();
}

void EndGame() {
  FrameLoop::Get().Clear();
  ScreenInput::Get().Clear();
  GetDataRealTime = {};
  surroundings.reset();
}

}  // namespace Tovalen
