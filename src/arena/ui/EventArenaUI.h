// The arena: three who can be challenged, new ones in their place, and the score of the season.
#pragma once

#include "event/ui/ContestPage.h"

namespace Tovalen {

struct EventArenaOpponentCandidateData;

class EventArenaUIManager : public ContestPage {
 public:
  WIDGETS(ButtonEnum, Button_Log, Button_Quick_Challenge, Button_Refresh)
  WIDGETS(TextEnum, Set_My_Battle_Power, Set_Refresh_Timer, Set_Total_Arena_Point)
  WIDGETS(ImageEnum, Set_Player_Avatar)
  WIDGETS(SlotContentEnum, Slot_Content_Arena)
  WIDGETS(GetObjectEnum, Get_Dusk, Get_Quick_Challenge_Check_Layer, Get_Rival_1, Get_Rival_2, Get_Rival_3)

  EventArenaUIManager();

  static void OnGameStart();
  void OnInit() override;
  static bool IsDue();

 private:
  class PlayerSlot : public UIBase {
   public:
    WIDGETS(ButtonEnum, Button_Challenge)
    WIDGETS(TextEnum, Set_Battle_Power, Set_Nickname)
    std::string OpponentPlayfabId;
  };
  using Candidate = EventArenaOpponentCandidateData;

  void OnRefreshUI() override;
  void ShowFights() override;
  Routine ShowRivals();  // those who are there now, then whoever takes the free places
  void Place();
  void OnPlayerChallengeClick(const std::string& opponentPlayfabId);
  Routine ShowResult(bool isWin, int score, int delta);  // of a quick duel
  void OnNewRivals();
  void ShowQuickMark();

  std::vector<Object*> platforms;
  std::vector<std::string> shownIds;  // of who stands on each
  SlotList<PlayerSlot, Candidate> cards;
  Routine showing;
  bool isQuickBattle = false;
};

extern EventScreen<EventArenaUIManager> EventArenaUIMgr;

}  // namespace Tovalen
