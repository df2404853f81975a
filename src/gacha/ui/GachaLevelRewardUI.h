// What the levels of a draw pay, those that were claimed last.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "progress/Claim.h"

namespace Tovalen {

class GachaLevelRewardSlot : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Claim)
  WIDGETS(TextEnum, Set_Clear_Level, Set_Claim)

  void OnUpdateUI(const ClaimStep& level);

  std::string LevelKey;
};

class GachaLevelRewardUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Back_Close)
  WIDGETS(SlotContentEnum, Slot_Content_Level_Reward)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(GetObjectEnum, Get_Scroll_View)

  void OnInit();
  void OnOpenUI(const std::string& gachaKey);
  void OnCloseUI() { HidePopup({this, &GachaLevelRewardUIManager::OnCloseUI}); }
  Object* FindNextPress() const override;

 private:
  void OnRefreshUI();

  std::string currentGachaKey;
  SlotList<GachaLevelRewardSlot, ClaimStep> slots;
};

extern Screen<GachaLevelRewardUIManager> GachaLevelRewardUIMgr;

}  // namespace Tovalen
