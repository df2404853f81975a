// The screen of a contest: what the world boss and the arena have around their fights, which are its first tab. The season
// pass, what the places bring, the way to the board and to the barn come with it, as in EventWorldBossUI.xml:
//
//   class EventArenaUIManager : public ContestPage {
//    public:
//     EventArenaUIManager() : ContestPage(ArenaContest, {.FightTab = "Lang_Event_Arena_UI_Button_Tab_Main", ...}) {}
//     static void OnGameStart();  // calls ContestPage::OnGameStart(ArenaContest, ...)
//     void OnInit() override;  // calls ContestPage::OnInit()
//     static bool IsDue() { return ContestPage::IsDue(ArenaContest); }
//    private:
//     void OnRefreshUI() override;  // likewise
//   };
#pragma once

#include "data/enums/AlarmEnums.h"
#include "engine/loop/Routine.h"
#include "event/ui/EventPage.h"
#include "item/ui/RewardRow.h"
#include "progress/ui/PassLadder.h"

namespace Tovalen {

class Contest;
enum class HelpKeyEnum : int32_t;

// <use template="ContestPass" name="Tab_Content_Pass"/>
class ContestPassTab : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Pass_All_Claim, Button_Pass_Purchase)
  WIDGETS(TextEnum, Set_Pass_Current_Condition_Count, Set_Pass_Purchase_Price)
  WIDGETS(SlotContentEnum, Slot_Content_Pass_List)

  void OnInit(const Contest& of);
  void OnRefreshUI();
  void ScrollToNext() { ladder.ScrollToNext(); }

 private:
  const Contest* contest = nullptr;
  PassLadder ladder;
};

// <use template="ContestRewards" name="Window_Reward"/>
class ContestRewardsWindow : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Back_W_Reward_Close)
  WIDGETS(SlotContentEnum, Slot_Content_Ranking_Reward)

  void OnInit(const Action& close);
  void OnRefreshUI(int ownRank);  // 0: none yet

 private:
  struct Band {
    LiveText Name;
    std::string Places;
    std::string PackKey;
    bool IsOwn;
  };
  class Row : public UIBase {
   public:
    WIDGETS(TextEnum, Set_Name, Set_Rank)
    WIDGETS(SlotContentEnum, Slot_Content_Item)
    WIDGETS(GetObjectEnum, Get_Can_Claim_Layer)
    RewardRow Items;
  };
  SlotList<Row, Band> rows;
};

class ContestPage : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Exchange, Button_Guide, Button_Ranking, Button_Reward, Button_Ticket_Item_Info)
  WIDGETS(TextEnum, Set_Remain_Play_Count)
  WIDGETS(ImageEnum, Set_Ticket_Item_Key)
  WIDGETS(TabContentEnum, Tab_Content_Pass)
  WIDGETS(SlotContentEnum, Slot_Content_Reward)
  WIDGETS(WindowEnum, Window_Reward)
  WIDGETS(GetObjectEnum, Get_Tabs)

  void OnInit() override;

 protected:
  static void OnGameStart(const Contest& of, NewIconObjectEnum passDot, NewIconObjectEnum entryDot);
  static bool IsDue(const Contest& of);

  struct Signs {
    std::string_view FightTab;  // its name; it shows "Tab_Content_Main"
    HelpKeyEnum Help;
    std::string_view RankingTab;
    ExchangeCategoryEnum Barn;
    NewIconObjectEnum PassDot;
  };
  ContestPage(const Contest& of, const Signs& itsSigns);

  void OnRefreshUI() override;
  void OnHideUI() override;
  virtual void ShowFights();  // twice a second: the pass pays tickets for more of them
  const Contest& contest;

 private:
  Routine ShowRewards();
  void OnCloseRewards() { HideWindow(WindowEnum::Window_Reward, {this, &ContestPage::OnCloseRewards}); }

  const Signs signs;
  ContestPassTab* pass = nullptr;
  ContestRewardsWindow* rewards = nullptr;
  RewardRow gift;
};

}  // namespace Tovalen
