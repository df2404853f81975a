// What somebody of a town makes of what is found along the road.
#pragma once

#include "campaign/ui/NpcHead.h"
#include "common/ui/Screen.h"
#include "progress/ui/UpgradeView.h"

namespace Tovalen {

class NpcRecipeUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close)
  WIDGETS(TextEnum, Set_Name)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(SlotContentEnum, Slot_Content_Goods, Slot_Content_Recipes)
  WIDGETS(GetObjectEnum, Get_Head)

  void OnInit();
  void OnOpenUI(const std::string& npcKey);
  void OnCloseUI() { HidePopup({this, &NpcRecipeUIManager::OnCloseUI}); }

 private:
  void OnRefreshUI();
  void ShowTalk(const std::string& recipeKey);  // how it's made

  std::string npcKey;
  NpcGoods goods;
  UpgradeList recipes;
};

extern Screen<NpcRecipeUIManager> NpcRecipeUIMgr;

}  // namespace Tovalen
