// What pays once a count has reached its goal: quests, steps of a bonus. They all take the same road: check, give, mark,
// tell the quests, save, show. Tracks differ in a row; what is blank in it doesn't happen:
//
//   const ClaimTrack Bonuses{.GetKeys = [] { return BonusDic().Keys(); }, .GetCount = &PointsToday, .GetGoal = &GoalOf,
//                            .IsOver = &IsClaimedToday, .GetPack = &PackOf, .Mark = &SetClaimedToday};
//
//   if (Claim::RunAll(Bonuses)) OnRefreshUI();
#pragma once

#include "data/enums/QuestEnums.h"
#include "item/ItemAmounts.h"

namespace Tovalen {

struct ClaimTrack {
  std::function<std::vector<std::string>()> GetKeys;  // in the order in which they pay
  std::function<double(std::string_view key)> GetCount, GetGoal;
  std::function<bool(std::string_view key)> IsOver;  // nothing is left to claim
  std::function<std::string(std::string_view key)> GetPack;
  std::function<void(std::string_view key)> Mark;  // it is over, or goes on to its next goal
  QuestConditionTargetEnum Quest = QuestConditionTargetEnum::None;  // that counts the claims
};

struct Claim {
  static bool IsPossible(const ClaimTrack& track, std::string_view key);
  static bool IsPossibleEvenOne(const ClaimTrack& track);

  static bool Run(const ClaimTrack& track, std::string_view key);  // one goal
  // All goals that are reached, also those that the first claims reach. When there is none, the player is told.
  static bool RunAll(const ClaimTrack& track);

 private:
  static bool Pay(const ClaimTrack& track, std::string_view key, ItemAmounts& paid);
};

}  // namespace Tovalen
