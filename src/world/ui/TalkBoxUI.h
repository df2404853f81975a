// What somebody on the field says, in a box above the head.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class ObjectEntity;

// One speaks at a time: whoever comes next is heard at once.
class TalkBoxUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Talk)
  WIDGETS(GetObjectEnum, Get_Back_Panel)

  void OnInit() { GetObject().SetActive(false); }
  void OnShowDialogueByTalk(const ObjectEntity& speaker, const std::string& text);  // unless the game saves power
  void OnCloseUI();

 private:
  Routine Say(Ref<const ObjectEntity> speaker, std::string text);

  Routine talk;
};

extern Screen<TalkBoxUIManager> TalkBoxUIMgr;

}  // namespace Tovalen
