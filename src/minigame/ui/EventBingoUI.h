// Greta's pasture, where sheep are counted until all sleep.
#pragma once

#include "event/ui/EventPage.h"
#include "minigame/EventBingo.h"
#include "minigame/ui/GameShow.h"
#include "minigame/ui/PlayButtons.h"

namespace Tovalen {

class EventBingoUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Play, Button_Auto_Continue)
  WIDGETS(TextEnum, Set_Need_Item_Amount, Set_Bonus_Point)
  WIDGETS(ImageEnum, Set_Auto_Icon, Set_Need_Item_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Bonus)
  WIDGETS(GetObjectEnum, Get_Sheep, Get_Lamb, Get_Dog, Get_Prize, Get_Night, Get_Max_Layer)

  EventBingoUIManager() : EventPage(EventEnum::Bingo) {}
  void OnInit() override;
  bool IsDue() const override;

 private:
  void OnRefreshUI() override;
  void OnHideUI() override;
  void FillBlocks();
  void ShowPrice();
  void ShowBoard();
  void ShowBlock(int index, bool isAsleep);
  void ShowDog();
  void ShowLineRewards();
  void OnPlayButton();
  void OnAutoButton();
  void OnBlockPitySelectClick(int index);
  void OnLineRewardClaimClick(const std::string& stepKey, const std::string& itemKey);

  bool Play(ItemAmounts& won);
  Routine Count();
  Routine JumpIntoBlock();
  bool ShowNewLines(int index);  // false: none is full
  void ShowNight();
  void StandStill();
  void HideSheep();
  Object& BlockOf(int index);
  Text& NumberOfSheep();

  EventBingoDrawResult drawn;
  int lastPicked = -1;
  int shownLevel = 0;
  AutoPlaySign autoSign;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return Count(); },
                 .Rest = [this] { StandStill(); },
                 .Screen = this}};
};

extern Screen<EventBingoUIManager> EventBingoUIMgr;

}  // namespace Tovalen
