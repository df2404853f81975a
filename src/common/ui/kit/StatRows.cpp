#include "common/ui/kit/StatRows.h"

#include "common/words/GetWord.h"
#include "data/records/BattleRecords.h"

namespace Tovalen {

std::vector<Kit::Stat> Kit::StatRows(const StatData& now, const StatData& next) {
  std::vector<Stat> rows;
  for (const auto& [name, index] : NamesOf<StatEnum>()) {
    const auto stat = static_cast<StatEnum>(index);
    const double value = now.GetStatValue(stat), after = next.GetStatValue(stat);
    if (value == 0 && after == 0) continue;
    rows.push_back({.Name = GetWord::StatName(stat),
                    .Before = GetWord::UnitValue(stat, value),
                    .After = after == value ? LiveText() : GetWord::UnitValue(stat, after)});
  }
  return rows;
}

}  // namespace Tovalen
