// The Teapot Oasis, where a teapot throws the die.
#pragma once

#include "event/ui/EventPage.h"
#include "minigame/DiceMarble.h"
#include "minigame/ui/GameShow.h"
#include "minigame/ui/PlayButtons.h"

namespace Tovalen {

class DiceMarbleUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Play, Button_Auto_Continue)
  WIDGETS(TextEnum, Set_Goods_Amount, Set_Need_Item_Amount, Set_Time_Info)
  WIDGETS(ImageEnum, Set_Goods_Icon, Set_Need_Item_Icon, Set_Auto_Icon)
  WIDGETS(GetObjectEnum, Get_Goods_Layer, Get_Die, Get_Pot, Get_Hero, Get_Prize, Get_Fountain, Get_Sun, Get_Flag,
          Get_Snores)

  DiceMarbleUIManager() : EventPage(EventEnum::Dice_Marble) {}
  void OnInit() override;
  bool IsDue() const override { return DiceMarblePlaySystem::IsPossiblePlay(); }

 private:
  void OnRefreshUI() override;
  void OnHideUI() override { show.Cancel(); }
  void FillCells();
  void ShowAmounts();
  void OnAutoButton();

  bool Play(ItemAmounts& won);
  Routine Walk();
  Routine ShowThrow();
  void ShowStart();
  void TellRound();
  void ShowFace(int face);
  void StandOn(int cell);
  void StandStill();
  Object& CellOf(int cell);

  DiceMarblePlaySystem::Roll roll;
  ItemAmounts roundReward;  // not told yet
  float potTurn = 0, dieTurn = 0;  // at rest
  AutoPlaySign autoSign;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return Walk(); },
                 .Rest = [this] { StandStill(); },
                 .Screen = this}};
};

extern Screen<DiceMarbleUIManager> DiceMarbleUIMgr;

}  // namespace Tovalen
