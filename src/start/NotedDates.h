// Dates in the saved game that a wrong clock has noted: what is to come doesn't begin before them, and what lasts never
// ends. One look at the servers' clock puts them right. That pays nothing.
#pragma once

namespace Tovalen {

struct NotedDates {
  static void OnTimeTold();  // by the servers; the dates stand in the .cpp, where a feature adds its line

  // Days that an event counts from its start. They wait until a day has begun by the new clock: one that was only behind
  // for a moment would else end the event.
  static void OnNewDay();
};

}  // namespace Tovalen
