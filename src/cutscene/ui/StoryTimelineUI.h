// What was told so far: every line of the guide up to the quest in play, and the chapters of the story, which can be seen
// again.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

class StoryTimelineGuideUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Voice)
  WIDGETS(TextEnum, Set_Quest_Level, Set_Story_Dialogue)
  WIDGETS(ImageEnum, Set_Profile)

  void OnSetData(int questNo, const std::string& dialogueKey);
};

class StoryTimelineMeetUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Again)
  WIDGETS(TextEnum, Set_Name)
  WIDGETS(ImageEnum, Set_Icon)

  void OnSetData(const std::string& storyId);
};

class StoryTimelineUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close)
  WIDGETS(GetObjectEnum, Get_Tabs, Get_Guide_Scroll_View, Get_Empty)
  WIDGETS(SlotContentEnum, Slot_Content_Meet)

  void OnInit();
  void OnOpenUI();  // at what the guide is saying, else at the latest
  void OnCloseUI();

 private:
  struct GuideLine {
    int QuestNo = 0;
    std::string DialogueKey;
  };
  static std::vector<GuideLine> GetGuideLines();
  static std::vector<std::string> GetChapters();  // that were told

  SlotList<StoryTimelineGuideUIEntity, GuideLine> guideLines;
  SlotList<StoryTimelineMeetUIEntity, std::string> chapters;
};

extern Screen<StoryTimelineUIManager> StoryTimelineUIMgr;

}  // namespace Tovalen
