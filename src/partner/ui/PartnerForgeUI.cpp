#include "partner/ui/PartnerForgeUI.h"

#include "common/GetDateTime.h"
#include "common/items/GetItemInfo.h"
#include "common/items/GetSprite.h"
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
#include "item/ui/ItemUseInfoPopupUI.h"
#include "partner/PartnerForge.h"
#include "partner/PartnerGear.h"
#include "partner/ui/PartnerGearEquipUI.h"

namespace Tovalen {

Screen<PartnerForgeUIManager> PartnerForgeUIMgr{"PartnerForgeUI"};

namespace {

using Slot = PartnerForgeSlotUIEntity;

const ForgeRecipeRowData& RecipeOf(const std::string& key) {
  return PartnerSTO::GetInstance().ForgeRecipeDic.at(key);
}

const ForgeSynthRowData& RuleOf(const std::string& key) {
  return PartnerSTO::GetInstance().ForgeSynthDic.at(key);
}

ItemAmounts PriceOf(const std::string& recipeKey) {
  return ItemPackSystem::GetItemPackList(RecipeOf(recipeKey).Material_Pack_Key);
}

int CountPieces(const std::string& ruleKey) {
  return static_cast<int>(PartnerSynthSystem::GetSynthCandidateGearList(RuleOf(ruleKey)).size());
}

bool IsReady(const std::string& ruleKey) {
  return CountPieces(ruleKey) >= RuleOf(ruleKey).Required_Gear_Count;
}

// Three of the best pieces only become another one of their grade: no arrow points at that.
bool IsGain(const std::string& ruleKey) {
  const ForgeSynthRowData& rule = RuleOf(ruleKey);
  return IsReady(ruleKey) && GetItemInfo::GetClassGrade(rule.Result_Gear_Key) > rule.Required_Input_Gear_Grade;
}

// "30 min", "8 h", "1 d"
LiveText RoundTime(int seconds) {
  constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;
  if (seconds < hour) return GetWord::Key("Lang_Default_Date_Time_N_Min", {seconds / minute});
  if (seconds < day) return GetWord::Key("Lang_Default_Date_Time_N_H", {seconds / hour});
  return GetWord::Key("Lang_Default_Date_Time_N_D", {seconds / day});
}

void ShowRecipe(Slot& slot, const std::string& key) {
  slot.GetObject().Find("Set_Time")->Get<Text>()->SetText(RoundTime(RecipeOf(key).Craft_Duration_Seconds));
  slot.GetObject().Find("Set_Cost")->Get<Text>()->SetText(Price::Text(PriceOf(key)));
}

void ShowRule(Slot& slot, const std::string& key) {
  Kit::FillCopies(slot.GetObject(), CountPieces(key), RuleOf(key).Required_Gear_Count);
  slot.GetObject().Find("Get_Grow")->SetActive(IsGain(key));
  slot.GetObject().Find("Get_Any")->SetActive(RuleOf(key).Required_Gear_Slot_Type == ItemTypeEnum::None);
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

// The first one that will do, else the first of all.
std::string FirstOf(const std::vector<std::string>& keys, bool (*isFitting)(const std::string&)) {
  const auto found = std::ranges::find_if(keys, isFitting);
  return found != keys.end() ? *found : keys.empty() ? "" : keys.front();
}

}  // namespace

void PartnerForgeSlotUIEntity::OnShowResult(std::string_view gearKey, bool isChosen) {
  ImageOf(ImageEnum::Set_Grade).SetPicture(GetSprite::ItemBackground(gearKey));
  ImageOf(ImageEnum::Set_Icon).SetPicture(GetSprite::ItemIcon(gearKey));
  ObjectOf(GetObjectEnum::Get_Chosen).SetActive(isChosen);
  ButtonOf(ButtonEnum::Button_Forge).SetStyle(isChosen ? "own" : "card");
}

void PartnerForgeDrinkSlotUIEntity::OnUpdateUI(const std::string& itemKey) {
  ItemKey = itemKey;
  const int64_t amount = ItemInventoryRecordSystem::GetItemAmount(itemKey);
  ImageOf(ImageEnum::Set_Icon).SetPicture(GetSprite::ItemIcon(itemKey));
  ImageOf(ImageEnum::Set_Icon).Grey = amount < 1;
  TextOf(TextEnum::Set_Time).SetText(LiveText::Of([seconds = PartnerForgeCheckSystem::GetSpeedUpSeconds(itemKey)] {
    return "−" + RoundTime(seconds);
  }));
  TextOf(TextEnum::Set_Amount).SetText("×" + GetWord::ShortNumberNoDot(amount));
  ButtonOf(ButtonEnum::Button_Drink).Interactable = amount > 0;
}

void PartnerForgeUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &PartnerForgeUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Make).Click.Add({this, &PartnerForgeUIManager::OnMake});
  ButtonOf(ButtonEnum::Button_Merge).Click.Add({this, &PartnerForgeUIManager::OnMerge});
  ButtonOf(ButtonEnum::Button_Claim).Click.Add(this, [this] {
    PartnerForgeRecordSystem::OnClaimForgeResult();
    OnRefreshUI();
  });
  recipes.Make(
      "PartnerForgeSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Recipes),
      [this](Slot& slot) {
        slot.ButtonOf(Slot::ButtonEnum::Button_Forge).Click.Add(&slot, [this, &slot] { OnRecipeTouched(slot.Key); });
      },
      [this](Slot& slot, const std::string& key) {
        slot.Key = key;
        slot.OnShowResult(RecipeOf(key).Result_Gear_Key,
                          key == recipeOnAnvil && !PartnerForgeInfoSystem::GetCurrentRecipe());
        ShowRecipe(slot, key);
      });
  rules.Make(
      "PartnerForgeSynthSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Synth),
      [this](Slot& slot) {
        slot.ButtonOf(Slot::ButtonEnum::Button_Forge).Click.Add(&slot, [this, &slot] { OnSynthTouched(slot.Key); });
      },
      [this](Slot& slot, const std::string& key) {
        slot.Key = key;
        slot.OnShowResult(RuleOf(key).Result_Gear_Key, key == ruleOnAnvil);
        ShowRule(slot, key);
      });
  drinks.Make(
      "PartnerForgeDrinkSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Drinks),
      [this](PartnerForgeDrinkSlotUIEntity& slot) {
        slot.ButtonOf(PartnerForgeDrinkSlotUIEntity::ButtonEnum::Button_Drink).Click.Add(&slot, [this, &slot] {
          PartnerForgeRecordSystem::OnSpeedUp(slot.ItemKey);
          OnRefreshUI();
        });
      },
      [](PartnerForgeDrinkSlotUIEntity& slot, const std::string& key) { slot.OnUpdateUI(key); });
  UpdateWhileShown(GetObject(), 0.5, {this, &PartnerForgeUIManager::OnRefreshWork});
  UpdateWhileShown(GetObject(), 1, {this, [this] { recipes.Refresh(); }});  // materials come in
}

void PartnerForgeUIManager::OnOpenUI() {
  recipeOnAnvil = FirstOf(PartnerForgeInfoSystem::GetForgeRecipeListBySlotType(ItemTypeEnum::None),
                          [](const auto&) { return true; });
  ruleOnAnvil = FirstOf(PartnerSTO::GetInstance().ForgeSynthDic.Keys(), &IsGain);
  if (const ItemAmounts price = PriceOf(recipeOnAnvil); !price.empty()) {
    ImageOf(ImageEnum::Set_Goods_Icon).SetPicture(GetSprite::ItemIcon(price.begin()->ItemKey));
    ShowItemAmount(TextOf(TextEnum::Set_Goods_Amount), price.begin()->ItemKey);
  }
  OnRefreshUI();
  ShowPopup({this, &PartnerForgeUIManager::OnCloseUI});
}

void PartnerForgeUIManager::OnRefreshUI() {
  recipes.Show(PartnerForgeInfoSystem::GetForgeRecipeListBySlotType(ItemTypeEnum::None));
  rules.Show(PartnerSTO::GetInstance().ForgeSynthDic.Keys());
  OnRefreshWork();
  OnRefreshMerge();
  if (PartnerGearEquipUIMgr.IsOpen()) PartnerGearEquipUIMgr->OnRefreshUI();  // its pieces may be merged now
}

// What is being made; without that, the chosen recipe lies on the anvil, pale.
void PartnerForgeUIManager::OnRefreshWork() {
  const ForgeRecipeRowData* work = PartnerForgeInfoSystem::GetCurrentRecipe();
  const ForgeRecipeRowData& recipe = work ? *work : RecipeOf(recipeOnAnvil);
  const bool isDone = PartnerForgeCheckSystem::CanClaim(), isWorking = work && !isDone;
  Image& piece = ImageOf(ImageEnum::Set_Piece);
  piece.SetPicture(GetSprite::ItemIcon(recipe.Result_Gear_Key));
  piece.Place().Alpha = work ? 1 : 0.5f;
  ObjectOf(GetObjectEnum::Get_Light).SetActive(work);
  ObjectOf(GetObjectEnum::Get_Sparks).SetActive(work);
  ObjectOf(GetObjectEnum::Get_Hammer).SetActive(isWorking);
  ObjectOf(GetObjectEnum::Get_Rest).SetActive(!isWorking);
  TextOf(TextEnum::Set_Work_Name).SetText(GetWord::ItemName(recipe.Result_Gear_Key));

  const double left = (PartnerForgeInfoSystem::GetEndDateTime() - GetDateTime::GetServerTime()).TotalSeconds();
  Image& gauge = ImageOf(ImageEnum::Set_Work_Gauge);
  gauge.GetObject().SetActive(isWorking);
  gauge.Fill = std::clamp(1 - static_cast<float>(left / recipe.Craft_Duration_Seconds), 0.f, 1.f);
  TextOf(TextEnum::Set_Work_Time).SetText(GetDateTime::GetSecondsToHms(std::max(left, 0.0)));
  ButtonOf(ButtonEnum::Button_Claim).GetObject().SetActive(isDone);
  ButtonOf(ButtonEnum::Button_Make).GetObject().SetActive(!work);
  drinks.Show(isWorking ? std::vector<std::string>{"Item_Speed_Up_1MIN", "Item_Speed_Up_5MIN", "Item_Speed_Up_15MIN",
                                                   "Item_Speed_Up_1H"}
                        : std::vector<std::string>());
}

void PartnerForgeUIManager::OnRefreshMerge() {
  const ForgeSynthRowData& rule = RuleOf(ruleOnAnvil);
  const std::vector<std::string> pieces = PartnerSynthSystem::GetSynthCandidateGearList(rule);
  const bool isReady = IsReady(ruleOnAnvil);
  TextOf(TextEnum::Set_Merge_Name).SetText(GetWord::ItemName(rule.Result_Gear_Key));
  TextOf(TextEnum::Set_Merge).SetText(LiveText::Of([count = rule.Required_Gear_Count] {
    return GetWord::Key("Lang_Partner_Forge_UI_Synth") + " " + std::to_string(count) + " → 1";
  }));
  ButtonOf(ButtonEnum::Button_Merge).SetStyle(isReady ? "gold" : "off");
  Image& merged = ImageOf(ImageEnum::Set_Merged);
  merged.SetPicture(GetSprite::ItemIcon(rule.Result_Gear_Key));
  merged.Place().Alpha = isReady ? 1 : 0.5f;
  ObjectOf(GetObjectEnum::Get_Ways).SetActive(isReady);
  ObjectOf(GetObjectEnum::Get_Merge_Light).SetActive(isReady);
  size_t place = 0;
  for (const auto slot : {GetObjectEnum::Get_Piece_1, GetObjectEnum::Get_Piece_2, GetObjectEnum::Get_Piece_3}) {
    const std::string key =
        place < pieces.size() ? std::string(PartnerGearRecordSystem::GetGear(pieces[place])->ItemKey) : "";
    Kit::Fill(ObjectOf(slot), key.empty() ? Kit::Item{.IsOwned = false} : Kit::ItemOf(key));
    Alert::ItemInfo::WhenPressed(ObjectOf(slot), key);
    ++place;
  }
}

void PartnerForgeUIManager::OnRecipeTouched(const std::string& recipeKey) {
  if (PartnerForgeInfoSystem::GetCurrentRecipe()) return Alert::FlowNotice::Key("Lang_Partner_Forge_UI_Busy");
  if (recipeKey == recipeOnAnvil) return OnMake();
  recipeOnAnvil = recipeKey;
  OnRefreshUI();
}

void PartnerForgeUIManager::OnSynthTouched(const std::string& synthKey) {
  if (synthKey == ruleOnAnvil) return OnMerge();
  ruleOnAnvil = synthKey;
  OnRefreshUI();
}

void PartnerForgeUIManager::OnMake() {
  if (PartnerForgeRecordSystem::OnStartForge(recipeOnAnvil)) OnRefreshUI();
}

// The lowest of those that fit go first. Enchanted ones are named before they go.
void PartnerForgeUIManager::OnMerge() {
  const ForgeSynthRowData& rule = RuleOf(ruleOnAnvil);
  std::vector<std::string> pieces = PartnerSynthSystem::GetSynthCandidateGearList(rule);
  if (pieces.size() < static_cast<size_t>(rule.Required_Gear_Count)) {
    return Alert::FlowNotice::Key("Lang_Ability_Inventory_UI_Not_Enough_Item");
  }
  pieces.resize(static_cast<size_t>(rule.Required_Gear_Count));
  const Action merge{this, [this, synthKey = ruleOnAnvil, pieces] {
                       if (PartnerSynthSystem::OnSynthesize(synthKey, pieces)) OnRefreshUI();
                     }};
  const std::string enchanted = EnchantedOf(pieces);
  if (enchanted.empty()) return merge();
  Alert::ChoicePopup::Open(GetWord::Key("Lang_Partner_Forge_UI_Synth"),
                           GetWord::Key("Lang_Partner_Forge_UI_Synth_Enchanted", {enchanted}), merge,
                           GetWord::Key("Lang_Partner_Forge_UI_Synth"));
}

}  // namespace Tovalen
