// The campaign map, the adventure and the exploration of the world.
#pragma once

#include "data/enums/StageEnums.h"
#include "engine/DateTime.h"
#include "engine/data/Record.h"

namespace Tovalen {

struct CampaignPointPlayRowData {
  std::string CampaignKey;
  ObscuredInt Level = 1;
  ObscuredInt MaxLevel;  // that the tables named then; 0 in older saves
  FIELDS(CampaignPointPlayRowData, CampaignKey, Level, MaxLevel)
};

// How far the player is befriended with somebody of a town.
struct RelationPlayRowData {
  ObscuredLong TotalExp;
  ObscuredInt VisitDateInt;  // of the last one that counted
  FIELDS(RelationPlayRowData, TotalExp, VisitDateInt)
};

// A place in the fog. Its spots are counted from the upper left.
struct CampaignPuzzlePlayData {
  ObscuredInt HeroSpot;
  ObscuredInt SoughtSpot;  // where somebody sits; the same as HeroSpot: nobody does yet
  std::vector<int> ClearSpotList;  // where the hero has been
  ObscuredInt FindCount;
  FIELDS(CampaignPuzzlePlayData, HeroSpot, SoughtSpot, ClearSpotList, FindCount)
};

struct CampaignPlayData {
  std::vector<CampaignPointPlayRowData> PointPlayList;
  DateTime LastChargeDateTime;
  DateTime CampaignHistoryDateTime;
  ObscuredLong PlayPoint;
  std::string WorldPositionCampaignKey;  // where the player stands on the map
  Dic<std::string, RelationPlayRowData> RelationDic;
  Dic<std::string, ObscuredLong> NpcTradeDic;  // how often each was made
  std::vector<std::string> NpcQuestClearList;
  std::vector<std::string> NpcQuestPlayList;
  std::vector<std::string> StoryClearList;  // chapters that were seen
  Dic<std::string, CampaignPuzzlePlayData> PuzzleDic;
  ObscuredInt TravellerGiftCount;  // of the day that is noted
  ObscuredInt TravellerGiftDateInt;
  FIELDS(CampaignPlayData, PointPlayList, LastChargeDateTime, CampaignHistoryDateTime, PlayPoint,
         WorldPositionCampaignKey, RelationDic, NpcTradeDic, NpcQuestClearList, NpcQuestPlayList, StoryClearList,
         PuzzleDic, TravellerGiftCount, TravellerGiftDateInt)
};

// Not saved.
struct CampaignContainerData {
  std::string TownKey;  // where the hero is; blank: in no town
};

// A place that makes goods. What has come in since its time follows from the clock.
struct AdventurePointPlayData {
  std::string InfoKey;
  DateTime MakeStartDateTime;
  ObscuredInt SlotLevel;
  ObscuredLong MakeItemAmount;
  FIELDS(AdventurePointPlayData, InfoKey, MakeStartDateTime, SlotLevel, MakeItemAmount)
};

struct AdventureExpPlayUseData {
  std::vector<AdventurePointPlayData> PointPlayList;  // where the hero has won
  ObscuredLong CurrentExp;
  ObscuredInt Level;
  ObscuredInt DailyQuickPlayCount;
  ObscuredInt LastQuickPlayYearMonthDayInt;
  FIELDS(AdventureExpPlayUseData, PointPlayList, CurrentExp, Level, DailyQuickPlayCount, LastQuickPlayYearMonthDayInt)
};

struct WorldExplorationCategoryPlayData {
  ObscuredInt PlayPointCount;  // searches that are left
  ObscuredInt ChargeResetUtcDayInt;  // for which part of which day
  ObscuredInt TotalClearCount;
  FIELDS(WorldExplorationCategoryPlayData, PlayPointCount, ChargeResetUtcDayInt, TotalClearCount)
};

// An area on the map that a party of partners can be sent to.
struct WorldExplorationAreaInstancePlayData {
  std::string AreaInstanceId;
  std::string CategoryKey;
  std::string AreaRowKey;
  DateTime EndUtc;  // when the party is back
  int VoyageSeconds = 0;  // how long it is away
  WorldExplorationAreaStateEnum State = WorldExplorationAreaStateEnum::WaitingDispatch;
  ObscuredFloat MapAnchoredPositionX;
  ObscuredFloat MapAnchoredPositionY;
  FIELDS(WorldExplorationAreaInstancePlayData, AreaInstanceId, CategoryKey, AreaRowKey, EndUtc, VoyageSeconds, State,
         MapAnchoredPositionX, MapAnchoredPositionY)
};

struct WorldExplorationPlayData {
  Dic<std::string, WorldExplorationCategoryPlayData> CategoryDic;
  std::vector<WorldExplorationAreaInstancePlayData> Areas;
  FIELDS(WorldExplorationPlayData, CategoryDic, Areas)
};

}  // namespace Tovalen
