#include "event/ui/EventInventoryUI.h"

#include "common/ui/Alert.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "event/AttendanceDaily.h"
#include "event/AttendanceHoliday.h"
#include "event/EventSchedule.h"
#include "event/ui/AttendanceDailyUI.h"
#include "event/ui/AttendanceHolidayUI.h"
#include "progress/MenuEntries.h"

namespace Tovalen {

Screen<EventInventoryUIManager> EventInventoryUIMgr{"EventInventoryUI"};

namespace {

// The events that have a page here. A new one is a row.
struct Page {
  EventEnum EventType;
  void (*Open)();
  void (*Close)();
  bool (*IsDue)();
};
constexpr Page Pages[] = {
    {EventEnum::Attendance_Holiday, [] { AttendanceHolidayUIMgr->OnOpenUIForInventoryEmbed(); },
     [] { AttendanceHolidayUIMgr->OnCloseUIForInventoryEmbed(); },
     &AttendanceHolidayCheckSystem::IsRemainTodayClaimReward},
    {EventEnum::Attendance_Daily, [] { AttendanceDailyUIMgr->OnOpenUIForInventoryEmbed(); },
     [] { AttendanceDailyUIMgr->OnCloseUIForInventoryEmbed(); },
     [] {
       return AttendanceDailyCheckSystem::HasAnyClaimableReward(AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull());
     }},
};

const Page* PageOf(std::string_view eventKey) {
  const EventInfo* info = EventInfoSystem::GetEventInfoByKey(eventKey);
  if (!info) return nullptr;
  const auto page = std::ranges::find(Pages, info->Event_Type, &Page::EventType);
  return page == std::end(Pages) ? nullptr : page;
}

bool IsAnyDue() {
  return std::ranges::any_of(EventInfoSystem::GetPlayingInventoryEventList(), [](const EventInfoSystem::Entry& event) {
    const Page* page = PageOf(event.first);
    return page && page->IsDue();
  });
}

}  // namespace

void EventInventoryUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &EventInventoryUIManager::OnCloseUI});
  SlotContentOf(SlotContentEnum::Slot_Content_Tab)
      .Get<Tabs>()
      ->Changed.Add({this, &EventInventoryUIManager::OnSwitchTab});
  MenuEntrySystem::ShowWhile("Event_Inventory",
                             [] { return !EventInfoSystem::GetPlayingInventoryEventList().empty(); });
  MenuEntrySystem::DotWhile("Event_Inventory", &IsAnyDue);
}

void EventInventoryUIManager::OnOpenUI(std::string_view preferredEventKey) {
  eventKeys.clear();
  std::vector<Kit::Tab> tabs;
  for (const auto& [key, info] : EventInfoSystem::GetPlayingInventoryEventList()) {
    eventKeys.push_back(key);
    tabs.push_back({GetWord::Key(info->Name_Language_Key), info->Tab_Icon_Address});
  }
  if (eventKeys.empty()) return Alert::FlowNotice::Key("Lang_Event_Inventory_UI_No_Event_Playing");
  Tabs& row = *SlotContentOf(SlotContentEnum::Slot_Content_Tab).Get<Tabs>();
  Kit::Fill(row, tabs);
  const auto preferred = std::ranges::find(eventKeys, preferredEventKey);
  row.Choose(preferred == eventKeys.end() ? 0 : static_cast<int>(preferred - eventKeys.begin()));
  OnSwitchTab();
  ShowScreen({this, &EventInventoryUIManager::OnCloseUI});
}

void EventInventoryUIManager::OnCloseUI() {
  OnCloseEmbeddedEventUI();
  HideScreen({this, &EventInventoryUIManager::OnCloseUI});
}

// An event that has ended since the tabs were made isn't opened any more.
void EventInventoryUIManager::OnSwitchTab() {
  const int chosen = SlotContentOf(SlotContentEnum::Slot_Content_Tab).Get<Tabs>()->Chosen();
  if (chosen >= static_cast<int>(eventKeys.size())) return;
  const std::string& key = eventKeys[static_cast<size_t>(chosen)];
  if (key == currentEventKey || !EventInfoSystem::IsValidInventoryEventKey(key)) return;
  OnCloseEmbeddedEventUI();
  currentEventKey = key;
  if (const Page* page = PageOf(key)) page->Open();
}

void EventInventoryUIManager::OnCloseEmbeddedEventUI() {
  if (const Page* page = PageOf(currentEventKey)) page->Close();
  currentEventKey.clear();
}

}  // namespace Tovalen
