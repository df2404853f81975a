// The map of the adventure: the places, what lies in their stores, and the level of the adventure.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

class AdventurePointSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Point, Button_Get_Reward)
  WIDGETS(TextEnum, Set_Point_Name, Set_Slot_Level, Set_Result_Item_Amount)
  WIDGETS(ImageEnum, Set_Point_Icon, Set_Result_Item_Icon, Set_Gauge_Fill)
  WIDGETS(GetObjectEnum, Get_Full, Get_Open, Get_Lock_Layer, Get_Fight)

  std::string InfoKey;

  void OnUpdateUI(const std::string& infoKey, float mapHeight);
};

class AdventureUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Close, Button_Batch_Reward, Button_Mastery, Button_Quick,
          Button_W_Unlock_Close, Button_W_Unlock_Open, Button_W_Info_Back_Close, Button_W_Info_Challenge,
          Button_W_Info_Result_Get)
  WIDGETS(TextEnum, Set_Ticket_Amount, Set_Adventure_Level, Set_Adventure_Exp_Count, Set_Goods_First_Item_Amount,
          Set_W_Unlock_Point_Name, Set_W_Unlock_Price, Set_W_Info_Slot_Name, Set_W_Info_Slot_Level,
          Set_W_Info_Slot_Description, Set_W_Info_Result_Role_Value_0, Set_W_Info_Result_Role_Value_1,
          Set_W_Info_Result_Role_Value_2, Set_W_Info_Result_Role_Value_3)
  WIDGETS(ImageEnum, Set_Ticket_Icon, Set_Adventure_Exp_Slider, Set_Goods_First_Item_Icon, Set_W_Unlock_Point_Icon,
          Set_W_Info_Point_Icon, Set_W_Info_Result_Item_Icon_1, Set_W_Info_Result_Item_Icon_2,
          Set_W_Info_Result_Item_Icon_3)
  WIDGETS(SlotContentEnum, Slot_Content_Map)
  WIDGETS(WindowEnum, Window_Unlock, Window_Info)
  WIDGETS(GetObjectEnum, Get_W_Info_Max_Layer)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
  Object* FindNextPress() const override;
  bool LeadsIntoFight() const override { return true; }
  void OnOpenWindowUnlockUI(const std::string& infoKey);
  void OnCloseWindowUnlockUI();
  void OnOpenWindowInfoUI(const std::string& infoKey);
  void OnCloseWindowInfoUI();

 private:
  void OnRefreshUI();
  void OnRefreshInfo();
  void OnRefreshUnlock();
  void OnPoint(const std::string& infoKey);
  void OnClaim(const std::vector<std::string>& infoKeys);
  void OnQuick();
  void OnQuickAccepted();
  void OnMastery();

  std::string SelectedAdventureInfoKey;  // whose window is open
  bool isFirstQuickPlay = true;  // it is asked once each time the game runs
  SlotList<AdventurePointSlotUIEntity, std::string> places;
};

extern Screen<AdventureUIManager> AdventureUIMgr;

}  // namespace Tovalen
