// The guide talks to the player, one line at a time, while the game goes on. Each line is heard once in a run of the game.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class DialogueGuideUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Guide_Next)
  WIDGETS(TextEnum, Set_Guide_Name, Set_Guide_Talk)
  WIDGETS(ImageEnum, Set_Guide_Profile)

  void OnInit();
  void OnOpenUI(std::vector<std::string> dialogueKeys, const Action& atEnd);  // after the last line
  void OnCloseUI();
  void OnGuideNextButtonClick();
  void OnMakeRoomFor(const Object* target);  // never stands upon what is pointed at

 private:
  void ShowLine();
  Routine Speak(std::string voiceKey);
  void StopVoice();

  std::vector<std::string> lines;
  size_t line = 0;  // on the screen
  Action end;
  std::set<std::string> heard;
  Routine speaking;
};

extern Screen<DialogueGuideUIManager> DialogueGuideUIMgr;

}  // namespace Tovalen
