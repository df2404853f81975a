#include "growth/ui/ArtifactTabUI.h"

#include "artifact/Artifact.h"
#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/TabRow.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Motion.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/HelpSTO.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "gacha/Gacha.h"
#include "gacha/ui/GachaUI.h"
#include "gacha/ui/GachaView.h"
#include "item/ItemInventory.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

using Slot = ArtifactInventorySlotUIEntity;

constexpr double RefreshSeconds = 0.5;
constexpr std::string_view Summon = "Item_Gacha_Artifact";
constexpr std::array Modes{ArtifactModeEnum::Easy, ArtifactModeEnum::Normal, ArtifactModeEnum::Hard};

std::string Percent(double chance) {
  return FormatNumber(chance * 100, chance < 0.01 ? "0.00" : "0") + "%";
}

}  // namespace

void ArtifactTabUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Artifact_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Artifact); });
  ButtonOf(ButtonEnum::Button_Artifact_Upgrade).Click.Add({this, &ArtifactTabUIManager::OnMergeAll});
  GachaView::OnDrawButton(ObjectOf(GetObjectEnum::Get_Summon), {this, &ArtifactTabUIManager::OnSummon});
  GetModes().Changed.Add({this, &ArtifactTabUIManager::OnModeChosen});
  std::vector<Tab> modes;
  for (const ArtifactModeEnum mode : Modes) {
    const std::string name = "Button_Tab_Artifact_" + std::string(NameOf(mode));
    modes.push_back({.Key = name,
                     .Name = GetWord::Key("Lang_Ability_Inventory_UI_" + name),
                     .Lock = ArtifactCheckSystem::LockOf(mode)});
  }
  GetModes().Show(std::move(modes));

  slots.Make(
      "ArtifactSlot", SlotContentOf(SlotContentEnum::Slot_Content_Artifact),
      [this](Slot& slot) {
        Button& merge = slot.ButtonOf(Slot::ButtonEnum::Artifact_Upgrade_Button);
        merge.Click.Add(this, [this, &slot] { OnMerge(slot); });
        ButtonExtension::OnAddButtonRepeat(merge);
        slot.ButtonOf(Slot::ButtonEnum::Button_Refund).Click.Add(this, [this, &slot] { OnRefund(slot); });
      },
      [this](Slot& slot, const std::string& artifactKey) {
        slot.ArtifactKey = artifactKey;
        FillSlot(slot);
      });
  OnModeChosen();
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &ArtifactTabUIManager::OnRefreshUI});
}

TabRow& ArtifactTabUIManager::GetModes() const {
  return TabRow::In(ObjectOf(GetObjectEnum::Get_Modes));
}

void ArtifactTabUIManager::OnModeChosen() {
  ArtifactRecordSystem::OnSetArtifactMode(Modes.at(GetModes().ChosenIndex()));
  OnRefreshUI();
}

void ArtifactTabUIManager::OnRefreshUI() {
  slots.Show(ArtifactInfoSystem::GetArtifactKeyListByMode(ArtifactRecordSystem::GetArtifactMode()));
  FillButtons();
}

void ArtifactTabUIManager::OnMerge(Slot& slot) {
  const int before = ArtifactMerge.GetLevel(slot.ArtifactKey);
  if (!Upgrade::Run(ArtifactMerge, slot.ArtifactKey)) return;
  const bool isHigher = ArtifactMerge.GetLevel(slot.ArtifactKey) > before;
  PlaySound(isHigher ? "Sound_Item_Success" : "Sound_Item_Fail");
  Alert::FlowNotice::Key(isHigher ? "Lang_Gacha_Artifact_Merge_Success" : "Lang_Gacha_Artifact_Merge_Fail");
  if (isHigher) slot.ObjectOf(Slot::GetObjectEnum::Get_Particle).Get<Burst>()->Play();
  OnRefreshUI();
}

void ArtifactTabUIManager::OnRefund(const Slot& slot) {
  if (ItemArtifactRefundSystem::OnRefundUseArtifact(slot.ArtifactKey)) OnRefreshUI();
}

void ArtifactTabUIManager::OnMergeAll() {
  const bool isAny = ArtifactCheckSystem::IsPossibleMergeEvenOne();
  const int gained = ItemArtifactUpgradeSystem::OnArtifactAllUpgrade();
  OnRefreshUI();
  if (!isAny) return Alert::FlowNotice::Key("Lang_Artifact_All_Upgrade_Target_Empty");
  Alert::FlowNotice::Text(GetWord::Key("Lang_Artifact_All_Upgrade_Success", {gained}));
}

void ArtifactTabUIManager::OnSummon() {
  if (ArtifactCheckSystem::IsAllMaxByMode(ArtifactRecordSystem::GetArtifactMode())) {
    return Alert::FlowNotice::Key("Lang_Artifact_Inventory_UI_All_Max");
  }
  GachaUIMgr->OnGacha(std::string(Summon), GachaCountEnum::Type2);
}

void ArtifactTabUIManager::FillSlot(Slot& slot) {
  using enum Slot::ButtonEnum;
  using enum Slot::TextEnum;
  const std::string& key = slot.ArtifactKey;
  const ArtifactInfo& info = ArtifactInfoSystem::GetArtifactInfo(key);
  const int level = ArtifactMerge.GetLevel(key);
  const bool isMax = ArtifactCheckSystem::IsMaxLevel(key);
  const int64_t copies = ItemInventoryRecordSystem::GetItemAmount(key);
  const auto valueAt = [&](int atLevel) {
    return GetWord::UnitValue(info.Stat_Type,
                              CalculationArtifactUpgradeSystem::GetStatValue(atLevel, info.Upgrade_Per));
  };

  for (const Slot::ImageEnum image : {Slot::ImageEnum::Set_Icon, Slot::ImageEnum::Set_Copy}) {
    slot.ImageOf(image).SetPicture(GetSprite::ItemIcon(key));
  }
  slot.ImageOf(Slot::ImageEnum::Set_Icon).Dark = !ItemInventoryCheckSystem::IsGetItem(key);
  slot.TextOf(Set_Item_Name).SetText(GetWord::ItemName(key));
  slot.TextOf(Set_Item_Level).SetText(GetWord::Key("Lang_Ability_Inventory_UI_Level_Of", {level, info.Max_Level}));
  slot.TextOf(Set_Stat).SetText(GetWord::StatName(info.Stat_Type));
  slot.TextOf(Set_Value).SetText(isMax ? valueAt(level) : GetWord::BeforeAfter(valueAt(level), valueAt(level + 1)));

  const int64_t refund = ItemArtifactRefundSystem::GetRefundItemAmount(key);
  Button& merge = slot.ButtonOf(Artifact_Upgrade_Button);
  merge.GetObject().SetActive(refund < 1);
  const bool canMerge = Upgrade::Check(ArtifactMerge, key) == UpgradeState::Possible;
  const bool isShort = !canMerge && !isMax;
  merge.SetStyle(canMerge ? "green" : isMax ? "off" : "");  // a press tells why
  slot.ImageOf(Slot::ImageEnum::Set_Copy).GetObject().SetActive(canMerge);
  slot.ObjectOf(Slot::GetObjectEnum::Get_Price).SetActive(!isShort);
  Kit::FillCopies(slot.GetObject(), copies, info.Level_Up_Need_Amount);
  slot.ImageOf(Slot::ImageEnum::Set_Copies_Gauge).GetObject().SetActive(isShort);
  Object& shelf = slot.ObjectOf(Slot::GetObjectEnum::Get_Shelf);
  shelf.Find("Lit")->SetActive(canMerge || refund > 0);
  for (const ArtifactModeEnum mode : Modes) {
    shelf.Find("Light_" + std::string(NameOf(mode)))->SetActive(mode == ArtifactRecordSystem::GetArtifactMode());
  }
  const double chance = ItemArtifactUpgradeSystem::GetMergeChance(level + 1);
  slot.ObjectOf(Slot::GetObjectEnum::Get_Luck).SetActive(!isMax && chance > 0 && chance < 1);
  slot.TextOf(Set_Merge_Rate).SetText(Percent(chance));
  slot.TextOf(Set_Upgrade_Item_Count)
      .SetText(isMax ? GetWord::Key("Lang_Default_UI_Max")
                     : LiveText(GetWord::ShortNumberNoDot(copies) + "/" + std::to_string(info.Level_Up_Need_Amount)));
  slot.ButtonOf(Button_Refund).GetObject().SetActive(refund > 0);
  slot.TextOf(Set_Artifact_Remain_Amount)
      .SetText("<picture=" + GetSprite::ItemIcon("Item_Diamond") + "> " + GetWord::ShortNumberNoDot(refund));
}

void ArtifactTabUIManager::FillButtons() {
  const bool canMerge = ArtifactCheckSystem::IsPossibleMergeEvenOne();
  ButtonOf(ButtonEnum::Button_Artifact_Upgrade).SetStyle(canMerge ? "gold" : "off");

  Object& summon = ObjectOf(GetObjectEnum::Get_Summon);
  GachaView::FillDraw(summon, Summon, GachaCountEnum::Type2);
  const bool isAllMax = ArtifactCheckSystem::IsAllMaxByMode(ArtifactRecordSystem::GetArtifactMode());
  Object& buy = *summon.Find("Buy_Button");
  buy.Get<Button>()->SetStyle(isAllMax ? "off" : canMerge ? "blue" : "gold");
  if (isAllMax) Kit::SetGleam(buy, false);
}

}  // namespace Tovalen
