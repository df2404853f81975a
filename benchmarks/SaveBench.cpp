// What a save of one megabyte of progress costs the frame in which it happens; the phone has 33 ms for all of it.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "engine/Log.h"
#include "engine/loop/FrameLoop.h"
#include "engine/storage/SaveFileStore.h"
#include "save/ClientSave.h"
#include "save/Compression.h"
#include "save/SaveLoadManager.h"

namespace Tovalen {
namespace {

// A game whose progress is a megabyte of text.
struct LargeGame {
  LargeGame() {
    std::filesystem::remove_all(folder);
    Save.DeviceFolder = folder;
    Save.OnInit();
    DataManager::GetInstance().IsDoneLoadPlayerData = true;
    DataManager::GetInstance().UseServerNo = 1;
    PlayerInventoryData& inventory = GetData::PlayerInventoryData();
    for (int i = 0; i < 6000; ++i) {
      const std::string key = "Item_" + std::to_string(i);
      inventory.ItemInventoryDic[key] = {.ItemKey = key, .IsGet = true, .Amount = i * 12345, .Level = i % 100};
    }
  }
  ~LargeGame() {
    FrameLoop::Get().Clear();
    std::filesystem::remove_all(folder);
  }

  const std::string folder = std::filesystem::temp_directory_path() / "tovalen-save-bench";
  LogCapture log;
  SaveLoadManager& Save = SaveLoadManager::GetInstance();
};

// Each second of play.
void SaveMegabyteInAFrame(benchmark::State& state) {
  const LargeGame game;
  for (auto _ : state) {
    game.Save.ClientSaveSys->OnPlayerDataSave();
    state.PauseTiming();
    game.Save.SaveFiles->WaitForSaves();
    state.ResumeTiming();
  }
}
BENCHMARK(SaveMegabyteInAFrame)->Unit(benchmark::kMillisecond);

// When the player leaves the game: all of it is on the disk.
void SaveMegabyteOnLeaving(benchmark::State& state) {
  const LargeGame game;
  for (auto _ : state) {
    game.Save.ClientSaveSys->OnPlayerDataSave();
    game.Save.ClientSaveSys->OnFinishSaves();
  }
}
BENCHMARK(SaveMegabyteOnLeaving)->Unit(benchmark::kMillisecond)->UseRealTime();

// What is done beside the game when the servers get a copy.
void CompressMegabyte(benchmark::State& state) {
  const LargeGame game;
  const std::string json = ToJson(GetData::Player());
  for (auto _ : state) benchmark::DoNotOptimize(Compression::Compress(json));
}
BENCHMARK(CompressMegabyte)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Tovalen
