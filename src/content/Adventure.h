// Places that make goods for the hero once he has won there, also while the game is closed. Each further win makes them better.
// Whatever they make brings experience, and each level of it a mastery point.
//
//   AdventurePlaySystem::OnEnter("Adventure_Slot_01");      // the fight
//   AdventureRecordSystem::OnClaim({"Adventure_Slot_01"});  // what lies in its store
//
// What lies in a store follows from the clock, so that questions change nothing.
#pragma once

#include "common/open/Lock.h"
#include "engine/loop/Routine.h"
#include "item/ItemAmounts.h"
#include "progress/Tries.h"

namespace Tovalen {

struct AdventureInfo;

struct AdventureInfoSystem {
  static Lock GetLock();
  static const AdventureInfo& GetAdventureInfo(std::string_view infoKey);  // an unknown key is reported
  static std::vector<std::string> GetOpenPoints();  // where the hero has won, in the order of the table

  static int64_t GetSlotMakePerOneItemAmount(std::string_view infoKey);  // at once
  static int64_t GetSlotMakeAmountMax(std::string_view infoKey);  // what its store has room for
  static int GetNextChapterPlayLevel(std::string_view infoKey);  // the stage level of the next fight there

  static std::string GetNextFightKey();  // a place where the hero should win, rather a new one; blank: none

  static int64_t GetNeedExp(int level);  // for the next one
  static Tries GetQuickPlays();
  static ItemAmounts GetAdventureQuickPlayRewardItemData();  // an hour's goods of all places
};

struct AdventureCheckSystem {
  static bool IsOpenPoint(std::string_view infoKey);  // the hero has won there
  static bool IsOpenPassStageLevel(std::string_view infoKey);
  static bool IsAdventurePointSlotLevelMax(std::string_view infoKey);
  static bool IsPossiblePlay(std::string_view infoKey);
  static bool IsHaveMakeResultItemAmountEvenOne();
  static bool IsAdventureSlotStorageFullEvenOne();  // for red dots
  static bool IsAdventureExpLevelMax();
};

struct AdventureRecordSystem {
  static int GetAdventurePointSlotLevel(std::string_view infoKey);
  static int64_t GetMakeResultAmount(std::string_view infoKey);  // in its store
  static double GetMakePlayRemainTimeSeconds(std::string_view infoKey);  // until more comes in; 0: the store is full
  static void OnSetAdventureSlotLevelPlus(std::string_view infoKey);  // the first level opens the place

  static bool OnClaim(const std::vector<std::string>& infoKeys);  // false: there is nothing
  static bool OnQuickPlay();  // false: nobody works yet, or it can't be paid

  static int GetAdventureLevel();
  static int64_t GetAdventureExp();  // within the level
};

struct AdventurePlaySystem {
  static void OnEnter(std::string_view infoKey);  // a place whose stage was reached, and that has a higher level
  static Routine Play(std::string infoKey);  // the battle
};

}  // namespace Tovalen
