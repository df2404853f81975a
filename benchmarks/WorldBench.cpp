// What the main world costs: a frame of a full field, and how fast the game runs without a window.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "common/GetDataRealTime.h"
#include "engine/draw/SdlPainter.h"
#include "engine/loop/DeviceClock.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Physics.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Sprite.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"
#include "start/Boot.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"

namespace Tovalen {
namespace {

// A new player whose hero has fought for half a minute.
struct Fight {
  Fight() {
    std::filesystem::remove_all(folder);
    DeviceClock::Get().UseVirtual(DateTime::Of(2026, 3, 2, 9));
    StartGame({folder, "en"});
    Run(6);
    Tap(*FindOnScreen("ServerSelectUI/Button_Start"));
    Run(36);
  }
  ~Fight() {
    EndGame();
    DeviceClock::Get().FollowSystem();
    std::filesystem::remove_all(folder);
  }

  static void Run(double seconds) {
    for (double left = seconds; left > 0; left -= FrameTime::FrameSeconds) {
      Frame();
    }
  }

  static void Frame() {
    FrameLoop::Get().RunFrame(FrameTime::FrameSeconds);
    ScreenInput::Get().EndFrame();  // else the first touch leaves sparks for ever
  }

  // As many monsters as ever come, and none that dies.
  static size_t FillField() {
    const auto& everybody = WorldManager::GetInstance().ObjectEntList;
    const auto strengthen = [&] {
      for (ObjectEntity* fighter : everybody) fighter->BattleDataUse.SetFullHp(1e16);
    };
    for (int i = 0; i < 30; ++i) {
      strengthen();
      Run(1);
    }
    strengthen();
    return everybody.size();
  }

  const std::string folder = std::filesystem::temp_directory_path() / "tovalen-world-bench";
};

void FullFieldFrame(benchmark::State& state) {
  const Fight fight;
  state.counters["fighters"] = static_cast<double>(Fight::FillField());
  for (auto _ : state) Fight::Frame();
}
BENCHMARK(FullFieldFrame)->Unit(benchmark::kMicrosecond);

void FullFieldStep(benchmark::State& state) {
  const Fight fight;
  Fight::FillField();
  for (auto _ : state) {
    Scenes::Get().Step(static_cast<float>(FrameTime::StepSeconds));
    Physics::Get().Step();
  }
}
BENCHMARK(FullFieldStep)->Unit(benchmark::kMicrosecond);

// As in a window without a graphics card.
void DrawnSecondOfTheMainWorld(benchmark::State& state) {
  const Fight fight;
  SdlPainter painter(CanvasWidth, CanvasHeight());
  const auto draw = [&painter] {
    painter.Clear(Color{});
    DrawWorld(painter, *GetDataRealTime.MainCamera);
    DrawScreens(painter);
    painter.Finish();
  };
  const auto play = [&draw] {
    for (int i = 0; i < 30; ++i) {
      Fight::Frame();
      draw();
    }
  };
  for (int i = 0; i < 20; ++i) play();  // until pictures and texts are made
  for (auto _ : state) play();
}
BENCHMARK(DrawnSecondOfTheMainWorld)->Unit(benchmark::kMillisecond);

void MinuteOfTheMainWorld(benchmark::State& state) {
  const Fight fight;
  for (auto _ : state) Fight::Run(60);
}
BENCHMARK(MinuteOfTheMainWorld)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Tovalen
