// The screen of an event. Those whose row of EventSTO.InfoDic asks for a tab are pages of the events window, all others stand
// alone; the screen is the same. It opens while the event runs, shows its name and the time that is left, begins the new day
// by itself, and closes when the event ends. To be a page, a screen derives from this:
//
//   class EventBingoUIManager : public EventPage {
//    public:
//     static bool IsDue() { return Bingo::CanPlay(); }  // the red dot of its tab
//    private:
//     void OnRefreshUI() override;
//   };
//
//   EventScreen<EventBingoUIManager> EventBingoUIMgr{"EventBingoUI", EventEnum::Bingo};
//
// Its layout has a "Button_Close", and "Set_Event_Title" and "Set_Remain_Time" somewhere, as in the slot "EventBanner". A page
// leaves the foot of the canvas free, where the tabs are.
#pragma once

#include "common/ui/Screen.h"
#include "data/enums/EventEnums.h"
#include "engine/DateTime.h"

namespace Tovalen {

struct EventInfo;

class EventPage : public UIBase {
 public:
  // What the game knows of a page before anybody has opened it.
  struct Entry {
    EventEnum Event;
    const AnyScreen* Screen;
    bool (*IsDue)();  // something waits for the player
    bool (*IsOver)();  // it runs, and has nothing left for this player: no tab, and it doesn't open

    EventPage& Page() const { return static_cast<EventPage&>(Screen->Needed()); }
  };
  static void Add(const Entry& page);
  static const Entry* Of(EventEnum event);  // none for events without a screen

  static bool IsOver() { return false; }  // of those that have no other
  virtual void OnInit() {}  // once, when the screen is made

  void OnOpenUI();  // wherever it belongs
  void OnCloseUI();  // always closes, and the events window with it
  void OnOpenUIForInventoryEmbed();
  void OnCloseUIForInventoryEmbed();

 protected:
  EventEnum Event() const { return Own().Event; }

  virtual void OnRefreshUI() = 0;  // whenever it opens, and on a new day
  virtual void OnHideUI() {}  // it was closed, whoever did it: ends what it still shows
  virtual DateTime GetEnd(const EventInfo& event) const;  // what the time left goes by

 private:
  const Entry& Own() const;
  void Prepare();
  void OnCheckTime();
  void ShowHead() const;

  std::string shownKey;
  int shownDay = 0;
  bool isInInventory = false;
};

// The name of a page.
template <class T>
class EventScreen final : public Screen<T> {
 public:
  EventScreen(std::string_view layout, EventEnum event) : Screen<T>(layout) {
    EventPage::Add({event, this, &T::IsDue, &T::IsOver});
  }
};

}  // namespace Tovalen
