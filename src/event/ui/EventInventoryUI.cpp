#include "event/ui/EventInventoryUI.h"

#include "common/ui/Alert.h"
#include "common/ui/TabRow.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"
#include "event/ui/EventPage.h"
#include "progress/MenuEntries.h"

namespace Tovalen {

Screen<EventInventoryUIManager> EventInventoryUIMgr{"EventInventoryUI"};

namespace {

const EventPage::Entry* PageOf(std::string_view eventKey) {
  const EventInfo* info = EventInfoSystem::GetEventInfoByKey(eventKey);
  return info ? EventPage::Of(info->Event_Type) : nullptr;
}

Tab TabOf(const std::string& eventKey) {
  const EventInfo& info = *EventInfoSystem::GetEventInfoByKey(eventKey);
  const std::string& shortName = info.Tab_Name_Language_Key;
  return {.Key = eventKey,
          .Name = GetWord::Key(shortName.empty() ? std::string(info.Name_Language_Key) : shortName),
          .Picture = info.Tab_Icon_Address,
          .IsDue = [page = PageOf(eventKey)] { return page->IsDue(); }};
}

bool IsAnyDue() {
  return std::ranges::any_of(EventInfoSystem::GetPlayingInventoryEventList(), [](const EventInfoSystem::Entry& event) {
    return EventPage::Of(event.second->Event_Type)->IsDue();
  });
}

}  // namespace

void EventInventoryUIManager::OnGameStart() {
  MenuEntrySystem::ShowWhile("Event_Inventory", &EventInfoSystem::IsAnyInventoryEventPlaying);
  MenuEntrySystem::DotWhile("Event_Inventory", &IsAnyDue, DotFor::Gift);
}

void EventInventoryUIManager::OnInit() {
  GetTabs().Changed.Add({this, &EventInventoryUIManager::OnSwitchTab});
  UpdateWhileShown(GetObject(), 1, {this, &EventInventoryUIManager::OnUpdate});
}

TabRow& EventInventoryUIManager::GetTabs() const {
  return TabRow::In(SlotContentOf(SlotContentEnum::Slot_Content_Tab));
}

void EventInventoryUIManager::OnOpenUI(std::string_view preferredEventKey) {
  shownKeys = GetKeysWithTab();
  if (shownKeys.empty()) return Alert::FlowNotice::Key("Lang_Event_Inventory_UI_No_Event_Playing");
  std::vector<Tab> tabs;
  for (const std::string& key : shownKeys) tabs.push_back(TabOf(key));
  tabs.push_back({.Key = "Calendar",
                  .Name = GetWord::Key("Lang_Event_Calendar_UI_Title"),
                  .Picture = "🔭",
                  .Opens = "EventCalendarUI"});
  GetTabs().Show(std::move(tabs));
  const auto preferred = std::ranges::find(shownKeys, preferredEventKey);
  GetTabs().Choose(preferred == shownKeys.end() ? shownKeys.front() : *preferred);
  OnSwitchTab();
  if (!IsOpen) ShowScreen({this, &EventInventoryUIManager::OnCloseUI});
}

void EventInventoryUIManager::OnCloseUI() {
  HideScreen({this, &EventInventoryUIManager::OnCloseUI});
  OnCloseEmbeddedEventUI();
}

void EventInventoryUIManager::OnRefreshTabs() {
  GetKeysWithTab().empty() ? OnCloseUI() : OnOpenUI(currentEventKey);
}

// The open page finds out by itself that its event is over, tells the player and asks for the other tabs.
void EventInventoryUIManager::OnUpdate() {
  const std::vector<std::string> keys = GetKeysWithTab();
  const bool isOpenOneThere = std::ranges::count(keys, currentEventKey) > 0;
  if (isOpenOneThere && shownKeys != keys) OnRefreshTabs();
}

// An event that has nothing left keeps its tab for as long as the player looks at it.
std::vector<std::string> EventInventoryUIManager::GetKeysWithTab() const {
  std::vector<std::string> keys;
  for (const auto& [key, info] : EventInfoSystem::GetPlayingInventoryEventList(currentEventKey)) keys.push_back(key);
  return keys;
}

void EventInventoryUIManager::OnSwitchTab() {
  const std::string eventKey = GetTabs().Chosen().Key;
  if (eventKey == currentEventKey || !EventInfoSystem::IsValidInventoryEventKey(eventKey)) return;
  OnCloseEmbeddedEventUI();
  currentEventKey = eventKey;
  PageOf(eventKey)->Page().OnOpenUIForInventoryEmbed();
}

void EventInventoryUIManager::OnCloseEmbeddedEventUI() {
  const std::string closed = std::exchange(currentEventKey, "");
  if (const EventPage::Entry* event = PageOf(closed)) event->Page().OnCloseUIForInventoryEmbed();
}

}  // namespace Tovalen
