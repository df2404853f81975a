// A boss of the campaign behind his door: a slot machine that brings what opens it, and then the fight.
#pragma once

#include "common/ui/Screen.h"
#include "minigame/ui/GameShow.h"

namespace Tovalen {

class CampaignBossUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Close, Button_Boss_Play, Button_Slot_Machine_Play, Button_Weapon)
  WIDGETS(TextEnum, Set_Boss_Title, Set_Boss_Desc, Set_Boss_Recommend_Stage_Level, Set_Power_Amount)
  WIDGETS(ImageEnum, Set_Power_Slider, Set_Enter_Skin_Weapon_Item_Icon, Set_Prize)
  WIDGETS(GetObjectEnum, Get_Boss_Play_Layer, Get_Slot_Machine_Play_Layer, Get_Boss_Avatar)

  void OnInit();
  void OnOpenUI(const std::string& campaignKey);  // one that isn't beaten yet
  void OnCloseUI();

 private:
  void OnRefreshUI();
  void OnRefreshPrices();
  Routine Turn();

  std::string SelectedCampaignKey;
  ItemAmounts drawn;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return Turn(); },
                 .Rest = [this] { OnRefreshUI(); }}};
  bool Play(ItemAmounts& won);
};

extern Screen<CampaignBossUIManager> CampaignBossUIMgr;

}  // namespace Tovalen
