#include "start/Boot.h"

#include "account/ui/AccountSheetUI.h"
#include "ad/ui/AdFilmUI.h"
#include "common/GetDataRealTime.h"
#include "common/device/SystemManager.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/StartQuestions.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "common/words/LanguageSystem.h"
#include "cutscene/StoryTimeline.h"
#include "data/tables/TableFile.h"
#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/FolderLock.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"
#include "server/user/UserLogin.h"
#include "services/local/LocalServices.h"
#include "shell/StoreReviewUI.h"
#include "shop/ui/PlayMoneyUI.h"
#include "start/AddressableManager.h"
#include "start/PlayScene.h"
#include "start/StartScene.h"
#include "start/ui/LoginUI.h"

namespace Tovalen {

namespace {

void UseLaterAssets(std::vector<std::string> folders) {
  if (LaterAssets::SetFolders(std::move(folders))) TableFile::ReadAnew();
}

// What lies outside of the game: the device's settings and the online services.
struct Surroundings {
  explicit Surroundings(const GameStart& start)
      : Lock(start.SaveFolder.string()),
        Device((start.SaveFolder / "device.txt").string()),
        Online(Lock.IsTaken() ? "" : DataIn(start.ServicesFolder.empty() ? start.SaveFolder : start.ServicesFolder),
               Lock.IsTaken() ? "" : DataIn(start.SaveFolder)) {
    Online.PublishFile(AssetPath("services/published.json"));
    UseContent(start.ServicesFolder.empty() ? start.SaveFolder : start.ServicesFolder, start.SaveFolder);
    Online.PlayFilm = [](auto partnerKey, auto end) { AdFilmUIMgr->OnOpenUI(partnerKey, std::move(end)); };
    Online.AskToPay = [](auto productId, auto end) { PlayMoneyUIMgr->OnOpenUI(productId, std::move(end)); };
    Online.AskForReview = [](auto end) { StoreReviewUIMgr->OnOpenUI(std::move(end)); };
    Online.ChooseAccount = [name = start.TestAccount](std::string_view providerId, auto end) {
      name.empty() ? AccountSheetUIMgr->OnOpenUI(providerId, std::move(end)) : end(name);
    };
  }

  // What was published for another version doesn't fit this one.
  void UseContent(const std::filesystem::path& services, const std::filesystem::path& device) {
    if (Lock.IsTaken()) return;
    std::error_code error;
    for (const auto& version : std::filesystem::directory_iterator(device / "content", error)) {
      if (version.path().filename() != TOVALEN_VERSION) std::filesystem::remove_all(version.path(), error);
    }
    Online.PublishedContent = services / "published" / TOVALEN_VERSION;
    Online.FetchedContent = device / "content" / TOVALEN_VERSION;
    UseLaterAssets({Online.FetchedContent + "/STO", Online.FetchedContent + "/Remote"});
  }

  static std::string DataIn(const std::filesystem::path& folder) { return (folder / "services.db").string(); }

  const FolderLock Lock;  // the first, so that nothing of another game is touched
  Preferences Device;
  LocalServices Online;
};

std::unique_ptr<Surroundings> surroundings;

// No feature has to think of it. The disk has it within a second, whatever the button changed.
void KeepWhatThePlayerDid() {
  if (GetDataRealTime.IsPlaySceneLoadDone) SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

// All that a second game on one save folder does: it would write its older state over that of the first.
class SecondGameScene : public Component {
 public:
  void OnStart() override { StartOrFail(Run()); }

 private:
  Routine Run() {
    co_await NextFrame();
    UIManager::GetInstance().OnInit();
    UIManager::GetInstance().OnSetFirstUI();
    SystemManager::GetInstance().OnInit();
    SystemManager::GetInstance().LanguageSys->OnSetUseLanguage(GetDataRealTime.DeviceLanguage);
    co_await TellToQuit(GetWord::Key("Lang_Game_Already_Running"));
  }
};

template <class T>
void DefineScene(const std::string& name) {
  Scenes::Get().Define(name, [name](Object& scene) { scene.AddChild(name + "Scene").Add<T>(); });
}

}  // namespace

void StartGame(const GameStart& start) {
  Log::Least = LogLevel::Error;
  Text::FindCaption = [](std::string_view key) { return GetWord::Key(key); };
  MakeScreen = [](std::string_view name) {
    return UIManager::Has(name) ? &AnyScreen::Of(name)->Needed().GetObject() : nullptr;
  };
  ScreenInput::Get().BeforePress = &ButtonExtension::OnPlaySound;
  ScreenInput::Get().AfterPress = &KeepWhatThePlayerDid;
  std::error_code error;  // a device that is full or locked is told in the window
  std::filesystem::create_directories(start.SaveFolder, error);
  surroundings = std::make_unique<Surroundings>(start);

  GetDataRealTime.CurrentMarket = BuildMarketEnum::GooglePlayStore;
  GetDataRealTime.DeviceLanguage = DeviceLanguage(start.Language);
  if (!start.Language.empty()) GetDataRealTime.LanguageUse = GetDataRealTime.DeviceLanguage;
  LoginUIManager::AreAccountsReal = false;  // those of the stand-in are made up: a guest may stay one, from any market
  UserLoginProcessSystem::NewPlayer = !start.TestAccount.empty() ? LoginEnum::Google
                                      : start.IsLoginAsked       ? LoginEnum::None
                                                                 : LoginEnum::Guest;
  StoryTimelinePlaySystem::IsTold = start.IsStoryTold;
  SystemManager::GetInstance().DevicePreferences = &surroundings->Device;
  if (AddressableFaultSystem::IsNoted() && LaterAssets::Use(false)) TableFile::ReadAnew();
  SaveLoadManager::GetInstance().DeviceFolder = start.SaveFolder.string();

  DefineScene<StartScene>("Start");
  DefineScene<PlayScene>("Play");
  DefineScene<SecondGameScene>("SecondGame");
  if (surroundings->Lock.IsTaken()) Log::Error("The game is already running on " + start.SaveFolder.string());
  Scenes::Get().Load(surroundings->Lock.IsTaken() ? "SecondGame" : "Start");
}

Routine StartOrFail(Routine way) {
  try {
    co_await way;
  } catch (const std::exception& error) {
    if (LaterAssets::Use(false)) AddressableFaultSystem::OnNote();
    FrameLoop::Get().Fail(std::string("The game can't start: ") + error.what());
  }
}

std::vector<std::string> TakeDueReminders() {
  std::vector<std::string> texts;
  if (!surroundings) return texts;
  for (const LocalServer::Reminder& reminder : surroundings->Online.TakeDueReminders()) {
    texts.push_back(reminder.Title + " · " + reminder.Text);
  }
  return texts;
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
  UseLaterAssets({});
}

}  // namespace Tovalen
