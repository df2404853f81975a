// What something adds to the stats, as rows for a screen:
//
//   StatData now, next;
//   DragonStatSystem::AddFlying(now, dragonKey, level);
//   DragonStatSystem::AddFlying(next, dragonKey, level + 1);
//   list.Show(Kit::StatRows(now, next));
//
// Screens that take their numbers from where the fight takes them can't promise anything else.
#pragma once

#include "common/ui/kit/Slots.h"

namespace Tovalen {
struct StatData;
}  // namespace Tovalen

namespace Tovalen::Kit {

// Without a step that follows, both are the same.
std::vector<Stat> StatRows(const StatData& now, const StatData& next);

}  // namespace Tovalen::Kit
