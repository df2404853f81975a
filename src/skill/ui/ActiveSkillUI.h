// The bar of skills below the field. It keeps nothing of its own: it looks ten times a second at what the fighter does.
#pragma once

#include "engine/loop/Routine.h"
#include "ui/framework/UIBase.h"

namespace Tovalen {

class PlayerEntity;

// One skill: its picture, and what keeps it from being used.
class ActiveSkillSlotUIEntity : public UIBase {
 public:
  static constexpr UINames Names{.ButtonEnum = "Active_Button",
                                 .TextEnum = "Set_Skill_Cool_Time_Count",
                                 .ImageEnum = "Set_Skill_Icon Set_Skill_Cool_Time_Gauge",
                                 .GetObjectEnum = "Get_Wait_Panel Get_Stop_Panel Get_Lock_Panel"};

  void OnInit(int slotNum);
  void OnRefreshUI(const PlayerEntity& player);

 private:
  void OnPlayActiveSkillButtonClick();

  int SlotNum = 0;
};

class ActiveSkillUIManager : public UIBase {
 public:
  static constexpr UINames Names{.ButtonEnum = "Auto_Skill_Button",
                                 .TextEnum = "Set_Lang_Active_Skill_UI_Auto",
                                 .SlotContentEnum = "Slot_Content_Active_Skill",
                                 .WindowEnum = "Window_Active"};

  void OnInit();
  void OnOpenUI();  // once the user's fighter is there
  void OnCloseUI();
  void OnRefreshUI();

 private:
  void OnAutoSkillButtonClick();
  Routine Monitor();

  std::vector<ActiveSkillSlotUIEntity*> SlotEntityList;
  Routine coolTimeMonitorHandle;
};

}  // namespace Tovalen
