// Where the world boss lies in wait: its picture, the best result so far, and the battle, fought or quick.
#pragma once

#include "event/ui/ContestPage.h"

namespace Tovalen {

class EventWorldBossUIManager : public ContestPage {
 public:
  WIDGETS(ButtonEnum, Button_Challenge, Button_Quick_Challenge)
  WIDGETS(TextEnum, Set_Boss_Name, Set_Season_Damage, Set_Total_Record)
  WIDGETS(GetObjectEnum, Get_Scene)

  EventWorldBossUIManager();

  static void OnGameStart();
  void OnInit() override;
  static bool IsDue();

 private:
  void OnRefreshUI() override;
  void ShowFights() override;
  void ShowScene(std::string_view key);

  std::string shownScene;
};

extern EventScreen<EventWorldBossUIManager> EventWorldBossUIMgr;

}  // namespace Tovalen
