// The quests of a player's first days: each day brings some, all stay until the end, and each that was claimed counts
// towards bonus rewards.
#pragma once

#include "data/tables/SevenDayQuestSTO.h"
#include "progress/Claim.h"

namespace Tovalen {

struct QuestSevenDayStartSystem {
  static void OnInit();  // the quests hear of what the player does
  static void OnFirstCheckSevenDayQuestPlaying();  // at the start of play; the first time, the days begin
  static void OnCheckSetDay();  // begins the quests of the days reached
};

struct QuestSevenDayCheckSystem {
  static bool IsPlay();  // there is such an event, and it isn't over
  static bool IsAllClear();  // everything was claimed, also what is still to come
  static bool IsShown() { return IsPlay() && !IsAllClear(); }
  static bool IsHavePossibleClaim();

  static bool IsDayCome(int day) { return GetCurrentPlayDay() >= day; }
  static int GetCurrentPlayDay();  // from 1, by midnights; 0: not begun
  static DateTime GetEndDateTime();
  static int GetClearBonusPoint();  // quests claimed
};

// What pays in these days.
struct QuestSevenDayClaims {
  static ClaimTrack OfDay(int day);
  static const ClaimTrack Bonuses;
};

}  // namespace Tovalen
