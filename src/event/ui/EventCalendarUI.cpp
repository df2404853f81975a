#include "common/GetDateTime.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "engine/ui/Widgets.h"
#include "event/EventSchedule.h"
#include "event/HotTime.h"
#include "event/ui/EventPage.h"

namespace Tovalen {
namespace {

constexpr double DaysAhead = 31;

struct Coming {
  LiveText Name, FullName;
  std::string Picture;
  DateTime Start, End;
  const EventPage::Entry* Event = nullptr;  // none: there is nowhere to go

  bool IsOn() const { return Start <= GetDateTime::GetServerTime(); }
};

class EventCalendarRow : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Go)
  WIDGETS(TextEnum, Set_Full_Name, Set_Name, Set_When)
  WIDGETS(ImageEnum, Set_Icon)

  const EventPage::Entry* Event = nullptr;
};

// Which events run and which come, for a month ahead.
class EventCalendarUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close)
  WIDGETS(SlotContentEnum, Slot_Content_List)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI() { ShowPopup({this, &EventCalendarUIManager::OnCloseUI}); }
  void OnCloseUI() { HidePopup({this, &EventCalendarUIManager::OnCloseUI}); }

 private:
  void OnRefreshUI();

  SlotList<EventCalendarRow, Coming> rows;
};

Screen<EventCalendarUIManager> EventCalendarUIMgr{"EventCalendarUI"};

std::vector<Coming> GetComing() {
  std::vector<Coming> all;
  if (const HotTimeInfo* hour = StatHotTimeSystem::GetNext()) {
    all.push_back({.Name = GetWord::Key("Lang_Event_Calendar_UI_Happy_Hour"),
                   .Picture = "⏰",
                   .Start = hour->Start_Date_Time.FromLocal(),
                   .End = hour->End_Date_Time.FromLocal()});
  }
  for (const auto& [key, event] : EventInfoSystem::GetUnfinishedEventList()) {
    const bool hasShortName = !event->Tab_Name_Language_Key.empty();
    const LiveText name = GetWord::Key(event->Name_Language_Key);
    all.push_back({.Name = hasShortName ? GetWord::Key(event->Tab_Name_Language_Key) : name,
                   .FullName = hasShortName ? name : LiveText(),
                   .Picture = event->Tab_Icon_Address,
                   .Start = event->Start_Date_UTC_Time,
                   .End = event->End_Date_UTC_Time,
                   .Event = EventPage::Of(event->Event_Type)});
  }
  const DateTime last = GetDateTime::GetServerTime().AddDays(DaysAhead);
  std::erase_if(all, [last](const Coming& event) { return event.Start > last; });
  std::ranges::stable_sort(all, {}, &Coming::Start);
  return all;
}

void FillRow(EventCalendarRow& slot, const Coming& event) {
  const DateTime next = event.IsOn() ? event.End : event.Start;
  const std::string left = GetDateTime::GetSecondsToDayHmOrHm((next - GetDateTime::GetServerTime()).TotalSeconds());
  slot.Event = event.Event;
  slot.ImageOf(EventCalendarRow::ImageEnum::Set_Icon).SetPicture(event.Picture);
  slot.TextOf(EventCalendarRow::TextEnum::Set_Name).SetText(event.Name);
  slot.TextOf(EventCalendarRow::TextEnum::Set_Full_Name).SetText(event.FullName);
  slot.TextOf(EventCalendarRow::TextEnum::Set_Full_Name).GetObject().SetActive(!event.FullName.empty());
  slot.TextOf(EventCalendarRow::TextEnum::Set_When)
      .SetText(event.IsOn() ? LiveText("<picture=⏱️> " + left)
                            : GetWord::Key("Lang_Event_Calendar_UI_In_N", {left}));
  slot.ButtonOf(EventCalendarRow::ButtonEnum::Button_Go)
      .GetObject()
      .SetActive(event.IsOn() && event.Event && !event.Event->IsOver());
}

void EventCalendarUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &EventCalendarUIManager::OnCloseUI});
  rows.Make(
      "EventCalendarRow", SlotContentOf(SlotContentEnum::Slot_Content_List),
      [this](EventCalendarRow& slot) {
        slot.ButtonOf(EventCalendarRow::ButtonEnum::Button_Go).Click.Add(this, [this, &slot] {
          OnCloseUI();
          slot.Event->Page().OnOpenUI();
        });
      },
      &FillRow);
  UpdateWhileShown(GetObject(), 1, {this, &EventCalendarUIManager::OnRefreshUI});
}

void EventCalendarUIManager::OnRefreshUI() {
  rows.Show(GetComing());
}

}  // namespace
}  // namespace Tovalen
