// The chapters of the story: a talk, a fight, a cutscene, the mark that they are done, as StoryTimelineSTO tells them.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

struct StoryTimelineCheckSystem {
  static bool IsStoryCleared(std::string_view storyId);
};

struct StoryTimelineRecordSystem {
  static void OnRecordClearStory(std::string_view storyId);
};

struct StoryTimelinePlaySystem {
  static constexpr std::string_view FirstStory = "Story_Chapter_1";

  static void OnStartStory(std::string_view storyId);  // unless one is told already
};

}  // namespace Tovalen
