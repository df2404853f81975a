#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class Tabs;

// The growth window: one tab for each way in which the hero grows by what it brings home. A tab is two lines of the layout
// file, its button and its contents, a class for these, and a row in AbilityInventoryUI.cpp. It keeps what it shows true
// by itself while it is seen.
class AbilityInventoryUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Currency)
  WIDGETS(TextEnum, Set_Currency_Amount)
  WIDGETS(ImageEnum, Set_Currency)
  WIDGETS(TabContentEnum, Tab_Content_Gold, Tab_Content_Stat_Point, Tab_Content_Artifact, Tab_Content_Rite,
          Tab_Content_Herb, Tab_Content_Mastery)
  WIDGETS(GetObjectEnum, Get_Tabs)

  void OnInit();
  void OnOpenUI() { OnOpenUI(TabContentEnum::Tab_Content_Gold); }
  void OnOpenUI(TabContentEnum tab);
  void OnCloseUI();
  void OnTabChange(TabContentEnum tab);  // one that isn't open yet says so and stays closed

 private:
  Tabs& GetTabs() const;
  void OnTabChosen();
  void OnCurrencyClick();
  void OnRefreshTabs();
};

extern Screen<AbilityInventoryUIManager> AbilityInventoryUIMgr;

}  // namespace Tovalen
