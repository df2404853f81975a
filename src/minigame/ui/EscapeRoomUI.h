// Twelve doors in a castle wall, one of which leads out.
#pragma once

#include "event/ui/EventPage.h"
#include "minigame/EscapeRoom.h"
#include "minigame/ui/GameShow.h"

namespace Tovalen {

class EscapeRoomUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide)
  WIDGETS(TextEnum, Set_Level, Set_Special_Reward)
  WIDGETS(GetObjectEnum, Get_Prize, Get_Price, Get_Levels)

  EscapeRoomUIManager() : EventPage(EventEnum::Escape_Room) {}
  void OnInit() override;
  bool IsDue() const override;

 private:
  void OnRefreshUI() override;
  void OnHideUI() override;
  void ShowPrice();
  void ShowLevel();
  void ShowDoors();
  void ShowLevelRewards();
  void OnDoor(int door);
  void OnLevelReward(const std::string& stepKey, const std::string& itemKey);

  bool Play(ItemAmounts& won);
  Routine OpenDoor();
  Routine FallShut();
  void StandStill();
  Object& DoorOf(int door);

  int touched = -1;
  EscapeRoomFind found;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return OpenDoor(); },
                 .Rest = [this] { StandStill(); },
                 .Screen = this}};
};

extern Screen<EscapeRoomUIManager> EscapeRoomUIMgr;

}  // namespace Tovalen
