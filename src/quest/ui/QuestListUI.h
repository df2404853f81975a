// The quests of the day and the week, and achievements: a tab for each, in one list.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/kit/Slots.h"
#include "engine/DateTime.h"

namespace Tovalen {

struct QuestKind;

class QuestListSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Claim_Button)

  std::string QuestKey;
};

class QuestListUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_All_Claim, Button_Daily_Ad)
  WIDGETS(TextEnum, Set_Remain_Time, Set_Daily_Point)
  WIDGETS(GetObjectEnum, Get_Tabs, Get_Scroll_View, Get_Daily_Bonus, Get_Daily_Quest_All_Clear)
  WIDGETS(SlotContentEnum, Slot_Content_Quest, Slot_Content_Daily_Ad_Reward)

  void OnInit();
  void OnOpenUI();  // with the first tab that has something to claim
  void OnCloseUI();
  void OnRefreshUIAfterDailyNewDayReset();
  Object* FindNextPress() const override;

 private:
  void OnChangeTab();
  void OnRefreshUI();  // in their places
  void OnSort();  // what can be claimed first, what was claimed last
  void ShowWhatToClaim();
  void OnRefreshDailyBonus();
  void OnShakeBonus();
  void OnClaimButtonClick(const std::string& questKey);
  void OnAllClaim();
  void FillSlot(QuestListSlotUIEntity& slot, const std::string& questKey) const;

  const QuestKind* kind = nullptr;
  SlotList<QuestListSlotUIEntity, std::string> quests;
  SlotList<UIBase, int> adRewards;  // by their places in the table
};

extern Screen<QuestListUIManager> QuestListUIMgr;

}  // namespace Tovalen
