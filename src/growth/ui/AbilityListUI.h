// The abilities of one kind, as a tab of the growth window.
#pragma once

#include "common/ui/SlotList.h"
#include "growth/ui/UpgradeView.h"

namespace Tovalen {

struct AbilityInfo;

// A press buys one, ten or a hundred levels, or as many as are left.
class AbilityListUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Stat_Point_Reset)
  WIDGETS(GetObjectEnum, Get_Steps)
  WIDGETS(SlotContentEnum, Slot_Content_Abilities)

  void OnInit(const UpgradeTrack& track, const Dic<std::string, AbilityInfo>& abilities);

 private:
  void OnRefreshUI() { slots.Refresh(); }
  void OnUpgradeButton(UpgradeSlotUIEntity& slot);
  void OnResetButtonClick();
  void OnResetAccept();
  void FillSlot(UpgradeSlotUIEntity& slot) const;
  int Step() const;

  const UpgradeTrack* track = nullptr;
  SlotList<UpgradeSlotUIEntity, std::string> slots;
};

}  // namespace Tovalen
