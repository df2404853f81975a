// What a fight for damage shows of itself: the damage beside the player's record, the time, and the way out.
#pragma once

#include "stage/ui/BattleBarUI.h"

namespace Tovalen {

class GiantBossBattleBarUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Exit)
  WIDGETS(TextEnum, Set_Damage_Count, Set_Damage_Best_Record, Set_Count_Down)
  WIDGETS(ImageEnum, Set_Timer_Slider)
  WIDGETS(WindowEnum, Window_Timer, Window_Damage_Count, Window_Button)

  std::unique_ptr<BattleBarUI::BattleBarUIButtonSystem> DefaultButtonUISys;
  std::unique_ptr<BattleBarUI::NewTimerMonitorUISystem> TimeMonitorUISys;

  void OnInit();
  void OnOpenUI();
  void OnShowBestRecord(double damage);
  void OnRequestRefreshUI();  // with each hit
  void OnFightOver();  // fades out and can't be touched
  void OnCloseUI();
};

extern Screen<GiantBossBattleBarUIManager> GiantBossBattleBarUIMgr;

}  // namespace Tovalen
