// The guide quest in play, at the foot of the field. A tap takes its reward, or leads to where it is done.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class GuideQuestUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Check)
  WIDGETS(TextEnum, Set_Quest_Name, Set_Quest_Intro)
  WIDGETS(GetObjectEnum, Get_Active, Get_Claim, Get_Go)

  void OnInit();
  void OnOpenUI();
  void OnRefreshUI();

  // The part of a button that says what a tap on it does: "Claim" of the bar, else all of it.
  Object* FaceOf(Object* button) const;

 private:
  void OnGuideQuestCheckButton();
  void ShowQuest();
  void Pulse(bool isOn);

  bool isPulsing = false;
};

extern Screen<GuideQuestUIManager> GuideQuestUIMgr;

}  // namespace Tovalen
