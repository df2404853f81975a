#include "growth/HerbTrait.h"

#include "common/RowOf.h"
#include "data/GetData.h"
#include "data/records/BattleRecords.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

constexpr int FirstLevel = 1;

const Dic<std::string, HerbTraitInfo>& AllTraits() {
  return AbilitySTO::GetInstance().HerbTraitInfoDic;
}

int GetLevel(std::string_view traitKey) {
  const HerbTraitInventoryData* trait = GetData::PlayerInventoryData().HerbTraitInventoryDic.Find(traitKey);
  return trait ? trait->Level.Get() : FirstLevel;
}

void SetLevel(std::string_view traitKey, int level) {
  GetData::PlayerInventoryData().HerbTraitInventoryDic[traitKey].Level = level;
}

}  // namespace

const UpgradeTrack HerbTraitUpgrade{
    .IsOpen = [](std::string_view key) { return HerbTraitCheckSystem::LockOf(key).IsOpen(); },
    .ReadLevel = &GetLevel,
    .GetMaxLevel = [](std::string_view key) { return HerbTraitInfoSystem::GetTraitInfo(key).Max_Level; },
    .GetPrice = [](std::string_view, int) { return ItemAmounts("Item_Herb", 1); },
    .SetLevel = &SetLevel,
};

const HerbTraitInfo& HerbTraitInfoSystem::GetTraitInfo(std::string_view traitKey) {
  return RowOf(AllTraits(), traitKey, "[HerbTrait-Info] TraitInfo not found: ");
}

std::vector<std::string> HerbTraitInfoSystem::GetTraitKeyList() {
  std::vector<std::string> keys = AllTraits().Keys();
  std::ranges::stable_sort(keys, {}, [](const std::string& key) { return AllTraits().at(key).Sort_Index; });
  return keys;
}

void HerbTraitInfoSystem::AddStats(StatData& stats) {
  for (const auto& [key, trait] : AllTraits()) {
    stats.OnSetPlusStatValue(trait.Stat_Type,
                             CalculationHerbSystem::GetTraitStatValue(trait, HerbTraitUpgrade.GetLevel(key)));
  }
}

Lock HerbTraitCheckSystem::LockOf(std::string_view traitKey) {
  return {.Class = HerbTraitInfoSystem::GetTraitInfo(traitKey).Lock_Condition_Class_Level};
}

bool HerbTraitCheckSystem::IsPossibleUpgradeEvenOne() {
  return std::ranges::any_of(
      AllTraits(), [](const auto& row) { return Upgrade::Check(HerbTraitUpgrade, row.Key) == UpgradeState::Possible; });
}

}  // namespace Tovalen
