#include "progress/ui/UpgradeView.h"

#include "common/sound/PlaySound.h"
#include "common/ui/ButtonExtension.h"
#include "common/words/GetWord.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "item/Price.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "progress/Upgrade.h"

namespace Tovalen {
namespace {

constexpr Color Off{0x8e, 0x9b, 0xd2};

}  // namespace

void UpgradeView::Fill(UpgradeSlotUIEntity& slot, const UpgradeTrack& track, const UpgradeRow& row, int levels) {
  using enum UpgradeSlotUIEntity::TextEnum;
  using enum UpgradeSlotUIEntity::GetObjectEnum;
  const int level = track.GetLevel(slot.Key), maximum = track.GetMaxLevel(slot.Key);
  const int step = std::clamp(maximum - level, 0, levels);
  slot.ImageOf(UpgradeSlotUIEntity::ImageEnum::Set_Icon).SetPicture(row.Picture);
  if (!row.Figure.empty()) slot.GetObject().Find("Set_Figure")->Get<Image>()->SetPicture(row.Figure);
  slot.ObjectOf(Get_Glow_Frame).SetActive(row.HasGlow);
  Button& picture = slot.ButtonOf(UpgradeSlotUIEntity::ButtonEnum::Item_Button);
  UIRect::Of(picture.GetObject())->TakesPointer = !row.ItemKey.empty();
  picture.Click.Replace(&slot, [itemKey = row.ItemKey] { Alert::ItemInfo::Key(itemKey); });
  slot.TextOf(Set_Name).SetText(row.Name);
  slot.TextOf(Set_Level).SetText(GetWord::Key("Lang_Ability_Inventory_UI_Level_Of",
                                              {FormatNumber(level, "#,##0"), GetWord::ShortNumberNoDot(maximum)}));
  slot.TextOf(Set_Before).SetText(row.ValueAt(slot.Key, level));
  slot.TextOf(Set_After).SetText(step > 0 ? row.ValueAt(slot.Key, level + step) : "");
  const bool canGrow = Upgrade::Check(track, slot.Key, levels) == UpgradeState::Possible;
  slot.ObjectOf(Get_Arrow).SetActive(step > 0 && !canGrow);
  slot.ObjectOf(Get_Grow).SetActive(canGrow);
  slot.TextOf(Set_What).SetText(row.What);
  slot.TextOf(Set_Step).SetText("+" + std::to_string(step));
  slot.TextOf(Set_Step).GetObject().SetActive(step > 0 && step < levels);  // else it is what the player chose
  FillCost(slot.TextOf(Set_Cost), slot.ButtonOf(UpgradeSlotUIEntity::ButtonEnum::Set_Upgrade_Button), track, slot.Key,
           levels);
  const bool isLocked = !row.WhyLocked.empty();
  slot.ObjectOf(Get_Lock).SetActive(isLocked);
  for (const auto text : {Set_Level, Set_What}) slot.TextOf(text).GetObject().SetActive(!isLocked);
  slot.ButtonOf(UpgradeSlotUIEntity::ButtonEnum::Set_Upgrade_Button).GetObject().SetActive(!isLocked);
  slot.TextOf(Set_Lock).SetText(row.WhyLocked);
}

std::string UpgradeView::LevelText(const UpgradeTrack& track, std::string_view key) {
  if (!track.IsOpen(key)) return GetWord::Key("Lang_Equipment_Inventory_UI_Not_Owned");
  const int level = track.GetLevel(key);
  return GetWord::Key("Lang_Default_UI_Lv_Dot", {level}) + " → " +
         (level < track.GetMaxLevel(key) ? std::to_string(level + 1)
                                         : std::string(GetWord::Key("Lang_Default_UI_Max")));
}

void UpgradeView::FillCost(Text& cost, Button& button, const UpgradeTrack& track, std::string_view key, int levels) {
  const UpgradeState state = Upgrade::Check(track, key, levels);
  const bool isForSale = state == UpgradeState::Possible || state == UpgradeState::TooPoor;
  button.Interactable = isForSale;
  button.IsVain = state == UpgradeState::TooPoor;
  cost.GetObject().SetActive(state != UpgradeState::Locked);
  cost.SetColor(isForSale ? Color{} : Off);
  if (state == UpgradeState::AtMaximum) return cost.SetText(GetWord::Key("Lang_Default_UI_Max"));
  if (state == UpgradeState::NotForSale) return cost.SetText("-");
  cost.SetText(Price::Text(Upgrade::PriceOf(track, key, levels)));
}

void UpgradeList::Make(Object& parent, const UpgradeTrack& track, RowOf rowOf, Bought onBought, std::string_view look) {
  slots.Make(
      look, parent,
      [this, &track, onBought](UpgradeSlotUIEntity& slot) {
        slot.GetObject().Name = "UpgradeSlot";
        Button& upgrade = slot.ButtonOf(UpgradeSlotUIEntity::ButtonEnum::Set_Upgrade_Button);
        upgrade.Click.Add(&slot, [this, &track, &slot, onBought] {
          if (!OnBuy(slot, track)) return;
          Refresh();
          if (onBought) onBought(slot.Key);
        });
        ButtonExtension::OnAddButtonRepeat(upgrade);
      },
      [this, &track, rowOf](UpgradeSlotUIEntity& slot, const std::string& key) {
        slot.Key = key;
        UpgradeView::Fill(slot, track, rowOf(key), Levels);
      });
}

Object* UpgradeList::FindButton(std::string_view key) const {
  const auto slot = std::ranges::find_if(slots.Slots(), [key](const auto* slot) { return slot->Key == key; });
  if (slot == slots.Slots().end()) return nullptr;
  return &(*slot)->ButtonOf(UpgradeSlotUIEntity::ButtonEnum::Set_Upgrade_Button).GetObject();
}

bool UpgradeList::OnBuy(UpgradeSlotUIEntity& slot, const UpgradeTrack& track) const {
  if (!Upgrade::Run(track, slot.Key, Levels)) return false;
  PlaySound(Sound);
  slot.ObjectOf(UpgradeSlotUIEntity::GetObjectEnum::Get_Particle).Get<Burst>()->Play();
  return true;
}

}  // namespace Tovalen
