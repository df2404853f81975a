// The growth window: one tab for each way in which the hero grows by what it brings home. A tab is a line of the layout
// file, a class for its contents, a row of AllTabs, and lines of OnInit and LightDots. It keeps what it shows true by itself
// while it is seen.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class TabRow;

class AbilityInventoryUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Currency)
  WIDGETS(TextEnum, Set_Currency_Amount)
  WIDGETS(ImageEnum, Set_Currency)
  WIDGETS(TabContentEnum, Tab_Content_Gold, Tab_Content_Stat_Point, Tab_Content_Artifact, Tab_Content_Rite,
          Tab_Content_Herb, Tab_Content_Mastery)
  WIDGETS(GetObjectEnum, Get_Tabs)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI() { OnOpenUI(TabContentEnum::Tab_Content_Gold); }
  void OnOpenUI(TabContentEnum tab);  // one that is closed says why
  void OnCloseUI();

 private:
  static void LightDots();
  TabRow& GetTabs() const;
  void OnTabChosen();
};

extern Screen<AbilityInventoryUIManager> AbilityInventoryUIMgr;

}  // namespace Tovalen
