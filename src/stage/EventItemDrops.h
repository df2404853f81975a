// While an event runs, every monster of the main world drops its items as well.
#pragma once

namespace Tovalen {

struct DateTime;
struct ItemInventoryData;

struct StageEventItemDropSystem {
  static void OnSetStageDropEventItemList();  // what is on now; holds until it is called again
  static void OnAddMainStageDropEventItemApplyOnTime(std::vector<ItemInventoryData>& entityDropItemList);

  // For the time away: what was on when it began and still is.
  static std::vector<ItemInventoryData> GetEventItemByIdleStartDateTime(DateTime targetDateTime);
};

}  // namespace Tovalen
