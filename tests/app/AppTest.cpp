#include <csignal>
#include <fstream>

#include "GameFixture.h"
#include "app/App.h"
#include "app/Script.h"
#include "engine/Log.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/FrameTime.h"
#include "engine/storage/PlainFile.h"
#include "engine/ui/ScreenScript.h"

namespace Tovalen {
namespace {

class AppTest : public GameFixture {};

TEST_F(AppTest, SavesBeforeItEndsWhateverEndsIt) {
  const std::string save = (Folder / "saves/PlayerData@1").string();
  for (const int signal : {0, SIGHUP, SIGTERM, SIGINT}) {
    if (signal) std::signal(signal, SIG_DFL);  // who starts the tests may have it ignored
    App app({.IsHeadless = true, .SaveFolder = Folder, .Language = "en"});
    StartPlaying();
    Time.Scale = 0;  // nothing else saves
    const std::optional<std::string> before = PlainFile::Read(save);
    if (signal) {
      std::raise(signal);
      app.Pass(0.1);
    } else {
      FrameLoop::Get().Fail("no such table");
      EXPECT_THROW(app.Pass(0.1), std::runtime_error);
    }
    EXPECT_TRUE(app.IsOver());
    EXPECT_TRUE(PlainFile::Read(save) != before) << signal;
  }
}

TEST_F(AppTest, AsksBeforeItClosesUnsaved) {
  const LogCapture log;
  App app({.IsHeadless = true, .SaveFolder = Folder, .Language = "en"});
  StartPlaying();
  std::filesystem::remove_all(Folder / "saves");
  std::ofstream(Folder / "saves") << "no folder can be made here";
  app.Close();
  app.Pass(30);
  EXPECT_FALSE(app.IsOver());
  EXPECT_TRUE(IsShown("ChoicePopupUI/Accept_Button")) << VisibleTree();
  app.Close();
  EXPECT_TRUE(app.IsOver());
}

TEST_F(AppTest, RefusesAFolderAsAScript) {
  EXPECT_THROW(Script(std::filesystem::temp_directory_path().string()), std::runtime_error);
}

}  // namespace
}  // namespace Tovalen
