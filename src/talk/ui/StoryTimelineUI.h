// What was told so far: every line of the guide up to the quest in play.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

class StoryTimelineGuideUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Voice)
  WIDGETS(TextEnum, Set_Quest_Level, Set_Story_Dialogue)
  WIDGETS(ImageEnum, Set_Profile)
};

class StoryTimelineUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close)
  WIDGETS(GetObjectEnum, Get_Guide_Scroll_View)

  void OnInit();
  void OnOpenUI(const std::string& dialogueKey = {});  // at that line, else at the latest
  void OnCloseUI();

 private:
  struct GuideLine {
    int QuestNo = 0;
    std::string DialogueKey;
  };
  static std::vector<GuideLine> GetGuideLines();

  SlotList<StoryTimelineGuideUIEntity, GuideLine> guideLines;
};

extern Screen<StoryTimelineUIManager> StoryTimelineUIMgr;

}  // namespace Tovalen
