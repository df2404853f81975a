// How dragons look on all screens that show them.
#pragma once

#include "common/ui/kit/StatRows.h"

namespace Tovalen {

struct DragonInfoRowData;

namespace DragonView {

Kit::Item SlotOf(std::string_view dragonKey);

// All that it gives, now and with another level if it can have one: StatsOf(dragonKey, &DragonStatSystem::AddFlying)
using StatSource = void (*)(StatData& stats, std::string_view dragonKey, int level);
std::vector<Kit::Stat> StatsOf(std::string_view dragonKey, StatSource add);

// What comes on top at some levels.
struct Milestone {
  int Level = 0;
  std::string Gain;
  bool IsReached = false;
};
std::vector<Milestone> MilestonesOf(std::string_view dragonKey, std::string_view milestoneStatKey);

}  // namespace DragonView
}  // namespace Tovalen
