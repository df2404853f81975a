#include "partner/ui/PartnerForgeUI.h"

#include "common/GetDateTime.h"
#include "common/items/GetSprite.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/PartnerSTO.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "partner/PartnerForge.h"
#include "partner/ui/PartnerGearEquipUI.h"

namespace Tovalen {

void PartnerForgeSlotUIEntity::OnShowResult(std::string_view gearKey) {
  Kit::Fill(*GetObject().Find("Slot_Item"), Kit::ItemOf(gearKey));
  TextOf(TextEnum::Set_Name).SetText(GetWord::ItemName(gearKey));
}

void PartnerForgeUIManager::OnInit() {
  ButtonExtension::OnSetSoundByButtonDic(ButtonUIDic);
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &PartnerForgeUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Claim).Click.Add({this, [this] {
                                                  PartnerForgeRecordSystem::OnClaimForgeResult();
                                                  OnRefreshUI();
                                                }});
  const auto wire = [this](void (PartnerForgeUIManager::*press)(const std::string&)) {
    return [this, press](PartnerForgeSlotUIEntity& slot) {
      slot.ButtonOf(PartnerForgeSlotUIEntity::ButtonEnum::Button_Forge).Click.Add({&slot, [this, press, &slot] {
                                                                                     (this->*press)(slot.Key);
                                                                                   }});
    };
  };
  recipes.Make(
      "PartnerForgeSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Recipes),
      wire(&PartnerForgeUIManager::OnForgeButton), [](PartnerForgeSlotUIEntity& slot, const std::string& key) {
        using Slot = PartnerForgeSlotUIEntity;
        const ForgeRecipeRowData& recipe = PartnerSTO::GetInstance().ForgeRecipeDic.at(key);
        slot.Key = key;
        slot.OnShowResult(recipe.Result_Gear_Key);
        slot.TextOf(Slot::TextEnum::Set_Time).SetText(GetDateTime::GetSecondsToHms(recipe.Craft_Duration_Seconds));
        std::string cost;
        for (const ItemInventoryData& item : ItemPackSystem::GetItemPackList(recipe.Material_Pack_Key)) {
          const std::string amount = GetWord::ShortNumber(static_cast<double>(item.Amount));
          cost += "<picture=" + GetSprite::ItemIcon(item.ItemKey) + "> " +
                  (ItemInventoryCheckSystem::IsEnoughItem(item.ItemKey, item.Amount)
                       ? amount
                       : "<color=#ff8d7d>" + amount + "</color>");
        }
        slot.TextOf(Slot::TextEnum::Set_Cost).SetText(cost);
        slot.ButtonOf(Slot::ButtonEnum::Button_Forge).Interactable = PartnerForgeCheckSystem::CanStartForge(key);
      });
  rules.Make("PartnerForgeSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Synth),
             wire(&PartnerForgeUIManager::OnSynthButton), [](PartnerForgeSlotUIEntity& slot, const std::string& key) {
               using Slot = PartnerForgeSlotUIEntity;
               const ForgeSynthRowData& rule = PartnerSTO::GetInstance().ForgeSynthDic.at(key);
               const size_t held = PartnerSynthSystem::GetSynthCandidateGearList(rule).size();
               slot.Key = key;
               slot.OnShowResult(rule.Result_Gear_Key);
               slot.TextOf(Slot::TextEnum::Set_Time)
                   .SetText(std::to_string(held) + "/" + std::to_string(rule.Required_Gear_Count));
               slot.TextOf(Slot::TextEnum::Set_Cost).SetText(GetWord::Key("Lang_Partner_Forge_UI_Synth"));
               slot.ButtonOf(Slot::ButtonEnum::Button_Forge).Interactable =
                   held >= static_cast<size_t>(rule.Required_Gear_Count);
             });
  UpdateWhileShown(GetObject(), 0.5, {this, &PartnerForgeUIManager::OnRefreshWork});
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
}

void PartnerForgeUIManager::OnForgeButton(const std::string& recipeKey) {
  if (PartnerForgeRecordSystem::OnStartForge(recipeKey)) OnRefreshUI();
}

// The lowest of those that fit go first.
void PartnerForgeUIManager::OnSynthButton(const std::string& synthKey) {
  const ForgeSynthRowData& rule = PartnerSTO::GetInstance().ForgeSynthDic.at(synthKey);
  std::vector<std::string> pieces = PartnerSynthSystem::GetSynthCandidateGearList(rule);
  if (pieces.size() < static_cast<size_t>(rule.Required_Gear_Count)) return;
  pieces.resize(static_cast<size_t>(rule.Required_Gear_Count));
  if (PartnerSynthSystem::OnSynthesize(synthKey, pieces)) OnRefreshUI();
}

}  // namespace Tovalen
