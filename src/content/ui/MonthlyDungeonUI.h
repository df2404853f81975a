// The quilt of the month, and what its patches are counted for.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "content/MonthlyDungeon.h"
#include "data/tables/MonthlyDungeonSTO.h"
#include "engine/loop/Routine.h"
#include "item/ui/RewardRow.h"
#include "progress/Claim.h"

namespace Tovalen {

class MonthlyDungeonBlockSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Open)
  WIDGETS(TextEnum, Set_Reward_Amount)
  WIDGETS(ImageEnum, Set_Dungeon_Type_Icon, Set_Reward_Icon)
  WIDGETS(GetObjectEnum, Get_Reward)

  std::string TileKey;

  void OnUpdateUI(const std::string& tileKey);
};

class MonthlyDungeonMilestoneSlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Milestone_Count)
  WIDGETS(SlotContentEnum, Slot_Content_Reward)
  WIDGETS(GetObjectEnum, Get_Possible_Claim_Layer, Get_Claimed_Layer)

  void OnInit();
  void OnUpdateUI(const ClaimStep& milestone);

 private:
  RewardRow rewards;
};

class MonthlyDungeonTypeSlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Dungeon_Name, Set_Count)
  WIDGETS(ImageEnum, Set_Dungeon_Type_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Reward)
  WIDGETS(GetObjectEnum, Get_Clear_Layer)

  void OnInit();
  void OnUpdateUI(const QuiltGift& gift);

 private:
  RewardRow rewards;
};

class MonthlyDungeonUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Close, Button_Rite_Upgrade, Button_Milestone, Button_Milestone_Close,
          Button_Milestone_Claim, Button_Ticket_Info, Button_Patch_Close, Button_Gifts, Button_Gifts_Close)
  WIDGETS(TextEnum, Set_Title, Set_Board_Level, Set_Daily_Play_Count, Set_Ticket_Amount, Set_Remain_Timer,
          Set_Rite_Level, Set_Rite_Exp, Set_Milestone_Progress, Set_Patch_Name, Set_Patch_Rite_Exp, Set_Gifts_Title)
  WIDGETS(ImageEnum, Set_Ticket_Icon, Set_Level_Gauge, Set_Patch_Icon)
  WIDGETS(WindowEnum, Window_Milestone, Window_Patch, Window_Gifts)
  WIDGETS(SlotContentEnum, Slot_Content_List, Slot_Content_Milestone, Slot_Content_Patch_Reward,
          Slot_Content_Dungeon_Type)
  WIDGETS(GetObjectEnum, Get_Frame, Get_Sleeper)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
  Object* FindNextPress() const override;

 private:
  void OnRefreshUi();
  void OnRefreshRite();
  void OnOpenMilestoneWindow();
  void OnCloseMilestoneWindow();
  void OnRefreshMilestones();
  void OnOpenPatchWindow(const std::string& tileKey);
  void OnClosePatchWindow();
  void OnOpenGiftsWindow();
  void OnCloseGiftsWindow();
  void ShowQuilt();
  Object& ClothOf(size_t patch) const;
  Vec2 PlaceOf(std::string_view tileKey) const;
  void OnTile(const std::string& tileKey);
  Routine OpenTile(std::string tileKey);

  SlotList<MonthlyDungeonBlockSlotUIEntity, std::string> board;
  SlotList<MonthlyDungeonMilestoneSlotUIEntity, ClaimStep> milestones;
  SlotList<MonthlyDungeonTypeSlotUIEntity, QuiltGift> gifts;
  RewardRow patchRewards;
  Routine claimHandle;
};

extern Screen<MonthlyDungeonUIManager> MonthlyDungeonUIMgr;

}  // namespace Tovalen
