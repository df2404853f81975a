// The dungeons, and one of them with its chapters.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "engine/loop/Routine.h"
#include "item/ui/RewardRow.h"

namespace Tovalen {

class ContentDungeonSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Enter)
  WIDGETS(TextEnum, Set_Title, Set_Point_Amount, Set_Lock_Level_Condition)
  WIDGETS(ImageEnum, Set_Need_Item_Icon)
  WIDGETS(GetObjectEnum, Get_Door, Get_Keys, Get_Lock_Panel)

  std::string DungeonKey;

  void OnUpdateUI(const std::string& dungeonKey);
};

// The door of a chapter that was won.
class ContentDungeonChapterSlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Chapter_Name, Set_Reward_Amount)
  WIDGETS(ImageEnum, Set_Reward_Icon, Set_Sleeper)

  void OnUpdateUI(std::string_view dungeonKey, int chapterIndex);
};

class ContentDungeonUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Close, Button_W_Dungeon_Back_Close, Button_Quick_One_Play,
          Button_Quick_Ten_Play, Button_Auto_Play, Button_Dungeon_Play)
  WIDGETS(TextEnum, Set_Time_Notice, Set_Dungeon_Name, Set_Place, Set_Enter_Need_Item_Amount, Set_Chapter_Name,
          Set_Enter_Cost, Set_Auto_Chapters, Set_Auto_Cost, Set_Quick_Chapter_Name, Set_Quick_One_Cost,
          Set_Quick_Ten_Cost)
  WIDGETS(ImageEnum, Set_Enter_Need_Icon)
  WIDGETS(WindowEnum, Window_Main, Window_Dungeon)
  WIDGETS(SlotContentEnum, Slot_Content_List, Slot_Content_Reward, Slot_Content_Quick_Reward, Slot_Content_Chapter)
  WIDGETS(GetObjectEnum, Get_Keeper, Get_Vault, Get_Room_For_Next, Get_Fight, Get_Sweep)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
  void OnOpenWindowDungeonUI(const std::string& dungeonKey);
  void OnCloseWindowDungeonUI();

 private:
  void OnRefreshList();
  void OnRefreshWindow();
  void ShowPossible(ButtonEnum button, bool isPossible);
  void ShowVault();
  void SlideDoors(float left);
  Routine MoveUp();
  void OnSweep(int playCount);
  void OnAutoPlay();

  std::string selectedDungeonKey;
  std::map<std::string, int> shownWins;  // the last chapter that was won when a dungeon was open last
  SlotList<ContentDungeonSlotUIEntity, std::string> dungeons;
  SlotList<ContentDungeonChapterSlotUIEntity, int> chapters;
  RewardRow rewards, sweepRewards;
};

extern Screen<ContentDungeonUIManager> ContentDungeonUIMgr;

}  // namespace Tovalen
