// The guide talks to the player, one line at a time, while the game goes on. Each line is heard once in a run of the game, and
// makes way by itself once everybody has read it.
#pragma once

#include "common/ui/Screen.h"
#include "item/ui/ItemToasts.h"
#include "talk/TalkWindow.h"

namespace Tovalen {

class DialogueGuideUIManager : public TalkWindow {
 public:
  WIDGETS(ButtonEnum, Button_Guide_Next, Button_Story_Timeline)
  WIDGETS(TextEnum, Set_Guide_Name, Set_Guide_Talk)
  WIDGETS(ImageEnum, Set_Guide_Profile)

  void OnInit();
  void OnOpenUI(std::vector<std::string> dialogueKeys, const Action& atEnd);  // after the last line
  void OnCloseUI();
  void OnGoOn();  // what it tells of was done; what nobody has seen yet is still told
  void OnGuideTextAndVoiceStop() { StopVoice(); }
  void OnMakeRoomFor(const Object* target);  // never stands upon what is pointed at
  void OnFrame() override;

 private:
  void ShowLine(const DialogueInfo& dialogue) override;
  void HideTalk() override;
  bool IsToHear(const std::string& dialogueKey) override;
  float Pitch() const override { return 1.4f; }

  std::set<std::string> heard;
  std::optional<ToastGetItemUIManager::FreeStrip> room;
  double seenFor = 0, askedAt = 0;  // seconds that the line was on the screen, and when that was reckoned
};

extern Screen<DialogueGuideUIManager> DialogueGuideUIMgr;

}  // namespace Tovalen
