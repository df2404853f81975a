#include "buff/ui/BlessingVipUI.h"

#include "buff/Blessing.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/tables/BlessingBuffSTO.h"
#include "engine/ui/Widgets.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {

Screen<BlessingVipUIManager> BlessingVipUIMgr{"BlessingVipUI"};

namespace {

constexpr double RefreshSeconds = 1;  // blessings may go on by themselves, and a new day brings a new gift

// What the level gives, and the next one.
std::vector<Kit::Stat> EffectsOf(int vipLevel) {
  const BlessingBuffVipInfo* next = BuffBlessingInfoSystem::GetBuffVipInfo(vipLevel + 1);
  const BlessingBuffVipInfo* shown = next ? next : BuffBlessingInfoSystem::GetBuffVipInfo(vipLevel);
  std::vector<Kit::Stat> rows;
  for (const StatInfoData& stat : StatInfoSystem::GetStatInfoList(shown->Stat_Key)) {
    const auto valueAt = [&](int level) {
      return GetWord::UnitValue(stat.Stat_Type, CalculationBlessingBuffStatSystem::GetVipStatValue(stat, level));
    };
    rows.push_back({.Picture = "Icon_Power",
                    .Name = GetWord::StatName(stat.Stat_Type),
                    .Before = valueAt(vipLevel),
                    .After = next ? LiveText(valueAt(vipLevel + 1)) : GetWord::Key("Lang_Default_UI_Max")});
  }
  return rows;
}

}  // namespace

void BlessingVipUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &BlessingVipUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Vip_Reward).Click.Add(this, [this] {
    BuffBlessingVipRewardSystem::OnReceive();
    OnRefreshUI();
  });
  effects.Make("StatRow", SlotContentOf(SlotContentEnum::Slot_Content_Vip_Effect), nullptr,
               [](UIBase& slot, const Kit::Stat& stat) { Kit::Fill(slot.GetObject(), stat); });
  rewards.Make("ItemSlot", SlotContentOf(SlotContentEnum::Slot_Content_Vip_Reward), nullptr,
               [](UIBase& slot, const ItemInventoryStruct& item) {
                 Kit::Fill(slot.GetObject(), Kit::ItemOf(item.ItemKey, item.Amount));
                 Alert::ItemInfo::WhenPressed(slot.GetObject(), item.ItemKey);
               });
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &BlessingVipUIManager::OnRefreshUI});
}

void BlessingVipUIManager::OnOpenUI() {
  ShowPopup({this, &BlessingVipUIManager::OnCloseUI});
}

void BlessingVipUIManager::OnCloseUI() {
  HidePopup({this, &BlessingVipUIManager::OnCloseUI});
}

void BlessingVipUIManager::OnRefreshUI() {
  const int level = BuffBlessingLevelSystem::GetVipLevel();
  const BlessingProgress progress = BlessingProgress::OfVip();
  TextOf(TextEnum::Set_Vip_Level).SetText(GetWord::Key("Lang_Blessing_Buff_Inventory_UI_Vip_N", {level}));
  ImageOf(ImageEnum::Set_Exp_Gauge).Fill = progress.Ratio();
  TextOf(TextEnum::Set_Exp).SetText(progress.Text());
  TextOf(TextEnum::Set_Lang_Blessing_Buff_Inventory_UI_Win_Notice).GetObject().SetActive(progress.Need > 0);
  effects.Show(EffectsOf(level));

  // Who has none yet sees what the first level brings.
  const ItemAmounts gift = BuffBlessingInfoSystem::GetVipDailyRewardItemList(std::max(level, 1));
  rewards.Show({gift.begin(), gift.end()});
  const bool canReceive = BuffBlessingCheckSystem::IsCanReceiveVipDailyReward();
  ButtonOf(ButtonEnum::Button_Vip_Reward).Interactable = canReceive;
  TextOf(TextEnum::Set_Claim)
      .SetText(GetWord::Key(canReceive  ? "Lang_Blessing_Buff_Inventory_UI_Claim"
                            : level > 0 ? "Lang_Blessing_Buff_Inventory_UI_Claimed"
                                        : "Lang_Blessing_Buff_Inventory_UI_From_Vip_1"));
}

}  // namespace Tovalen
