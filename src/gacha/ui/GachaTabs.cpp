#include "gacha/ui/GachaTabs.h"

#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "common/items/GetSprite.h"
#include "common/open/Lock.h"
#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/HelpPopupUI.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/ItemGachaSTO.h"
#include "data/tables/ItemSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "equipment/Equipment.h"
#include "equipment/ui/EquipEnchantUI.h"
#include "equipment/ui/EquipmentView.h"
#include "gacha/FreeDraws.h"
#include "gacha/Gacha.h"
#include "gacha/ui/GachaLevelRewardUI.h"
#include "gacha/ui/GachaUI.h"
#include "gacha/ui/GachaView.h"
#include "item/ui/Reveal.h"

namespace Tovalen {
namespace {

constexpr double RefreshSeconds = 0.5, ShakeEvery = 1.5, SecondsOfATurn = 3;
constexpr int GearSteps = 20;
constexpr Color Bright, Dim{0x80, 0x80, 0x80, 0xff};

constexpr std::pair<ItemTypeEnum, std::string_view> WornSlots[] = {{ItemTypeEnum::Weapon, "Slot_Weapon"},
                                                                   {ItemTypeEnum::Necklace, "Slot_Necklace"},
                                                                   {ItemTypeEnum::Ring, "Slot_Ring"},
                                                                   {ItemTypeEnum::Bracelet, "Slot_Bracelet"}};

std::string WornOrFirst(ItemTypeEnum kind) {
  const std::string worn = EquipmentInventoryRecordSystem::GetEquipEquipmentItemKey(kind);
  return worn.empty() ? EquipmentInfoSystem::GetEquipmentKeyByIndexNo(kind, 1) : worn;
}

// Of all that a draw may bring; of gear one of each kind, step by step.
std::vector<std::string> PicturesOf(std::string_view gachaKey) {
  std::vector<std::string> pictures;
  if (gachaKey == "Item_Gacha_Equipment") {
    for (int step = 1; step <= GearSteps; ++step) {
      for (const auto& [kind, slot] : WornSlots) {
        pictures.push_back(GetSprite::ItemIcon(EquipmentInfoSystem::GetEquipmentKeyByIndexNo(kind, step)));
      }
    }
    return pictures;
  }
  for (const auto& [key, item] : ItemSTO::GetInstance().ItemInfoDic) {
    if (item.Item_Type == ItemTypeEnum::ActiveSkill) pictures.push_back(GetSprite::ItemIcon(key));
  }
  return pictures;
}

// The chance of each grade, from the first on.
std::vector<double> ChancesAt(std::string_view gachaKey, int level) {
  for (const ItemGachaRateInfo& row : ItemGachaSTO::GetInstance().GachaRateList) {
    if (row.Gacha_Info_Key != gachaKey || row.Level != level) continue;
    double sum = 0;
    for (const int weight : row.Grade_Rates) sum += weight;
    std::vector<double> chances;
    for (const int weight : row.Grade_Rates) chances.push_back(weight / std::max(sum, 1.0));
    return chances;
  }
  return {};
}

}  // namespace

// --- One draw ---

void GachaSlotUIEntity::OnInit(const std::string& key) {
  gachaKey = key;
  const ItemGachaInfo& info = ItemGachaInfoSystem::GetGachaInfo(key);
  Object& scene = *GetObject().Find("Get_" + key);
  scene.SetActive(true);
  GachaView::TakeTurns(scene, PicturesOf(key), SecondsOfATurn);
  TextOf(TextEnum::Set_Gacha_Name).SetText(GetWord::Key("Lang_Gacha_UI_Title_" + key));
  TextOf(TextEnum::Set_Ad_Name).SetText("×" + std::to_string(info.Gacha_Ad_Get_Item_Amount));
  odds.Make("GradeChance", SlotContentOf(SlotContentEnum::Slot_Content_Odds), nullptr, [](UIBase& slot, double chance) {
    const size_t grade = static_cast<size_t>(slot.GetObject().SiblingIndex()) + 1;
    slot.GetObject().Find("Set_Grade")->Get<Image>()->SetBox("chance" + std::to_string(grade));
    const std::string text = ChanceText(chance);
    slot.GetObject().Find("Set_Chance")->Get<Text>()->SetText(text);
    UIRect::Of(slot.GetObject())->Rules.Grow = 2 + static_cast<float>(text.size());  // small chances have long numbers
  });
  ButtonOf(ButtonEnum::Button_Level_Reward).Click.Add(this, [this] { GachaLevelRewardUIMgr->OnOpenUI(gachaKey); });
  ButtonOf(ButtonEnum::Gacha_Guide_Button).Click.Add(this, [&info] {
    HelpPopupUIMgr->OnOpenUI(info.Help_Rate_Info_Key);
  });
  ButtonOf(ButtonEnum::Ad_Gacha_Button).Click.Add(this, [this] { GachaUIMgr->OnAdGacha(gachaKey); });
  ButtonExtension::OnAddDelayOnClickEvent(ButtonOf(ButtonEnum::Ad_Gacha_Button), 1);
  GachaView::OnDrawButton(*GetObject().Find("Slot_Type_1"),
                          {this, [this] { GachaUIMgr->OnGacha(gachaKey, GachaCountEnum::Type1); }});
  GachaView::OnDrawButton(*GetObject().Find("Slot_Type_2"),
                          {this, [this] { GachaUIMgr->OnGacha(gachaKey, GachaCountEnum::Type2); }});
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &GachaSlotUIEntity::OnRefreshUI});
}

void GachaSlotUIEntity::OnRefreshUI() {
  GachaView::FillLevel(gachaKey, ImageOf(ImageEnum::Set_Gauge), TextOf(TextEnum::Set_Gauge_Text));
  GachaView::FillDraw(*GetObject().Find("Slot_Type_1"), gachaKey, GachaCountEnum::Type1);
  GachaView::FillDraw(*GetObject().Find("Slot_Type_2"), gachaKey, GachaCountEnum::Type2);
  ObjectOf(GetObjectEnum::Get_Reward_Dot).SetActive(GachaLevelRewardSystem::IsLevelRewardRemainEvenOne(gachaKey));
  GachaView::FillAd(ItemGachaCheckSystem::Films(gachaKey), ButtonOf(ButtonEnum::Ad_Gacha_Button),
                    TextOf(TextEnum::Set_Ad_Left));
  ObjectOf(GetObjectEnum::Get_Ad_Gacha_New_Icon_Layer).SetActive(ItemGachaCheckSystem::IsAdGachaWorthADot(gachaKey));
  ShowLevel(ItemGachaRecordSystem::GetGachaSummonLevel(gachaKey));
}

void GachaSlotUIEntity::ShowLevel(int level) {
  if (std::exchange(shownLevel, level) == level) return;
  const std::string large = "\n<size=190%>" + std::to_string(level) + "</size>";
  TextOf(TextEnum::Set_Level).SetText(GetWord::Key("Lang_Default_UI_Level_N", {large}));
  odds.Show(ChancesAt(gachaKey, level));
}

// --- Gear ---

void GachaEquipmentSectionUI::OnInit() {
  AddUI<GachaSlotUIEntity>(ObjectOf(GetObjectEnum::Get_Gacha)).OnInit("Item_Gacha_Equipment");
  for (const auto& [kind, name] : WornSlots) {
    Button& button = *GetObject().Find(name)->Find("Item_Button")->Get<Button>();
    button.Click.Add(this, [kind = kind] { EquipEnchantUIMgr->OnOpenUI(WornOrFirst(kind)); });
  }
  ButtonOf(ButtonEnum::Button_Batch_Equip).Click.Add(this, [this] {
    EquipmentEquipSystem::OnBatchEquip();
    OnRefreshUI();
  });
  ButtonOf(ButtonEnum::Button_Batch_Merge).Click.Add({this, &GachaEquipmentSectionUI::OnBatchMergeButton});
  ButtonOf(ButtonEnum::Button_Equipment_Free).Click.Add({this, &GachaEquipmentSectionUI::OnFreeButton});
  ButtonOf(ButtonEnum::Button_Ad_Double).Click.Add(&GachaEquipmentSectionUI::OnAdDoubleButton);
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &GachaEquipmentSectionUI::OnRefreshUI});
  UpdateWhileShown(GetObject(), ShakeEvery, {this, &GachaEquipmentSectionUI::OnShakeIcon});
}

void GachaEquipmentSectionUI::OnRefreshUI() {
  ItemGachaEquipmentFreeSystem::OnCheckEquipmentFreeGachaCharge();
  FillWorn();
  FillFree();
}

void GachaEquipmentSectionUI::FillWorn() {
  bool isBetterOwned = false, isMergePossible = false;
  for (const auto& [kind, name] : WornSlots) {
    const std::string key = WornOrFirst(kind);
    const bool isBetterHere = EquipmentEquipSystem::IsBetterItemOwned(kind);
    Kit::Item item = EquipmentView::SlotOf(key);
    item.Badge = {};
    if (item.IsOwned) item.Amount = GetWord::Key("Lang_Default_UI_Lv_Dot", {EquipmentEnchant.GetLevel(key)});
    item.CanGrow = isBetterHere || Upgrade::Check(EquipmentEnchant, key) == UpgradeState::Possible;
    Kit::Fill(*GetObject().Find(name), item);
    isBetterOwned |= isBetterHere;
    isMergePossible |= EquipmentMergeSystem::IsPossibleMergeEvenOne(kind);
  }
  ButtonOf(ButtonEnum::Button_Batch_Equip).Interactable = isBetterOwned;
  ButtonOf(ButtonEnum::Button_Batch_Merge).Interactable = isMergePossible;
}

void GachaEquipmentSectionUI::FillFree() {
  const int64_t points = ItemGachaEquipmentFreeSystem::GetCurrentPoint();
  const double remain = ItemGachaEquipmentFreeSystem::GetRemainChargeSeconds();
  const double whole = ItemGachaSTO::GetInstance().GachaSetting.Equipment_Gacha_Free_Charge_Seconds;
  TextOf(TextEnum::Set_Equipment_Free_Point).SetText("×" + std::to_string(points));
  ButtonOf(ButtonEnum::Button_Equipment_Free).SetStyle(points > 0 ? "green" : "off");
  ObjectOf(GetObjectEnum::Get_Free_Dot).SetActive(points > 0);
  const bool isOn = Lock{.Switch = FeatureGateEnum::EquipmentFreeGacha}.IsOpen();  // else a press says why
  ImageOf(ImageEnum::Set_Free_Gacha_Gauge_Fill).Fill = isOn ? static_cast<float>(1 - remain / std::max(whole, 1.0)) : 0;
  TextOf(TextEnum::Set_Free_Time)
      .SetText(!isOn        ? LiveText()
               : remain > 0 ? GetWord::Key("Lang_Gacha_Equipment_Section_UI_Next",
                                           {GetDateTime::GetMinuteAndSecondsBySeconds(remain)})
                            : GetWord::Key("Lang_Default_UI_Max"));
  ImageOf(ImageEnum::Set_Ad_Double_Icon).Tint = GetDataRealTime.IsAdPass ? Bright : Dim;
}

void GachaEquipmentSectionUI::OnShakeIcon() {
  if (!ItemGachaEquipmentFreeSystem::IsPossibleGachaPlay()) return;
  Tween::Shake(ObjectOf(GetObjectEnum::Get_Gacha_Amin_Icon), 0.45, 6, 10, 90);
}

void GachaEquipmentSectionUI::OnBatchMergeButton() {
  const NeverOwned before;
  const ItemAmounts made = EquipmentMergeSystem::OnBatchAllEquipmentMerge();
  OnRefreshUI();
  Alert::ItemGet::Reveal(made, before, "Lang_Equipment_Inventory_UI_Batch_Merge_Complete");
}

void GachaEquipmentSectionUI::OnFreeButton() {
  if (!Lock{.Switch = FeatureGateEnum::EquipmentFreeGacha}.IsOpenOrTell()) return;
  if (!ItemGachaEquipmentFreeSystem::IsPossibleGachaPlay()) return Alert::FlowNotice::Key("Lang_Gacha_UI_Wait_Time");
  GachaUIMgr->OnFreeGacha();
}

void GachaEquipmentSectionUI::OnAdDoubleButton() {
  Alert::NoticePopup::Open(
      GetWord::Key("Lang_Item_Ad_Pass"),
      GetWord::Key(GetDataRealTime.IsAdPass ? "Lang_Gacha_Equipment_Section_UI_Alert_Double"
                                            : "Lang_Gacha_Equipment_Section_UI_Notice_You_Need_Ad_Remove"));
}

}  // namespace Tovalen
