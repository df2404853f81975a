// The end of the story: three pictures with a line each. They follow each other by themselves, or at a touch.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class StoryLoadingUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close_Skip, Button_Next_Story)
  WIDGETS(TextEnum, Set_Story)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(GetObjectEnum, Get_Cut_01, Get_Cut_02, Get_Cut_03)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI();  // after the last picture, or when they are skipped

 private:
  void OnNextStory();
  Routine Show();  // from this picture on

  int cut = 0;
  Routine show;
};

extern Screen<StoryLoadingUIManager> StoryLoadingUIMgr;

}  // namespace Tovalen
