// What keeps the partners awake: one night after the other, each fought through once. Afterwards the partner has something to say.
#pragma once

#include "data/records/ItemRecords.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

struct StoryDataInfoSystem {
  static std::vector<ItemInventoryData> GetClearRewardItemList(std::string_view episodeKey);
  static std::string GetNextEpisodeKey();  // blank: all were won
};

struct StoryCheckSystem {
  static bool IsClear(std::string_view episodeKey);
  static bool IsPassedPrevEpisode(std::string_view episodeKey);
  static bool IsPossiblePlayAnyone() { return !StoryDataInfoSystem::GetNextEpisodeKey().empty(); }
  static bool IsNextInReach();  // the hero fights as hard on his way already
};

struct StageStoryPlaySystem {
  static void OnStartStory(std::string_view episodeKey);  // the next one
  static Routine Play(std::string episodeKey);  // the battle
};

}  // namespace Tovalen
