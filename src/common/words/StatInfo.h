// The stat table, and how stats are written on screens.
#pragma once

#include "data/tables/StatSTO.h"
#include "engine/LiveText.h"

namespace Tovalen {

// Rows of the table by their key. Many share one and belong together.
struct StatInfoSystem {
  static const std::vector<StatInfoData>& GetStatInfoList(std::string_view statKey);
  static const StatInfoData* GetStatInfoFirst(std::string_view statKey);

  // "Attack bonus 5%"; empty when the key has no row.
  static std::string GetStatEffectTextFromFirstStatAndNoCalculation(std::string_view statKey);
};

// A value as its stat is measured: a fraction as a percentage, all else as it stands.
struct StatUnitSystem {
  static std::string GetStatValueAddUnitNumber(StatEnum stat, double value, int percentDecimals = 2);
  static std::string GetPercentFormatString(int decimals);
};

// Names in the language of the game; empty for stats that no screen lists.
struct StatNameSystem {
  static LiveText GetStatDefaultName(StatEnum stat);
};

}  // namespace Tovalen
