// The fen in the fog: each spot says what the way there costs, and once the hero has been there, how far the trumpet is.
#pragma once

#include "campaign/Puzzle.h"
#include "common/ui/Screen.h"
#include "item/ui/RewardRow.h"
#include "minigame/ui/GameShow.h"

namespace Tovalen {

class CampaignPuzzleUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Close, Button_Goods)
  WIDGETS(TextEnum, Set_Title, Set_Description, Set_Find_Count, Set_Goods_Amount, Set_Charge_Timer)
  WIDGETS(SlotContentEnum, Slot_Content_Prize)
  WIDGETS(GetObjectEnum, Get_Player_Avatar, Get_Trumpeter)

  void OnInit();
  void OnOpenUI(const std::string& campaignKey);
  void OnCloseUI();

 private:
  void OnRefreshPoints();
  void OnSpot(int spot);
  void ShowSpots();
  void ShowPrices();
  bool Play(ItemAmounts& won);
  Routine Go();
  Object& SpotOf(int spot) const;
  Vec2 PlaceOf(int spot) const;  // as seen from the first

  std::string key;
  int touched = -1, steps = 0;
  PuzzleFind found;
  RewardRow prizes;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return Go(); },
                 .Rest = [this] { ShowSpots(); },
                 .Screen = this}};
};

extern Screen<CampaignPuzzleUIManager> CampaignPuzzleUIMgr;

}  // namespace Tovalen
