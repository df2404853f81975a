// Islands that parties of partners sail to. A search finds one; a party is sent to it and comes back with goods after a while,
// also while the game is closed. Searches are free some times a day, then they take tickets.
//
//   const std::string island = WorldExplorationRecordSystem::TryExplore("Exploration_Pet");
//   WorldExplorationRecordSystem::TryDispatch(island, "Formation_1");
//
// Who is back and what is free follows from the clock, so that questions change nothing.
#pragma once

#include "common/open/Lock.h"
#include "data/WorldExplorationCategory.h"
#include "data/enums/StageEnums.h"
#include "engine/Vec.h"
#include "progress/Tries.h"

namespace Tovalen {

struct WorldExplorationAreaInfo;
struct WorldExplorationAreaInstancePlayData;

struct WorldExplorationInfoSystem {
  static Lock GetLock();
  static std::string GetFirstCategoryKeyByType(WorldExplorationCategoryTypeEnum type);
  static const WorldExplorationAreaInfo& GetAreaRow(const WorldExplorationAreaInstancePlayData& area);
  static const WorldExplorationAreaInfo* PickWeightedAreaTemplateOrDefault(std::string_view categoryKey);
  static Tries GetSearches(std::string_view categoryKey);

  // Where islands lie on a map of 1080 x 1920: three in a row, four rows.
  static const std::vector<Vec2>& GetMapPlaces();
  static size_t GetMapPlace(const WorldExplorationAreaInstancePlayData& area);  // which of them
};

struct WorldExplorationCheckSystem {
  static int64_t GetAvailableExploreCount(std::string_view categoryKey);  // with tickets
  static bool HasAvailableExploreForCategoryType(WorldExplorationCategoryTypeEnum type);
  static bool IsSpawnCountMaxReached();  // the sea is full
  static int GetClearCount(std::string_view categoryKey);  // voyages since the last rich one

  static const WorldExplorationAreaInstancePlayData* FindArea(std::string_view areaId);
  static WorldExplorationAreaStateEnum GetState(const WorldExplorationAreaInstancePlayData& area);
  static int GetVoyageSeconds(const WorldExplorationAreaInfo& island, std::string_view formationId);
  static double GetRemainingDispatchSeconds(const WorldExplorationAreaInstancePlayData& area);  // 0: nobody is away
  static std::vector<std::string> GetParties();  // in which somebody is
  static bool HasFreeParty();
  static bool IsPartyMissing();  // an island waits, and no partner belongs to a party yet
  static bool HasAnybodySailed();  // ever
  static bool IsSomebodyBack();
  static bool IsSomethingToDo();  // for red dots
};

struct WorldExplorationRecordSystem {
  // What was found; blank: nothing, and the player knows why.
  static std::string TryExplore(std::string_view categoryKey);
  static bool TryDispatch(std::string_view areaId, std::string_view formationId);
  static bool TryClaimAndRemove(std::string_view areaId);
};

}  // namespace Tovalen
