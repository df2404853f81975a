// The Midnight Kitchen, where an oven bakes what one wins, and Berta watches over it until she nods off.
#pragma once

#include "event/ui/EventPage.h"
#include "minigame/EventSlotMachine.h"
#include "minigame/ui/GameShow.h"
#include "minigame/ui/PlayButtons.h"
#include "progress/ui/PassLadder.h"

namespace Tovalen {

class EventSlotMachineUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Play, Button_Auto_Continue, Button_Need_Item_Info,
          Button_Milestone_All_Claim, Button_Pass_Purchase)
  WIDGETS(TextEnum, Set_Need_Item_Amount, Set_Bonus_Point, Set_Harvest_Count, Set_Purchase_Price)
  WIDGETS(ImageEnum, Set_Need_Item_Icon, Set_Auto_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Milestone)
  WIDGETS(GetObjectEnum, Get_Tabs, Get_Bonus, Get_Fire, Get_Berta, Get_Snores, Get_Steam, Get_Flames)

  EventSlotMachineUIManager() : EventPage(EventEnum::Slot_Machine) {}
  void OnInit() override;
  bool IsDue() const override;

 private:
  void OnRefreshUI() override;
  void OnHideUI() override;
  void MakeReels();
  void ShowAmounts();
  void ShowRewards();
  void ShowPass();

  bool Play(ItemAmounts& won);
  Routine Turn();
  void ShowReelAt(size_t reel, double place);  // counted in things
  double GetTimes() const;  // by which the third window multiplies
  void ShowAmountsTimes(double times);
  void SetBertaAsleep(bool isAsleep);
  void StandStill();
  Object& ReelOf(size_t reel);

  EventSlotMachineRecordSystem::Bake bake;
  AutoPlaySign autoSign;
  PassLadder ladder;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return Turn(); },
                 .Rest = [this] { StandStill(); },
                 .Screen = this}};
};

extern Screen<EventSlotMachineUIManager> EventSlotMachineUIMgr;

}  // namespace Tovalen
