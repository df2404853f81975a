// The workshop: partner gear forged from materials, and pieces merged into better ones.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

struct ForgeSynthRowData;

// A recipe, or a rule by which pieces are merged.
class PartnerForgeSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Forge)
  WIDGETS(ImageEnum, Set_Grade, Set_Icon)
  WIDGETS(GetObjectEnum, Get_Chosen)

  std::string Key;

  void OnShowResult(std::string_view gearKey, bool isChosen);
};

// Something for the smith to drink.
class PartnerForgeDrinkSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Drink)
  WIDGETS(TextEnum, Set_Time, Set_Amount)
  WIDGETS(ImageEnum, Set_Icon)

  std::string ItemKey;

  void OnUpdateUI(const std::string& itemKey);
};

// The magic workshop: what it works on, what it can make, what it can merge. A touch lays a recipe on the anvil; the button
// below it begins, and so does another touch.
class PartnerForgeUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Claim, Button_Make, Button_Merge)
  WIDGETS(TextEnum, Set_Goods_Amount, Set_Work_Name, Set_Work_Time, Set_Merge_Name, Set_Merge)
  WIDGETS(ImageEnum, Set_Goods_Icon, Set_Piece, Set_Merged, Set_Work_Gauge)
  WIDGETS(SlotContentEnum, Slot_Content_Recipes, Slot_Content_Synth, Slot_Content_Drinks)
  WIDGETS(GetObjectEnum, Get_Light, Get_Sparks, Get_Hammer, Get_Rest, Get_Ways, Get_Merge_Light, Get_Piece_1,
          Get_Piece_2, Get_Piece_3)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HidePopup({this, &PartnerForgeUIManager::OnCloseUI}); }

 private:
  void OnRefreshUI();
  void OnRefreshWork();
  void OnRefreshMerge();
  void OnRecipeTouched(const std::string& recipeKey);
  void OnSynthTouched(const std::string& synthKey);
  void OnMake();
  void OnMerge();

  std::string recipeOnAnvil, ruleOnAnvil;
  SlotList<PartnerForgeSlotUIEntity, std::string> recipes, rules;
  SlotList<PartnerForgeDrinkSlotUIEntity, std::string> drinks;
};

extern Screen<PartnerForgeUIManager> PartnerForgeUIMgr;

}  // namespace Tovalen
