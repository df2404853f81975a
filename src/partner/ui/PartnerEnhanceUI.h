// What all partners grow by together, one step at a time. Steps that are done can be looked at again.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "partner/PartnerEnhance.h"

namespace Tovalen {

class PartnerEnhanceSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Upgrade)
  WIDGETS(TextEnum, Set_Stat_Name, Set_Stat_Value, Set_Level, Set_Need_Amount)
  WIDGETS(ImageEnum, Set_Stat_Icon)
  WIDGETS(GetObjectEnum, Get_Max_Layer)

  PartnerEnhanceKindEnum Kind{};

  void OnUpdateUI(PartnerEnhanceKindEnum kind, int stepLevel, int count);
};

class PartnerEnhanceUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close_Back_Wall, Button_Guide, Button_Prev_Step, Button_Next_Step)
  WIDGETS(TextEnum, Set_Step_Name, Set_Lang_Partner_Enhance_UI_Notice, Set_Goods_Amount)
  WIDGETS(ImageEnum, Set_Goods_Icon, Set_Cookie)
  WIDGETS(SlotContentEnum, Slot_Content_List)
  WIDGETS(GetObjectEnum, Get_Counts, Get_Friend_1, Get_Friend_2, Get_Friend_3, Get_Confetti)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HidePopup({this, &PartnerEnhanceUIManager::OnCloseUI}); }

 private:
  int Count() const;  // levels a press
  void OnShowStep(int stepLevel);
  Object& FriendOf(PartnerEnhanceKindEnum kind) const;  // who stands for it
  void ShowStack(PartnerEnhanceKindEnum kind);
  void SetStack(PartnerEnhanceKindEnum kind, float cookies);
  void EatStacks();
  void ThrowCookie(PartnerEnhanceKindEnum kind);
  void OnUpgradeButton(PartnerEnhanceKindEnum kind);

  int shownStep = 1;
  SlotList<PartnerEnhanceSlotUIEntity, PartnerEnhanceKindEnum> kinds;
};

extern Screen<PartnerEnhanceUIManager> PartnerEnhanceUIMgr;

}  // namespace Tovalen
