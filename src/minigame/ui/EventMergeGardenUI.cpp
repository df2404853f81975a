#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/GetScrollRect.h"
#include "common/ui/SlotList.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "event/ui/EventPage.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ui/RewardRow.h"
#include "minigame/EventMergeGarden.h"
#include "minigame/ui/GameShow.h"
#include "minigame/ui/PlayButtons.h"
#include "progress/Claim.h"

namespace Tovalen {
namespace {

class EventMergeGardenMilestoneSlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Count)
  WIDGETS(SlotContentEnum, Slot_Content_Reward)
  WIDGETS(GetObjectEnum, Get_Possible_Claim_Layer, Get_Claimed_Layer)

  void OnInit();
  void OnUpdateUI(const ClaimStep& step);

 private:
  RewardRow rewards;
};

// The garden, where seeds fall on any bed, and the milestones for what was harvested.
class EventMergeGardenUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Use_Ticket, Button_Milestone_All_Claim)
  WIDGETS(TextEnum, Set_Ticket_Amount, Set_Harvest_Count)
  WIDGETS(ImageEnum, Set_Ticket_Icon, Set_Seed, Set_Harvest, Set_Basket)
  WIDGETS(SlotContentEnum, Slot_Content_Garden, Slot_Content_Harvest_Reward, Slot_Content_Milestone)
  WIDGETS(GetObjectEnum, Get_Tabs, Get_Beds, Get_Scroll_View)

  static void OnGameStart();
  void OnInit() override;
  static bool IsDue();

 private:
  void OnRefreshUI() override;
  void OnHideUI() override;
  void OnTab();
  void OnSeedButtonHeld();
  void OnClaimButton();

  void LayOut();
  void ShowTickets();
  void ShowMilestones();
  void ShowBed(int index, int tier);
  Object& BedOf(int index);

  bool Play(ItemAmounts& won);
  Routine Sow();
  void Fly(Object& thing, const Object& from, const Object& to, double seconds);
  void StandStill();

  MergeGardenSowing sown;
  RewardRow harvest;
  SlotList<EventMergeGardenMilestoneSlotUIEntity, ClaimStep> milestones;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return Sow(); },
                 .Rest = [this] { StandStill(); },
                 .Screen = this}};
};

EventScreen<EventMergeGardenUIManager> EventMergeGardenUIMgr{"EventMergeGardenUI", EventEnum::Merge_Garden};

using Info = EventMergeGardenInfoSystem;

constexpr double RefreshSeconds = 0.25;
constexpr double SeedSeconds = 0.35, SpringSeconds = 0.25, HarvestSeconds = 0.4;
constexpr float SpringScale = 1.25f, FlightHeight = 160;
constexpr float HarvestRewardSize = 92, MilestoneRewardSize = 108;
constexpr Vec2 GardenRoom{978, 690}, BedRoom{326, 230};
constexpr const char* Plants[] = {"Seedling", "Tulip", "Sunflower"};  // by age

void EventMergeGardenMilestoneSlotUIEntity::OnInit() {
  rewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward), MilestoneRewardSize);
}

void EventMergeGardenMilestoneSlotUIEntity::OnUpdateUI(const ClaimStep& step) {
  const ClaimState state = Claim::StateOf(MergeGardenMilestones, step);
  const auto say = [](double count) { return std::to_string(static_cast<int>(count)); };
  TextOf(TextEnum::Set_Count).SetText(say(std::min(step.Count, step.Goal)) + "/" + say(step.Goal));
  rewards.Show(ItemPackSystem::GetItemPackList(step.PackKeys));
  ObjectOf(GetObjectEnum::Get_Possible_Claim_Layer).SetActive(state == ClaimState::Possible);
  ObjectOf(GetObjectEnum::Get_Claimed_Layer).SetActive(state == ClaimState::Claimed);
}

void EventMergeGardenUIManager::OnGameStart() {
  AlarmManager::LightWhile(
      NewIconObjectEnum::MergeGarden_Tab_Milestone, [] { return Claim::IsPossibleEvenOne(MergeGardenMilestones); },
      DotFor::Gift);
}

void EventMergeGardenUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Event_Merge_Garden); });
  ButtonOf(ButtonEnum::Button_Use_Ticket).Click.Add(this, [this] { show.Hurry(); });
  ButtonExtension::OnAddHold(ButtonOf(ButtonEnum::Button_Use_Ticket),
                             {this, &EventMergeGardenUIManager::OnSeedButtonHeld});
  ButtonOf(ButtonEnum::Button_Milestone_All_Claim).Click.Add({this, &EventMergeGardenUIManager::OnClaimButton});
  ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Changed.Add({this, &EventMergeGardenUIManager::OnTab});
  milestones.Make(
      "EventMergeGardenMilestoneSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Milestone),
      [](EventMergeGardenMilestoneSlotUIEntity& slot) { slot.OnInit(); },
      [](EventMergeGardenMilestoneSlotUIEntity& slot, const ClaimStep& step) { slot.OnUpdateUI(step); });
  harvest.Make(SlotContentOf(SlotContentEnum::Slot_Content_Harvest_Reward), HarvestRewardSize);
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &EventMergeGardenUIManager::ShowTickets});
}

bool EventMergeGardenUIManager::IsDue() {
  return EventMergeGardenCheckSystem::CanPlaceSeed() || Claim::IsPossibleEvenOne(MergeGardenMilestones);
}

void EventMergeGardenUIManager::OnRefreshUI() {
  LayOut();
  if (!show.IsRunning()) StandStill();
  OnTab();
}

// The next visit begins in the garden, with no bed marked.
void EventMergeGardenUIManager::OnHideUI() {
  show.Cancel();
  sown = {};
  ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Choose(0);
}

void EventMergeGardenUIManager::OnTab() {
  const bool isGarden = ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Chosen() == 0;
  if (!isGarden) show.Cancel();
  ObjectOf(GetObjectEnum::Get_Beds).SetActive(isGarden);
  ShowTickets();
  ShowMilestones();
}

void EventMergeGardenUIManager::OnSeedButtonHeld() {
  show.Cancel();
  const MergeGardenSowing all =
      EventMergeGardenRecordSystem::OnPlaceSeeds(EventMergeGardenRecordSystem::AUTO_MERGE_MAX_LOOP);
  if (all.LastSlot < 0) return;
  sown = all;
  PlaySound("Sound_Item_Merge");
  StandStill();
  show.Tell(all.Rewards);
}

void EventMergeGardenUIManager::OnClaimButton() {
  if (Claim::RunAll(MergeGardenMilestones)) ShowMilestones();
}

// A season may have more beds than another, or fewer. They share the frame.
void EventMergeGardenUIManager::LayOut() {
  const EventMergeGardenSettingInfo* setting = Info::GetSettingOrNull();
  if (!setting) return;
  harvest.Show(ItemPackSystem::GetItemPackList(setting->Harvest_Reward_Item_Pack_Key));
  Object& garden = SlotContentOf(SlotContentEnum::Slot_Content_Garden);
  const int rows = setting->Grid_Row_Count, columns = setting->Grid_Col_Count, beds = rows * columns;
  while (static_cast<int>(garden.ChildCount()) < beds) {
    Object& bed = MakeSlot("EventMergeGardenSlotUI", garden);
    bed.Name = "Bed_" + std::to_string(garden.ChildCount());
  }
  const Vec2 room{GardenRoom.X / static_cast<float>(columns), GardenRoom.Y / static_cast<float>(rows)};
  const float scale = std::min(room.X / BedRoom.X, room.Y / BedRoom.Y);
  for (int i = 0; i < static_cast<int>(garden.ChildCount()); ++i) {
    Object& bed = garden.Child(static_cast<size_t>(i));
    bed.SetActive(i < beds);
    bed.LocalScale = {scale, scale, 1};
    const auto fromMiddle = [](int place, int count) { return static_cast<float>(place) - (count - 1) / 2.f; };
    UIRect::Of(bed)->Offset = {fromMiddle(i % columns, columns) * room.X, fromMiddle(i / columns, rows) * room.Y};
  }
}

void EventMergeGardenUIManager::ShowTickets() {
  const ItemAmounts ticket = Info::GetTicket();
  if (ticket.empty()) return;
  const int64_t owned = ItemInventoryRecordSystem::GetItemAmount(ticket.begin()->ItemKey);
  Text& amount = TextOf(TextEnum::Set_Ticket_Amount);
  amount.SetText(GetWord::ShortNumberNoDot(owned));
  ShowEnough(amount, owned > 0);
  ImageOf(ImageEnum::Set_Ticket_Icon).SetPicture(GetSprite::ItemIcon(ticket.begin()->ItemKey));
}

void EventMergeGardenUIManager::ShowMilestones() {
  milestones.Show(MergeGardenMilestones.GetSteps());
  ButtonOf(ButtonEnum::Button_Milestone_All_Claim)
      .SetStyle(Claim::IsPossibleEvenOne(MergeGardenMilestones) ? "gold" : "off");  // a press tells why
  AlarmManager::OnCheck(NewIconObjectEnum::MergeGarden_Tab_Milestone);
  if (milestones.Rows().empty()) return;
  const auto next = std::ranges::find_if(milestones.Rows(), [](const ClaimStep& step) {
    return Claim::StateOf(MergeGardenMilestones, step) != ClaimState::Claimed;
  });
  const size_t target = std::min(static_cast<size_t>(next - milestones.Rows().begin()), milestones.Rows().size() - 1);
  GetScrollRect::ScrollToCentering(*ObjectOf(GetObjectEnum::Get_Scroll_View).Get<ScrollView>(),
                                   milestones.Slots()[target]->GetObject());
}

void EventMergeGardenUIManager::ShowBed(int index, int tier) {
  Object& bed = BedOf(index);
  for (int age = 1; const char* plant : Plants) bed.Find(plant)->SetActive(age++ == tier);
  bed.Find("Glow")->SetActive(index == sown.LastSlot);
}

Object& EventMergeGardenUIManager::BedOf(int index) {
  return SlotContentOf(SlotContentEnum::Slot_Content_Garden).Child(static_cast<size_t>(index));
}

bool EventMergeGardenUIManager::Play(ItemAmounts& won) {
  const MergeGardenSowing result = EventMergeGardenRecordSystem::OnPlaceSeeds(1);
  if (result.LastSlot < 0) return false;
  if (sown.LastSlot >= 0) BedOf(sown.LastSlot).Find("Glow")->SetActive(false);
  sown = result;
  won = result.Rewards;
  ShowTickets();
  return true;
}

Routine EventMergeGardenUIManager::Sow() {
  Object& bed = BedOf(sown.LastSlot);
  Object& seed = ImageOf(ImageEnum::Set_Seed).GetObject();
  Fly(seed, ButtonOf(ButtonEnum::Button_Use_Ticket).GetObject(), bed, SeedSeconds);
  co_await RealSeconds(SeedSeconds);
  seed.SetActive(false);
  const int tier = Info::GetSlotTier(sown.LastSlot);
  ShowBed(sown.LastSlot, tier);
  if (tier > 0) {
    PlaySound("Sound_Reveal_1");
    Object& plant = *bed.Find(Plants[std::min<size_t>(static_cast<size_t>(tier), std::size(Plants)) - 1]);
    Tween::Scale(plant, SpringScale, SpringSeconds / 2).Then(Tween::Scale(plant, 1, SpringSeconds / 2));
    co_await RealSeconds(SpringSeconds);
    co_return;
  }
  PlaySound("Sound_Reveal_3");
  Object& basket = ImageOf(ImageEnum::Set_Basket).GetObject();
  Fly(ImageOf(ImageEnum::Set_Harvest).GetObject(), bed, basket, HarvestSeconds);
  co_await RealSeconds(HarvestSeconds);
}

void EventMergeGardenUIManager::Fly(Object& thing, const Object& from, const Object& to, double seconds) {
  thing.SetActive(true);
  UIRect& place = *UIRect::Of(thing);
  place.Offset = {};
  const Vec2 home = place.ScreenRect().Center();
  const Vec2 start = UIRect::Of(from)->ScreenRect().Center() - home, end = UIRect::Of(to)->ScreenRect().Center() - home;
  Tween::Value(thing, 0, 1, seconds, [&place, start, end](double share) {
    const float part = static_cast<float>(share);
    place.Offset = start + (end - start) * part - Vec2{0, 4 * FlightHeight * part * (1 - part)};
  }).SetEase(Ease::Linear);
}

void EventMergeGardenUIManager::StandStill() {
  for (const ImageEnum flying : {ImageEnum::Set_Seed, ImageEnum::Set_Harvest}) {
    Tween::KillAll(ImageOf(flying).GetObject());
    ImageOf(flying).GetObject().SetActive(false);
  }
  for (int index = 0; index < Info::GetGridSlotCount(); ++index) {
    for (const char* name : Plants) {
      Object& plant = *BedOf(index).Find(name);
      Tween::KillAll(plant);
      plant.LocalScale = {1, 1, 1};
    }
    ShowBed(index, Info::GetSlotTier(index));
  }
  Text& harvests = TextOf(TextEnum::Set_Harvest_Count);
  harvests.SetText(std::to_string(GetData::PlayerEventData().MergeGardenPlayData.TotalHarvestCount));
  Tween::KillAll(harvests.GetObject());
  harvests.GetObject().LocalScale = {1, 1, 1};
  if (sown.Harvests > 0) Tween::Punch(harvests.GetObject(), {0.4f, 0.4f, 0}, HarvestSeconds, 2, 0.5f);
  ShowTickets();
  ShowMilestones();
}

}  // namespace
}  // namespace Tovalen
