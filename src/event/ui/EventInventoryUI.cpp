#include "event/ui/EventInventoryUI.h"

#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "engine/ui/Widgets.h"
#include "event/EventSchedule.h"
#include "event/ui/EventPage.h"
#include "progress/MenuEntries.h"

namespace Tovalen {

Screen<EventInventoryUIManager> EventInventoryUIMgr{"EventInventoryUI"};

namespace {

EventPage* PageOf(std::string_view eventKey) {
  const EventInfo* info = EventInfoSystem::GetEventInfoByKey(eventKey);
  return info ? EventPage::Of(info->Event_Type) : nullptr;
}

bool IsAnyDue() {
  return std::ranges::any_of(EventInfoSystem::GetPlayingInventoryEventList(), [](const EventInfoSystem::Entry& event) {
    return EventPage::Of(event.second->Event_Type)->IsDue();
  });
}

}  // namespace

void EventInventoryUIManager::OnInit() {
  tabs.Make(
      "EventInventoryTabSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Tab),
      [this](EventInventoryTabSlotUIEntity& tab) {
        Button& button = tab.ButtonOf(EventInventoryTabSlotUIEntity::ButtonEnum::Button_Tab);
        button.Click.Add({this, [this, &tab] { OnSwitchTab(tab.EventKey); }});
      },
      [this](EventInventoryTabSlotUIEntity& tab, const std::string& key) { FillTab(tab, key); });
  UpdateWhileShown(GetObject(), 1, {this, &EventInventoryUIManager::OnUpdate});
  MenuEntrySystem::ShowWhile("Event_Inventory",
                             [] { return !EventInfoSystem::GetPlayingInventoryEventList().empty(); });
  MenuEntrySystem::DotWhile("Event_Inventory", &IsAnyDue);
}

void EventInventoryUIManager::OnOpenUI(std::string_view preferredEventKey) {
  const std::vector<std::string> keys = GetKeysWithTab();
  if (keys.empty()) return Alert::FlowNotice::Key("Lang_Event_Inventory_UI_No_Event_Playing");
  tabs.Show(keys);
  const auto preferred = std::ranges::find(keys, preferredEventKey);
  OnSwitchTab(preferred == keys.end() ? keys.front() : *preferred);
  if (!IsOpen) ShowScreen({this, &EventInventoryUIManager::OnCloseUI});
}

void EventInventoryUIManager::OnCloseUI() {
  HideScreen({this, &EventInventoryUIManager::OnCloseUI});
  OnCloseEmbeddedEventUI();
}

void EventInventoryUIManager::OnRefreshTabs() {
  GetKeysWithTab().empty() ? OnCloseUI() : OnOpenUI(currentEventKey);
}

void EventInventoryUIManager::OnUpdate() {
  tabs.Rows() == GetKeysWithTab() ? tabs.Refresh() : OnRefreshTabs();
}

// One that has nothing left keeps its tab for as long as the player looks at it.
std::vector<std::string> EventInventoryUIManager::GetKeysWithTab() const {
  std::vector<std::string> keys;
  for (const auto& [key, info] : EventInfoSystem::GetPlayingInventoryEventList(currentEventKey)) keys.push_back(key);
  return keys;
}

void EventInventoryUIManager::OnSwitchTab(const std::string& eventKey) {
  if (eventKey == currentEventKey || !EventInfoSystem::IsValidInventoryEventKey(eventKey)) return;
  OnCloseEmbeddedEventUI();
  currentEventKey = eventKey;
  PageOf(eventKey)->OnOpenUIForInventoryEmbed();
  tabs.Refresh();
}

void EventInventoryUIManager::OnCloseEmbeddedEventUI() {
  const std::string closed = std::exchange(currentEventKey, "");
  if (EventPage* page = PageOf(closed)) page->OnCloseUIForInventoryEmbed();
}

void EventInventoryUIManager::FillTab(EventInventoryTabSlotUIEntity& tab, const std::string& eventKey) const {
  using Tab = EventInventoryTabSlotUIEntity;
  const EventInfo& info = *EventInfoSystem::GetEventInfoByKey(eventKey);
  tab.EventKey = eventKey;
  tab.GetObject().Name = eventKey;  // by which tests find it
  const bool isShort = !info.Tab_Name_Language_Key.empty();
  tab.TextOf(Tab::TextEnum::Set_Event_Name)
      .SetText(GetWord::Key(isShort ? info.Tab_Name_Language_Key : info.Name_Language_Key));
  tab.ImageOf(Tab::ImageEnum::Set_Event_Icon).SetPicture(info.Tab_Icon_Address);
  tab.ButtonOf(Tab::ButtonEnum::Button_Tab).SetStyle(eventKey == currentEventKey ? "entry-on" : "entry");
  tab.ObjectOf(Tab::GetObjectEnum::Get_Dot).SetActive(PageOf(eventKey)->IsDue());
}

}  // namespace Tovalen
