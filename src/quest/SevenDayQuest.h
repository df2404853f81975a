// The quests of a player's first days: each day brings some, all stay until the end, and each that was claimed counts
// towards bonus rewards.
#pragma once

#include "data/tables/SevenDayQuestSTO.h"
#include "quest/QuestTracker.h"

namespace Tovalen {

struct QuestSevenDayStartSystem {
  static void OnInit();  // the quests hear of what the player does
  static void OnFirstCheckSevenDayQuestPlaying();  // at the start of play; the first time, the days begin
  static void OnCheckSetDay();  // begins the quests of the days reached
};

struct QuestSevenDayCheckSystem {
  static bool IsPlay();  // there is such an event, and it isn't over
  static bool IsOverEndDay();
  static bool IsAllClear();  // everything was claimed
  static bool IsShown() { return IsPlay() && !IsAllClear(); }
  static bool IsHavePossibleClaim();

  static bool IsDayCome(int day) { return GetCurrentPlayDay() >= day; }
  static int GetCurrentPlayDay();  // from 1, by midnights; 0: not begun
  static DateTime GetEndDateTime();
  static bool IsRemainClaimRewardToDay(int day);

  static double GetCount(std::string_view questKey);
  static bool IsGoal(std::string_view questKey);
  static bool IsClaimedAndClear(std::string_view questKey);

  static int GetClearBonusPoint();  // quests claimed
  static bool IsPossibleBonus(std::string_view bonusKey);
  static bool IsClaimedBonus(std::string_view bonusKey);
};

struct QuestSevenDayClaimSystem {
  static std::vector<std::string> GetQuestKeys(int day);
  static bool OnClaim(std::string_view questKey);
  static bool OnClaimAll(int day);
  static bool OnClaimBonus();  // all that are reached
};

}  // namespace Tovalen
