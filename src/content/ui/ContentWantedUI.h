// The areas on their map, and who is wanted in one of them.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "item/ui/RewardRow.h"

namespace Tovalen {

class WantedAreaSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Castle)
  WIDGETS(TextEnum, Set_Area_Name, Set_Open_Condition)
  WIDGETS(GetObjectEnum, Get_New_Icon_Layer, Get_All_Clear_Layer, Get_Lock_Layer)

  std::string AreaKey;

  void OnUpdateUI(const std::string& areaKey);
};

class WantedMissionSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Select)
  WIDGETS(TextEnum, Set_Name, Set_Lock_Stage_Level)
  WIDGETS(ImageEnum, Set_Profile_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Reward)
  WIDGETS(GetObjectEnum, Get_Poster, Get_Lock_Layer, Get_Cleared_Layer)

  std::string MissionKey;

  void OnInit();
  void OnUpdateUI(const std::string& missionKey);

 private:
  RewardRow rewards;
};

class ContentWantedUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Close, Button_Cancel)
  WIDGETS(TextEnum, Set_Win_Area_Name)
  WIDGETS(WindowEnum, Window_Area)
  WIDGETS(GetObjectEnum, Get_Beam)
  WIDGETS(SlotContentEnum, Slot_Content_Castle, Slot_Content_Mission)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
  Object* FindNextPress() const override;
  bool LeadsIntoFight() const override { return true; }
  void OnOpenWindowAreaUI(const std::string& areaKey);
  void OnCloseWindowAreaUI();

 private:
  void ShowTown();
  void PointTorch();

  SlotList<WantedAreaSlotUIEntity, std::string> areas;
  SlotList<WantedMissionSlotUIEntity, std::string> missions;
};

extern Screen<ContentWantedUIManager> ContentWantedUIMgr;

}  // namespace Tovalen
