// Seasons of the games, all in 2027: GoTo(4, 2) is on the second day of that of April.
#pragma once

#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "item/ItemInventory.h"

namespace Tovalen {

inline void GoTo(int month, int day, int hour = 12, int minute = 0) {
  GetDataRealTime.ServerDateTime = DateTime::Of(2027, month, day, hour, minute);
}

// The page of a season, with a hundred tickets if it takes any.
class SeasonFixture : public GameFixture {
 protected:
  SeasonFixture(std::string event, DateTime time, std::string_view ticket = "") : event(std::move(event)) {
    Start();
    StartPlaying();
    GetDataRealTime.ServerDateTime = time;
    Run(1.2);
    if (!ticket.empty()) ItemInventoryRecordSystem::OnAddItemToInventory(ticket, 100);
    Open();
  }
  void Open() {
    TapOn("MainIconUI/Event_Inventory/Button_Go");
    TapOn("EventInventoryUI/" + event + "/Tab_Button");
    Run(0.3);
  }

 private:
  const std::string event;
};

}  // namespace Tovalen
