#include "ad/AdManager.h"
#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "common/items/GetSprite.h"
#include "common/open/CheckOpen.h"
#include "common/open/Lock.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/HelpSTO.h"
#include "data/tables/TreasureBoxSTO.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "treasure/TreasureBox.h"

namespace Tovalen {
namespace {

// One kind of box. A found one shows how many there are, a filling one how long it takes.
class TreasureBoxSlotUIEntity : public UIBase {
 public:
  std::string BoxKey;
};

// All treasure boxes: those that the hero found, and those that fill by themselves.
class TreasureBoxUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Guide_Stage, Button_Guide_Ad)
  WIDGETS(TextEnum, Set_Next_Text, Set_Next_Time)
  WIDGETS(ImageEnum, Set_Next_Gauge)
  WIDGETS(SlotContentEnum, Slot_Content_Stage, Slot_Content_Time)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();

 private:
  void OnRefreshUI();
  void OnOpenButton(const std::string& itemKey);
  void OnClaimButton(const std::string& boxKey);

  SlotList<TreasureBoxSlotUIEntity, std::string> stageSlots, timeSlots;
};

Screen<TreasureBoxUIManager> TreasureBoxUIMgr{"TreasureBoxUI"};

using Boxes = TreasureBoxTimeSystem;

std::string TimeUntil(DateTime time) {
  return GetDateTime::GetSecondsToDayHmsOrHms(GetDateTime::CompareDateTime(GetDataRealTime.ServerDateTime, time));
}

LiveText StateText(std::string_view boxKey) {
  switch (Boxes::GetState(boxKey)) {
    case Boxes::State::Locked:
      return Lock{.Class = Boxes::GetClassCondition(boxKey)}.Sign();
    case Boxes::State::UsedUp:
      return GetWord::Key("Lange_Treasurebox_All_Consume_Error");
    case Boxes::State::Filling:
      return TimeUntil(Boxes::GetNextClaimTime(boxKey));
    case Boxes::State::Full:
      return GetWord::Key("Lang_Treasure_Box_UI_Full");
  }
  return {};
}

void FillStageSlot(TreasureBoxSlotUIEntity& slot, const std::string& boxKey) {
  slot.BoxKey = boxKey;
  const int64_t amount = ItemInventoryRecordSystem::GetItemAmount(boxKey);
  Kit::Item item = Kit::ItemOf(boxKey, amount);
  item.IsOwned = amount > 0;
  Kit::Fill(*slot.GetObject().Find("Slot_Item"), item);
  slot.TextUIDic.at("Set_Treasure_Box_Name")->SetText(GetWord::ItemName(boxKey));
  slot.ButtonUIDic.at("Button_Use")->Interactable = amount > 0;
}

void FillTimeSlot(TreasureBoxSlotUIEntity& slot, const std::string& boxKey) {
  slot.BoxKey = boxKey;
  const Boxes::State state = Boxes::GetState(boxKey);
  const bool isLocked = state == Boxes::State::Locked, isFull = state == Boxes::State::Full;
  slot.TextUIDic.at("Set_Treasure_Box_Name")->SetText(GetWord::ItemName(boxKey));
  slot.TextUIDic.at("Set_Remain_Time")->SetText(StateText(boxKey));
  Text& limit = *slot.TextUIDic.at("Set_Daily_Limit");
  limit.SetText(std::to_string(Boxes::GetRemainingCount(boxKey)) + "/" + std::to_string(Boxes::GetDailyMost(boxKey)));
  limit.GetObject().SetActive(!isLocked);
  Image& icon = *slot.ImageUIDic.at("Set_Item_Icon");
  icon.SetPicture(GetSprite::ItemIcon(boxKey));
  icon.Tint = isFull ? Color{} : Color{0x8d, 0x96, 0xc8};
  slot.GetObjectUIDic.at("Get_Open_Layer")->SetActive(isFull);
  slot.GetObjectUIDic.at("Get_Lock_Layer")->SetActive(isLocked);
  slot.GetObjectUIDic.at("Get_Ad_Icon")->SetActive(!GetDataRealTime.IsAdPass);
  slot.ButtonUIDic.at("Button_Use")->Interactable = isFull;
}

void TreasureBoxUIManager::OnGameStart() {
  AlarmManager::LightWhile(NewIconObjectEnum::MainIconTreasureBox, &IsTreasureBoxToOpen, DotFor::Gift);
  AlarmManager::LightWhile(
      NewIconObjectEnum::Gacha_Tab_TreasureBox,
      [] { return CheckOpen::IsContentOpen("Gacha_Tab_Treasure_Box") && IsTreasureBoxToOpen(); }, DotFor::Gift);
}

void TreasureBoxUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &TreasureBoxUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide_Stage).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Treasure_Box_Stage); });
  ButtonOf(ButtonEnum::Button_Guide_Ad).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Treasure_Box_Ad); });
  const auto prepare = [this](void (TreasureBoxUIManager::*use)(const std::string&)) {
    return [this, use](TreasureBoxSlotUIEntity& slot) {
      slot.ButtonUIDic.at("Button_Use")->Click.Add(this, [this, use, &slot] { (this->*use)(slot.BoxKey); });
      Button& picture = *slot.GetObject().Find("Item_Button")->Get<Button>();  // tells what may be inside
      picture.Click.Add(&slot, [&slot] { Alert::Help::Key(slot.BoxKey); });
    };
  };
  stageSlots.Make("TreasureBoxStageSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Stage),
                  prepare(&TreasureBoxUIManager::OnOpenButton), &FillStageSlot);
  timeSlots.Make("TreasureBoxTimeSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Time),
                 prepare(&TreasureBoxUIManager::OnClaimButton), &FillTimeSlot);
  const int minutes = static_cast<int>(TreasureBoxDropSystem::GetPeriodSeconds() / 60);
  TextOf(TextEnum::Set_Next_Text).SetText(GetWord::Key("Lang_Treasure_Box_UI_Next", {minutes}));
  UpdateWhileShown(GetObject(), 1, {this, &TreasureBoxUIManager::OnRefreshUI});
}

void TreasureBoxUIManager::OnOpenUI() {
  ShowScreen({this, &TreasureBoxUIManager::OnCloseUI});
}

void TreasureBoxUIManager::OnCloseUI() {
  TreasureBoxStageSystem::OnSaveAfterMany();
  HideScreen({this, &TreasureBoxUIManager::OnCloseUI});
}

void TreasureBoxUIManager::OnRefreshUI() {
  stageSlots.Show(TreasureBoxStageSystem::GetBoxKeys());
  timeSlots.Show(Boxes::GetBoxKeys());

  const double period = TreasureBoxDropSystem::GetPeriodSeconds();
  const DateTime next = TreasureBoxDropSystem::GetNextDropTime();
  const double left = std::max(0.0, GetDateTime::CompareDateTime(GetDataRealTime.ServerDateTime, next));
  ImageOf(ImageEnum::Set_Next_Gauge).Fill = static_cast<float>(1 - std::min(1.0, left / period));
  TextOf(TextEnum::Set_Next_Time)
      .SetText(left > 0 ? LiveText(TimeUntil(next)) : GetWord::Key("Lang_Treasure_Box_UI_Any_Moment"));
}

void TreasureBoxUIManager::OnOpenButton(const std::string& itemKey) {
  if (TreasureBoxStageSystem::OnOpen(itemKey)) OnRefreshUI();
}

void TreasureBoxUIManager::OnClaimButton(const std::string& boxKey) {
  AdManager::GetInstance().OnShowAd({this,
                                     [this, boxKey] {
                                       if (Boxes::OnClaim(boxKey)) OnRefreshUI();
                                     }},
                                    AdTrackingEnum::TreasureOpen);
}

}  // namespace
}  // namespace Tovalen
