// What partners of one element, and of many, give each other.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

enum class ElementalEnum : int32_t;

// What so many partners of an element, or so many elements, give.
class PartnerRaceBuffFieldUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Count, Set_Effect)
  WIDGETS(GetObjectEnum, Get_Field)

  struct Buff {
    int Count = 0;
    std::string StatKey;
    bool IsActive = false;
  };
  void OnUpdateUI(const Buff& buff, int have);
};

// An element, or how many different ones there are.
class PartnerRaceBuffSlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Count)
  WIDGETS(ImageEnum, Set_Race_Icon, Set_Stat_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Fields)
  WIDGETS(GetObjectEnum, Get_Row)

  struct Kind {
    std::string Picture;
    int Have = 0;
    std::vector<PartnerRaceBuffFieldUIEntity::Buff> Buffs;
  };
  void OnMake();
  void OnUpdateUI(const Kind& kind);

 private:
  int have = 0;
  SlotList<PartnerRaceBuffFieldUIEntity, PartnerRaceBuffFieldUIEntity::Buff> fields;
};

class PartnerRaceBuffUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close)
  WIDGETS(TextEnum, Set_Stats)
  WIDGETS(SlotContentEnum, Slot_Content_Race_Buff)
  WIDGETS(GetObjectEnum, Get_Seat_1, Get_Seat_2, Get_Seat_3, Get_Seat_4, Get_Seat_5)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HidePopup({this, &PartnerRaceBuffUIManager::OnCloseUI}); }

 private:
  void ShowParty();
  void ShowLinks(const std::vector<ElementalEnum>& races);

  SlotList<PartnerRaceBuffSlotUIEntity, PartnerRaceBuffSlotUIEntity::Kind> kinds;
};

extern Screen<PartnerRaceBuffUIManager> PartnerRaceBuffUIMgr;

}  // namespace Tovalen
