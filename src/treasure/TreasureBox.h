// Treasure boxes: those that the hero finds while it fights, opened many at a time, and those that fill by themselves and
// can be emptied a few times a day.
#pragma once

#include "engine/DateTime.h"
#include "item/ItemAmounts.h"

namespace Tovalen {

struct ItemInventoryData;

// One box is found for each period of play, also while the player is away.
struct TreasureBoxDropSystem {
  static void OnCheckOnlineDrop();  // when play begins, and each minute: one at most, so a backlog comes bit by bit
  static std::vector<ItemInventoryData> TakeOfflineBoxes(int totalMinutes);
  static DateTime GetNextDropTime();
  static double GetPeriodSeconds();
};

bool IsTreasureBoxToOpen();  // without a film

// Found boxes are items.
struct TreasureBoxStageSystem {
  static std::vector<std::string> GetBoxKeys();
  static bool IsAnyOwned();
  static bool OnOpen(std::string_view itemKey);  // all of the kind, as far as one press goes
  static void OnSaveAfterMany();  // what many boxes gave must reach the servers soon
};

// Filling boxes are known by the item that pictures them.
struct TreasureBoxTimeSystem {
  enum class State : uint8_t { Locked, UsedUp, Filling, Full };

  static std::vector<std::string> GetBoxKeys();
  static State GetState(std::string_view boxKey);
  static DateTime GetNextClaimTime(std::string_view boxKey);
  static int GetDailyMost(std::string_view boxKey);
  static int GetRemainingCount(std::string_view boxKey);  // of today
  static int GetClassCondition(std::string_view boxKey);
  static bool IsAnyClaimableWithoutAd();

  static bool OnClaim(std::string_view boxKey);
};

}  // namespace Tovalen
