// The screen of an event. Those whose row of EventSTO.InfoDic asks for a tab are pages of the events window, all others stand
// alone; the screen is the same. It opens while the event runs, shows its name and the time that is left, begins the new day
// by itself, and closes when the event ends. To be a page, a screen derives from this:
//
//   class EventBingoUIManager : public EventPage {
//    public:
//     EventBingoUIManager() : EventPage(EventEnum::Bingo) {}
//     bool IsDue() const override { return Bingo::CanPlay(); }  // the red dot of its tab
//    private:
//     void OnRefreshUI() override;
//   };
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
  const EventEnum Event;

  static EventPage* Of(EventEnum event);  // none for events without a screen

  virtual void OnInit() {}  // once, when the screen is made
  virtual bool IsDue() const = 0;  // something waits for the player
  virtual bool IsOver() const {
    return false;
  }  // it runs, and has nothing left for this player: no tab, and it doesn't open

  void OnOpenUI();  // wherever it belongs
  void OnCloseUI();  // always closes, and the events window with it
  void OnOpenUIForInventoryEmbed();
  void OnCloseUIForInventoryEmbed();

 protected:
  explicit EventPage(EventEnum event);
  ~EventPage() override;

  virtual void OnRefreshUI() = 0;  // whenever it opens, and on a new day
  virtual void OnHideUI() {}  // it was closed, whoever did it: ends what it still shows
  virtual DateTime GetEnd(const EventInfo& event) const;  // what the time left goes by

 private:
  void Prepare();
  void OnCheckTime();
  void ShowHead() const;

  std::string shownKey;
  int shownDay = 0;
  bool isInInventory = false;
};

}  // namespace Tovalen
