// The chain of quests that leads a new player by the hand: one at a time, in the order of their table. One that can't be done
// now is passed over, and comes as soon as it can. Reaching the goal of one pays nothing yet; the player takes the reward by a
// tap on the bar, and the next one begins.
#pragma once

#include "data/tables/GuideQuestSTO.h"
#include "engine/LiveText.h"
#include "engine/scene/Singleton.h"
#include "guide/ClimbPause.h"

namespace Tovalen {

enum class StageEnum : int32_t;

// How far the player is with the quest in play, besides what is saved.
struct GuideQuestPlay {
  std::string QuestKey;  // blank: none is in play
  size_t StepsDone = 0;  // of its touches, in their order
  std::vector<std::string> Dialogue;  // lines that the guide has still to say
};

class GuideQuestManager : public Singleton<GuideQuestManager> {
 public:
  void OnInit();

  GuideQuestPlay Play;
  ClimbPause Pause;
};

// The quest in play, and what it says.
struct GuideQuestInfoSystem {
  static const GuideQuestInfo* GetPlayGuideQuestInfo();  // none: no quest is in play
  static LiveText GetGuideText();  // what to do, and how far that is: "Defeat 30 monsters 12/30"
  static bool IsBoss(const GuideQuestInfo& quest);  // it is done by winning
  static StageEnum GetFight(std::string_view questKey, const GuideQuestInfo& quest);  // to be won for it, or `None`
  static double GetCurrentCount(std::string_view questKey, const GuideQuestInfo& quest);
};

// Whether a goal is reached, and what stands open on the way.
struct GuideQuestCheckSystem {
  static bool IsGuideQuestClearAndClaimed(std::string_view questKey);
  static bool IsGuideQuestGoal();  // of the quest in play
  static bool IsTouchOpen(std::string_view touchKey);  // the entry, place or dungeon whose button it is
};

// From one quest to the next.
struct GuideQuestStartSystem {
  // Goes on with the quest that was in play, else takes the next one. False: the player has done them all.
  static bool OnStartGuideQuest();
  // The quest in play can't go on: its place was closed, or the campaign's journey points are spent. Another one can.
  static bool IsToPassOver();
};

struct GuideQuestClearSystem {
  // Pays the quest in play and begins the next one; before its goal it does nothing. Who was faster than his quests takes the
  // rewards of all that are done with the same tap, up to the next one to which the guide has something to say.
  static bool OnClearAndReward();
};

}  // namespace Tovalen
