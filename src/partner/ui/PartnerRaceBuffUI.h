// What partners of one element, and of many, give each other.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "engine/LiveText.h"

namespace Tovalen {

class PartnerRaceBuffSlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Condition, Set_Effect)
  WIDGETS(ImageEnum, Set_Race_Icon)
  WIDGETS(GetObjectEnum, Get_Active)

  struct Buff {
    std::string Picture, StatKey;
    LiveText Condition;
    bool IsActive = false;
  };
  void OnUpdateUI(const Buff& buff);
};

class PartnerRaceBuffUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close)
  WIDGETS(SlotContentEnum, Slot_Content_Race_Buff)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HidePopup({this, &PartnerRaceBuffUIManager::OnCloseUI}); }

 private:
  SlotList<PartnerRaceBuffSlotUIEntity, PartnerRaceBuffSlotUIEntity::Buff> buffs;
};

extern Screen<PartnerRaceBuffUIManager> PartnerRaceBuffUIMgr;

}  // namespace Tovalen
