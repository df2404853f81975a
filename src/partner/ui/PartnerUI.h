// All partners: who walks beside the hero, and whom there is to win.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "data/enums/FightEnums.h"

namespace Tovalen {

class PartnerEquipSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Select)
  WIDGETS(TextEnum, Set_Level, Set_Sign)
  WIDGETS(GetObjectEnum, Get_Who, Get_Lock_Layer, Get_Race, Get_Stars, Get_Grow)

  int Place = 0;  // from 1
  std::string ItemPartnerKey;  // blank: nobody

  void OnUpdateUI(int place);
};

class PartnerSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Select)
  WIDGETS(TextEnum, Set_Level)
  WIDGETS(GetObjectEnum, Get_Foot, Get_Stars, Get_Equip, Get_New_Icon_Tier, Get_New_Icon_Level_Upgrade_Layer)

  std::string ItemPartnerKey;

  void OnUpdateUI(const std::string& partnerKey);
};

class PartnerUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Close, Button_Race_Buff, Button_Sort, Button_Show_My_Partner,
          Button_Formation, Button_Enhance, Button_Forge, Button_Batch_Upgrade_Star_Tier, Button_Gacha)
  WIDGETS(TextEnum, Set_Power, Set_Race_Buff, Set_Sort)
  WIDGETS(SlotContentEnum, Slot_Content_Equip_Slot, Slot_Content_Partner)
  WIDGETS(GetObjectEnum, Get_Races, Get_Empty_Layer)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
  void OnFreePlace();
  void OnGachaButton();  // to where their pieces come from
  void OnRefreshAllUI();
  Object* FindNextPress() const override;  // a free place, or that of who should rest
  std::vector<std::string> ShownPartners() const;  // in the order of the list; those who aren't there yet, too

 private:
  void OnRefreshList();
  void OnBatchStarButton();

  bool isSortDesc = false, isShowMyPartner = false;
  SlotList<PartnerEquipSlotUIEntity, int> places;
  SlotList<PartnerSlotUIEntity, std::string> partners;
};

extern Screen<PartnerUIManager> PartnerUIMgr;

}  // namespace Tovalen
