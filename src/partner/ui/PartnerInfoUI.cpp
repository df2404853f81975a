#include "partner/ui/PartnerInfoUI.h"

#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/sound/SoundManager.h"
#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/StatRows.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/records/BattleRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/PartnerSTO.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInfoSystem.h"
#include "partner/Partner.h"
#include "partner/PartnerFormation.h"
#include "partner/PartnerGear.h"
#include "partner/PartnerStars.h"
#include "partner/ui/PartnerGearEnchantUI.h"
#include "partner/ui/PartnerGearEquipUI.h"
#include "partner/ui/PartnerStarUI.h"
#include "partner/ui/PartnerUI.h"
#include "partner/ui/PartnerView.h"
#include "progress/ui/UpgradeView.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {

Screen<PartnerInfoUIManager> PartnerInfoUIMgr{"PartnerInfoUI"};

namespace {

struct GearSlot {
  ItemTypeEnum Type;
  const char* Name;
  const char* EmptyPicture;
};
constexpr GearSlot GearSlots[] = {{ItemTypeEnum::PartnerWeapon, "Slot_Weapon", "Icon_Weapon"},
                                  {ItemTypeEnum::PartnerArmor, "Slot_Armor", "Icon_Armor"},
                                  {ItemTypeEnum::PartnerHelmet, "Slot_Helmet", "Icon_Helmet"},
                                  {ItemTypeEnum::PartnerBoots, "Slot_Boots", "Icon_Boots"}};

Kit::Stat Row(StatEnum stat, double now, double next) {
  return {.Name = GetWord::StatName(stat),
          .Before = GetWord::UnitValue(stat, now),
          .After = next > now ? GetWord::UnitValue(stat, next) : LiveText()};
}

bool IsLevelAtMaximum(std::string_view partnerKey) {
  return Upgrade::Check(PartnerLevels, partnerKey) == UpgradeState::AtMaximum;
}

// What the rows of a key give at this level, and at the next.
std::vector<Kit::Stat> LevelStats(std::string_view statKey, int level, bool isLast) {
  std::vector<Kit::Stat> rows;
  for (const StatInfoData& stat : StatInfoSystem::GetStatInfoList(statKey)) {
    rows.push_back(Row(stat.Stat_Type, CalculationPartnerStatSystem::GetDefaultStatValue(stat, level),
                       CalculationPartnerStatSystem::GetDefaultStatValue(stat, level + 1)));
    if (isLast) rows.back().After = GetWord::Key("Lang_Default_UI_Max");
  }
  return rows;
}

}  // namespace

void PartnerInfoUIManager::OnGameStart() {
  SoundManager::GetInstance().PartnerVoicePlaySys->GetVoiceKeys = &PartnerInfoSystem::GetPartnerVoiceSoundKeyList;
}

void PartnerInfoUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_W_Partner_Close).Click.Add({this, &PartnerInfoUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_W_Partner_Prev).Click.Add(this, [this] { OnShow(Neighbour(-1)); });
  ButtonOf(ButtonEnum::Button_W_Partner_Next).Click.Add(this, [this] { OnShow(Neighbour(1)); });
  Button& level = ButtonOf(ButtonEnum::Button_W_Partner_Level_Upgrade);
  level.Click.Add({this, &PartnerInfoUIManager::OnLevelButton});
  ButtonExtension::OnAddButtonRepeat(level);
  ButtonOf(ButtonEnum::Button_W_Partner_Star_Upgrade).Click.Add({this, &PartnerInfoUIManager::OnStarButton});
  ButtonOf(ButtonEnum::Button_W_Partner_Gear_Recommend_Equip)
      .Click.Add({this, &PartnerInfoUIManager::OnRecommendButton});
  ButtonOf(ButtonEnum::Button_Equip).Click.Add({this, &PartnerInfoUIManager::OnEquipButton});
  ButtonOf(ButtonEnum::Button_Gacha).Click.Add(this, [this] {
    OnCloseUI();
    PartnerUIMgr->OnGachaButton();
  });
  for (const GearSlot& slot : GearSlots) {
    GetObject().Find(slot.Name)->Find("Item_Button")->Get<Button>()->Click.Add(this, [this, type = slot.Type] {
      OnGearButton(type);
    });
  }
  const auto fill = [](UIBase& slot, const Kit::Stat& stat) { Kit::Fill(slot.GetObject(), stat); };
  placedStats.Make("StatRow", SlotContentOf(SlotContentEnum::Slot_Content_Stat_Equip_List), {}, fill);
  ownedStats.Make("StatRow", SlotContentOf(SlotContentEnum::Slot_Content_Stat_Endow_List), {}, fill);
  starStats.Make("StatRow", SlotContentOf(SlotContentEnum::Slot_Content_Stat_Star_Upgrade_List), {}, fill);
  const std::string goods = PartnerSTO::GetInstance().PartnerSettingInfoData.Partner_Level_Up_Item_Key;
  ImageOf(ImageEnum::Set_First_Goods_Item_Icon).SetPicture(GetSprite::ItemIcon(goods));
  ShowItemAmount(TextOf(TextEnum::Set_First_Goods_Item_Amount), goods);
  UpdateWhileShown(GetObject(), 0.5, {this, [this] {  // the fight goes on, and its goods come in
                                        OnRefreshGrowth();
                                        OnRefreshGear();
                                      }});
}

void PartnerInfoUIManager::OnOpenUI(const std::string& key) {
  OnShow(key);
  ShowPopup({this, &PartnerInfoUIManager::OnCloseUI});
}

void PartnerInfoUIManager::OnShow(const std::string& key) {
  partnerKey = key;
  PartnerContainerRecordSystem::OnSetSelectedPartnerKey(key);
  SoundManager::GetInstance().PartnerVoicePlaySys->OnPlayPartnerVoice(key);
  OnRefreshUI();
}

// As they stand in the list of partners; blank at its ends.
std::string PartnerInfoUIManager::Neighbour(int step) const {
  const std::vector<std::string> listed = PartnerUIMgr->ShownPartners();
  const auto found = std::ranges::find(listed, partnerKey);
  const auto index = static_cast<size_t>(found - listed.begin() + step);
  return found != listed.end() && index < listed.size() ? listed[index] : "";
}

void PartnerInfoUIManager::OnRefreshUI() {
  ButtonOf(ButtonEnum::Button_W_Partner_Prev).Interactable = !Neighbour(-1).empty();
  ButtonOf(ButtonEnum::Button_W_Partner_Next).Interactable = !Neighbour(1).empty();
  const bool isOwned = PartnerCheckSystem::IsGetPartner(partnerKey);
  Object& portrait = ObjectOf(GetObjectEnum::Get_Portrait);
  PartnerView::Fill(portrait, partnerKey);
  portrait.Find("Set_Icon")->Get<Image>()->Dark = !isOwned;
  TextOf(TextEnum::Set_Name).SetText(GetWord::ItemName(partnerKey));
  TextOf(TextEnum::Set_Grade).SetText(ItemInfoSystem::GetClassGradeNameByLanguage(partnerKey));
  TextOf(TextEnum::Set_Power)
      .SetText(GetWord::ShortNumberBattlePower(PartnerFormationInfoSystem::GetPartnerCombatPower(partnerKey)));
  ObjectOf(GetObjectEnum::Get_Power).SetActive(isOwned);
  OnRefreshStats();
  OnRefreshGrowth();
  OnRefreshGear();
  const bool isPlaced = PartnerCheckSystem::IsEquipPartner(partnerKey);
  TextOf(TextEnum::Set_Equip)
      .SetText(GetWord::Key(isPlaced ? "Lang_Partner_UI_Button_Un_Equip" : "Lang_Partner_UI_Button_Equip"));
  ButtonOf(ButtonEnum::Button_Equip).SetStyle(isPlaced ? "grey" : "green");
  ButtonOf(ButtonEnum::Button_Equip).Interactable = isOwned;
  ButtonOf(ButtonEnum::Button_Equip).GetObject().SetActive(isOwned);
  ButtonOf(ButtonEnum::Button_Gacha).GetObject().SetActive(!isOwned);
  if (PartnerUIMgr.IsOpen()) PartnerUIMgr->OnRefreshAllUI();
}

Object* PartnerInfoUIManager::FindNextPress() const {
  if (!PartnerCheckSystem::IsEquipPartner(partnerKey)) return nullptr;
  if (partnerKey == PartnerPlaceSystem::GetWhoShouldRest()) return &ButtonOf(ButtonEnum::Button_Equip).GetObject();
  if (PartnerGearCheckSystem::IsPossiblePartnerGearRecommendEquip(partnerKey)) {
    return &ButtonOf(ButtonEnum::Button_W_Partner_Gear_Recommend_Equip).GetObject();
  }
  const auto slot = std::ranges::find_if(GearSlots, [this](const GearSlot& gear) {
    return PartnerGearCheckSystem::IsPartnerGearSlotNewIconPossible(partnerKey, gear.Type);
  });
  return slot == std::end(GearSlots) ? nullptr : GetObject().Find(slot->Name)->Find("Item_Button");
}

// Of a partner who isn't there yet, it shows how he will begin.
void PartnerInfoUIManager::OnRefreshStats() {
  const PartnerInfo& info = *PartnerInfoSystem::GetPartnerInfo(partnerKey);
  const int level = std::max(PartnerLevels.GetLevel(partnerKey), 1);
  placedStats.Show(LevelStats(info.Equip_Stat_Key, level, IsLevelAtMaximum(partnerKey)));
  ownedStats.Show(LevelStats(info.Endowment_Stat_Key, level, IsLevelAtMaximum(partnerKey)));
  using Stars = PartnerTranscendenceInfoSystem;
  const int star = std::max(Stars::GetDisplayStar(partnerKey), info.Start_Star_Tier);
  StatData now, next;
  Stars::AddStarStats(now, partnerKey, star);
  Stars::AddStarStats(next, partnerKey, std::min(star + 1, Stars::GetHighestStar()));
  starStats.Show(Kit::StatRows(now, next));
}

void PartnerInfoUIManager::OnRefreshGrowth() {
  const int level = PartnerLevels.GetLevel(partnerKey);
  const PartnerInfo& info = *PartnerInfoSystem::GetPartnerInfo(partnerKey);
  const int tier = std::max(PartnerRecordSystem::GetPartnerTierLevel(partnerKey), info.Start_Star_Tier);
  TextOf(TextEnum::Set_Level)
      .SetText(PartnerCheckSystem::IsGetPartner(partnerKey)
                   ? GetWord::Key("Lang_Partner_UI_Level_N_N",
                                  {level, PartnerTranscendenceInfoSystem::GetEffectiveMaxLevel(partnerKey, tier)})
                   : GetWord::ItemName(info.Piece_Item_Key));
  UpgradeView::FillCost(TextOf(TextEnum::Set_Level_Cost), ButtonOf(ButtonEnum::Button_W_Partner_Level_Upgrade),
                        PartnerLevels, partnerKey);
  ShowWayPastLevelMaximum();

  PartnerView::FillPieces(GetObject(), partnerKey);
  const bool isTranscending = PartnerTranscendenceCheckSystem::IsTranscendenceTarget(partnerKey);
  TextOf(TextEnum::Set_Star_Button)
      .SetText(GetWord::Key(isTranscending ? "Lang_Partner_UI_Button_Partner_Transcendence"
                                           : "Lang_Partner_UI_Button_Star_Upgrade"));
  Button& star = ButtonOf(ButtonEnum::Button_W_Partner_Star_Upgrade);
  star.Interactable = PartnerCheckSystem::IsGetPartner(partnerKey) && !IsStarAtMaximum();
  const bool isPossible = PartnerStarSystem::IsNextPossible(partnerKey);
  star.SetStyle(isPossible ? "gold" : isTranscending ? "blue" : "off");  // it tells why, or what is needed
}

bool PartnerInfoUIManager::IsStarAtMaximum() const {
  return PartnerTranscendenceCheckSystem::IsTranscendenceTarget(partnerKey) &&
         PartnerTranscendenceCheckSystem::IsTranscendenceOpenMax(partnerKey);
}

// More stars allow higher levels: the button says so, as long as there are more.
void PartnerInfoUIManager::ShowWayPastLevelMaximum() {
  const bool canRiseByStars = IsLevelAtMaximum(partnerKey) && !IsStarAtMaximum();
  Button& level = ButtonOf(ButtonEnum::Button_W_Partner_Level_Upgrade);
  level.SetStyle(canRiseByStars ? "off" : PartnerStarSystem::IsNextPossible(partnerKey) ? "blue" : "gold");
  if (!canRiseByStars) return;
  level.Interactable = true;
  TextOf(TextEnum::Set_Level_Cost).SetText(GetWord::Key("Lang_Partner_UI_Button_W_Partner_Max_Level"));
}

void PartnerInfoUIManager::OnRefreshGear() {
  const bool isOwned = PartnerCheckSystem::IsGetPartner(partnerKey);
  for (const GearSlot& slot : GearSlots) {
    Object& object = *GetObject().Find(slot.Name);
    const PartnerGearInventoryData* gear =
        PartnerGearRecordSystem::GetGear(PartnerGearRecordSystem::GetEquippedGear(partnerKey, slot.Type));
    Kit::Item item{.Picture = slot.EmptyPicture, .IsOwned = false};
    if (gear) {
      item = Kit::ItemOf(gear->ItemKey);
      item.Amount = std::string(GetWord::Key("Lang_Default_UI_Level_N", {int(gear->GearEnchantLevel)}));
    }
    const bool isDue = isOwned && PartnerGearCheckSystem::IsPartnerGearSlotNewIconPossible(partnerKey, slot.Type);
    item.CanGrow = isDue && gear;
    item.CanClaim = isDue && !gear;  // there is a free one to wear
    Kit::Fill(object, item);
  }
  Button& recommend = ButtonOf(ButtonEnum::Button_W_Partner_Gear_Recommend_Equip);
  recommend.Interactable = isOwned;
  recommend.SetStyle(PartnerGearCheckSystem::IsPossiblePartnerGearRecommendEquip(partnerKey) ? "blue" : "off");
}

void PartnerInfoUIManager::OnLevelButton() {
  if (!Upgrade::Run(PartnerLevels, partnerKey)) return;
  PlaySound("Sound_Effect_Stat_Up_Button");
  OnRefreshUI();
}

void PartnerInfoUIManager::OnStarButton() {
  if (PartnerTranscendenceCheckSystem::IsTranscendenceTarget(partnerKey)) {
    return PartnerStarUIMgr->OnOpenTranscendence(partnerKey);
  }
  if (!PartnerStarSystem::TryStarTierUpgrade(partnerKey)) return;
  OnRefreshUI();
  PartnerStarUIMgr->OnOpenSuccess(partnerKey);
}

void PartnerInfoUIManager::OnRecommendButton() {
  if (!PartnerGearRecordSystem::OnRecommendEquip(partnerKey)) {
    return Alert::FlowNotice::Key("Lang_Equipment_Inventory_UI_Alert_Nothing_Better");
  }
  OnRefreshUI();
}

void PartnerInfoUIManager::OnEquipButton() {
  ScreenInput::Get().TakeDoubleTap();
  if (PartnerCheckSystem::IsEquipPartner(partnerKey)) {
    PartnerPlaceSystem::OnTakeAway(partnerKey);
  } else if (!PartnerPlaceSystem::OnPlace(partnerKey)) {
    return Alert::FlowNotice::Key("Lang_Partner_UI_Equip_Max");
  }
  OnRefreshUI();
}

void PartnerInfoUIManager::OnGearButton(ItemTypeEnum slot) {
  if (!PartnerCheckSystem::IsGetPartner(partnerKey)) {
    return Alert::FlowNotice::Key("Lang_Equipment_Inventory_UI_Not_Owned");
  }
  const std::string worn = PartnerGearRecordSystem::GetEquippedGear(partnerKey, slot);
  worn.empty() ? PartnerGearEquipUIMgr->OnOpenUI(partnerKey, slot) : PartnerGearEnchantUIMgr->OnOpenUI(worn);
}

}  // namespace Tovalen
