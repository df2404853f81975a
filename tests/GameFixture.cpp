#include "GameFixture.h"

#include "common/GetDataRealTime.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/loop/DeviceClock.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"
#include "services/local/LocalServices.h"
#include "start/Boot.h"

namespace Tovalen {

namespace {

void RunFrame() {
  FrameLoop::Get().RunFrame(FrameTime::FrameSeconds);
  ScreenInput::Get().EndFrame();
}

}  // namespace

const DateTime GameFixture::InSeason = DateTime::Of(2027, 3, 1, 9);

GameFixture::GameFixture()
    : Now(DateTime::Of(2026, 3, 2, 9)),
      Folder(std::filesystem::temp_directory_path() / ("tovalen-test-" + std::to_string(getpid()))) {
  FrameLoop::Get().Clear();  // of what a test without the game left behind
}

GameFixture::~GameFixture() {
  End();
  DeviceClock::Get().FollowSystem();
  Log::Least = LogLevel::Info;
  std::filesystem::remove_all(Folder);
}

void GameFixture::Start() {
  DeviceClock::Get().UseVirtual(Now);
  Random::Shared().Seed(1);
  StartGame({Folder / Device, "en", Folder, IsLoginAsked, "", IsStoryTold});
  isStarted = true;
}

void GameFixture::End() {
  if (!std::exchange(isStarted, false)) return;
  Now = DeviceClock::Get().UtcNow();
  EndGame();
}

void GameFixture::Restart() {
  Scenes::Get().TellQuit();
  Kill();
}

void GameFixture::Kill() {
  End();
  Start();
}

void GameFixture::Forget() {
  End();
  std::filesystem::remove_all(Folder);
  Start();
}

void GameFixture::Run(double seconds) {
  const double until = Time.Real + seconds - FrameTime::FrameSeconds / 2;
  while (Time.Real < until) RunFrame();
}

bool GameFixture::RunUntil(const std::function<bool()>& isTrue, double longest) {
  const double until = Time.Real + longest;
  while (!isTrue() && Time.Real < until) RunFrame();
  return isTrue();
}

void GameFixture::StartPlaying() {
  ASSERT_TRUE(RunUntil([&] { return IsShown("ServerSelectUI/Button_Start"); })) << VisibleTree();
  TapOn("ServerSelectUI/Button_Start");
  ASSERT_TRUE(RunUntil([&] { return IsShown("TopInfoUI") && !IsShown("BlackWallUI"); })) << VisibleTree();
}

void GameFixture::TapOn(std::string_view path) {
  Object* found = FindOnScreen(path);
  ASSERT_TRUE(found) << path << " isn't there\n" << VisibleTree();
  const std::string reason = Tap(*found);
  EXPECT_EQ(reason, "") << path;
  Run(FrameTime::FrameSeconds);
}

void GameFixture::DoubleTapOn(std::string_view path) {
  const Vec2 at = UIRect::Of(*FindOnScreen(path))->ScreenRect().Center();
  for (const double pause : {0.5, 0.15}) {
    Run(pause);
    ScreenInput::Get().PointerDown(at);
    ScreenInput::Get().PointerUp(at);
  }
}

std::string GameFixture::TextAt(std::string_view path) {
  Object* found = FindOnScreen(path);
  const Text* text = found ? found->GetInChildren<Text>(false) : nullptr;
  return text ? text->GetText() : "";
}

bool GameFixture::IsShown(std::string_view path) {
  Object* found = FindOnScreen(path);
  return found && found->IsActiveInHierarchy();
}

LocalServices& GameFixture::Online() {
  return static_cast<LocalServices&>(Services::Get());
}

}  // namespace Tovalen
