// The places beside the stages, each with its own screen. They are rows of ContentSTO.
#pragma once

#include "common/open/Lock.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "data/enums/AlarmEnums.h"

namespace Tovalen {

class ContentInventorySlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Content_Button)
  WIDGETS(TextEnum, Set_Name, Set_Description, Set_Lock_Level_Condition, Set_Sign)
  WIDGETS(ImageEnum, Set_Background)
  WIDGETS(GetObjectEnum, Get_Lock_Panel, Get_Scene, Get_Picture_Room, Get_Dot)

  std::string ContentKey;

  void OnUpdateUI(const std::string& contentKey);
};

class ContentInventoryUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close)
  WIDGETS(SlotContentEnum, Slot_Content_First_List, Slot_Content_Second_List)
  WIDGETS(WindowEnum, Window_Main)

  // Something can be done there: a mark on its row and on the menu's entry.
  static void DotWhile(std::string_view contentKey, bool (*isDue)(), DotFor what = DotFor::Chance);
  static std::optional<DotFor> MarkOf(std::string_view contentKey);

  // The one thing that is worth knowing before going there: "🔑 21". Blank: there is nothing to say.
  static void SayOf(std::string_view contentKey, std::string (*what)());

  static Lock LockOf(std::string_view contentKey);  // by class, and by the operators
  static bool IsOpenOrTell(std::string_view contentKey) { return LockOf(contentKey).IsOpenOrTell(); }

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HideScreen({this, &ContentInventoryUIManager::OnCloseUI}); }

 private:
  void OnContentButton(const std::string& contentKey);
  void ShowNext();

  SlotList<ContentInventorySlotUIEntity, std::string> first, others;  // the first one is as wide as two
};

extern Screen<ContentInventoryUIManager> ContentInventoryUIMgr;

}  // namespace Tovalen
