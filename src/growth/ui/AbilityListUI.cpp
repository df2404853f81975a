#include "growth/ui/AbilityListUI.h"

#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/WhileShown.h"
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

}  // namespace

void AbilityListUIManager::OnInit(const UpgradeTrack& kind, const Dic<std::string, AbilityInfo>& abilities) {
  track = &kind;
  Button& reset = ButtonOf(ButtonEnum::Button_Stat_Point_Reset);
  reset.GetObject().SetActive(track == &StatPointAbility);
  reset.Click.Add({this, &AbilityListUIManager::OnResetButtonClick});
  ObjectOf(GetObjectEnum::Get_Steps).Get<Tabs>()->Changed.Add({this, &AbilityListUIManager::OnRefreshUI});
  ButtonExtension::OnSetSoundByButtonDic(ButtonUIDic);

  slots.Make(
      "UpgradeSlot", SlotContentOf(SlotContentEnum::Slot_Content_Abilities),
      [this](UpgradeSlotUIEntity& slot) {
        Button& upgrade = slot.ButtonOf(UpgradeSlotUIEntity::ButtonEnum::Set_Upgrade_Button);
        upgrade.Click.Add({this, [this, &slot] { OnUpgradeButton(slot); }});
        ButtonExtension::OnAddButtonRepeat(upgrade);
      },
      [this](UpgradeSlotUIEntity& slot, const std::string& abilityKey) {
        slot.Key = abilityKey;
        FillSlot(slot);
      });
  slots.Show(abilities.Keys());
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &AbilityListUIManager::OnRefreshUI});
}

int AbilityListUIManager::Step() const {
  return Steps.at(static_cast<size_t>(ObjectOf(GetObjectEnum::Get_Steps).Get<Tabs>()->Chosen()));
}

void AbilityListUIManager::OnUpgradeButton(UpgradeSlotUIEntity& slot) {
  if (UpgradeView::OnBuy(slot, *track, Step())) OnRefreshUI();
}

void AbilityListUIManager::OnResetButtonClick() {
  const AbilitySettingInfo& setting = AbilitySTO::GetInstance().AbilitySettingData;
  if (!AbilityStatPointResetSystem::IsOpen()) {
    return Alert::FlowNotice::Text(GetWord::Key("Lang_Ability_Inventory_UI_Stat_Point_Reset_Yet_Open_Level",
                                                {setting.Stat_Point_Reset_Open_Level}));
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

void AbilityListUIManager::FillSlot(UpgradeSlotUIEntity& slot) const {
  const AbilityInfo& ability = AbilityInfoSystem::GetAbilityInfo(slot.Key);
  UpgradeView::Fill(slot, *track,
                    {.Picture = ability.Icon_Address,
                     .Name = GetWord::StatName(ability.StatType),
                     .ValueAt = &ValueAt,
                     .WhyLocked = AbilityCheckSystem::WhyLocked(slot.Key)},
                    Step());
}

}  // namespace Tovalen
