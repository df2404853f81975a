#include "partner/ui/PartnerGearEnchantUI.h"

#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/PartnerSTO.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "partner/PartnerGear.h"
#include "partner/ui/PartnerGearEquipUI.h"
#include "partner/ui/PartnerInfoUI.h"
#include "progress/ui/UpgradeView.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {

Screen<PartnerGearEnchantUIManager> PartnerGearEnchantUIMgr{"PartnerGearEnchantUI"};

void PartnerGearEnchantUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &PartnerGearEnchantUIManager::OnCloseUI});
  Button& upgrade = ButtonOf(ButtonEnum::Button_Upgrade);
  upgrade.Click.Add({this, &PartnerGearEnchantUIManager::OnUpgradeButton});
  ButtonExtension::OnAddButtonRepeat(upgrade);
  ButtonOf(ButtonEnum::Button_Change).Click.Add(this, [this] {
    const PartnerGearInventoryData& gear = *PartnerGearRecordSystem::GetGear(currentPieceKey);
    PartnerGearEquipUIMgr->OnOpenUI(gear.EquippedPartnerKey, gear.PartnerGearItemType);
  });
  const auto fill = [](UIBase& slot, const Kit::Stat& stat) { Kit::Fill(slot.GetObject(), stat); };
  mainStats.Make("StatRow", SlotContentOf(SlotContentEnum::Slot_Content_Equip), {}, fill);
  bonusStats.Make("StatRow", SlotContentOf(SlotContentEnum::Slot_Content_Level), {}, fill);
  UpdateWhileShown(GetObject(), 0.5, {this, [this] { OnShow(currentPieceKey); }});
}

void PartnerGearEnchantUIManager::OnOpenUI(const std::string& pieceKey) {
  OnShow(pieceKey);
  ShowPopup({this, &PartnerGearEnchantUIManager::OnCloseUI});
}

void PartnerGearEnchantUIManager::OnShow(const std::string& pieceKey) {
  const PartnerGearInventoryData& gear = *PartnerGearRecordSystem::GetGear(pieceKey);
  currentPieceKey = pieceKey;
  Kit::Fill(*GetObject().Find("Slot_Item"), Kit::ItemOf(gear.ItemKey));
  Alert::ItemInfo::WhenPressed(*GetObject().Find("Slot_Item"), gear.ItemKey);
  TextOf(TextEnum::Set_Item_Name).SetText(GetWord::ItemName(gear.ItemKey));
  const int level = gear.GearEnchantLevel;
  TextOf(TextEnum::Set_Item_Level)
      .SetText(GetWord::Key("Lang_Partner_UI_Level_N_N", {level, PartnerGearLevels.GetMaxLevel(pieceKey)}));
  OnRefreshStats();
  const std::string goods = ItemPackSystem::GetFirstItemKey(
      PartnerGearInfoSystem::GetPartnerGearInfoRow(gear.ItemKey)->Upgrade_Need_Base_Pack_Key);
  ImageOf(ImageEnum::Set_Goods_Icon).SetPicture(GetSprite::ItemIcon(goods));
  ShowItemAmount(TextOf(TextEnum::Set_Goods_Amount), goods);
  UpgradeView::FillCost(TextOf(TextEnum::Set_Upgrade_Need_Amount), ButtonOf(ButtonEnum::Button_Upgrade),
                        PartnerGearLevels, pieceKey);
  ObjectOf(GetObjectEnum::Get_Change_Dot)
      .SetActive(
          !PartnerGearCheckSystem::GetRecommendedPartnerGearInstance(gear.EquippedPartnerKey, gear.PartnerGearItemType)
               .empty());
}

Object* PartnerGearEnchantUIManager::FindNextPress() const {
  const bool canRise = Upgrade::Check(PartnerGearLevels, currentPieceKey) == UpgradeState::Possible;
  return &ButtonOf(canRise ? ButtonEnum::Button_Upgrade : ButtonEnum::Button_Close).GetObject();
}

void PartnerGearEnchantUIManager::OnRefreshStats() {
  const PartnerGearInventoryData& gear = *PartnerGearRecordSystem::GetGear(currentPieceKey);
  const PartnerGearInfoRowData& row = *PartnerGearInfoSystem::GetPartnerGearInfoRow(gear.ItemKey);
  const int level = gear.GearEnchantLevel;
  const auto value = [](const StatInfoData& stat, int at) {
    return GetWord::UnitValue(
        stat.Stat_Type, CalculationEquipmentEnchantSystem::GetEquipStatValue(at, stat.Start_Value, stat.Upgrade_Per));
  };
  std::vector<Kit::Stat> rows;
  for (const StatInfoData& stat : StatInfoSystem::GetStatInfoList(row.Equip_Stat_Key)) {
    rows.push_back(
        {.Name = GetWord::StatName(stat.Stat_Type),
         .Before = value(stat, level),
         .After = level < row.Max_Level ? LiveText(value(stat, level + 1)) : GetWord::Key("Lang_Default_UI_Max")});
  }
  mainStats.Show(std::move(rows));

  // What waits at some levels is grey until then.
  std::vector<Kit::Stat> bonuses;
  const std::tuple<int, const StatKey&> steps[] = {{10, row.Level_10_Stat_Key},
                                                   {20, row.Level_20_Stat_Key},
                                                   {30, row.Level_30_Stat_Key},
                                                   {row.Max_Level, row.Master_Stat_Key}};
  for (const auto& [needed, key] : steps) {
    const StatInfoData* stat = StatInfoSystem::GetStatInfoFirst(key);
    if (!stat) continue;
    const std::string colour = level >= needed ? "#9df56e" : "#7d8cdc";
    const LiveText name = LiveText::Of([type = stat->Stat_Type, at = needed, colour] {
      return "<color=" + colour + ">Lv." + std::to_string(at) + "  " + std::string(GetWord::StatName(type)) +
             "</color>";
    });
    bonuses.push_back({.Name = name, .Before = "<color=" + colour + ">+" + value(*stat, 0) + "</color>"});
  }
  bonusStats.Show(std::move(bonuses));
}

void PartnerGearEnchantUIManager::OnUpgradeButton() {
  if (!Upgrade::Run(PartnerGearLevels, currentPieceKey)) return;
  PlaySound("Sound_Effect_Stat_Up_Button");
  ObjectOf(GetObjectEnum::Get_Enchant_Particle).Get<Burst>()->Play();
  OnShow(currentPieceKey);
  PartnerInfoUIMgr->OnRefreshUI();
}

}  // namespace Tovalen
