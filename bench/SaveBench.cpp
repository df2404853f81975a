// What a save of one megabyte of progress costs the frame in which it happens; the phone has 33 ms for all of it.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "core/Compression.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "data/saveload/ClientSave.h"
#include "data/saveload/SaveLoadManager.h"
#include "engine/loop/FrameLoop.h"
#include "engine/storage/SaveFileStore.h"

namespace Tovalen {
namespace {

class SaveBench : public benchmark::Fixture {
 public:
  void SetUp(benchmark::State&) override {
    std::filesystem::remove_all(folder);
    SaveLoadManager& manager = SaveLoadManager::GetInstance();
    manager.DeviceFolder = folder;
    manager.OnInit();
    DataManager::GetInstance().IsDoneLoadPlayerData = true;
    DataManager::GetInstance().UseServerNo = 1;
    PlayerInventoryData& inventory = GetData::PlayerInventoryData();
    for (int i = 0; i < 6800; ++i) {
      const std::string key = "Item_" + std::to_string(i);
      inventory.ItemInventoryDic[key] = {.ItemKey = key, .IsGet = true, .Amount = i * 12345, .Level = i % 100};
    }
  }
  void TearDown(benchmark::State& state) override {
    state.counters["MB"] = static_cast<double>(ToJson(GetData::Player()).size()) / 1e6;
    FrameLoop::Get().Clear();
    std::filesystem::remove_all(folder);
  }

  const std::string folder = std::filesystem::temp_directory_path() / "tovalen-save-bench";
};

// Each second of play.
BENCHMARK_F(SaveBench, Frame)(benchmark::State& state) {
  SaveLoadManager& manager = SaveLoadManager::GetInstance();
  for (auto _ : state) {
    manager.ClientSaveSys->OnPlayerDataSave();
    state.PauseTiming();
    manager.SaveFiles->WaitForSaves();
    state.ResumeTiming();
  }
}

// When the player leaves the game: all of it is on the disk.
BENCHMARK_F(SaveBench, Leaving)(benchmark::State& state) {
  SaveLoadManager& manager = SaveLoadManager::GetInstance();
  for (auto _ : state) {
    manager.ClientSaveSys->OnPlayerDataSave();
    manager.ClientSaveSys->OnFinishSaves();
  }
}

// What is kept out of the frame when the servers get a copy.
BENCHMARK_F(SaveBench, CompressBesideTheGame)(benchmark::State& state) {
  const std::string json = ToJson(GetData::Player());
  for (auto _ : state) benchmark::DoNotOptimize(Compression::Compress(json));
}

}  // namespace
}  // namespace Tovalen
