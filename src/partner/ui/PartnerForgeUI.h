// The workshop: partner gear forged from materials, and pieces merged into better ones.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

// A recipe, or a rule by which pieces are merged.
class PartnerForgeSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Forge)
  WIDGETS(TextEnum, Set_Name, Set_Time, Set_Cost)

  std::string Key;

  void OnShowResult(std::string_view gearKey);
};

// Something for the smith to drink.
class PartnerForgeDrinkSlotUIEntity : public UIBase {
 public:
  std::string ItemKey;
};

// The magic workshop: what it works on, what it can make, what it can merge.
class PartnerForgeUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Claim)
  WIDGETS(TextEnum, Set_Work_Name, Set_Work_Time)
  WIDGETS(SlotContentEnum, Slot_Content_Recipes, Slot_Content_Synth, Slot_Content_Drinks)
  WIDGETS(GetObjectEnum, Get_Work)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HidePopup({this, &PartnerForgeUIManager::OnCloseUI}); }

 private:
  void OnRefreshUI();
  void OnRefreshWork();
  std::function<void(PartnerForgeSlotUIEntity&)> WhenPressed(void (PartnerForgeUIManager::*press)(const std::string&));
  void OnForgeButton(const std::string& recipeKey);
  void OnSynthButton(const std::string& synthKey);

  SlotList<PartnerForgeSlotUIEntity, std::string> recipes, rules;
  SlotList<PartnerForgeDrinkSlotUIEntity, std::string> drinks;
};

extern Screen<PartnerForgeUIManager> PartnerForgeUIMgr;

}  // namespace Tovalen
