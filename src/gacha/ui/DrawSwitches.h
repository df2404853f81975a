// The two switches below the result of a draw: go on by itself, show the result at once. A screen has them in its layout,
// <use template="DrawSwitches" name="Get_Switches"/>.
#pragma once

#include "common/ui/UIBase.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class DrawSwitches : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Continue, Button_Effect_Skip)
  WIDGETS(TextEnum, Set_Button_Continue)
  WIDGETS(GetObjectEnum, Get_Continue_Check, Get_Effect_Skip_Check)

  struct NextDraw {
    std::function<int64_t()> GetCount;
    std::function<bool()> CanBePaid;
    std::function<void()> Draw;
    std::function<void()> ShowAll;  // of the last draw, while it still turns over
    double PauseSeconds = 1;  // before the next draw, to see the last one
  };
  static DrawSwitches& In(Object& place, NextDraw next);

  bool IsBrief() const { return isEffectSkipped || isContinued; }
  void OnRefreshUI();
  void OnRevealed();  // goes on, if it shall
  void Stop() { SetContinue(false); }

 private:
  void OnInit();
  void OnContinueButton();
  void OnEffectSkipButton();
  void SetContinue(bool isOn);
  Routine DrawOn();

  NextDraw next;
  bool isContinued = false;
  bool isEffectSkipped = false;
  Routine drawingOn;
};

}  // namespace Tovalen
