#include "event/ui/EventPage.h"

#include "common/GetDateTime.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "engine/ui/Widgets.h"
#include "event/EventSchedule.h"
#include "event/EventSeason.h"
#include "event/ui/AttendanceDays.h"
#include "event/ui/EventInventoryUI.h"

namespace Tovalen {

namespace {

std::vector<EventPage::Entry>& Pages() {
  static std::vector<EventPage::Entry> pages;
  return pages;
}

}  // namespace

void EventPage::Add(const Entry& page) {
  Pages().push_back(page);
}

const EventPage::Entry* EventPage::Of(EventEnum event) {
  const auto page = std::ranges::find(Pages(), event, &Entry::Event);
  return page == Pages().end() ? nullptr : &*page;
}

const EventPage::Entry& EventPage::Own() const {
  return *std::ranges::find(Pages(), this, [](const Entry& page) { return page.Screen->Get(); });
}

void EventPage::OnOpenUI() {
  const std::string key = EventInfoSystem::GetPlayEventKeyOrNull(Event());
  if (key.empty()) return Alert::FlowNotice::Key("Lang_Default_Not_Yet");
  if (EventInfoSystem::GetEventInfoByKey(key)->Is_Show_Inventory) return EventInventoryUIMgr->OnOpenUI(key);
  if (Own().IsOver()) return;
  Prepare();
  ShowScreen({this, &EventPage::OnCloseUI});
}

void EventPage::OnCloseUI() {
  if (isInInventory) return EventInventoryUIMgr->OnCloseUI();
  if (!IsOpen) return;
  HideScreen({this, &EventPage::OnCloseUI});
  OnHideUI();
}

void EventPage::OnOpenUIForInventoryEmbed() {
  isInInventory = true;
  Prepare();
  GetObject().SetActive(true);
}

void EventPage::OnCloseUIForInventoryEmbed() {
  if (!std::exchange(isInInventory, false)) return;
  GetObject().SetActive(false);
  OnHideUI();
}

void EventPage::Prepare() {
  if (!std::exchange(IsInstantiate, true)) {
    ButtonUIDic.at("Button_Close")->Click.Add({this, &EventPage::OnCloseUI});
    UpdateWhileShown(GetObject(), 1, {this, &EventPage::OnCheckTime});
  }
  EventSeason::BindAll();
  shownKey = EventInfoSystem::GetPlayEventKeyOrNull(Event());
  shownDay = GetDateTime::GetServerTodayInt();
  ShowHead();
  OnRefreshUI();
}

// A season may follow the other at once: the player is told in any case.
void EventPage::OnCheckTime() {
  if (EventInfoSystem::GetPlayEventKeyOrNull(Event()) != shownKey) {
    Alert::FlowNotice::Key("Lang_Default_Alert_Event_End");
    return isInInventory ? EventInventoryUIMgr->OnRefreshTabs() : OnCloseUI();
  }
  if (GetDateTime::GetServerTodayInt() != shownDay) Prepare();
}

void EventPage::ShowHead() const {
  const EventInfo* info = EventInfoSystem::GetEventInfoByKey(shownKey);
  if (!info) return;
  FillEventBanner(GetObject(), GetWord::Key(info->Name_Language_Key), GetEnd(*info));
  Object* banner = GetObject().Find("Set_Banner");
  if (banner && !info->Banner_Address.empty()) banner->Get<Image>()->SetPicture(info->Banner_Address);
}

DateTime EventPage::GetEnd(const EventInfo& event) const {
  return event.End_Date_UTC_Time;
}

}  // namespace Tovalen
