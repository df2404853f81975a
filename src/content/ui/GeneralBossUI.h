// The giant boss: the best result of the month and what it pays.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "engine/loop/Routine.h"
#include "progress/Claim.h"

namespace Tovalen {

class ContentGeneralBossRewardSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Claim)
  WIDGETS(TextEnum, Set_Step_Level, Set_Amount)
  WIDGETS(ImageEnum, Set_Icon)
  WIDGETS(GetObjectEnum, Get_Lock_Layer, Get_Claim_Layer, Get_Dot)

  void OnUpdateUI(const ClaimStep& step);
};

class GeneralBossUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Ranking, Button_Challenge, Button_Monthly_Reward, Button_Close)
  WIDGETS(TextEnum, Set_Next_Goal_Record, Set_Best_Record, Set_Next_Step, Set_Remain_Date_Time, Set_My_Ranking)
  WIDGETS(SlotContentEnum, Slot_Content_Reward)
  WIDGETS(GetObjectEnum, Get_Steps, Get_Valley)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HideScreen({this, &GeneralBossUIManager::OnCloseUI}); }
  Object* FindNextPress() const override;

 private:
  void OnRefreshUI();
  void ShowNextStep();
  Routine ShowMyRanking();

  SlotList<ContentGeneralBossRewardSlotUIEntity, ClaimStep> steps;
};

extern Screen<GeneralBossUIManager> GeneralBossUIMgr;

}  // namespace Tovalen
