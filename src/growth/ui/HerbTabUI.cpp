#include "growth/ui/HerbTabUI.h"

#include "common/open/OpenManager.h"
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
  UpgradeRow row{.Picture = trait.Icon_Address, .Name = GetWord::Key(trait.Name_Language_Key), .ValueAt = &ValueAt};
  if (!HerbTraitCheckSystem::IsClassReached(traitKey)) {
    row.WhyLocked =
        GetWord::Key("Lang_Default_Class_Limit_N", {OpenInfoSystem::GetClassName(trait.Lock_Condition_Class_Level)});
  }
  return row;
}

}  // namespace

void HerbTabUIManager::OnInit() {
  slots.Make(SlotContentOf(SlotContentEnum::Slot_Content_Trait_List), HerbTraitUpgrade, &RowOf);
  slots.Show(HerbTraitInfoSystem::GetTraitKeyList());
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, [this] { slots.Refresh(); }});
}

}  // namespace Tovalen
