// Everything that grows by levels takes the same road: maximum, lock, price, pay, level, stats, quests. Tracks differ in a
// row; what is blank in it doesn't happen:
//
//   const UpgradeTrack Dragons{.ReadLevel = &DragonLevel, .GetMaxLevel = &DragonMaxLevel, .GetPrice = &DragonPrice,
//                              .SetLevel = &SetDragonLevel};
//
//   if (Upgrade::Run(Dragons, dragonKey)) OnRefreshUI();
//
// A button that calls it may repeat while it is held (ButtonExtension::OnAddButtonRepeat): whatever refuses ends that.
#pragma once

#include "item/ItemAmounts.h"

namespace Tovalen {

enum class QuestConditionTargetEnum : int32_t;

struct UpgradeTrack {
  // --- What grows ---
  bool (*IsOpen)(std::string_view key) = nullptr;
  int (*ReadLevel)(std::string_view key) = nullptr;  // as it is saved
  int (*GetMaxLevel)(std::string_view key) = nullptr;
  ItemAmounts (*GetPrice)(std::string_view key, int level) = nullptr;  // of the step from this level to the next
  void (*SetLevel)(std::string_view key, int level) = nullptr;
  // Of a step that may fail; the price is gone then, too.
  double (*GetChance)(std::string_view key, int level) = nullptr;

  // --- What the player reads when it can't be ---
  std::string_view AtMaximumKey, TooPoorKey = "Lang_Default_UI_Not_Enough_Goods";  // which names what is missing, too

  // --- Who hears of it ---
  QuestConditionTargetEnum (*GetTryQuest)(std::string_view key) = nullptr;  // counts every try
  QuestConditionTargetEnum (*GetLevelQuest)(std::string_view key) = nullptr;  // is told the level, a second later
  void (*OnTried)(std::string_view key, bool isHigher) = nullptr;  // logs, saves that can't wait

  // Whatever a save says, it lies within what can be reached.
  int GetLevel(std::string_view key) const { return std::clamp(ReadLevel(key), 0, std::max(GetMaxLevel(key), 0)); }
};

enum class UpgradeState { Possible, Locked, AtMaximum, NotForSale, TooPoor };

struct Upgrade {
  // So many levels at once, or as many as are left.
  static UpgradeState Check(const UpgradeTrack& track, std::string_view key, int levels = 1);

  // Nothing is for sale whose price a table or a formula leaves below 1, or drives out of its range.
  static ItemAmounts PriceOf(const UpgradeTrack& track, std::string_view key, int levels = 1);

  // True: it was paid for, and the player is told all that follows. A step that failed counts, too.
  static bool Run(const UpgradeTrack& track, std::string_view key, int levels = 1);

  static void TellLevelsNow();  // to the quests, before the game may end
};

}  // namespace Tovalen
