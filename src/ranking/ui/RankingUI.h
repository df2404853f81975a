// The rankings: a stage with the best three, or with the player between two neighbours, and the list of a board.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "data/records/SocialRecords.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class TabRow;

class RankingUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Back_Wall_Button, Button_Daily_Reward, Button_Go_Content)
  WIDGETS(ImageEnum, Set_Crown)
  WIDGETS(SlotContentEnum, Slot_Content_Ranking)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(GetObjectEnum, Get_Tab_Scroll_View, Get_Tabs, Get_My_Ranking_Layer, Get_Places, Get_Empty, Get_Winners,
          Get_Neighbours, Get_First, Get_Second, Get_Third, Get_Own_First, Get_Own_Second, Get_Own_Third, Get_Before,
          Get_Own, Get_After, Get_Curtain_Left, Get_Curtain_Right)

  void OnInit();
  void OnOpenUI() { OnOpenUI("Tab_Class_Challenge"); }
  void OnOpenUI(std::string_view tab);  // "Tab_General_Boss"
  void OnCloseUI();

 private:
  struct RankingSlot : UIBase {};
  using Entry = PlayerLeaderboardEntryStruct;

  void ShowTabs();
  TabRow& GetTabs() const;
  LeaderboardEnum GetBoard() const;
  void OnTabChange();
  void OnLook();  // each second: a new day brings a gift or a season, and ten minutes new numbers
  void OnGoContent();
  void OnClaimDailyReward();
  Routine Refresh();  // ends when the board that was chosen last is shown
  void MoveCurtains(bool areOpen);
  void Show(LeaderboardEnum board, bool isLoading);
  void ShowStage(LeaderboardEnum board, const std::vector<Entry>& page, bool areWinners, size_t own);

  SlotList<RankingSlot, Entry> rows;
  Routine refreshing;
  double nextTry = 0;  // real time
};

extern Screen<RankingUIManager> RankingUIMgr;

}  // namespace Tovalen
