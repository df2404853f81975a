// How dragons look on all screens that show them.
#pragma once

#include "common/ui/kit/Slots.h"

namespace Tovalen {

struct DragonInfoRowData;

namespace DragonView {

Kit::Item SlotOf(std::string_view dragonKey);
std::string LevelText(std::string_view dragonKey);  // "Lv.12 → 13"

// A row for each stat of a key: its value now, and with another level if the dragon can have one.
std::vector<Kit::Stat> StatsOf(std::string_view dragonKey, std::string_view statKey);

// What comes on top at some levels.
struct Milestone {
  int Level = 0;
  std::string Gain;
  bool IsReached = false;
};
std::vector<Milestone> MilestonesOf(std::string_view dragonKey, std::string_view milestoneStatKey);

}  // namespace DragonView
}  // namespace Tovalen
