#pragma once

#include "engine/scene/Singleton.h"
#include "quest/QuestTracker.h"
#include "quest/Quests.h"

namespace Tovalen {

// What the player has done, and the quests that ask for it.
//
// Systems without state are called by name:
//   quest/QuestTracker.h
//     QuestAccumulateRecordSystem: counts since the first day
//     QuestTracker: where features report
//   quest/Quests.h
//     QuestSystem: the quests of the day and the week, achievements
//   quest/DailyBonus.h
//     QuestDailyAdSystem: what films pay once all quests of the day are done
//   quest/Claim.h
//     Claim: what is paid once a count has reached its goal
class QuestManager : public Singleton<QuestManager> {
 public:
  void OnInit() {
    QuestSystem::OnInit();
    IsDone = true;
  }
  bool IsDone = false;

  QuestTrackerSystem TrackerSys;  // passes reports on to quests
};

}  // namespace Tovalen
