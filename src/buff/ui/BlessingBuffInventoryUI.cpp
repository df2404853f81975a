#include "ad/AdManager.h"
#include "buff/Blessing.h"
#include "buff/ui/BlessingVipUI.h"
#include "common/GetDateTime.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/tables/BlessingBuffSTO.h"
#include "engine/ui/Widgets.h"
#include "progress/MenuEntries.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

class BlessingBuffInventorySlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Active)
  WIDGETS(TextEnum, Set_Name, Set_Stat_Value, Set_Ad_Exp_Gauge_Count, Set_Action, Set_Remain_Time)
  WIDGETS(GetObjectEnum, Get_Card, Get_Slider)

  void OnUpdateUI(const std::string& buffKey);
  std::string BuffKey;
};

// Switches blessings on: the first time for free, then for an ad.
class BlessingBuffInventoryUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Back_Close, Button_Vip)
  WIDGETS(TextEnum, Set_Vip_Level, Set_Buff_Effect)
  WIDGETS(SlotContentEnum, Slot_Content_Inventory)
  WIDGETS(WindowEnum, Window_Main)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
  Object* FindNextPress() const override;  // what is free comes before what takes a film

 private:
  void OnRefreshUI();
  void OnBuffActiveButtonClick(const std::string& buffKey);

  SlotList<BlessingBuffInventorySlotUIEntity, std::string> slots;
};

Screen<BlessingBuffInventoryUIManager> BlessingBuffInventoryUIMgr{"BlessingBuffInventoryUI"};

constexpr double RefreshSeconds = 0.3;

// The pictures of those that are on.
LiveText ActiveBlessings() {
  std::string pictures;
  for (const auto& [key, info] : BlessingBuffSTO::GetInstance().BlessingBuffInfoDic) {
    if (BuffBlessingCheckSystem::IsUseBuff(key)) pictures += "<picture=" + info.Icon_Resources_Address + ">";
  }
  return pictures;
}

// What the level gives now; before the first one, how far it is to that.
std::string VipEffect(int vipLevel) {
  const BlessingBuffVipInfo* vip = BuffBlessingInfoSystem::GetBuffVipInfo(vipLevel);
  if (!vip) return BlessingProgress::OfVip().Text();
  std::string effect;
  for (const StatInfoData& stat : StatInfoSystem::GetStatInfoList(vip->Stat_Key)) {
    effect += (effect.empty() ? "" : "\n") + std::string(GetWord::StatName(stat.Stat_Type)) + " +" +
              GetWord::UnitValue(stat.Stat_Type, CalculationBlessingBuffStatSystem::GetVipStatValue(stat, vipLevel));
  }
  return effect;
}

void BlessingBuffInventorySlotUIEntity::OnUpdateUI(const std::string& buffKey) {
  BuffKey = buffKey;
  const BlessingBuffInfo& info = BuffBlessingInfoSystem::GetBuffInfo(buffKey);
  const int level = BuffBlessingLevelSystem::GetBuffLevel(buffKey);
  const bool isOn = BuffBlessingCheckSystem::IsUseBuff(buffKey), isFree = BuffBlessingCheckSystem::IsForFree(buffKey);
  ObjectOf(GetObjectEnum::Get_Card).Get<Image>()->SetBox(isOn ? "own" : "card");
  Kit::Fill(*GetObject().Find("Slot_Icon"), Kit::Item{.Picture = info.Icon_Resources_Address,
                                                      .Grade = isOn ? 5 : 3,
                                                      .Amount = GetWord::Key("Lang_Default_UI_Lv_Dot", {level})});
  TextOf(TextEnum::Set_Name).SetText(GetWord::Key(info.Name_Language_Key));
  TextOf(TextEnum::Set_Stat_Value)
      .SetText(GetWord::StatName(info.Stat_Type) + " +" +
               CalculationBlessingBuffStatSystem::GetBuffStatValueTextByUnitValue(info, level));
  const BlessingProgress progress = BlessingProgress::Of(buffKey);
  ObjectOf(GetObjectEnum::Get_Slider).Get<Image>()->Fill = progress.Ratio();
  TextOf(TextEnum::Set_Ad_Exp_Gauge_Count).SetText(progress.Text());

  Button& button = ButtonOf(ButtonEnum::Button_Active);
  button.Interactable = !isOn;
  button.SetStyle(isFree ? "green" : "blue");
  TextOf(TextEnum::Set_Action)
      .SetText(GetWord::Key(isOn     ? "Lang_Blessing_Buff_Inventory_Slot_UI_On"
                            : isFree ? "Lang_Blessing_Buff_Inventory_Slot_UI_Free"
                                     : "Lang_Blessing_Buff_Inventory_Slot_UI_Ad"));
  const double seconds = isOn ? BuffBlessingRecordSystem::GetBuffRemainSeconds(buffKey) : info.Duration_Time;
  TextOf(TextEnum::Set_Remain_Time).SetText(GetDateTime::GetSecondsToMs(seconds));
}

void BlessingBuffInventoryUIManager::OnGameStart() {
  AlarmManager::LightWhile(NewIconObjectEnum::BlessingBuffVipDailyRewardButton,
                           &BuffBlessingCheckSystem::IsCanReceiveVipDailyReward, DotFor::Gift);
  MenuEntrySystem::DotWhile("Button_Buff", &BuffBlessingCheckSystem::IsAnythingFree, DotFor::Gift);
  MenuEntrySystem::SignsBy("Button_Buff", &ActiveBlessings);
}

void BlessingBuffInventoryUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Back_Close).Click.Add({this, &BlessingBuffInventoryUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Vip).Click.Add([] { BlessingVipUIMgr->OnOpenUI(); });
  slots.Make(
      "BlessingRow", SlotContentOf(SlotContentEnum::Slot_Content_Inventory),
      [this](BlessingBuffInventorySlotUIEntity& slot) {
        Button& button = slot.ButtonOf(BlessingBuffInventorySlotUIEntity::ButtonEnum::Button_Active);
        button.Click.Add(this, [this, &slot] { OnBuffActiveButtonClick(slot.BuffKey); });
        slot.GetObject().Find("Item_Button")->Get<Button>()->Enabled = false;  // a picture, nothing to press
      },
      [](BlessingBuffInventorySlotUIEntity& slot, const std::string& buffKey) { slot.OnUpdateUI(buffKey); });
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &BlessingBuffInventoryUIManager::OnRefreshUI});
}

void BlessingBuffInventoryUIManager::OnOpenUI() {
  ShowPopup({this, &BlessingBuffInventoryUIManager::OnCloseUI});
}

void BlessingBuffInventoryUIManager::OnCloseUI() {
  HidePopup({this, &BlessingBuffInventoryUIManager::OnCloseUI});
}

Object* BlessingBuffInventoryUIManager::FindNextPress() const {
  Object* next = nullptr;
  for (const BlessingBuffInventorySlotUIEntity* slot : slots.Slots()) {
    const Button& button = slot->ButtonOf(BlessingBuffInventorySlotUIEntity::ButtonEnum::Button_Active);
    if (!button.CanBePressed()) continue;
    if (BuffBlessingCheckSystem::IsForFree(slot->BuffKey)) return &button.GetObject();
    if (!next) next = &button.GetObject();
  }
  return next;
}

void BlessingBuffInventoryUIManager::OnRefreshUI() {
  slots.Show(BlessingBuffSTO::GetInstance().BlessingBuffInfoDic.Keys());
  const int vipLevel = BuffBlessingLevelSystem::GetVipLevel();
  TextOf(TextEnum::Set_Vip_Level).SetText(GetWord::Key("Lang_Blessing_Buff_Inventory_UI_Vip_N", {vipLevel}));
  TextOf(TextEnum::Set_Buff_Effect).SetText(VipEffect(vipLevel));
}

void BlessingBuffInventoryUIManager::OnBuffActiveButtonClick(const std::string& buffKey) {
  if (BuffBlessingCheckSystem::IsUseBuff(buffKey)) return;
  const auto start = [buffKey] { BuffBlessingStartSystem::OnStartBuff(buffKey); };
  if (BuffBlessingCheckSystem::IsForFree(buffKey)) return start();
  AdManager::GetInstance().OnShowAd(Action::Free(start), AdTrackingEnum::BlessingBuff);
}

}  // namespace
}  // namespace Tovalen
