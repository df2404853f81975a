#include "dragon/ui/DragonView.h"

#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/records/BattleRecords.h"
#include "data/records/ItemRecords.h"
#include "dragon/Dragon.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

bool IsOwned(std::string_view dragonKey) {
  return DragonEnchant.IsOpen(dragonKey);
}

bool IsAtMaximum(std::string_view dragonKey) {
  return DragonEnchant.GetLevel(dragonKey) >= DragonEnchant.GetMaxLevel(dragonKey);
}

}  // namespace

Kit::Item DragonView::SlotOf(std::string_view dragonKey) {
  Kit::Item item = Kit::ItemOf(dragonKey);
  item.IsOwned = IsOwned(dragonKey);
  if (!item.IsOwned) return item;
  const ItemInventoryData& row = *DragonInventoryRecordSystem::GetDragonItemDataOrDefault(dragonKey);
  item.Number = GetWord::Key("Lang_Default_UI_Lv_Dot", {DragonEnchant.GetLevel(dragonKey)});
  if (row.IsEquip) item.Badge = Kit::WornBadge;
  return item;
}

std::vector<Kit::Stat> DragonView::StatsOf(std::string_view dragonKey, StatSource add) {
  const int level = DragonEnchant.GetLevel(dragonKey);
  const bool canGrow = IsOwned(dragonKey) && !IsAtMaximum(dragonKey);
  StatData now, next;
  add(now, dragonKey, level);
  add(next, dragonKey, canGrow ? level + 1 : level);
  return Kit::StatRows(now, next);
}

std::vector<DragonView::Milestone> DragonView::MilestonesOf(std::string_view dragonKey,
                                                            std::string_view milestoneStatKey) {
  using Milestones = CalculationDragonMilestoneSystem;
  const int highest = DragonInfoSystem::GetDragonInfo(dragonKey).Upgrade_Max_Level;
  std::vector<Milestone> all;
  for (const StatInfoData& stat : StatInfoSystem::GetStatInfoList(milestoneStatKey)) {
    for (int tier = 1; tier <= Milestones::TierCount; ++tier) {
      const int level = Milestones::GetMilestoneThresholds(highest)[static_cast<size_t>(tier - 1)];
      const double step =
          Milestones::GetMilestoneMultiplierAtTier(tier) - Milestones::GetMilestoneMultiplierAtTier(tier - 1);
      all.push_back({level, "+" + GetWord::UnitValue(stat.Stat_Type, stat.Start_Value * step),
                     IsOwned(dragonKey) && DragonEnchant.GetLevel(dragonKey) >= level});
    }
  }
  return all;
}

}  // namespace Tovalen
