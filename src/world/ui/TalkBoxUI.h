// What somebody on the field says, in a box above the head.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class ObjectEntity;
class Sprite;

// One speaks at a time: whoever comes next is heard at once.
class TalkBoxUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Name, Set_Talk)
  WIDGETS(GetObjectEnum, Get_Back_Panel)

  void OnInit() { GetObject().SetActive(false); }
  // Unless the game saves power. For two seconds after the last letter, if nothing else is said.
  void OnShowDialogueByTalk(const ObjectEntity& speaker, const std::string& text);
  void OnShowDialogueByTalk(const Sprite& speaker, const std::string& text, double seconds = 0,
                            std::string_view name = {});
  void OnCloseUI();

 private:
  Routine Say(Ref<const Sprite> speaker, std::string text, double seconds);

  Routine talk;
};

extern Screen<TalkBoxUIManager> TalkBoxUIMgr;

}  // namespace Tovalen
