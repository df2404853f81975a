// The bar of skills below the field, with what else steers the fight: AUTO, the preset, how near the view is. It looks ten
// times a second at what the fighter does.
#pragma once

#include "common/ui/FieldUI.h"
#include "common/ui/Screen.h"

namespace Tovalen {

class PlayerEntity;

// One skill: its picture, and what keeps it from being used.
class ActiveSkillSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Active_Button)
  WIDGETS(TextEnum, Set_Skill_Cool_Time_Count, Set_Lock_Open_Level)
  WIDGETS(ImageEnum, Set_Skill_Icon, Set_Skill_Cool_Time_Gauge)
  WIDGETS(GetObjectEnum, Get_Wait_Panel, Get_Stop_Panel, Get_Lock_Panel, Get_Add, Get_Grow)

  void OnInit(int slotNum);
  void OnRefreshUI(const PlayerEntity& player);

 private:
  struct Looks {
    std::string_view SkillKey;  // blank: none
    bool IsLocked, IsFillable, IsReady, IsCooling, IsStopped, IsWaiting;
    friend bool operator==(const Looks&, const Looks&) = default;
  };
  void Show(const Looks& looks);
  void OnPlayActiveSkillButtonClick();

  int SlotNum = 0;
  std::optional<Looks> shown;
  std::string shownSkill;  // holds its key
  Image* coolGauge = nullptr;  // these two change ten times a second
  Text* coolSeconds = nullptr;
};

class ActiveSkillUIManager : public FieldUI {
 public:
  WIDGETS(ButtonEnum, Auto_Skill_Button, Button_Preset, Button_Camera)
  WIDGETS(TextEnum, Set_Preset_Number, Set_Camera_Index)
  WIDGETS(ImageEnum, Set_Auto_Skill_On)
  WIDGETS(SlotContentEnum, Slot_Content_Active_Skill)

  void OnInit();
  void OnRefreshUI();

  void OnFrame() override;

 private:
  void OnAutoSkillButtonClick();
  void OnPresetChangeButtonClick();
  void OnCameraButtonClick();

  std::vector<ActiveSkillSlotUIEntity*> SlotEntityList;
};

extern Screen<ActiveSkillUIManager> ActiveSkillUIMgr;

}  // namespace Tovalen
