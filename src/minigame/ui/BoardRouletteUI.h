// The house with the crooked roof, where one light after the other goes out.
#pragma once

#include "event/ui/EventPage.h"
#include "minigame/BoardRoulette.h"
#include "minigame/ui/GameShow.h"
#include "minigame/ui/PlayButtons.h"

namespace Tovalen {

class BoardRouletteUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Play, Button_Auto_Continue)
  WIDGETS(TextEnum, Set_Have_Item_Amount, Set_Need_Item_Amount)
  WIDGETS(ImageEnum, Set_Auto_Icon, Set_Have_Item_Icon, Set_Need_Item_Icon)
  WIDGETS(GetObjectEnum, Get_Prize, Get_Night)

  BoardRouletteUIManager() : EventPage(EventEnum::Board_Roulette) {}
  void OnInit() override;
  bool IsDue() const override;

 private:
  void OnRefreshUI() override;
  void OnHideUI() override;
  void FillWindows();
  void ShowPrice();
  void OnPlayButton();
  void OnAutoButton();

  bool Play(ItemAmounts& won);
  Routine PutOut();
  Routine FallAsleep();
  void StandStill();
  void Light(std::string_view rewardKey, bool isLit);
  Object& WindowOf(std::string_view rewardKey);

  BoardRouletteDrawResult drawn;
  AutoPlaySign autoSign;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return PutOut(); },
                 .Rest = [this] { StandStill(); },
                 .Screen = this}};
};

extern Screen<BoardRouletteUIManager> BoardRouletteUIMgr;

}  // namespace Tovalen
