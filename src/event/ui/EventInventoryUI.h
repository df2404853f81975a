#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

// All events with a tab, each with its own screen above the row of tabs.
class EventInventoryUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close)
  WIDGETS(SlotContentEnum, Slot_Content_Tab)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI(std::string_view preferredEventKey = {});
  void OnCloseUI();

 private:
  void OnSwitchTab();
  void OnCloseEmbeddedEventUI();

  std::vector<std::string> eventKeys;  // of the tabs
  std::string currentEventKey;
};

extern Screen<EventInventoryUIManager> EventInventoryUIMgr;

}  // namespace Tovalen
