#include "partner/ui/PartnerUI.h"

#include <numeric>

#include "common/items/GetItemInfo.h"
#include "common/items/GetSprite.h"
#include "common/open/CheckOpen.h"
#include "common/open/Lock.h"
#include "common/ui/Alert.h"
#include "common/ui/HelpPopupUI.h"
#include "common/ui/TabRow.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/tables/HelpSTO.h"
#include "engine/ui/Widgets.h"
#include "partner/Partner.h"
#include "partner/PartnerFormation.h"
#include "partner/PartnerGear.h"
#include "partner/PartnerRaceBuff.h"
#include "partner/PartnerStars.h"
#include "partner/ui/PartnerEnhanceUI.h"
#include "partner/ui/PartnerForgeUI.h"
#include "partner/ui/PartnerFormationUI.h"
#include "partner/ui/PartnerInfoUI.h"
#include "partner/ui/PartnerRaceBuffUI.h"
#include "partner/ui/PartnerView.h"
#include "save/ClientSave.h"

namespace Tovalen {

Screen<PartnerUIManager> PartnerUIMgr{"PartnerUI"};

namespace {

// "⚔ +10%  🪙 +5%"
std::string BonusesOf(const std::vector<std::string>& statKeys) {
  std::map<StatEnum, double> sums;
  for (const std::string& key : statKeys) {
    const StatInfoData* stat = StatInfoSystem::GetStatInfoFirst(key);
    if (stat) sums[stat->Stat_Type] += stat->Start_Value;
  }
  std::string text;
  for (const auto& [stat, value] : sums) {
    text += (text.empty() ? "<picture=" : "  <picture=") + GetSprite::StatIcon(stat) + "> <color=#9df56e>+" +
            GetWord::UnitValue(stat, value) + "</color>";
  }
  return text;
}

}  // namespace

void PartnerEquipSlotUIEntity::OnUpdateUI(int place) {
  Place = place;
  const std::vector<std::string> placed = PartnerInventoryRecordSystem::GetEquipPartnerKeyList();
  const bool isUsed = place <= static_cast<int>(placed.size());
  const bool isLocked = !isUsed && PartnerCheckSystem::IsPartnerEquipSlotLock(place);
  ItemPartnerKey = isUsed ? placed[static_cast<size_t>(place) - 1] : "";
  ObjectOf(GetObjectEnum::Get_Who).SetActive(isUsed);
  ObjectOf(GetObjectEnum::Get_Race).SetActive(isUsed);
  ObjectOf(GetObjectEnum::Get_Lock_Layer).SetActive(isLocked);
  TextOf(TextEnum::Set_Sign).GetObject().SetActive(!isUsed && !isLocked);
  ObjectOf(GetObjectEnum::Get_Grow).SetActive(isUsed && PartnerGearCheckSystem::IsGearToRaise(ItemPartnerKey));
  if (isUsed) return PartnerView::Fill(GetObject(), ItemPartnerKey);
  ObjectOf(GetObjectEnum::Get_Stars).SetActive(false);
  TextOf(TextEnum::Set_Level).SetText(isLocked ? PartnerInfoSystem::LockOfPlace(place).Sign() : LiveText());
}

void PartnerSlotUIEntity::OnUpdateUI(const std::string& partnerKey) {
  ItemPartnerKey = partnerKey;
  PartnerView::Fill(GetObject(), partnerKey);
  PartnerView::FillPieces(GetObject(), partnerKey);
  const bool isOwned = PartnerCheckSystem::IsGetPartner(partnerKey);
  const std::string plate = "grade" + std::to_string(GetItemInfo::GetClassGrade(partnerKey));
  ButtonOf(ButtonEnum::Button_Select).SetStyle(isOwned ? plate : "slot-away");
  TextOf(TextEnum::Set_Level).GetObject().SetActive(isOwned);
  ObjectOf(GetObjectEnum::Get_Foot).SetActive(isOwned);
  if (!isOwned) ObjectOf(GetObjectEnum::Get_Stars).SetActive(false);
  ObjectOf(GetObjectEnum::Get_Equip).SetActive(PartnerCheckSystem::IsEquipPartner(partnerKey));
  Object& nextStar = ObjectOf(GetObjectEnum::Get_New_Icon_Tier);
  nextStar.Get<Image>()->SetPicture(Kit::StarPicture(PartnerTranscendenceInfoSystem::GetDisplayStar(partnerKey) + 1));
  nextStar.SetActive(PartnerStarSystem::IsNextPossible(partnerKey));
  ObjectOf(GetObjectEnum::Get_New_Icon_Level_Upgrade_Layer)
      .SetActive(PartnerCheckSystem::IsPossiblePartnerLevelUpgrade(partnerKey));
}

void PartnerUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &PartnerUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add(this, [] { Alert::Help::Key(HelpKeyEnum::Help_Friends); });
  ButtonOf(ButtonEnum::Button_Race_Buff).Click.Add(this, [] { PartnerRaceBuffUIMgr->OnOpenUI(); });
  ButtonOf(ButtonEnum::Button_Formation).Click.Add(this, [] { PartnerFormationUIMgr->OnOpenUI(); });
  ButtonOf(ButtonEnum::Button_Enhance).Click.Add(this, [] { PartnerEnhanceUIMgr->OnOpenUI(); });
  ButtonOf(ButtonEnum::Button_Forge).Click.Add(this, [] { PartnerForgeUIMgr->OnOpenUI(); });
  ButtonOf(ButtonEnum::Button_Gacha).Click.Add({this, &PartnerUIManager::OnGachaButton});
  ButtonOf(ButtonEnum::Button_Batch_Upgrade_Star_Tier).Click.Add({this, &PartnerUIManager::OnBatchStarButton});
  ButtonOf(ButtonEnum::Button_Sort).Click.Add(this, [this] {
    isSortDesc = !isSortDesc;
    TextOf(TextEnum::Set_Sort).SetText(isSortDesc ? "▼" : "▲");
    OnRefreshList();
  });
  ButtonOf(ButtonEnum::Button_Show_My_Partner).Click.Add(this, [this] {
    isShowMyPartner = !isShowMyPartner;
    OnRefreshList();
  });
  PartnerView::RaceTabs(ObjectOf(GetObjectEnum::Get_Races)).Changed.Add({this, &PartnerUIManager::OnRefreshList});

  places.Make(
      "PartnerEquipSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Equip_Slot),
      [](PartnerEquipSlotUIEntity& slot) {
        slot.ButtonOf(PartnerEquipSlotUIEntity::ButtonEnum::Button_Select).Click.Add(&slot, [&slot] {
          if (!slot.ItemPartnerKey.empty()) return PartnerInfoUIMgr->OnOpenUI(slot.ItemPartnerKey);
          if (PartnerInfoSystem::LockOfPlace(slot.Place).IsOpenOrTell()) PartnerUIMgr->OnFreePlace();
        });
      },
      [](PartnerEquipSlotUIEntity& slot, int number) { slot.OnUpdateUI(number); });
  partners.Make(
      "PartnerSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Partner),
      [](PartnerSlotUIEntity& slot) {
        Button& button = slot.ButtonOf(PartnerSlotUIEntity::ButtonEnum::Button_Select);
        button.Click.Add(&slot, [&slot] { PartnerInfoUIMgr->OnOpenUI(slot.ItemPartnerKey); });
      },
      [](PartnerSlotUIEntity& slot, const std::string& key) { slot.OnUpdateUI(key); });
  UpdateWhileShown(GetObject(), 1, {this, &PartnerUIManager::OnRefreshAllUI});
}

void PartnerUIManager::OnOpenUI() {
  if (!Lock{.OpenKey = "Global_Partner"}.IsOpenOrTell()) return;
  PartnerView::RaceTabs(ObjectOf(GetObjectEnum::Get_Races)).Choose("Tab_Button_All");
  ShowScreen({this, &PartnerUIManager::OnCloseUI});
}

void PartnerUIManager::OnCloseUI() {
  if (IsOpenUI()) {
    PartnerContainerRecordSystem::OnClearShowPartnerList();
    PartnerContainerRecordSystem::OnSendStarMilestoneLogs();
    SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  }
  HideScreen({this, &PartnerUIManager::OnCloseUI});
}

void PartnerUIManager::OnRefreshAllUI() {
  std::vector<int> slots(PartnerPlaceSystem::Places);
  std::iota(slots.begin(), slots.end(), 1);
  places.Show(std::move(slots));
  double power = 0;
  for (const std::string& key : PartnerInventoryRecordSystem::GetEquipPartnerKeyList()) {
    power += PartnerFormationInfoSystem::GetPartnerCombatPower(key);
  }
  TextOf(TextEnum::Set_Power).SetText(GetWord::ShortNumberBattlePower(power));
  const std::vector<std::string> buffs = PartnerRaceBuffInfoSystem::GetActiveRaceBuffStatKeyList();
  TextOf(TextEnum::Set_Race_Buff)
      .SetText(buffs.empty() ? GetWord::Key("Lang_Partner_UI_Race_Buff") : LiveText(BonusesOf(buffs)));
  ButtonOf(ButtonEnum::Button_Forge).GetObject().SetActive(CheckOpen::IsContentOpen("Content_Mystic_Workshop"));
  ButtonOf(ButtonEnum::Button_Batch_Upgrade_Star_Tier)
      .SetStyle(PartnerCheckSystem::IsAnyPartnerPossibleTierUpgrade() ? "gold" : "off");  // it tells why
  OnRefreshList();
}

// The strongest first, or the other way round; those who aren't there yet come last.
std::vector<std::string> PartnerUIManager::ShownPartners() const {
  const ElementalEnum race = PartnerView::ChosenRace(ObjectOf(GetObjectEnum::Get_Races));
  std::vector<std::string> keys = PartnerInfoSystem::GetShownPartnerKeys(!isSortDesc);
  std::erase_if(keys, [race](const std::string& key) {
    return race != ElementalEnum::None && PartnerInfoSystem::GetPartnerRace(key) != race;
  });
  std::ranges::stable_partition(keys, &PartnerCheckSystem::IsGetPartner);
  return keys;
}

void PartnerUIManager::OnRefreshList() {
  std::vector<std::string> keys = ShownPartners();
  const bool isAnybodyThere =
      std::ranges::any_of(PartnerInfoSystem::GetShownPartnerKeys(false), &PartnerCheckSystem::IsGetPartner);
  ButtonOf(ButtonEnum::Button_Gacha).SetStyle(isAnybodyThere ? "blue" : "gold");
  if (isShowMyPartner) std::erase_if(keys, std::not_fn(&PartnerCheckSystem::IsGetPartner));
  ButtonOf(ButtonEnum::Button_Show_My_Partner).SetStyle(isShowMyPartner ? "gold" : "blue");
  ObjectOf(GetObjectEnum::Get_Empty_Layer).SetActive(keys.empty());
  partners.Show(std::move(keys));
}

Object* PartnerUIManager::FindNextPress() const {
  const std::string resting = PartnerPlaceSystem::GetWhoShouldRest();
  if (resting.empty() && !PartnerCheckSystem::IsAnyPartnerIdle()) return nullptr;
  const auto place = std::ranges::find(places.Slots(), resting, &PartnerEquipSlotUIEntity::ItemPartnerKey);
  return place == places.Slots().end()
             ? nullptr
             : &(*place)->ButtonOf(PartnerEquipSlotUIEntity::ButtonEnum::Button_Select).GetObject();
}

void PartnerUIManager::OnFreePlace() {
  const std::string strongest = PartnerPlaceSystem::GetStrongestAtHome();
  if (strongest.empty()) return Alert::FlowNotice::Key("Lang_Partner_UI_Alert_Nobody_At_Home");
  PartnerPlaceSystem::OnPlace(strongest);
  OnRefreshAllUI();
}

void PartnerUIManager::OnGachaButton() {
  OnCloseUI();
  UIManager::GetInstance().Open("GachaInventoryUI", "Tab_Button_Partner");
}

void PartnerUIManager::OnBatchStarButton() {
  const int stars = PartnerStarSystem::OnStarAllTierUpgrade();
  Alert::FlowNotice::Key(stars > 0 ? "Lang_Partner_UI_Alert_Tier_All_Up_Success"
                                   : "Lang_Partner_UI_Alert_Tier_All_Up_Empty");
  OnRefreshAllUI();
}

}  // namespace Tovalen
