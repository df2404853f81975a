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

UpgradeRow RowOf(const std::string& traitKey) {
  const HerbTraitInfo& trait = HerbTraitInfoSystem::GetTraitInfo(traitKey);
  return {.Picture = trait.Icon_Address,
          .Name = GetWord::Key(trait.Name_Language_Key),
          .ValueAt = &ValueAt,
          .WhyLocked = HerbTraitCheckSystem::LockOf(traitKey).Sign()};
}

}  // namespace

void HerbTabUIManager::OnInit() {
  slots.Make(SlotContentOf(SlotContentEnum::Slot_Content_Trait_List), HerbTraitUpgrade, &RowOf);
  slots.Show(HerbTraitInfoSystem::GetTraitKeyList());
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, [this] { slots.Refresh(); }});
}

}  // namespace Tovalen
