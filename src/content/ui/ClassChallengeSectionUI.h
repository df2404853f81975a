// The ladder of classes: whose boss comes next, and what winning gives.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "engine/loop/Routine.h"
#include "item/ui/RewardRow.h"

namespace Tovalen {

class ClassChallengeSectionSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Selected)
  WIDGETS(TextEnum, Set_Class_Title, Set_Lock_Condition)
  WIDGETS(ImageEnum, Set_Class_Icon)
  WIDGETS(GetObjectEnum, Get_Lock, Get_Selected_Layer, Get_Clear_Layer)

  std::string ClassKey;

  void OnUpdateUI(const std::string& classKey, std::string_view selectedKey);
};

class ClassChallengeSectionUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Challenge)
  WIDGETS(TextEnum, Set_Class_Name, Set_Stat_Effect, Set_Boss)
  WIDGETS(ImageEnum, Set_Class_Challenge_Badge, Set_Badge, Set_Own_Badge)
  WIDGETS(SlotContentEnum, Slot_Content_Reward, Slot_Content_Class_Challenge)
  WIDGETS(GetObjectEnum, Get_Class_Challenge_Scroll_View, Get_Lord, Get_Hero)
  WIDGETS(WindowEnum, Window_Main)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HideScreen({this, &ClassChallengeSectionUIManager::OnCloseUI}); }

 private:
  void OnRefreshUi();
  void OnChallengeButton();
  void Stamp();
  void ShowOwnBadge(int classLevel);
  Routine HangBadge(int classLevel);

  int shownLevel = -1;  // of the hero, when the hall was open last
  std::string selectedClassKey;
  SlotList<ClassChallengeSectionSlotUIEntity, std::string> classes;
  RewardRow rewards;
};

extern Screen<ClassChallengeSectionUIManager> ClassChallengeSectionUIMgr;

}  // namespace Tovalen
