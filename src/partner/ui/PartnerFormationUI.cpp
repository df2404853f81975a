#include "partner/ui/PartnerFormationUI.h"

#include <numeric>

#include "common/items/GetItemInfo.h"
#include "common/open/Lock.h"
#include "common/ui/Alert.h"
#include "common/ui/HelpPopupUI.h"
#include "common/ui/TabRow.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/HelpSTO.h"
#include "data/tables/PartnerSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "partner/Partner.h"
#include "partner/PartnerFormation.h"
#include "partner/ui/PartnerView.h"

namespace Tovalen {

Screen<PartnerFormationUIManager> PartnerFormationUIMgr{"PartnerFormationUI"};

namespace {

using Info = PartnerFormationInfoSystem;
using Check = PartnerFormationCheckSystem;
using Record = PartnerFormationRecordSystem;

constexpr float PaleWhileAway = 0.65f;

Lock LockOf(std::string_view formationId) {
  return {.Class = Info::GetFormationInfo(formationId)->Unlock_Promotion_Level};
}

}  // namespace

void PartnerFormationUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &PartnerFormationUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add(this, [] { Alert::Help::Key(HelpKeyEnum::Help_Partner_Formation); });
  TabRow::In(ObjectOf(GetObjectEnum::Get_Formations))
      .Changed.Add({this, &PartnerFormationUIManager::OnChangeFormationTab});
  PartnerView::RaceTabs(ObjectOf(GetObjectEnum::Get_Races))
      .Changed.Add({this, &PartnerFormationUIManager::OnRefreshUI});
  places.Make(
      "PartnerFormationEquipSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Formation),
      [this](PartnerFormationEquipSlotUIEntity& slot) {
        using SlotButton = PartnerFormationEquipSlotUIEntity::ButtonEnum;
        slot.ButtonOf(SlotButton::Button_Select).Click.Add(&slot, [this, &slot] {
          chosenSlot = slot.SlotIndex;
          OnRefreshUI();
        });
        slot.ButtonOf(SlotButton::Button_Unequip).Click.Add(&slot, [this, &slot] {
          Record::SetPartner(formationId, slot.SlotIndex, "");
          OnRefreshUI();
        });
      },
      [this](PartnerFormationEquipSlotUIEntity& slot, int index) { OnSlotShow(slot, index); });
  partners.Make(
      "PartnerFormationInventorySlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Partner_List),
      [this](PartnerFormationInventorySlotUIEntity& slot) {
        Button& button = slot.ButtonOf(PartnerFormationInventorySlotUIEntity::ButtonEnum::Button_Select);
        button.Click.Add(&slot, [this, &slot] { OnClickInventorySelect(slot.PartnerKey); });
      },
      [this](PartnerFormationInventorySlotUIEntity& slot, const std::string& key) { OnPartnerShow(slot, key); });
}

void PartnerFormationUIManager::OnOpenUI() {
  const std::vector<std::string> ids = Info::GetFormationList();
  if (!LockOf(ids.front()).IsOpenOrTell()) return;
  std::vector<Tab> tabs;
  for (const std::string& id : ids) {
    tabs.push_back({.Key = id,
                    .Name = GetWord::Key("Lang_Partner_Formation_Tab_Slot_UI_Formation_N",
                                         {Info::GetFormationInfo(id)->Formation_Number}),
                    .Lock = LockOf(id)});
  }
  TabRow& formations = TabRow::In(ObjectOf(GetObjectEnum::Get_Formations));
  formations.Show(std::move(tabs));
  const auto home = std::ranges::find_if(
      ids, [](const std::string& id) { return LockOf(id).IsOpen() && !Check::IsFormationBusy(id); });
  if (home != ids.end() && Check::IsFormationBusy(formations.Chosen().Key)) formations.Choose(*home);
  PartnerView::RaceTabs(ObjectOf(GetObjectEnum::Get_Races)).Choose("Tab_Button_All");
  OnChangeFormationTab();
  ShowScreen({this, &PartnerFormationUIManager::OnCloseUI});
}

void PartnerFormationUIManager::OnChangeFormationTab() {
  formationId = TabRow::In(ObjectOf(GetObjectEnum::Get_Formations)).Chosen().Key;
  ChooseFreePlace();
  OnRefreshUI();
}

void PartnerFormationUIManager::OnRefreshUI() {
  std::vector<int> slots(Info::GetPartnerListInFormation(formationId).size());
  std::iota(slots.begin(), slots.end(), 0);
  places.Show(std::move(slots));

  const ElementalEnum race = PartnerView::ChosenRace(ObjectOf(GetObjectEnum::Get_Races));
  std::vector<std::string> owned = PartnerInfoSystem::GetShownPartnerKeys(true);
  std::erase_if(owned, [race](const std::string& key) {
    return !PartnerCheckSystem::IsGetPartner(key) ||
           (race != ElementalEnum::None && PartnerInfoSystem::GetPartnerRace(key) != race);
  });
  ObjectOf(GetObjectEnum::Get_Empty_Layer).SetActive(owned.empty());
  partners.Show(std::move(owned));
  const bool isBusy = Check::IsFormationBusy(formationId);
  ObjectOf(GetObjectEnum::Get_Partner_Exploration_Layer).SetActive(isBusy);
  for (const SlotContentEnum list :
       {SlotContentEnum::Slot_Content_Formation, SlotContentEnum::Slot_Content_Partner_List}) {
    UIRect::Of(SlotContentOf(list))->Alpha = isBusy ? PaleWhileAway : 1;
  }
  const double power = Info::GetFormationGroupCombatPower(formationId);
  ObjectOf(GetObjectEnum::Get_Power).SetActive(power > 0);
  TextOf(TextEnum::Set_Partner_Formation_Battle_Power).SetText(GetWord::ShortNumberBattlePower(power));
}

void PartnerFormationUIManager::OnSlotShow(PartnerFormationEquipSlotUIEntity& slot, int index) const {
  using Slot = PartnerFormationEquipSlotUIEntity;
  const std::string partner = Info::GetPartnerListInFormation(formationId)[static_cast<size_t>(index)];
  const bool isBusy = Check::IsFormationBusy(formationId);
  slot.SlotIndex = index;
  using enum Slot::GetObjectEnum;
  for (const auto part : {Get_Who, Get_Race, Get_Stars}) slot.ObjectOf(part).SetActive(!partner.empty());
  slot.TextOf(Slot::TextEnum::Set_Level).GetObject().SetActive(!partner.empty());
  slot.ObjectOf(Slot::GetObjectEnum::Get_None_Equip_Layer).SetActive(partner.empty());
  slot.ObjectOf(Slot::GetObjectEnum::Get_Selected_Layer).SetActive(index == chosenSlot && !isBusy);
  slot.ButtonOf(Slot::ButtonEnum::Button_Unequip).GetObject().SetActive(!partner.empty() && !isBusy);
  if (!partner.empty()) PartnerView::Fill(slot.GetObject(), partner);
}

void PartnerFormationUIManager::OnPartnerShow(PartnerFormationInventorySlotUIEntity& slot,
                                              const std::string& partnerKey) const {
  using Slot = PartnerFormationInventorySlotUIEntity;
  slot.PartnerKey = partnerKey;
  PartnerView::Fill(slot.GetObject(), partnerKey);
  slot.ButtonOf(Slot::ButtonEnum::Button_Select)
      .SetStyle("grade" + std::to_string(GetItemInfo::GetClassGrade(partnerKey)));
  const int formation = Info::GetEquippedFormationDisplayNumber(partnerKey);
  Text& badge = slot.TextOf(Slot::TextEnum::Set_Formation_N);
  badge.GetObject().SetActive(formation > 0);
  badge.SetText(std::to_string(formation));
}

// Nobody is taken from another party by a touch, and nobody loses a place that the player didn't choose.
void PartnerFormationUIManager::OnClickInventorySelect(const std::string& partnerKey) {
  if (Check::IsFormationBusy(formationId)) return Alert::FlowNotice::Key("Lang_Partner_Formation_UI_Alert_Busy");
  if (Check::IsPartnerInOtherFormation(partnerKey, formationId)) {
    return Alert::FlowNotice::Key("Lang_Partner_Formation_UI_Alert_Already_Equip");
  }
  if (chosenSlot == NoSlot) return Alert::FlowNotice::Key("Lang_Partner_Formation_UI_Alert_Select_Formation_Slot");
  const std::vector<std::string> slots = Info::GetPartnerListInFormation(formationId);
  if (const auto seat = std::ranges::find(slots, partnerKey); seat != slots.end()) {  // who is there already hops
    Object& place = places.Slots()[static_cast<size_t>(seat - slots.begin())]->GetObject();
    Tween::KillAll(place);
    place.LocalScale = {1, 1, 1};
    Tween::Punch(place, {0.12f, 0.12f, 0}, 0.3, 2, 0.5f);
    return;
  }
  if (!Record::SetPartner(formationId, chosenSlot, partnerKey)) return;
  ChooseFreePlace();
  OnRefreshUI();
}

Object* PartnerFormationUIManager::FindNextPress() const {
  if (chosenSlot == NoSlot || Check::IsFormationBusy(formationId)) return nullptr;
  const auto idle = std::ranges::find_if(partners.Rows(), [](const std::string& partner) {
    return Info::GetEquippedFormationDisplayNumber(partner) <= 0;
  });
  if (idle == partners.Rows().end()) return nullptr;
  return &partners.Slots()[static_cast<size_t>(idle - partners.Rows().begin())]
              ->ButtonOf(PartnerFormationInventorySlotUIEntity::ButtonEnum::Button_Select)
              .GetObject();
}

void PartnerFormationUIManager::ChooseFreePlace() {
  const std::vector<std::string> slots = Info::GetPartnerListInFormation(formationId);
  const auto free = std::ranges::find(slots, "");
  chosenSlot = free == slots.end() ? NoSlot : static_cast<int>(free - slots.begin());
}

}  // namespace Tovalen
