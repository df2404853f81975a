// A hand that shows what to press next. It takes no touch away: whatever else the player presses works, too.
#pragma once

#include "common/ui/Screen.h"
#include "guide/GuidePointer.h"

namespace Tovalen {

class GuidePointerUIManager : public UIBase {
 public:
  WIDGETS(GetObjectEnum, Get_Light)

  void OnInit();
  void OnOpenUI() { GetObject().SetActive(true); }
  void OnLead();  // the player asks to be led
  Object* Next() const { return shown.Get(); }  // when it last looked; none: nothing
  // Of the quest's boss, as `GuidePointerSystem` tells it; 1 where nobody is sent home to grow.
  double Strength() const { return strength; }
  // A text that names where it leads; blank: where the quest is done.
  std::string_view Outing() const { return outing; }
  // Nothing is left that could grow.
  bool IsWaitingForGold() const { return !Next() && strength < GuidePointerSystem::Nearly; }

  void OnFrame() override;

 private:
  void OnTime();
  void OnRefresh();
  void ListenTo(Object* next, int step);
  double SecondsBeforeHint(bool isDone) const;  // without a touch
  void TellWhyToGrow();
  void OnPressed(int step);

  Ref<Object> shown;
  Action press;  // listens to the button that is shown
  std::string_view outing;
  double strength = 1;
  bool isGrowthExplained = false;  // in this run of the game
  double touchedAt = 0;
  double undoneAt = 0;  // when the quest was last seen undone
  double refreshedAt = 0;
};

extern Screen<GuidePointerUIManager> GuidePointerUIMgr;

}  // namespace Tovalen
