// What waits elsewhere each day, and brings something new to see: fights that the hero can win by now, and a game of luck.
#pragma once

#include "guide/GrowthWays.h"

namespace Tovalen {

struct Outings {
  static const std::vector<GrowthWay>& All();

  // Into one of the dungeons that are called so: to its next chapter, or through the last one again.
  enum class Visits : uint8_t { Free, ForKeys };
  static GrowthWay ClimbOf(const std::string& name, Visits visits = Visits::Free);
  static GrowthWay SweepOf(const std::string& name, Visits visits = Visits::Free);
};

}  // namespace Tovalen
