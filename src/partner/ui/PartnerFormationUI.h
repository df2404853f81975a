// Parties for journeys, one tab each. A touch on a place chooses it, one on a partner puts that partner there.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

class PartnerFormationEquipSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Select, Button_Unequip)
  WIDGETS(TextEnum, Set_Level)
  WIDGETS(GetObjectEnum, Get_Who, Get_Race, Get_Stars, Get_Selected_Layer, Get_None_Equip_Layer)

  int SlotIndex = 0;
};

class PartnerFormationInventorySlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Select)
  WIDGETS(TextEnum, Set_Formation_N)

  std::string PartnerKey;
};

class PartnerFormationUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Close)
  WIDGETS(TextEnum, Set_Partner_Formation_Battle_Power)
  WIDGETS(SlotContentEnum, Slot_Content_Formation, Slot_Content_Partner_List)
  WIDGETS(GetObjectEnum, Get_Formations, Get_Races, Get_Empty_Layer, Get_Partner_Exploration_Layer, Get_Power)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HideScreen({this, &PartnerFormationUIManager::OnCloseUI}); }
  Object* FindNextPress() const override;  // somebody who fills the party

 private:
  void OnChangeFormationTab();
  void OnRefreshUI();
  void OnSlotShow(PartnerFormationEquipSlotUIEntity& slot, int index) const;
  void OnPartnerShow(PartnerFormationInventorySlotUIEntity& slot, const std::string& partnerKey) const;
  void OnClickInventorySelect(const std::string& partnerKey);
  void ChooseFreePlace();  // so that a touch on somebody is enough

  static constexpr int NoSlot = -1;

  std::string formationId;
  int chosenSlot = NoSlot;
  SlotList<PartnerFormationEquipSlotUIEntity, int> places;
  SlotList<PartnerFormationInventorySlotUIEntity, std::string> partners;
};

extern Screen<PartnerFormationUIManager> PartnerFormationUIMgr;

}  // namespace Tovalen
