// What a player waits for at the start, without the pauses that let the title be seen.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/Log.h"
#include "engine/loop/DeviceClock.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/Object.h"
#include "engine/ui/ScreenScript.h"
#include "start/Boot.h"

namespace Tovalen {
namespace {

void RunUntilShown(std::string_view path) {
  const double latest = Time.Real + 60;
  const auto isShown = [&] {
    Object* found = FindOnScreen(path);
    return found && found->IsActiveInHierarchy();
  };
  while (!isShown() && Time.Real < latest) FrameLoop::Get().RunFrame(FrameTime::FrameSeconds);
}

// From nothing to the hero in the field: tables, texts, screens, services, a new player.
void ColdStart(benchmark::State& state) {
  const std::filesystem::path folder = std::filesystem::temp_directory_path() / "tovalen-start-bench";
  const LogCapture log;
  for (auto _ : state) {
    state.PauseTiming();
    std::filesystem::remove_all(folder);
    DeviceClock::Get().UseVirtual(DateTime::Of(2026, 3, 2, 9));
    state.ResumeTiming();
    StartGame({folder, "en"});
    RunUntilShown("ServerSelectUI/Button_Start");
    Tap(*FindOnScreen("ServerSelectUI/Button_Start"));
    RunUntilShown("TopInfoUI");
    state.PauseTiming();
    EndGame();
    state.ResumeTiming();
  }
  DeviceClock::Get().FollowSystem();
  std::filesystem::remove_all(folder);
}
// Once: the next start would find tables and texts loaded.
BENCHMARK(ColdStart)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(1);

}  // namespace
}  // namespace Tovalen
