#include "GameFixture.h"
#include "data/tables/MainMenuSTO.h"
#include "data/tables/SettingSTO.h"
#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/PlainFile.h"
#include "engine/ui/ScreenFile.h"
#include "server/ServerFixture.h"
#include "start/AddressableManager.h"
#include "start/ui/LoadingUI.h"

namespace Tovalen {
namespace {

class AddressableManagerTest : public ServerFixture {
 protected:
  AddressableManagerTest() {
    AddressableManager::GetInstance().OnInit();
    loading.OnInit();
    services->PublishedContent = folder + "/published";
    services->FetchedContent = folder + "/content";
  }

  void Publish(const std::string& name, int kilobytes) const {
    PlainFile::Write(services->PublishedContent + "/Remote/" + name, std::string(kilobytes * 1024, 'a'));
  }
  std::string OnDevice(const std::string& name) const {
    return PlainFile::Read(services->FetchedContent + "/Remote/" + name).value_or("");
  }
  AddressableRemoteLoadingSystem& Remote() { return *AddressableManager::GetInstance().RemoteLoadingSys; }

  LoadingUIManager& loading = LoadUI<LoadingUIManager>("LoadingUI", Scenes::Get().Kept());
};

TEST_F(AddressableManagerTest, AsksBeforeItFetchesMuch) {
  Publish("sounds/a.ogg", 1000);
  EXPECT_EQ(Follow(Remote().OnStartLoad(loading)), "goes on");
  EXPECT_EQ(OnDevice("sounds/a.ogg").size(), 1000u * 1024);

  Publish("sounds/b.ogg", 1024);
  Publish("sounds/c.ogg", 512);
  std::filesystem::remove(services->PublishedContent + "/Remote/sounds/a.ogg");
  Remote().OnStartLoad(loading);  // the player comes back to it
  const Routine load = Remote().OnStartLoad(loading);
  EXPECT_EQ(Follow(load), "Download 1.5 MB of extra files?\nWi-Fi is recommended.");
  EXPECT_EQ(OnDevice("sounds/b.ogg"), "");
  ChoicePopupUIMgr->ButtonUIDic.at("Accept_Button")->Click.Run();
  const Text& shown = *loading.TextUIDic.at("Set_Patch_Step");
  for (int frame = 0; frame < 10 && shown.GetText() == "1000kb/1000kb"; ++frame) Run(0.1);
  EXPECT_EQ(shown.GetText(), "1024kb/1536kb");
  Run(0.3);
  EXPECT_FALSE(load.IsRunning());
  EXPECT_TRUE(Remote().LoadResult.IsComplete);
  EXPECT_FALSE(Remote().LoadResult.IsFail);
  EXPECT_EQ(OnDevice("sounds/c.ogg").size(), 512u * 1024);
  EXPECT_EQ(OnDevice("sounds/a.ogg"), "");  // it was taken back
}

TEST_F(AddressableManagerTest, TriesAgainWhatBrokeOff) {
  Publish("sounds/a.ogg", 1);
  services->Faults.push_back({.Call = "Download", .Use = 2, .Error = ServiceError::ServiceUnavailable});
  const Routine load = AddressableManager::GetInstance().OnFetchAll(loading);
  EXPECT_EQ(Follow(load), "Server connection failed. Please try again.");
  ChoicePopupUIMgr->ButtonUIDic.at("Accept_Button")->Click.Run();
  EXPECT_EQ(Follow(load), "goes on");
  EXPECT_EQ(OnDevice("sounds/a.ogg").size(), 1024u);
}

TEST_F(AddressableManagerTest, UsesNothingBeforeAllHasCome) {
  Publish("a.ogg", 1024);
  Publish("b.ogg", 1);
  AddressableDownloadSystem& download = *AddressableManager::GetInstance().DownloadSys;
  download.OnStartAssetDownLoad(AddressableLabelEnum::Remote);
  std::filesystem::remove(services->PublishedContent + "/Remote/b.ogg");  // the first has come meanwhile
  Run(0.3);
  EXPECT_TRUE(download.LoadResult.IsFail);
  EXPECT_EQ(OnDevice("a.ogg"), "");
  download.OnStartAssetDownLoad(AddressableLabelEnum::Remote);
  Run(0.3);
  EXPECT_EQ(OnDevice("a.ogg").size(), 1024u * 1024);
}

// Without its size nobody knows of anything to fetch.
TEST_F(AddressableManagerTest, GoesOnWhenNothingAnswers) {
  for (const char* call : {"GetDownloadSize", "Download"}) {
    services->Faults.push_back({.Call = call, .Use = 0, .IsLost = true});
    EXPECT_EQ(Follow(AddressableManager::GetInstance().OnFetchAll(loading), 200), "goes on") << call;
  }
  EXPECT_TRUE(Remote().LoadResult.IsFail);
  EXPECT_NE(Remote().LoadResult.Error, "");
}

using ContentTest = GameFixture;

// The same start that fetches them plays with them. Those that are at fault harm nobody.
TEST_F(ContentTest, TablesThatCameLaterStandBeforeThoseOfTheBuild) {
  const auto publish = [&](const std::string& text) {
    PlainFile::Write(Online().PublishedContent + "/STO/tables/SettingSTO.json", text);
  };
  Start();
  StartPlaying();
  const std::string own = PlainFile::Read(AssetPath("tables/SettingSTO.json")).value();
  const std::string version =
      R"("AddressableVersion": )" + std::to_string(SettingSTO::GetInstance().AddressableVersion);
  std::string newer = own;
  ASSERT_NE(own.find(version), own.npos);
  newer.replace(own.find(version), version.size(), R"("AddressableVersion": 77)");

  const std::string ofAnotherVersion = (Folder / Device / "content/0.1/STO/tables/SettingSTO.json").string();
  PlainFile::Write(ofAnotherVersion, "{");
  for (const auto& [text, expected] : {std::pair(newer, true), {"{", false}, {newer, true}}) {
    const LogCapture log;
    publish(text);
    Restart();
    StartPlaying();
    EXPECT_EQ(SettingSTO::GetInstance().AddressableVersion == 77, expected) << text.substr(0, 20);
  }
  EXPECT_FALSE(std::filesystem::exists(ofAnotherVersion));
}

TEST_F(ContentTest, AMenuThatCameLaterMayLackWhatTheCodeNames) {
  const std::string file = "tables/MainMenuSTO.MainMenuInfoDic.tsv";
  std::string menu = PlainFile::Read(AssetPath(file)).value();
  const size_t row = menu.find("\nButton_Honor\t");
  ASSERT_NE(row, menu.npos);
  menu.erase(row, menu.find('\n', row + 1) - row);
  Start();
  const LogCapture log;
  PlainFile::Write(Online().PublishedContent + "/STO/" + file, menu);
  Restart();
  StartPlaying();
  EXPECT_FALSE(MainMenuSTO::GetInstance().MainMenuInfoDic.Contains("Button_Honor"));
}

TEST_F(ContentTest, TheTitleShowsWhatHasJustCome) {
  Start();
  std::string title = PlainFile::Read(AssetPath("screens/MainUI.xml")).value();
  title.insert(title.find("</screen>"), "<image name=\"Get_Snow\" picture=\"❄️\" size=\"90\"/>");
  PlainFile::Write(Online().PublishedContent + "/Remote/screens/MainUI.xml", title);
  Restart();
  Run(2);
  EXPECT_TRUE(IsShown("MainUI/Get_Snow"));
  SetScreenFolder("");
}

TEST_F(ContentTest, ALayoutAtFaultKeepsNobodyOutForLong) {
  const LogCapture log;
  Start();
  PlainFile::Write(Online().PublishedContent + "/Remote/screens/TopInfoUI.xml", "<");
  SetScreenFolder("");  // as another process would, it reads all anew
  Restart();
  EXPECT_THROW(StartPlaying(), std::runtime_error);
  SetScreenFolder("");
  Restart();
  StartPlaying();
  EXPECT_TRUE(IsShown("TopInfoUI"));
}

}  // namespace
}  // namespace Tovalen
