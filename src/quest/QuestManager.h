// What the player has done, and the quests that ask for it.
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
