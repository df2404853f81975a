// Small news over the field that go by themselves.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

// How much stronger, or weaker, the player has become. Changes in quick succession are told as one.
class ToastBattlePowerUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Change_Power)
  WIDGETS(GetObjectEnum, Get_Box_Panel, Get_Up, Get_Down)

  void OnInit() {}
  void OnOpenUI();  // with each new reckoning of the battle power

 private:
  Routine WaitAndShow();
  void Show(double difference);

  double prevPower = 0;  // 0: none was read yet
  Routine changeHandle;
};

extern Screen<ToastBattlePowerUIManager> ToastBattlePowerUIMgr;

// A bubble with a hint, next to what it is about.
class ToastGuideUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Box_Close)
  WIDGETS(TextEnum, Set_Guide)
  WIDGETS(WindowEnum, Window_Message)

  void OnInit();
  void OnOpenUI(std::string_view message, double showSeconds, const Object* about = nullptr);  // on the screen
  void OnCloseUI();
};

extern Screen<ToastGuideUIManager> ToastGuideUIMgr;

}  // namespace Tovalen
