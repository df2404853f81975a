// The abilities of one kind, as a tab of the growth window.
#pragma once

#include "common/ui/GuidedUI.h"
#include "progress/ui/UpgradeView.h"

namespace Tovalen {

struct AbilityInfo;

// A press buys one, ten or a hundred levels, or as many as are left.
class AbilityListUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Stat_Point_Reset)
  WIDGETS(GetObjectEnum, Get_Steps, Get_Hero)
  WIDGETS(SlotContentEnum, Slot_Content_Abilities)

  void OnInit(const UpgradeTrack& track, const Dic<std::string, AbilityInfo>& abilities);

  // What spends all most usefully: the cheapest ability, in steps that take few presses. None: nothing can be paid.
  Object* FindNextPress() const override;

 private:
  void OnRefreshUI();
  void OnResetButtonClick();
  void OnResetAccept();

  const UpgradeTrack* track = nullptr;
  std::vector<std::string> keys;
  UpgradeList slots;
};

}  // namespace Tovalen
