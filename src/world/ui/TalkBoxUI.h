// What somebody on the field says, in a box above the head; in a cutscene in one at the foot of the picture.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class ObjectEntity;
class Sprite;

// One speaks at a time: whoever comes next is heard at once.
class TalkBoxUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Name, Set_Talk, Set_Scene_Name, Set_Scene_Talk)
  WIDGETS(GetObjectEnum, Get_Back_Panel, Get_Scene_Panel, Get_Tip)

  void OnInit() { GetObject().SetActive(false); }
  // Unless the game saves power. For two seconds after the last letter, if nothing else is said. With a name the box lies at the
  // foot of the view, off all heads.
  void OnShowDialogueByTalk(const ObjectEntity& speaker, const std::string& text, const std::string& name = {});
  // In a cutscene: in large letters at the foot of the picture, where no face is.
  void OnShowSceneTalk(const Sprite& speaker, const std::string& name, const std::string& text, double seconds);
  void OnCloseUI();
  bool IsSomebodySpeaking() const { return talk.IsRunning(); }

 private:
  void Show(GetObjectEnum panel);
  Routine Say(Ref<const Sprite> speaker, std::string text);
  Routine SayInScene(Ref<const Sprite> speaker, std::string text, double seconds);

  Routine talk;
};

extern Screen<TalkBoxUIManager> TalkBoxUIMgr;

}  // namespace Tovalen
