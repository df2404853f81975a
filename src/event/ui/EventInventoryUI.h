// The events that run, a tab for each at the foot of the canvas, and one more that tells when which comes. Above them stands
// the page of the chosen one: EventPage.h.
// It follows the clock: what begins gets a tab, what ends goes.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class TabRow;

class EventInventoryUIManager : public UIBase {
 public:
  WIDGETS(SlotContentEnum, Slot_Content_Tab)
  WIDGETS(WindowEnum, Window_Main)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI(std::string_view preferredEventKey = {});
  void OnCloseUI();
  void OnRefreshTabs();  // after events began or ended

 private:
  TabRow& GetTabs() const;
  void OnUpdate();
  std::vector<std::string> GetKeysWithTab() const;
  void OnSwitchTab();
  void OnCloseEmbeddedEventUI();

  std::vector<std::string> shownKeys;
  std::string currentEventKey;
};

extern Screen<EventInventoryUIManager> EventInventoryUIMgr;

}  // namespace Tovalen
