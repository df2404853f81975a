#pragma once

#include "engine/scene/Singleton.h"
#include "quest/QuestTracker.h"

namespace Tovalen {

// What the player has done, and the quests that ask for it.
//
// Systems without state are called by name:
//   quest/QuestTracker.h
//     QuestAccumulateRecordSystem: counts since the first day
//     QuestTracker: where features report
class QuestManager : public Singleton<QuestManager> {
 public:
  void OnInit() { IsDone = true; }
  bool IsDone = false;

  QuestTrackerSystem TrackerSys;  // passes reports on to quests
};

}  // namespace Tovalen
