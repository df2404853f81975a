// The partners' sleepless nights: a house with a room for each of them.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

struct StoryEpisodeInfo;

class ContentStoryEpisodeSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Select_Episode)
  WIDGETS(TextEnum, Set_Episode_Name, Set_Boss_Name, Set_Reward_Amount)
  WIDGETS(ImageEnum, Set_Who, Set_Why, Set_Awake, Set_Reward_Icon)
  WIDGETS(GetObjectEnum, Get_Reward_Panel, Get_Cleared_Layer, Get_Lock_Layer, Get_Fight, Get_Wall, Get_Sheet, Get_Lamp,
          Get_Night, Get_Dark, Get_Plate, Get_Next_Plate, Get_Next_Frame)

  std::string EpisodeKey;

  void OnUpdateUI(const std::string& episodeKey);
  void SetLight(float night, float lamp);  // how far both have come

 private:
  void ShowWhoIsThere(const StoryEpisodeInfo& episode, bool isClear, bool isOpen);
};

class ContentStoryUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Guide)
  WIDGETS(SlotContentEnum, Slot_Content_Episode)
  WIDGETS(GetObjectEnum, Get_Scroll_View_Story, Get_Moon_Asleep)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HideScreen({this, &ContentStoryUIManager::OnCloseUI}); }
  Object* FindNextPress() const override;
  bool LeadsIntoFight() const override { return true; }

 private:
  Routine PutOutLamp(std::string helpedKey);

  std::string awakeKey;  // the episode that came next when the house was open last
  SlotList<ContentStoryEpisodeSlotUIEntity, std::string> episodes;
};

extern Screen<ContentStoryUIManager> ContentStoryUIMgr;

}  // namespace Tovalen
