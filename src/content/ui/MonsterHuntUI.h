// The hunt: the rewards of the week, the next boss, and the techniques.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "item/ui/RewardRow.h"
#include "progress/Claim.h"
#include "progress/ui/UpgradeTree.h"

namespace Tovalen {

enum class MonsterHuntTabEnum { Pass, Boss, TechTree };

class MonsterHuntPassSlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Day, Set_Target_Kill_Count, Set_Number)
  WIDGETS(SlotContentEnum, Slot_Content_Reward)
  WIDGETS(GetObjectEnum, Get_Claimed_Layer, Get_Possible_Claim_Layer, Get_Chosen, Get_Lock, Get_Card, Get_Stop,
          Get_Disc, Get_Here)

  void OnInit();
  void OnRefreshSlot(const ClaimStep& step);
  void ShowStop(size_t number, bool isPassed, bool isHere);  // on the road of the week, from 0 on

 private:
  RewardRow rewards;
};

class MonsterHuntUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Pass_All_Claim, Button_W_Boss_Challenge, Button_W_Boss_Quick,
          Button_W_Boss_Ticket_Item_Info, Button_Guide, Button_Close)
  WIDGETS(TextEnum, Set_Pass_Remain_Time, Set_Day_Kill_Count, Set_W_Boss_Level, Set_W_Boss_Name,
          Set_W_Boss_Remain_Play_Count, Set_W_Boss_Ticket_Amount, Set_Tech_Core_Amount, Set_Caught)
  WIDGETS(ImageEnum, Set_W_Boss_Ticket_Item_Key)
  WIDGETS(SlotContentEnum, Slot_Content_Pass, Slot_Content_Boss_Reward_Challenge, Slot_Content_Boss_Reward_Quick,
          Slot_Content_Tech_Chosen, Slot_Content_Tech)
  WIDGETS(GetObjectEnum, Get_Tabs, Get_Quick_Panel, Get_Claim_Dot, Get_Gold, Get_Shine, Get_Hero, Get_Boss, Get_Hunter,
          Get_Scroll_View)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI() { OnOpenUI(MonsterHuntTabEnum::Pass); }
  void OnOpenUI(MonsterHuntTabEnum tab);
  void OnCloseUI() { HideScreen({this, &MonsterHuntUIManager::OnCloseUI}); }
  Object* FindNextPress() const override;  // among the techniques

 private:
  void OnTabChange();
  MonsterHuntTabEnum Chosen() const;
  void OnRefreshUI();
  void OnRefreshPass();
  void ShowRoad(size_t stop);
  void ShowHeap(int64_t caught);
  void OnRefreshBoss();
  void OnRefreshTechniques();

  SlotList<MonsterHuntPassSlotUIEntity, ClaimStep> passes;
  RewardRow challengeRewards, quickRewards;
  UpgradeTree techniques;
  float walked = 0;  // the share of the road that is shown in gold
};

extern Screen<MonsterHuntUIManager> MonsterHuntUIMgr;

}  // namespace Tovalen
