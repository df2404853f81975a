#include "partner/ui/PartnerForgeUI.h"

#include "common/GetDateTime.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/PartnerSTO.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/Price.h"
#include "partner/PartnerForge.h"
#include "partner/PartnerGear.h"
#include "partner/ui/PartnerGearEquipUI.h"

namespace Tovalen {

Screen<PartnerForgeUIManager> PartnerForgeUIMgr{"PartnerForgeUI"};

namespace {

using Slot = PartnerForgeSlotUIEntity;

void ShowRecipe(Slot& slot, const std::string& key) {
  const ForgeRecipeRowData& recipe = PartnerSTO::GetInstance().ForgeRecipeDic.at(key);
  slot.Key = key;
  slot.OnShowResult(recipe.Result_Gear_Key);
  slot.TextOf(Slot::TextEnum::Set_Time).SetText(GetDateTime::GetSecondsToHms(recipe.Craft_Duration_Seconds));
  slot.TextOf(Slot::TextEnum::Set_Cost).SetText(Price::Text(ItemPackSystem::GetItemPackList(recipe.Material_Pack_Key)));
  slot.ButtonOf(Slot::ButtonEnum::Button_Forge).Interactable = PartnerForgeCheckSystem::CanStartForge(key);
}

void ShowRule(Slot& slot, const std::string& key) {
  const ForgeSynthRowData& rule = PartnerSTO::GetInstance().ForgeSynthDic.at(key);
  const int held = static_cast<int>(PartnerSynthSystem::GetSynthCandidateGearList(rule).size());
  slot.Key = key;
  slot.OnShowResult(rule.Result_Gear_Key);
  slot.TextOf(Slot::TextEnum::Set_Time).SetText(std::to_string(held) + "/" + std::to_string(rule.Required_Gear_Count));
  slot.TextOf(Slot::TextEnum::Set_Cost).SetText(GetWord::Key("Lang_Partner_Forge_UI_Synth"));
  slot.ButtonOf(Slot::ButtonEnum::Button_Forge).Interactable = held >= rule.Required_Gear_Count;
}

std::vector<std::string> HeldDrinks() {
  std::vector<std::string> drinks{"Item_Speed_Up_1MIN", "Item_Speed_Up_5MIN", "Item_Speed_Up_15MIN",
                                  "Item_Speed_Up_1H"};
  std::erase_if(drinks, [](const std::string& key) { return ItemInventoryRecordSystem::GetItemAmount(key) < 1; });
  return drinks;
}

// "Oak staff Lv.12", a line for each that somebody has paid for; blank: none.
std::string EnchantedOf(const std::vector<std::string>& pieces) {
  std::string lines;
  for (const std::string& piece : pieces) {
    const PartnerGearInventoryData& gear = *PartnerGearRecordSystem::GetGear(piece);
    if (gear.GearEnchantLevel <= 1) continue;
    lines += (lines.empty() ? "" : "\n") + std::string(GetWord::ItemName(gear.ItemKey)) + " " +
             std::string(GetWord::Key("Lang_Default_UI_Lv_Dot", {int(gear.GearEnchantLevel)}));
  }
  return lines;
}

}  // namespace

void PartnerForgeSlotUIEntity::OnShowResult(std::string_view gearKey) {
  Kit::Fill(*GetObject().Find("Slot_Item"), Kit::ItemOf(gearKey));
  TextOf(TextEnum::Set_Name).SetText(GetWord::ItemName(gearKey));
}

void PartnerForgeUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &PartnerForgeUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Claim).Click.Add({this, [this] {
                                                  PartnerForgeRecordSystem::OnClaimForgeResult();
                                                  OnRefreshUI();
                                                }});
  recipes.Make("PartnerForgeSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Recipes),
               WhenPressed(&PartnerForgeUIManager::OnForgeButton), &ShowRecipe);
  rules.Make("PartnerForgeSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Synth),
             WhenPressed(&PartnerForgeUIManager::OnSynthButton), &ShowRule);
  drinks.Make(
      "ItemSlot", SlotContentOf(SlotContentEnum::Slot_Content_Drinks),
      [this](PartnerForgeDrinkSlotUIEntity& slot) {
        constexpr float size = 104;
        UIRect::Of(slot.GetObject())->SetSize({size, size});
        Button& button = *slot.GetObject().Find("Item_Button")->Get<Button>();
        button.Click.Add({&slot, [this, &slot] {
                            PartnerForgeRecordSystem::OnSpeedUp(slot.ItemKey);
                            OnRefreshUI();
                          }});
      },
      [](PartnerForgeDrinkSlotUIEntity& slot, const std::string& key) {
        slot.ItemKey = key;
        Kit::Fill(slot.GetObject(), Kit::ItemOf(key, ItemInventoryRecordSystem::GetItemAmount(key)));
      });
  UpdateWhileShown(GetObject(), 0.5, {this, &PartnerForgeUIManager::OnRefreshWork});
}

std::function<void(Slot&)> PartnerForgeUIManager::WhenPressed(
    void (PartnerForgeUIManager::*press)(const std::string&)) {
  return [this, press](Slot& slot) {
    slot.ButtonOf(Slot::ButtonEnum::Button_Forge).Click.Add({&slot, [this, press, &slot] {
                                                               (this->*press)(slot.Key);
                                                             }});
  };
}

void PartnerForgeUIManager::OnOpenUI() {
  OnRefreshUI();
  ShowPopup({this, &PartnerForgeUIManager::OnCloseUI});
}

void PartnerForgeUIManager::OnRefreshUI() {
  recipes.Show(PartnerForgeInfoSystem::GetForgeRecipeListBySlotType(ItemTypeEnum::None));
  rules.Show(PartnerSTO::GetInstance().ForgeSynthDic.Keys());
  OnRefreshWork();
  if (PartnerGearEquipUIMgr->IsOpenUI()) PartnerGearEquipUIMgr->OnRefreshUI();  // its pieces may be merged now
}

void PartnerForgeUIManager::OnRefreshWork() {
  const ForgeRecipeRowData* recipe = PartnerForgeInfoSystem::GetCurrentRecipe();
  ObjectOf(GetObjectEnum::Get_Work).SetActive(recipe);
  if (!recipe) return;
  Kit::Fill(*GetObject().Find("Slot_Work"), Kit::ItemOf(recipe->Result_Gear_Key));
  TextOf(TextEnum::Set_Work_Name).SetText(GetWord::ItemName(recipe->Result_Gear_Key));
  const double left = (PartnerForgeInfoSystem::GetEndDateTime() - GetDateTime::GetServerTime()).TotalSeconds();
  const bool isDone = PartnerForgeCheckSystem::CanClaim();
  TextOf(TextEnum::Set_Work_Time).SetText(GetDateTime::GetSecondsToHms(isDone ? 0 : std::max(left, 0.0)));
  ButtonOf(ButtonEnum::Button_Claim).Interactable = isDone;
  drinks.Show(isDone ? std::vector<std::string>() : HeldDrinks());
}

void PartnerForgeUIManager::OnForgeButton(const std::string& recipeKey) {
  if (PartnerForgeRecordSystem::OnStartForge(recipeKey)) OnRefreshUI();
}

// The lowest of those that fit go first. Enchanted ones are named before they go.
void PartnerForgeUIManager::OnSynthButton(const std::string& synthKey) {
  const ForgeSynthRowData& rule = PartnerSTO::GetInstance().ForgeSynthDic.at(synthKey);
  std::vector<std::string> pieces = PartnerSynthSystem::GetSynthCandidateGearList(rule);
  if (pieces.size() < static_cast<size_t>(rule.Required_Gear_Count)) return;
  pieces.resize(static_cast<size_t>(rule.Required_Gear_Count));
  const Action merge{this, [this, synthKey, pieces] {
                       if (PartnerSynthSystem::OnSynthesize(synthKey, pieces)) OnRefreshUI();
                     }};
  const std::string enchanted = EnchantedOf(pieces);
  if (enchanted.empty()) return merge();
  Alert::ChoicePopup::Open(GetWord::Key("Lang_Partner_Forge_UI_Synth"),
                           GetWord::Key("Lang_Partner_Forge_UI_Synth_Enchanted", {enchanted}), merge,
                           GetWord::Key("Lang_Partner_Forge_UI_Synth"));
}

}  // namespace Tovalen
