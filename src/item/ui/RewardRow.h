// Goods side by side, under a screen's "Slot_Content_...". A touch tells more of each.
#pragma once

#include "common/ui/SlotList.h"
#include "data/records/ItemRecords.h"

namespace Tovalen {

class RewardRow {
 public:
  void Make(Object& parent, float size);
  void Show(const std::vector<ItemInventoryData>& items, bool isClaimed = false);
  void ShowPrice(const std::vector<ItemInventoryData>& price);  // what is short as "199/200", in red

 private:
  struct Reward {
    std::string ItemKey;
    int64_t Amount;
    bool IsClaimed = false, IsPrice = false;
  };

  SlotList<UIBase, Reward> slots;
};

}  // namespace Tovalen
