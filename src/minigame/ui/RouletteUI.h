// The Old Docks, where a lighthouse chooses the prize.
#pragma once

#include "event/ui/EventPage.h"
#include "minigame/ui/GameShow.h"
#include "minigame/ui/PlayButtons.h"

namespace Tovalen {

class RouletteUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Play, Button_Auto_Continue, Button_x10, Button_x50)
  WIDGETS(TextEnum, Set_Bonus_Point, Set_Need_Item_Amount)
  WIDGETS(ImageEnum, Set_Auto_Icon, Set_Need_Item_Icon)
  WIDGETS(GetObjectEnum, Get_Beam, Get_Clear, Get_Snores, Get_Prize, Get_Bonus)

  RouletteUIManager() : EventPage(EventEnum::Roulette) {}
  void OnInit() override;
  bool IsDue() const override;

 private:
  void OnRefreshUI() override;
  void OnHideUI() override { show.Cancel(); }
  void FillPrizes();
  void ShowPrice();
  void ShowBonus();
  void OnPlayButton();
  void OnAutoButton();
  void OnManyButton(int turns);

  bool Play(ItemAmounts& won);
  Routine Shine();
  Routine ShowGreatPrize();
  void ShowBeamAt(double place);  // 0: on the first one, clockwise
  void StandStill();
  Object& BeltOf(size_t place);
  bool IsShownSoldOut(size_t place);

  int times = 1;  // that the next play counts
  std::vector<size_t> drawn;
  ItemAmounts haul;  // of many turns at once, and not told yet
  AutoPlaySign autoSign;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return Shine(); },
                 .Rest = [this] { StandStill(); },
                 .Screen = this}};
};

extern Screen<RouletteUIManager> RouletteUIMgr;

}  // namespace Tovalen
