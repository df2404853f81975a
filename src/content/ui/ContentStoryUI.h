// The partners' sleepless nights.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

class ContentStoryEpisodeSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Select_Episode)
  WIDGETS(TextEnum, Set_Episode_Name, Set_Reward_Amount)
  WIDGETS(ImageEnum, Set_Partner_Icon, Set_Reward_Icon)
  WIDGETS(GetObjectEnum, Get_Reward_Panel, Get_Cleared_Layer, Get_Lock_Layer)

  std::string EpisodeKey;

  void OnUpdateUI(const std::string& episodeKey);
};

class ContentStoryUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Guide)
  WIDGETS(SlotContentEnum, Slot_Content_Episode)
  WIDGETS(GetObjectEnum, Get_Scroll_View_Story)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HideScreen({this, &ContentStoryUIManager::OnCloseUI}); }

 private:
  SlotList<ContentStoryEpisodeSlotUIEntity, std::string> episodes;
};

extern Screen<ContentStoryUIManager> ContentStoryUIMgr;

}  // namespace Tovalen
