// What a battle shows of itself: the boss's health, the kills, the time, and the way out. Each part is shown on its
// own.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class MonsterEntity;
class ObjectEntity;

namespace BattleBarUI {

// "7/30" kills. It shows from the start of the battle to its end.
class BattleBarUICounterSystem {
 public:
  explicit BattleBarUICounterSystem(UIBase& screen) : screen(screen) {}

  void OnStart();
  void OnStop();

 private:
  Routine Monitor();

  UIBase& screen;
  Routine monitorHandle;
};

// The health of one enemy, or of all that are left together, and the name of the first who is still awake.
class BattleBarUIHPSystem {
 public:
  explicit BattleBarUIHPSystem(UIBase& screen) : screen(screen) {}

  void OnStart(const std::vector<Ref<ObjectEntity>>& enemies);
  void OnStop();

 private:
  Routine Monitor(std::vector<Ref<ObjectEntity>> enemies);

  UIBase& screen;
  Routine hpHandle;
};

// The button by which the player leaves the battle; it works while one runs.
class BattleBarUIButtonSystem {
 public:
  explicit BattleBarUIButtonSystem(UIBase& screen);

  void OnShow();
  void OnAdvise();  // to press it, since nobody wins here today
  void OnDisableExitButton();

 private:
  void OnExitButtonClick();

  UIBase& screen;
};

// The label of a round, or of a floor of the tower.
class BattleBarUIRoundSystem {
 public:
  explicit BattleBarUIRoundSystem(UIBase& screen) : screen(screen) {}

  void OnShowRound();
  void OnShowTowerFloor(std::string_view showText);

 private:
  void Show(const std::string& text);

  UIBase& screen;
};

// Which chapter of a dungeon it is, and what is left for further visits.
class BattleBarDungeonTicketUISystem {
 public:
  explicit BattleBarDungeonTicketUISystem(UIBase& screen) : screen(screen) {}

  void OnShow(int chapter, std::string_view ticketKey, int64_t amount);

 private:
  UIBase& screen;
};

// The time that is left.
class NewTimerMonitorUISystem {
 public:
  explicit NewTimerMonitorUISystem(UIBase& screen) : screen(screen) {}

  void OnStartAndShowUI();
  void OnStopAndHideUI();

 private:
  Routine Monitor();

  UIBase& screen;
  Routine timerHandle;
};

class DefaultTextUISystem {
 public:
  explicit DefaultTextUISystem(UIBase& screen) : screen(screen) {}

  // Of several bosses of the stage ladder each stands so many steps above the first.
  void OnRefreshBossNameText(std::string_view monsterKey, int stepsAbove = 0);

 private:
  UIBase& screen;
};

// How many bosses the player wants to fight at once in the boss challenge. The choice stays on the device.
class WindowBossSpeedUpSettingUISystem {
 public:
  explicit WindowBossSpeedUpSettingUISystem(UIBase& screen);

  static int CurrentMultiplier();
  static float GetBossSpeedUpBattleTimeRate();  // the share of the battle time that is left for it

  void OnShowUI();  // unless there is nothing to choose
  void OnAdvise();  // to choose more, once a run of the game
  void OnHideUI();

 private:
  void OnFoldButtonClick();
  void SetLabel();

  UIBase& screen;
  bool isNewIconHandled = false;  // the mark shows once a run of the game
  bool isAdvised = false;
};

}  // namespace BattleBarUI

class BattleBarUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_W_Boss_Speed_Up_Fold, Button_Exit)
  WIDGETS(TextEnum, Set_HP_Count, Set_Boss_Name, Set_Counter_Count, Set_Count_Down, Set_Round, Set_Speed_Up_Fold,
          Set_Dungeon_Chapter_level, Set_Ticket_Amount)
  WIDGETS(ImageEnum, Set_HP_Slider_White, Set_HP_Slider, Set_Counter_Slider, Set_Timer_Slider, Set_Ticket_Icon)
  WIDGETS(WindowEnum, Window_HP, Window_Counter, Window_Timer, Window_Round, Window_Boss_Speed_Up, Window_Button,
          Window_Dungeon)
  WIDGETS(GetObjectEnum, Get_Boss_Speed_Up_New_Icon_Layer)

  std::unique_ptr<BattleBarUI::BattleBarUICounterSystem> CounterSys;
  std::unique_ptr<BattleBarUI::BattleBarUIHPSystem> HPSys;
  std::unique_ptr<BattleBarUI::BattleBarUIButtonSystem> ButtonSys;
  std::unique_ptr<BattleBarUI::BattleBarUIRoundSystem> RoundSys;
  std::unique_ptr<BattleBarUI::BattleBarDungeonTicketUISystem> DungeonTicketSys;
  std::unique_ptr<BattleBarUI::NewTimerMonitorUISystem> NewTimerMonitorUISys;
  std::unique_ptr<BattleBarUI::DefaultTextUISystem> DefaultTextUISys;
  std::unique_ptr<BattleBarUI::WindowBossSpeedUpSettingUISystem> WindowBossSpeedUpSettingUISys;

  void OnInit();
  void OnOpenUI();  // with nothing in it yet
  void OnFightOver();  // fades out and can't be touched
  void OnCloseUI();

  void OnStartHP(MonsterEntity& monster);
  void OnStartHP(ObjectEntity& enemy);
  void OnStartHP(const std::vector<Ref<MonsterEntity>>& monsters);
  void OnStartExit() { ButtonSys->OnShow(); }
  void OnStartKillCounterMonitor() { CounterSys->OnStart(); }
  void OnStartRoundShow() { RoundSys->OnShowRound(); }
  void OnShowTowerFloor(std::string_view showText) { RoundSys->OnShowTowerFloor(showText); }
  void OnShowDungeon(int chapter, std::string_view ticketKey, int64_t amount) {
    DungeonTicketSys->OnShow(chapter, ticketKey, amount);
  }
  void OnStartBossSpeedUp() { WindowBossSpeedUpSettingUISys->OnShowUI(); }

 private:
  void SetHideAllUI();
};

extern Screen<BattleBarUIManager> BattleBarUIMgr;

}  // namespace Tovalen
