// A place under fog, where somebody plays the trumpet. Each spot that the hero has been to tells how far away it sounds from, and
// each way costs as many journey points as it is long. Who listens well finds the trumpeter in a few steps; then the fog
// closes again, around the next one.
//
//   const PuzzleFind find = CampaignPuzzleSystem::OnGo("Campaign_011", 12);
#pragma once

#include "item/ItemAmounts.h"
#include "progress/Tries.h"

namespace Tovalen {

struct PuzzleFind {
  int Spot = -1;  // none: the hero stays where he is, and the player knows why
  bool IsTrumpeter = false;
  ItemAmounts Won;
};

// Spots are counted from the upper left.
struct CampaignPuzzleSystem {
  static constexpr int Columns = 5, Rows = 6, Spots = Columns * Rows;

  static void OnPrepare(std::string_view campaignKey);  // hides somebody, unless somebody is hidden already
  static int GetDistance(int from, int to);  // as the crow flies; a part of a step is a whole one
  static int GetHeroSpot(std::string_view campaignKey);
  // How far the trumpeter is from there; 0: there is fog.
  static int GetLoudness(std::string_view campaignKey, int spot);
  static int GetFindCount(std::string_view campaignKey);  // how many were found, and sleep now
  static Tries GetWay(std::string_view campaignKey, int spot);

  static std::vector<ItemInventoryData> GetPrize(std::string_view campaignKey);  // of the one who is hidden now

  static PuzzleFind OnGo(const std::string& campaignKey, int spot);
};

}  // namespace Tovalen
