// The campaign: a road of towns, dungeons, bosses and a tower, and what lies beside it. Who is done with a point finds the map of
// the next one; to use it, he must have come as far on the main stage, too.
//
//   if (!CampaignInfoSystem::GetLock("Campaign_004").IsOpenOrTell()) return;   // what is missing
//   CampaignRecordSystem::GetPlays("Campaign_004").Take({.Gains = found});     // pays the journey points, gives
//
// Journey points come back with time. A pair of Spare Boots stands for one that is missing.
#pragma once

#include "common/open/Lock.h"
#include "progress/Tries.h"

namespace Tovalen {

struct CampaignInfo;

struct CampaignInfoSystem {
  static const CampaignInfo& GetCampaignInfo(std::string_view campaignKey);  // an unknown key is reported
  static LiveText GetCampaignName(std::string_view campaignKey);
  static std::string GetCampaignPointTypeSprite(std::string_view campaignKey);

  // Whoever is done there finds the map of this one; blank: it is the first.
  static std::string GetPointBefore(std::string_view campaignKey);
  // The next point on the way from one to another: back to where both ways part, if need be.
  static std::string GetNextStop(std::string_view from, std::string_view to);

  static Lock GetLock();  // of the whole road
  static Lock GetLock(std::string_view campaignKey);  // of a point: its map or its stage is missing

  static int GetMaxLevel(std::string_view campaignKey);  // the point comes no further
  static int GetStageLevel(std::string_view campaignKey);  // of the next fight there

  // What a dungeon or a battle field has at a level; `DropChance` is the weight of each.
  static std::vector<ItemInventoryData> GetDungeonRewardItemOriginList(std::string_view campaignKey, int level);
  static ItemAmounts DrawReward(std::string_view campaignKey);  // one of those things, at the place's level now
  // What the tower pays whoever reaches that level.
  static std::vector<ItemInventoryData> GetCampaignTowerRewardItemList(std::string_view campaignKey, int level);
};

struct CampaignCheckSystem {
  static bool IsLevelMax(std::string_view campaignKey);
  static bool IsDone(std::string_view campaignKey);  // the road goes on
  static bool IsOver(std::string_view campaignKey);  // a boss or a tower: all sleep, and nobody goes there again
  static int GetDoneCount();  // along the road; what lies beside it isn't counted
  static bool IsRoadDone();
  static std::string GetStopAhead();  // the first of the road that isn't done; blank: it ends there
  static bool CanGoOn();  // that stop is open, and there are enough journey points for it
  static bool IsPlayPointFullMax();
  static bool IsAnythingWaiting();  // for the red dot: the first visit, points that would be lost, thanks in a town
};

struct CampaignRecordSystem {
  static int GetCampaignLevel(std::string_view campaignKey);  // 1: never won there
  // The action tells at home what a point of the road pays once it was done for the first time.
  static Action OnSetCampaignLevel(std::string_view campaignKey, int level);
  static void OnVisit(std::string_view townKey);

  static void OnFirstCheckNewOrCharge();  // the first points and the maps that are due
  static int64_t GetPlayPoint();
  static double GetRemainChargeSeconds();  // 0: there are as many as there can be
  static Tries GetPlays(std::string_view campaignKey);

  static std::string GetCurrentWorldPositionCampaignKey();  // where the hero stands on the map
  static void OnSetWorldPositionCampaignKey(std::string_view campaignKey);
};

}  // namespace Tovalen
