// All that the player opens, draws, merges, enchants, buys or earns goes the same way: check, spend, give, tell the
// quests, save, show, log. Say what it is, and leave out what it lacks:
//
//   const std::vector<ItemInventoryData> found = ItemPackSystem::GetItemPackList(packKey);
//   ItemTransaction{.Price = {boxKey, 1},
//                   .Gains = found,
//                   .Toast = GainToast::Popup,
//                   .Quests = {{QuestConditionTargetEnum::Treasurebox_Open_Count, 1}}}
//       .Run();
//
// What is drawn by chance is drawn before, so that a draw without a result costs nothing.
#pragma once

#include "item/ItemAmounts.h"
#include "progress/QuestTracker.h"

namespace Tovalen {

// How the player is told of what came in: by lines that flow by, in a window, one after the other as a moment (what luck
// brought), or by the feature's own screen.
enum class GainToast : uint8_t { Lines, Popup, Reveal, None };

struct ItemTransaction {
  struct QuestReport {
    QuestConditionTargetEnum Target;
    double Amount;
    QeustAddType AddType = QeustAddType::Add;
  };

  ItemAmounts Price;
  ItemAmounts Gains;
  GainToast Toast = GainToast::Lines;
  bool IsDrawn = false;  // luck decides: it's saved within the frame, so that no kill takes it back
  std::function<void()> Change;  // what it gives besides items: a level, a claim that is noted
  std::vector<QuestReport> Quests;
  std::function<void()> Show;
  std::function<void()> Log;
  std::string_view NotEnoughKey = "Lang_Default_UI_Not_Enough_Goods";  // what a player reads who can't pay

  // False: it can't be done, and nothing has changed.
  bool Run() const;
};

}  // namespace Tovalen
