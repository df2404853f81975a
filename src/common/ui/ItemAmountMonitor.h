#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

class Text;

// Who looks at amounts: one value for each screen that does.
enum class ItemAmountMonitorEnum : int32_t {
  None,
  MissionQuest,
  MasteryPlayer,
  StageCollection,
  GachaInventory,
  GachaEquipmentSection,
  GachaResult,
  HerbTrait,
  RiteSection,
  Adventure,
  ShopInventory,
  Goods,
};

// Keeps texts at what the player has of an item while a screen is shown, so that nobody who changes the amount has to
// think of them.
class UIRealtimeItemAmountMonitorSystem {
 public:
  // In place of an earlier one for the same item.
  void OnItemMonitorStart(ItemAmountMonitorEnum monitor, std::string_view itemKey, double waitSeconds, Text& text);
  void OnItemMonitorStop(ItemAmountMonitorEnum monitor);

 private:
  std::map<std::pair<ItemAmountMonitorEnum, std::string>, Routine> running;
};

}  // namespace Tovalen
