// What the player has done, and the quests that ask for it.
//
// Systems without state are called by name:
//   progress/QuestTracker.h
//     QuestAccumulateRecordSystem: counts since the first day
//     QuestTracker: where features report
//   quest/Quests.h
//     QuestSystem: the quests of the day and the week, achievements
//   quest/DailyBonus.h
//     QuestDailyAdSystem: what films pay once all quests of the day are done
//   quest/SevenDayQuest.h
//     QuestSevenDayStartSystem, QuestSevenDayCheckSystem: the quests of the first days
//   progress/Claim.h
//     Claim: what is paid once a count has reached its goal
#pragma once

#include "engine/scene/Singleton.h"
#include "quest/Quests.h"
#include "quest/SevenDayQuest.h"

namespace Tovalen {

class QuestManager : public Singleton<QuestManager> {
 public:
  void OnInit() {
    QuestSystem::OnInit();
    QuestSevenDayStartSystem::OnInit();
    IsDone = true;
  }
  bool IsDone = false;
};

}  // namespace Tovalen
