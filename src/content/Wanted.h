// Those who are wanted for waking people. Each is caught once, area by area, and pays for that.
#pragma once

#include "data/records/ItemRecords.h"
#include "engine/LiveText.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

struct WantedMissionRowData;

struct WantedDataInfoSystem {
  static const WantedMissionRowData* GetWantedMissionInfo(std::string_view missionKey);  // an unknown one is reported
  static std::vector<std::string> GetMissionList(std::string_view areaKey);  // in their order
  static std::string GetNextMissionKey();  // of those that the hero should win; blank: none
  static std::vector<ItemInventoryData> GetMissionClearItemReward(std::string_view missionKey);
  static LiveText GetAreaName(std::string_view areaKey);
};

struct WantedCheckSystem {
  static bool IsMissionClear(std::string_view missionKey);
  static bool IsVerifyStageLevelConditionToMission(std::string_view missionKey);  // the player's class is high enough
  static bool IsOpenConditionWantedAreaPass(std::string_view areaKey);
  static bool IsHaveNoClearMissionInArea(std::string_view areaKey);  // somebody there can be caught now
  static bool IsHaveNoClearMissionInAllArea();
  static bool IsAllClearedInArena(std::string_view areaKey);
};

struct StageWantedPlaySystem {
  static void OnEnter(std::string_view missionKey);  // one that is open and was never won
  static Routine Play(std::string missionKey);  // the battle
};

}  // namespace Tovalen
