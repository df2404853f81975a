#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

class EventPage;

class EventInventoryTabSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Tab)
  WIDGETS(TextEnum, Set_Event_Name)
  WIDGETS(ImageEnum, Set_Event_Icon)
  WIDGETS(GetObjectEnum, Get_Dot)

  std::string EventKey;
};

// The events that run, a tab for each at the foot of the canvas. Above them stands the page of the chosen one: EventPage.h.
// It follows the clock: what begins gets a tab, what ends goes.
class EventInventoryUIManager : public UIBase {
 public:
  WIDGETS(SlotContentEnum, Slot_Content_Tab)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI(std::string_view preferredEventKey = {});
  void OnCloseUI();
  void OnRefreshTabs();  // after events began or ended

 private:
  void OnUpdate();
  std::vector<std::string> GetKeysWithTab() const;
  void OnSwitchTab(const std::string& eventKey);
  void OnCloseEmbeddedEventUI();
  void FillTab(EventInventoryTabSlotUIEntity& tab, const std::string& eventKey) const;

  std::string currentEventKey;
  SlotList<EventInventoryTabSlotUIEntity, std::string> tabs;
};

extern Screen<EventInventoryUIManager> EventInventoryUIMgr;

}  // namespace Tovalen
