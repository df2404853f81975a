// The chapters of the story, as StoryTimelineSTO tells them: a talk, a fight, a cutscene, the last pictures. Each belongs to a
// point of the campaign. What comes before its fight is told at the door, the rest when the hero is done with the point and home
// again, at the next start if the game was closed. Others wait in the towns: StoryVolume.h.
#pragma once

#include "engine/Action.h"

namespace Tovalen {

struct StoryTimelineCheckSystem {
  static bool IsStoryCleared(std::string_view storyId);  // it was told
  static bool IsNewGame();  // nothing was told or won yet
  static std::string GetDueStory();  // blank: the hero has to go on first
};

struct StoryTimelineRecordSystem {
  static void OnRecordClearStory(std::string_view storyId);
};

struct StoryTimelinePlaySystem {
  static constexpr std::string_view FirstStory = "Story_Chapter_1";

  inline static bool IsTold = false;  // by itself; scripts and tests that look at something else do without

  static void OnInit();
  static void OnStartStory(std::string_view storyId);  // unless one is told already
  static void OnOverhear(std::string_view storyId);  // one that waits on the field; not while the player does something
  static void OnTellWhatIsDue();
  static void OnTellBefore(std::string_view campaignKey, const Action& fight);  // the talk at the door, the first time
  static void OnTellAgain(std::string_view storyId);  // all that was seen and said, without the fights
};

}  // namespace Tovalen
