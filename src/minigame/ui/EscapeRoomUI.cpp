#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/Widgets.h"
#include "event/ui/EventPage.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "minigame/EscapeRoom.h"
#include "minigame/ui/GameShow.h"
#include "minigame/ui/PlayButtons.h"
#include "progress/ui/ClaimView.h"
#include "skin/ui/SkinView.h"

namespace Tovalen {
namespace {

// Twelve doors in a castle wall, one of which leads out.
class EscapeRoomUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide)
  WIDGETS(TextEnum, Set_Level, Set_Special_Reward)
  WIDGETS(GetObjectEnum, Get_Prize, Get_Price, Get_Levels)

  void OnInit() override;
  static bool IsDue();

 private:
  void OnRefreshUI() override;
  void OnHideUI() override;
  void ShowPrice();
  void ShowLevel();
  void ShowDoors();
  void ShowLevelRewards();
  void OnDoor(int door);
  void OnLevelReward(const std::string& stepKey, const std::string& itemKey);

  bool Play(ItemAmounts& won);
  Routine OpenDoor();
  Routine FallShut();
  void StandStill();
  Object& DoorOf(int door);

  int touched = -1;
  EscapeRoomFind found;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return OpenDoor(); },
                 .Rest = [this] { StandStill(); },
                 .Screen = this}};
};

EventScreen<EscapeRoomUIManager> EscapeRoomUIMgr{"EscapeRoomUI", EventEnum::Escape_Room};

using Check = EventEscapeRoomCheckSystem;

constexpr double RefreshSeconds = 0.25;
constexpr double OpenSeconds = 0.2, HopSeconds = 0.4, ExitSeconds = 1.8, FallSeconds = 0.2, FallStepSeconds = 0.04;
constexpr float RattlePixels = 10, DropPixels = 160;

const EventEscapeRoomPlayData& Data() {
  return GetData::PlayerEventData().EscapeRoomPlayData;
}

void EscapeRoomUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Event_Escape_Room); });
  for (int door = 0; door < EventSTO::EscapeRoomDoors; ++door) {
    DoorOf(door).Get<Button>()->Click.Add(this, [this, door] { OnDoor(door); });
  }
  const std::string ticket = EventSTO::GetInstance().EventEscapeRoomSetting.Ticket_Item_Key;
  Object& price = ObjectOf(GetObjectEnum::Get_Price);
  price.Find("Button_Need_Item_Info")->Get<Button>()->Click.Add(this, [ticket] { Alert::ItemInfo::Key(ticket); });
  const auto tellPrize = [] {
    Alert::ItemInfo::Key(ItemPackSystem::GetFirstItemKey(Check::GetExitPackKey(Data().Level)));
  };
  ObjectOf(GetObjectEnum::Get_Prize).Find("Button_Main_Item_Info")->Get<Button>()->Click.Add({this, tellPrize});
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &EscapeRoomUIManager::ShowPrice});
}

bool EscapeRoomUIManager::IsDue() {
  return Check::IsPossiblePlay() || Claim::IsPossibleEvenOne(EscapeRoomLevelRewards);
}

void EscapeRoomUIManager::OnRefreshUI() {
  EventEscapeRoomRecordSystem::OnPrepare();
  ShowPrice();
  if (!show.IsRunning()) StandStill();
}

void EscapeRoomUIManager::OnHideUI() {
  show.Cancel();
}

void EscapeRoomUIManager::ShowPrice() {
  Object& price = ObjectOf(GetObjectEnum::Get_Price);
  const Tries doors = Check::GetDoors();
  ShowPlayPrice({doors.Ticket, 1}, *price.Find("Set_Need_Item_Amount")->Get<Text>(),
                *price.Find("Set_Need_Item_Icon")->Get<Image>(), doors.Left());
}

void EscapeRoomUIManager::ShowLevel() {
  TextOf(TextEnum::Set_Level).SetText(GetWord::Key("Lang_Escape_Room_UI_Level_N", {int{Data().Level}}));
  const bool isLast = Check::IsBoardLevelMax();
  TextOf(TextEnum::Set_Special_Reward)
      .SetText(GetWord::Key(isLast ? "Lang_Default_Notice_Max_Level" : "Lang_Event_Gold_Egg_UI_Special_Reward"));
  Object& prize = ObjectOf(GetObjectEnum::Get_Prize);
  prize.SetActive(!isLast);
  const ItemInventoryData item = ItemPackSystem::GetFirstItemData(Check::GetExitPackKey(Data().Level));
  prize.Find("Set_Main_Item_Icon")->Get<Image>()->SetPicture(GetSprite::ItemIcon(item.ItemKey));
  prize.Find("Set_Main_Item_Amount")->Get<Text>()->SetText(GetWord::ShortNumber(item.Amount));
}

void EscapeRoomUIManager::ShowDoors() {
  for (int door = 0; door < EventSTO::EscapeRoomDoors; ++door) {
    const bool isOpen = Check::IsBoardOpen(door);
    DoorOf(door).Find("Shut")->SetActive(!isOpen);
    DoorOf(door).Find("Treasure")->SetActive(isOpen);
    DoorOf(door).Find("Exit")->SetActive(false);  // it is open only while it is shown
  }
}

void EscapeRoomUIManager::ShowLevelRewards() {
  const std::vector<ClaimStep> steps = EscapeRoomLevelRewards.GetSteps();
  Object& row = *ObjectOf(GetObjectEnum::Get_Levels).Find("Slot_Content_Reward_Etc");
  while (row.ChildCount() < steps.size()) MakeSlot("Milestone", row);
  for (size_t i = 0; i < steps.size(); ++i) {
    Object& slot = row.Child(i);
    Kit::Fill(*slot.Find("Slot_Reward"), ClaimView::MilestoneOf(EscapeRoomLevelRewards, steps[i]));
    slot.Find("Set_Label")
        ->Get<Text>()
        ->SetText(GetWord::Key("Lang_Default_UI_Level_N", {static_cast<int>(steps[i].Goal)}));
    const std::string itemKey = ItemPackSystem::GetFirstItemKey(steps[i].PackKeys.front());
    slot.Find("Item_Button")->Get<Button>()->Click.Replace(this, [this, key = steps[i].Key, itemKey] {
      OnLevelReward(key, itemKey);
    });
  }
}

// Whoever is in a hurry is told what he found, and opens the next door. Only the exit takes its time.
void EscapeRoomUIManager::OnDoor(int door) {
  if (show.IsRunning() && found.IsExit) return;
  show.Cancel();
  if (Check::IsBoardOpen(door)) return;
  touched = door;
  show.Start();
}

void EscapeRoomUIManager::OnLevelReward(const std::string& stepKey, const std::string& itemKey) {
  if (!Claim::Run(EscapeRoomLevelRewards, stepKey)) return Alert::ItemInfo::Key(itemKey);
  ShowLevelRewards();
}

bool EscapeRoomUIManager::Play(ItemAmounts& won) {
  const EscapeRoomFind result = EventEscapeRoomRecordSystem::OnOpenDoor(touched);
  if (result.Door < 0) {
    Tween::Shake(*DoorOf(touched).Find("Shut"), OpenSeconds, RattlePixels, 12, 0);
    return false;
  }
  found = result;
  won = found.Won;
  ShowPrice();
  return true;
}

Routine EscapeRoomUIManager::OpenDoor() {
  Object& door = DoorOf(found.Door);
  Object& leaf = *door.Find("Shut");
  Object& behind = *door.Find(found.IsExit ? "Exit" : "Treasure");
  behind.SetActive(true);
  if (found.IsExit) SkinView::TryOn(*behind.Find("Get_Hero"), "");
  PlaySound("Sound_Ui_Open");
  co_await Tween::Value(leaf, 1, 0, OpenSeconds, [&leaf](double width) {
    leaf.LocalScale = {static_cast<float>(width), 1, 1};
  });
  leaf.SetActive(false);
  PlaySound(found.IsExit ? "Sound_Reveal_5" : "Sound_Reveal_3");
  Tween::Punch(*behind.Find(found.IsExit ? "Get_Hero" : "Get_Chest"), {0.2f, 0.2f, 0}, HopSeconds, 2, 0.5f);
  co_await RealSeconds(found.IsExit ? ExitSeconds : HopSeconds);
  if (found.IsExit) co_await show.Part(FallShut());
}

// All doors, from left to right, and the next prize drops into its frame.
Routine EscapeRoomUIManager::FallShut() {
  Alert::FlowNotice::Key("Lang_Event_Escape_Room_UI_Alert_Reset");
  for (int door = 0; door < EventSTO::EscapeRoomDoors; ++door) {
    Object& leaf = *DoorOf(door).Find("Shut");
    if (leaf.IsActive()) continue;
    leaf.SetActive(true);
    leaf.LocalScale = {0, 1, 1};
    Tween::Value(leaf, 0, 1, FallSeconds, [&leaf](double width) {
      leaf.LocalScale = {static_cast<float>(width), 1, 1};
    }).SetDelay(door * FallStepSeconds);
  }
  ShowLevel();
  Object& item = *ObjectOf(GetObjectEnum::Get_Prize).Find("Set_Main_Item_Icon");
  UIRect& place = *UIRect::Of(item);
  const Vec2 rest = place.Offset;
  place.Offset = {rest.X, rest.Y - DropPixels};
  Tween::Offset(item, rest, HopSeconds);
  co_await RealSeconds(FallSeconds + EventSTO::EscapeRoomDoors * FallStepSeconds);
}

void EscapeRoomUIManager::StandStill() {
  for (int door = 0; door < EventSTO::EscapeRoomDoors; ++door) {
    Object& leaf = *DoorOf(door).Find("Shut");
    Tween::KillAll(leaf);
    leaf.LocalScale = {1, 1, 1};
    leaf.LocalPosition = {};
  }
  Object& item = *ObjectOf(GetObjectEnum::Get_Prize).Find("Set_Main_Item_Icon");
  Tween::KillAll(item);
  UIRect::Of(item)->Offset = {};
  ShowLevel();
  ShowDoors();
  ShowLevelRewards();
}

Object& EscapeRoomUIManager::DoorOf(int door) {
  return *GetObject().Find("Door_" + std::to_string(door + 1));
}

}  // namespace
}  // namespace Tovalen
