// The infinite tower: the floor above the last one that was cleared, one after the other.
#pragma once

#include "data/records/ItemRecords.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

struct InfiniteTowerInfo;

struct InfiniteTowerDataInfoSystem {
  static int GetLastClearFloor();
  static int GetStageNeeded(int floor);  // whoever has come as far beats it
  static int GetPlayFloorLevel() { return GetLastClearFloor() + 1; }
  static int GetMaxFloor();
  static const InfiniteTowerInfo& GetPlayInfinityTowerInfoByFloor(int floor);
  static std::vector<std::string> GetTowerMonsterSpriteList(int floor);
  static ItemInventoryData GetRewardItem(int floor);
};

struct InfiniteTowerCheckSystem {
  static bool IsMaxFloor() {
    return InfiniteTowerDataInfoSystem::GetLastClearFloor() >= InfiniteTowerDataInfoSystem::GetMaxFloor();
  }
};

struct StageInfiniteTowerPlaySystem {
  static void OnEnter(bool isAutoPlay);  // on and on, until a floor is lost
  static Routine Play(std::string key);  // the battle
};

}  // namespace Tovalen
