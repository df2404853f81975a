// The quests of a new player's first days.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

class TabRow;

// One quest of the day that is chosen.
class SevenDayQuestSlotUIEntity : public UIBase {
 public:
  std::string QuestKey;
};

// The quests of the first days, a tab for each, and the rewards for all that were claimed.
class SevenDayQuestUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_All_Claim)
  WIDGETS(TextEnum, Set_Quest_Clear_Point)
  WIDGETS(GetObjectEnum, Get_Days)
  WIDGETS(SlotContentEnum, Slot_Content_Quest_List)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI();

 private:
  void OnRefreshUI();
  TabRow& GetDays() const;
  int SelectedDay() const;
  void ShowDays();
  void ShowBonus();
  void OnAllClaimButton();

  SlotList<SevenDayQuestSlotUIEntity, std::string> quests;
};

extern Screen<SevenDayQuestUIManager> SevenDayQuestUIMgr;

}  // namespace Tovalen
