// The board of errands, and who goes on one of them.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "item/ui/RewardRow.h"

namespace Tovalen {

struct MissionQuestOrderInfo;
enum class MissionQuestState;

class MissionQuestSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Reset, Button_Play, Button_Claim)
  WIDGETS(TextEnum, Set_Mission_Title, Set_Reset_Ticket_Amount, Set_Remain_Timer, Set_Lock_Condition)
  WIDGETS(ImageEnum, Set_Title_Image)
  WIDGETS(SlotContentEnum, Slot_Content_Reward, Slot_Content_Seat)
  WIDGETS(GetObjectEnum, Get_Wait_Layer, Get_Clear_Layer, Get_Lock_Layer, Get_Timer, Get_Light, Get_Rays)

  int SlotNumber = 0;

  void OnInit();
  void OnUpdateUI(int slotNumber);

 private:
  struct Seat {
    int Stars;
    std::string PartnerKey;  // who went; blank: nobody yet
  };

  void ShowSheet(MissionQuestState state);
  void ShowOrder(const MissionQuestOrderInfo& order, MissionQuestState state);

  RewardRow rewards;
  SlotList<UIBase, Seat> seats;
};

class MissionQuestPartnerSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Select)
  WIDGETS(GetObjectEnum, Get_Selected)

  std::string PartnerKey;
};

class MissionQuestUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Close, Button_Auto_Select, Button_Mission_Start, Button_W_Mission_Info_Close)
  WIDGETS(TextEnum, Set_Reset_Timer, Set_W_Mission_Info_Title, Set_W_Mission_Info_Selected_Count, Set_Need)
  WIDGETS(WindowEnum, Window_Mission_Info)
  WIDGETS(SlotContentEnum, Slot_Content_List, Slot_Content_Partner_List)
  WIDGETS(GetObjectEnum, Get_Partner_Scroll_View)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI();

 private:
  void MakeOrders();
  void MakePartners();
  void OnRefreshListUI();
  void OnResetButton(int slotNumber);
  void OnOpenMissionInfoWindow(int slotNumber);
  void OnCloseMissionInfoWindow();
  void OnRefreshMissionInfo();
  void OnSelect(const std::string& partnerKey);
  void OnAutoSelect();
  void OnMissionStart();
  size_t NeededPartners() const;

  int selectedSlot = 0;
  std::vector<std::string> selectedPartners;
  SlotList<MissionQuestSlotUIEntity, int> orders;
  SlotList<MissionQuestPartnerSlotUIEntity, std::string> partners;
};

extern Screen<MissionQuestUIManager> MissionQuestUIMgr;

}  // namespace Tovalen
