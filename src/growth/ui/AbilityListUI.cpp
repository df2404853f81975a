#include "growth/ui/AbilityListUI.h"

#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Motion.h"
#include "common/words/GetWord.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "growth/Ability.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

constexpr std::array Steps{1, 10, 100};
constexpr double RefreshSeconds = 0.3;  // prices turn white as the gold comes in

std::string ValueAt(std::string_view abilityKey, int level) {
  const AbilityInfo& ability = AbilityInfoSystem::GetAbilityInfo(abilityKey);
  return GetWord::UnitValue(ability.StatType, CalculationAbilityStatSystem::GetStatValue(ability, level));
}

UpgradeRow RowOf(const std::string& abilityKey) {
  const AbilityInfo& ability = AbilityInfoSystem::GetAbilityInfo(abilityKey);
  return {.Picture = ability.Icon_Address,
          .Name = ability.StatType == StatEnum::HpStat ? GetWord::Key("Lang_Ability_Inventory_UI_Health")
                                                       : GetWord::StatName(ability.StatType),
          .ValueAt = &ValueAt,
          .WhyLocked = AbilityCheckSystem::WhyLocked(abilityKey),
          .HasGlow = ability.Show_Glow == GlowUiShowEnum::Show};
}

}  // namespace

void AbilityListUIManager::OnInit(const UpgradeTrack& track, const Dic<std::string, AbilityInfo>& abilities) {
  this->track = &track;
  keys = abilities.Keys();
  Button& reset = ButtonOf(ButtonEnum::Button_Stat_Point_Reset);
  reset.GetObject().SetActive(&track == &StatPointAbility);
  reset.Click.Add({this, &AbilityListUIManager::OnResetButtonClick});
  ObjectOf(GetObjectEnum::Get_Steps).Get<Tabs>()->Changed.Add({this, &AbilityListUIManager::OnRefreshUI});

  slots.Make(
      SlotContentOf(SlotContentEnum::Slot_Content_Abilities), track, &RowOf,
      [this](const std::string&) { Kit::Swell(ObjectOf(GetObjectEnum::Get_Hero)); },
      &track == &GoldAbility ? "AbilityCard" : "AbilityRow");
  slots.Show(abilities.Keys());
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &AbilityListUIManager::OnRefreshUI});
}

Object* AbilityListUIManager::FindNextPress() const {
  constexpr int fewestPresses = 2;  // that are worth a change of the step
  const std::string key = AbilityCheckSystem::FindCheapest(*track, keys);
  if (key.empty()) return nullptr;
  const Tabs& steps = *ObjectOf(GetObjectEnum::Get_Steps).Get<Tabs>();
  int best = 0;
  for (int i = 1; i < steps.Count(); ++i) {
    const int levels = Steps.at(static_cast<size_t>(i)) * (i > steps.Chosen() ? fewestPresses : 1);
    if (Upgrade::Check(*track, key, levels) == UpgradeState::Possible) best = i;
  }
  if (best != steps.Chosen()) return &steps.EntryAt(best);
  return slots.FindButton(key);
}

void AbilityListUIManager::OnRefreshUI() {
  slots.Levels = Steps.at(static_cast<size_t>(ObjectOf(GetObjectEnum::Get_Steps).Get<Tabs>()->Chosen()));
  slots.Refresh();
  const std::string next = AbilityCheckSystem::FindCheapest(*track, keys);
  for (const std::string& key : keys) slots.FindButton(key)->Get<Button>()->SetStyle(key == next ? "gold" : "blue");
  using Reset = AbilityStatPointResetSystem;
  ButtonOf(ButtonEnum::Button_Stat_Point_Reset).SetStyle(Reset::IsOpen() && Reset::IsAnySpent() ? "grey" : "off");
}

void AbilityListUIManager::OnResetButtonClick() {
  const AbilitySettingInfo& setting = AbilitySTO::GetInstance().AbilitySettingData;
  if (!AbilityStatPointResetSystem::IsOpen()) {
    return Alert::FlowNotice::Text(GetWord::Key("Lang_Ability_Inventory_UI_Stat_Point_Reset_Yet_Open_Level",
                                                {setting.Stat_Point_Reset_Open_Level}));
  }
  if (!AbilityStatPointResetSystem::IsAnySpent()) {
    return Alert::FlowNotice::Key("Lang_Ability_Inventory_UI_Stat_Point_Reset_Nothing");
  }
  Alert::ChoicePopup::Open(GetWord::Key("Lang_Ability_Inventory_UI_Stat_Point_Reset"),
                           GetWord::Key("Lang_Ability_Inventory_UI_Stat_Point_Reset_Notice",
                                        {FormatNumber(setting.Stat_Point_Reset_Need_Item_Amount, "#,##0")}),
                           {this, &AbilityListUIManager::OnResetAccept},
                           GetWord::Key("Lang_Ability_Inventory_UI_Stat_Point_Reset_Accept_Button"));
}

void AbilityListUIManager::OnResetAccept() {
  if (!AbilityStatPointResetSystem::OnReset()) return;
  OnRefreshUI();
  Alert::FlowNotice::Key("Lang_Ability_Inventory_UI_Stat_Point_Reset_Complete");
}

}  // namespace Tovalen
