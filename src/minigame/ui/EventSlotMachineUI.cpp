#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/TabRow.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/Widgets.h"
#include "event/ui/EventPage.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "minigame/EventSlotMachine.h"
#include "minigame/ui/EventSlotMachineMilestones.h"
#include "minigame/ui/GameShow.h"
#include "minigame/ui/PlayButtons.h"
#include "progress/Claim.h"
#include "shop/ShopInfo.h"

namespace Tovalen {
namespace {

// The Midnight Kitchen, where an oven bakes what one wins, and Berta watches over it until she nods off.
class EventSlotMachineUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Play, Button_Auto_Continue, Button_Need_Item_Info,
          Button_Milestone_All_Claim, Button_Pass_Purchase)
  WIDGETS(TextEnum, Set_Need_Item_Amount, Set_Bonus_Point, Set_Harvest_Count, Set_Purchase_Price)
  WIDGETS(ImageEnum, Set_Need_Item_Icon, Set_Auto_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Milestone)
  WIDGETS(GetObjectEnum, Get_Tabs, Get_Bonus, Get_Fire, Get_Berta, Get_Snores, Get_Steam, Get_Flames)

  void OnInit() override;
  static bool IsDue();

 private:
  void OnRefreshUI() override;
  void OnHideUI() override;
  void MakeReels();
  void ShowAmounts();
  void ShowRewards();
  void ShowPass();

  bool Play(ItemAmounts& won);
  Routine Turn();
  void ShowReelAt(size_t reel, double place);  // counted in things
  double GetTimes() const;  // by which the third window multiplies
  void ShowAmountsTimes(double times);
  void SetBertaAsleep(bool isAsleep);
  void StandStill();
  Object& ReelOf(size_t reel);

  EventSlotMachineRecordSystem::Bake bake;
  AutoPlaySign autoSign;
  EventSlotMachineMilestones milestones;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return Turn(); },
                 .Rest = [this] { StandStill(); },
                 .Screen = this}};
};

EventScreen<EventSlotMachineUIManager> EventSlotMachineUIMgr{"EventSlotMachineUI", EventEnum::Slot_Machine};

using Check = EventSlotMachineCheckSystem;
using enum EventSlotMachineSlotEnum;

constexpr std::array Reels{FirstReward, SecondReward, MultiplePer};
constexpr std::array StopSeconds{1.2, 1.5, 1.8};  // one after the other
constexpr double RefreshSeconds = 0.3, CountSeconds = 0.4, HoldSeconds = 0.5, SleepSeconds = 1.2;
constexpr int Rounds = 3, GreatTimes = 5;
constexpr float Step = 200, Knock = 8, FireGrowth = 4.f / 3;
constexpr double InSight = 1.6;

const EventSlotMachinePlayData& Data() {
  return GetData::PlayerEventData().EventSlotMachinePlayData;
}

void EventSlotMachineUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Event_Slot_Machine); });
  ButtonOf(ButtonEnum::Button_Play).Click.Add(this, [this] {
    show.Start();
    ShowAmounts();
  });
  ButtonOf(ButtonEnum::Button_Auto_Continue).Click.Add(this, [this] {
    show.SetAuto(!show.IsAuto());
    ShowAmounts();
  });
  ButtonOf(ButtonEnum::Button_Need_Item_Info).Click.Add(this, [] {
    const EventSlotMachineInfo* info = EventSlotMachineInfoSystem::GetPlaySlotMachineEventInfoOrDefault();
    if (info) Alert::ItemInfo::Key(info->Charge_Item_Key);
  });
  ButtonOf(ButtonEnum::Button_Milestone_All_Claim).Click.Add(this, [this] {
    if (Claim::RunAll(SlotMachineMilestones)) ShowRewards();
  });
  ButtonOf(ButtonEnum::Button_Pass_Purchase).Click.Add(this, [this] {
    EventSlotMachineRecordSystem::OnPurchaseButton({this, &EventSlotMachineUIManager::ShowRewards});
  });
  milestones.Make(SlotContentOf(SlotContentEnum::Slot_Content_Milestone),
                  {this, &EventSlotMachineUIManager::ShowRewards});
  TabRow& tabs = TabRow::In(ObjectOf(GetObjectEnum::Get_Tabs));
  tabs.Show({{.Key = "Button_Tab_Play",
              .Name = GetWord::Key("Lang_Event_Slot_Machine_UI_Button_Tab_Play"),
              .IsDue = [] { return Claim::IsPossibleEvenOne(SlotMachineBonuses); },
              .Shows = "Tab_Content_Play"},
             {.Key = "Button_Tab_Milestone",
              .Name = GetWord::Key("Lang_Event_Slot_Machine_UI_Button_Tab_Milestone"),
              .IsDue = [] { return Claim::IsPossibleEvenOne(SlotMachineMilestones); },
              .Shows = "Tab_Content_Milestone"}});
  tabs.Changed.Add(this, [this] { milestones.ScrollToNext(); });
  MakeReels();
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, [this] {
                                                   const bool isForSale =
                                                       ButtonOf(ButtonEnum::Button_Pass_Purchase).Interactable;
                                                   if (isForSale == Check::HasPass()) ShowRewards();  // paid just now
                                                   ShowAmounts();
                                                 }});
}

void EventSlotMachineUIManager::MakeReels() {
  for (size_t reel = 0; reel < Reels.size(); ++reel) {
    for (const EventSlotMachineSlotInfo& row : EventSlotMachineInfoSystem::GetReel(Reels[reel])) {
      Object& cell = MakeSlot("EventSlotMachineCellUI", ReelOf(reel));
      const bool isMultiple = Reels[reel] == MultiplePer;
      Kit::Fill(*cell.Find("Slot_Reward"),
                isMultiple ? Kit::Item() : Kit::ItemOf(row.Reward_Item_Key, row.Reward_Item_Amount));
      cell.Find("Set_Multiple")->Get<Text>()->SetText(isMultiple ? "×" + std::to_string(row.Reward_Item_Amount) : "");
      if (isMultiple) continue;
      cell.Find("Item_Button")->Get<Button>()->Click.Add(&cell, [key = std::string(row.Reward_Item_Key)] {
        Alert::ItemInfo::Key(key);
      });
    }
  }
}

bool EventSlotMachineUIManager::IsDue() {
  return Check::IsPossiblePlay() || Claim::IsPossibleEvenOne(SlotMachineBonuses) ||
         Claim::IsPossibleEvenOne(SlotMachineMilestones);
}

void EventSlotMachineUIManager::OnRefreshUI() {
  ShowAmounts();
  ShowRewards();
  if (!show.IsRunning()) StandStill();
}

void EventSlotMachineUIManager::OnHideUI() {
  show.Cancel();
  TabRow::In(ObjectOf(GetObjectEnum::Get_Tabs)).Choose("Tab_Content_Play");
}

void EventSlotMachineUIManager::ShowAmounts() {
  const EventSlotMachineInfo* info = EventSlotMachineInfoSystem::GetPlaySlotMachineEventInfoOrDefault();
  if (!info) return;
  const int64_t turns = EventSlotMachineRecordSystem::GetPointAndTicketAmount();
  Text& amount = TextOf(TextEnum::Set_Need_Item_Amount);
  amount.SetText(GetWord::ShortNumber(turns));
  ShowEnough(amount, turns > 0);
  ImageOf(ImageEnum::Set_Need_Item_Icon).SetPicture(GetSprite::ItemIcon(info->Charge_Item_Key));
  autoSign.Show(show.IsAuto(), ButtonOf(ButtonEnum::Button_Auto_Continue), ImageOf(ImageEnum::Set_Auto_Icon),
                ButtonOf(ButtonEnum::Button_Play));
  ShowPushed(ButtonOf(ButtonEnum::Button_Play), show.IsRunning());
  ShowPass();
}

void EventSlotMachineUIManager::ShowRewards() {
  ShowBonusGauge(ObjectOf(GetObjectEnum::Get_Bonus), TextOf(TextEnum::Set_Bonus_Point), SlotMachineBonuses,
                 {this, &EventSlotMachineUIManager::ShowRewards});
  TextOf(TextEnum::Set_Harvest_Count).SetText(std::to_string(Data().TotalSpinCount));
  milestones.Show();
  ButtonOf(ButtonEnum::Button_Milestone_All_Claim)
      .SetStyle(Claim::IsPossibleEvenOne(SlotMachineMilestones) ? "gold" : "off");  // a press tells why
  ShowPass();
}

void EventSlotMachineUIManager::ShowPass() {
  const std::string shopKey = EventSlotMachineInfoSystem::GetPassShopKeyOrNull();
  const bool isBought = Check::HasPass();
  Button& button = ButtonOf(ButtonEnum::Button_Pass_Purchase);
  button.GetObject().SetActive(isBought || (!shopKey.empty() && !Check::IsPassPurchaseBlockedByEventEndSoon()));
  button.Interactable = !isBought;
  TextOf(TextEnum::Set_Purchase_Price)
      .SetText(isBought ? GetWord::Key("Lang_Event_Slot_Machine_UI_Pass_Owned")
                        : LiveText(PurchasePriceTextSystem::GetPriceText(shopKey)));
}

bool EventSlotMachineUIManager::Play(ItemAmounts& won) {
  const std::array from = bake.Places;
  const auto baked = EventSlotMachineRecordSystem::OnPlay();
  if (!baked) return false;
  StandStill();
  ShowAmountsTimes(1);
  bake = *baked;
  won = bake.Won;
  for (size_t reel = 0; reel < Reels.size(); ++reel) {
    const int things = static_cast<int>(ReelOf(reel).ChildCount());
    // Downwards, so it counts backwards.
    Tween::Value(ReelOf(reel), from[reel] + Rounds * things, bake.Places[reel], StopSeconds[reel],
                 [this, reel](double place) { ShowReelAt(reel, place); })
        .SetEase(Ease::OutCubic);
  }
  ShowAmounts();
  ShowRewards();
  return true;
}

Routine EventSlotMachineUIManager::Turn() {
  PlaySound("Sound_Event_Slot_Machine");
  ObjectOf(GetObjectEnum::Get_Fire).LocalScale = {1, FireGrowth, 1};
  ObjectOf(GetObjectEnum::Get_Steam).SetActive(true);
  double shown = 0;
  for (size_t reel = 0; reel < Reels.size(); ++reel) {
    co_await RealSeconds(StopSeconds[reel] - shown);
    shown = StopSeconds[reel];
    Tween::Shake(ReelOf(reel), 0.2, Knock, 12, 0);
  }
  const double times = GetTimes();
  if (times > 1) {
    Tween::Value(GetObject(), 1, times, CountSeconds, [this](double now) { ShowAmountsTimes(now); });
    co_await RealSeconds(CountSeconds);
  }
  if (times >= GreatTimes) {  // flames shoot out of all windows, and Berta nods off
    ObjectOf(GetObjectEnum::Get_Flames).SetActive(true);
    SetBertaAsleep(true);
    PlaySound("Sound_Reveal_3");
    co_await RealSeconds(SleepSeconds);
  }
  co_await RealSeconds(HoldSeconds);
}

void EventSlotMachineUIManager::ShowReelAt(size_t reel, double place) {
  Object& cells = ReelOf(reel);
  const double things = static_cast<double>(cells.ChildCount());
  for (size_t i = 0; i < cells.ChildCount(); ++i) {
    const double away = std::remainder(static_cast<double>(i) - place, things);
    cells.Child(i).SetActive(std::abs(away) < InSight);
    UIRect::Of(cells.Child(i))->Offset = {0, static_cast<float>(away) * Step};
  }
}

double EventSlotMachineUIManager::GetTimes() const {
  const auto multiples = EventSlotMachineInfoSystem::GetReel(MultiplePer);
  return static_cast<double>(multiples.at(static_cast<size_t>(bake.Places.back())).Reward_Item_Amount);
}

void EventSlotMachineUIManager::ShowAmountsTimes(double times) {
  for (size_t reel = 0; reel < 2; ++reel) {
    const size_t place = static_cast<size_t>(bake.Places[reel]);
    const EventSlotMachineSlotInfo row = EventSlotMachineInfoSystem::GetReel(Reels[reel]).at(place);
    const double amount = std::round(static_cast<double>(row.Reward_Item_Amount) * times);
    Kit::Fill(*ReelOf(reel).Child(place).Find("Slot_Reward"),
              Kit::ItemOf(row.Reward_Item_Key, static_cast<int64_t>(amount)));
  }
}

void EventSlotMachineUIManager::SetBertaAsleep(bool isAsleep) {
  ObjectOf(GetObjectEnum::Get_Snores).SetActive(isAsleep);
  SetAsleep(ObjectOf(GetObjectEnum::Get_Berta), isAsleep);
}

// What was won stays in the windows until the next bake.
void EventSlotMachineUIManager::StandStill() {
  Tween::KillAll(GetObject());
  ShowAmountsTimes(GetTimes());
  for (size_t reel = 0; reel < Reels.size(); ++reel) {
    Tween::KillAll(ReelOf(reel));
    ReelOf(reel).LocalPosition = {};
    ShowReelAt(reel, bake.Places[reel]);
  }
  ObjectOf(GetObjectEnum::Get_Fire).LocalScale = {1, 1, 1};
  ObjectOf(GetObjectEnum::Get_Steam).SetActive(false);
  ObjectOf(GetObjectEnum::Get_Flames).SetActive(false);
  SetBertaAsleep(false);
}

Object& EventSlotMachineUIManager::ReelOf(size_t reel) {
  return *GetObject().Find("Reel_" + std::to_string(reel + 1))->Find("Slot_Reel")->Find("Slot_Cells");
}

}  // namespace
}  // namespace Tovalen
