// The fair on Nodding Hill, where the lucky wheel stands.
#pragma once

#include "common/ui/Screen.h"
#include "minigame/ui/GameShow.h"

namespace Tovalen {

struct SpinRewardInfo;

class SpinRouletteUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Guide, Button_Play, Button_Ticket_Item_Info, Button_Ticket_Shop)
  WIDGETS(TextEnum, Set_Title, Set_Notice_Charge, Set_Remain_Time, Set_Current_Point_Or_Remain, Set_Bonus_Point)
  WIDGETS(ImageEnum, Set_Ticket_Item_Icon)
  WIDGETS(GetObjectEnum, Get_Disc, Get_Bell, Get_Prize, Get_Won, Get_Snores, Get_Bonus, Get_Play, Get_Wait)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();  // also while it turns

 private:
  void FillWheel();
  void OnRefreshUI();
  void ShowBonus();
  void OnPlayButton();
  void OnFilmEnd();

  // The show of a turn
  Routine Turn();
  void ShowWheelAt(double degrees);  // clockwise
  void ShowLamps(int phase);  // every other one; 2: all
  void ShowPrize(bool isGreat);
  void LetGuestsSleep(bool areAsleep);
  void StandStill();

  const SpinRewardInfo* drawn = nullptr;  // lies under the bell
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return Turn(); },
                 .Rest = [this] { StandStill(); },
                 .Screen = this}};
  bool Play(ItemAmounts& won);
};

extern Screen<SpinRouletteUIManager> SpinRouletteUIMgr;

}  // namespace Tovalen
