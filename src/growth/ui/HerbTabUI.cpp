#include "growth/ui/HerbTabUI.h"

#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "growth/HerbTrait.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

constexpr double RefreshSeconds = 0.5;

std::string ValueAt(std::string_view traitKey, int level) {
  const HerbTraitInfo& trait = HerbTraitInfoSystem::GetTraitInfo(traitKey);
  return GetWord::UnitValue(trait.Stat_Type, CalculationHerbSystem::GetTraitStatValue(trait, level));
}

// The trait's plant is a seedling first, then larger with every third of the levels.
std::string PlantOf(const std::string& traitKey, int number) {
  const int level = HerbTraitUpgrade.GetLevel(traitKey), most = HerbTraitUpgrade.GetMaxLevel(traitKey);
  const int size = level == 0 ? 0 : std::min(3, 1 + 3 * level / most);
  return "Herb_" + std::to_string(number) + "_" + std::to_string(size);
}

UpgradeRow RowOf(const std::string& traitKey) {
  const HerbTraitInfo& trait = HerbTraitInfoSystem::GetTraitInfo(traitKey);
  return {.Picture = trait.Icon_Address,
          .Name = GetWord::Key(trait.Name_Language_Key),
          .ValueAt = &ValueAt,
          .WhyLocked = HerbTraitCheckSystem::LockOf(traitKey).Sign(),
          .Figure = PlantOf(traitKey, trait.Sort_Index)};
}

}  // namespace

void HerbTabUIManager::OnInit() {
  slots.Make(SlotContentOf(SlotContentEnum::Slot_Content_Trait_List), HerbTraitUpgrade, &RowOf, nullptr, "HerbPot");
  slots.Show(HerbTraitInfoSystem::GetTraitKeyList());
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, [this] { slots.Refresh(); }});
}

}  // namespace Tovalen
