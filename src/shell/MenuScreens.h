// The three menus of the play screen. Their entries stand in MainMenuSTO.
#pragma once

#include "common/ui/FieldUI.h"
#include "common/ui/Screen.h"
#include "progress/MenuEntries.h"

namespace Tovalen {

// The main menu at the foot of the screen. The windows that it opens leave it free, and it shows which one is open.
class GlobalMenuUIManager : public FieldUI {
 public:
  WIDGETS(SlotContentEnum, Slot_Content_Menu)

  void OnInit() { entries.Make("GlobalMenuSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Menu), place); }

 private:
  static constexpr MainMenuShowEnum place = MainMenuShowEnum::Bottom;

  MenuEntryList entries;
};

extern Screen<GlobalMenuUIManager> GlobalMenuUIMgr;

// The pictures at both edges of the field. What runs for a while stands at the right one, and can be folded away.
class MainIconUIManager : public FieldUI {
 public:
  WIDGETS(ButtonEnum, List_Layer_Button)
  WIDGETS(ImageEnum, Set_Fold)
  WIDGETS(GetObjectEnum, Get_Fold_Dot)
  WIDGETS(SlotContentEnum, Slot_Content_Side, Slot_Content_List)

  static void OnGameStart();
  void OnInit();

 private:
  void OnListLayerButtonClick();
  void OnRefreshFold();

  MenuEntryList side, list;
};

extern Screen<MainIconUIManager> MainIconUIMgr;

// All other places and tools, in one window.
class MenuUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button)
  WIDGETS(SlotContentEnum, Slot_Content_Menu, Slot_Content_Tool)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI() { ShowScreen({this, &MenuUIManager::OnCloseUI}); }
  void OnCloseUI() { HideScreen({this, &MenuUIManager::OnCloseUI}); }

 private:
  MenuEntryList entries, tools;
};

extern Screen<MenuUIManager> MenuUIMgr;

}  // namespace Tovalen
