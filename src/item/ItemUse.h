// Items that are opened or put together: boxes of which one thing is drawn or chosen, bundles, and pieces.
#pragma once

#include "item/ItemAmounts.h"

namespace Tovalen {

struct ItemUseSystem {
  // In what the kinds differ for the player. Others can only be looked at.
  enum class Way : uint8_t {
    None,
    Draw,  // each one gives one of the contents, by chance
    Choose,  // the player says which
    All,  // gives all of the contents; all that are owned are opened together
    Join,  // pieces become one thing
  };

  struct Content {
    std::string RewardKey;  // how a chosen one is named
    ItemInventoryStruct Item;
  };

  static Way GetWay(std::string_view itemKey);
  static std::vector<Content> GetContents(std::string_view itemKey);
  static int64_t GetNeedAmount(std::string_view itemKey);  // how many are used up each time
  static int64_t GetMostTimes(std::string_view itemKey);  // with what is owned
  static bool IsPossibleUseEvenOne();  // of all that the bag shows

  // False: it may hold what the player can't carry any more; he is told.
  static bool IsRoomForContents(std::string_view itemKey);

  // Uses it so many times, or as often as it can be. False: nothing has changed.
  static bool OnUse(std::string_view itemKey, int64_t times, std::string_view chosenRewardKey = {});
};

}  // namespace Tovalen
