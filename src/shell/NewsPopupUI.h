// What the operators tell all players, the newest first. It can be read in another language than that of the game.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "engine/SystemLanguage.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class NewsPopupTitleSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Show)
  WIDGETS(TextEnum, Set_Title)

  size_t SlotNo = 0;
};

class NewsPopupUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button, Button_Exchange_Language)
  WIDGETS(TextEnum, Set_Description)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(SlotContentEnum, Slot_Content_Title)
  WIDGETS(GetObjectEnum, Get_Body, Get_Empty)

  void OnInit();
  void OnOpenUI();  // in a build that a store examines nothing happens
  Routine ShowNewOnes();  // those since the last start, or of late; ends when the player has closed them
  void OnCloseUI() { HidePopup({this, &NewsPopupUIManager::OnCloseUI}); }

  Routine LoadNewsIn(SystemLanguage language);

 private:
  Routine Open();
  Routine OpenIn(SystemLanguage language);
  void OnShowNews(size_t slotNo);
  void OnLanguageButtonClick();

  SlotList<NewsPopupTitleSlotUIEntity, size_t> titles;
  // As chosen since the start. Before that, and when it failed, they may come in any: then each can be chosen.
  SystemLanguage readIn = SystemLanguage::Unknown;
  Routine running;
};

extern Screen<NewsPopupUIManager> NewsPopupUIMgr;

}  // namespace Tovalen
