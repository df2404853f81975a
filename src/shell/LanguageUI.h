// Lets the player take one of the languages of this build.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "engine/LiveText.h"
#include "engine/SystemLanguage.h"

namespace Tovalen {

class LanguageSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Lang)
  WIDGETS(TextEnum, Set_Name)

  SystemLanguage Language{};
};

class LanguageUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button)
  WIDGETS(SlotContentEnum, Slot_Content_List)
  WIDGETS(WindowEnum, Window_Main)

  using Answer = std::function<void(SystemLanguage)>;

  void OnInit();
  void OnOpenUI(SystemLanguage now, Answer whenChosen);
  static LiveText NameOfLanguage(SystemLanguage language);  // as it calls itself
  void OnCloseUI() { HidePopup({this, &LanguageUIManager::OnCloseUI}); }

 private:
  void OnChoose(SystemLanguage language);

  SlotList<LanguageSlotUIEntity, SystemLanguage> languages;
  SystemLanguage chosen{};
  Answer answer;
};

extern Screen<LanguageUIManager> LanguageUIMgr;

}  // namespace Tovalen
