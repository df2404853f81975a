#include "common/GetDateTime.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Motion.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "engine/ui/Widgets.h"
#include "event/EventSchedule.h"
#include "event/ui/EventPage.h"
#include "item/ItemPack.h"
#include "item/ui/RewardRow.h"
#include "minigame/MaturingPot.h"
#include "progress/Claim.h"
#include "progress/MenuEntries.h"

namespace Tovalen {
namespace {

class MaturingPotMilestoneSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Select)
  WIDGETS(TextEnum, Set_Day)
  WIDGETS(ImageEnum, Set_Pot_Icon)
  WIDGETS(GetObjectEnum, Get_Possible_Claim_Layer, Get_Selected_Layer, Get_Remain_Layer, Get_Claimed_Layer, Get_Dot)

  std::string Key;

  void OnUpdateUI(const ClaimStep& fruit, bool isSelected);
};

// The patient plant on its window sill, and the vine with its fruits.
class MaturingPotSectionUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Claim, Button_Daily_Reward)
  WIDGETS(TextEnum, Set_Selected_Pod_Status)
  WIDGETS(ImageEnum, Set_Background, Set_Selected_Pod_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Pods, Slot_Content_Reward)
  WIDGETS(GetObjectEnum, Get_Ripe)

  static void OnGameStart();
  void OnInit() override;
  static bool IsDue();
  static bool IsOver();

 private:
  void OnRefreshUI() override;
  void ShowAll();
  void ShowSelected(const ClaimStep& fruit);
  void OnPodSlotSelect(const std::string& key);
  void OnClaimButton();
  void OnDailyRewardButton();

  SlotList<MaturingPotMilestoneSlotUIEntity, ClaimStep> pods;
  RewardRow rewards;
  std::string selected;
};

EventScreen<MaturingPotSectionUIManager> MaturingPotSectionUIMgr{"MaturingPotSectionUI", EventEnum::Maturing_Pot};

using Check = EventMaturingPotCheckSystem;

constexpr float RewardSize = 200;
constexpr float BudSize = 0.4f;  // of a ripe fruit
constexpr Color Ripe{}, Unripe{0xa6, 0xa6, 0x9a}, Night{0x80, 0x78, 0xb8};

const std::string& PictureOf(const ClaimStep& fruit) {
  return EventSTO::GetInstance().MaturingPotMilestoneDic.at(fruit.Key).Pod_Icon_Address;
}

std::string TimeLeft(const ClaimStep& fruit) {
  constexpr double day = 86400;
  const double seconds = fruit.Goal - fruit.Count;
  return seconds > day ? GetDateTime::GetSecondsToDayHmOrHm(seconds) : GetDateTime::GetSecondsToHms(seconds);
}

void MaturingPotMilestoneSlotUIEntity::OnUpdateUI(const ClaimStep& fruit, bool isSelected) {
  const ClaimState state = Claim::StateOf(MaturingPotFruits, fruit);
  Key = fruit.Key;
  ImageOf(ImageEnum::Set_Pot_Icon).SetPicture(PictureOf(fruit));
  ImageOf(ImageEnum::Set_Pot_Icon).Tint = state == ClaimState::Coming ? Unripe : Ripe;
  TextOf(TextEnum::Set_Day).SetText(TimeLeft(fruit));
  TextOf(TextEnum::Set_Day).GetObject().SetActive(state == ClaimState::Coming);
  ObjectOf(GetObjectEnum::Get_Selected_Layer).SetActive(isSelected);
  ObjectOf(GetObjectEnum::Get_Remain_Layer).SetActive(state == ClaimState::Coming);
  ObjectOf(GetObjectEnum::Get_Possible_Claim_Layer).SetActive(state == ClaimState::Possible);
  ObjectOf(GetObjectEnum::Get_Dot).SetActive(state == ClaimState::Possible);
  ObjectOf(GetObjectEnum::Get_Claimed_Layer).SetActive(state == ClaimState::Claimed);
}

void MaturingPotSectionUIManager::OnGameStart() {
  MenuEntrySystem::ShowWhile("Event_Maturing_Pot", &Check::IsMainIconVisible);
  MenuEntrySystem::DotWhile("Event_Maturing_Pot", &Check::IsMaturingPotReddotVisible, DotFor::Gift);
  AlarmManager::LightWhile(NewIconObjectEnum::MaturingPot_Section_DailyReward, &Check::IsDailyRewardFullyClaimable,
                           DotFor::Gift);
}

void MaturingPotSectionUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Claim).Click.Add({this, &MaturingPotSectionUIManager::OnClaimButton});
  ButtonOf(ButtonEnum::Button_Daily_Reward).Click.Add({this, &MaturingPotSectionUIManager::OnDailyRewardButton});
  rewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward), RewardSize);
  pods.Make(
      "MaturingPotMilestoneSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Pods),
      [this](MaturingPotMilestoneSlotUIEntity& pod) {
        pod.ButtonOf(MaturingPotMilestoneSlotUIEntity::ButtonEnum::Button_Select).Click.Add(&pod, [this, &pod] {
          OnPodSlotSelect(pod.Key);
        });
      },
      [this](MaturingPotMilestoneSlotUIEntity& pod, const ClaimStep& fruit) {
        pod.OnUpdateUI(fruit, fruit.Key == selected);
      });
  UpdateWhileShown(GetObject(), 1, {this, &MaturingPotSectionUIManager::ShowAll});
}

bool MaturingPotSectionUIManager::IsDue() {
  return Check::IsMaturingPotReddotVisible();
}

bool MaturingPotSectionUIManager::IsOver() {
  return Check::IsPlayerMaturingPotFinished();
}

// The first ripe fruit is chosen, else the one that was.
void MaturingPotSectionUIManager::OnRefreshUI() {
  EventMaturingPotStartSystem::OnStartCheckAndProcess();
  const EventMaturingPotInfo* info =
      EventSTO::GetInstance().MaturingPotInfoDic.Find(EventInfoSystem::GetPlayEventKeyOrNull(Event()));
  Image& outside = ImageOf(ImageEnum::Set_Background);
  outside.GetObject().SetActive(info && !info->Background_Address.empty());
  if (info) outside.SetPicture(info->Background_Address);
  outside.Tint = Night;
  const std::vector<ClaimStep> fruits = MaturingPotFruits.GetSteps();
  const std::vector<Claim::Due> ripe = Claim::GetDue(MaturingPotFruits);
  if (!ripe.empty()) selected = ripe.front().Step.Key;
  if (!fruits.empty() && std::ranges::count(fruits, selected, &ClaimStep::Key) == 0) selected = fruits.front().Key;
  ShowAll();
}

void MaturingPotSectionUIManager::ShowAll() {
  pods.Show(MaturingPotFruits.GetSteps());
  for (const ClaimStep& fruit : pods.Rows()) {
    if (fruit.Key == selected) ShowSelected(fruit);
  }
  ButtonOf(ButtonEnum::Button_Daily_Reward).GetObject().SetActive(!MaturingPotGifts.GetSteps().empty());
  ButtonOf(ButtonEnum::Button_Daily_Reward).SetStyle(Check::IsDailyRewardFullyClaimable() ? "blue" : "off");
}

// The fruit hangs at the top of the plant and swells as it ripens, until it is picked.
void MaturingPotSectionUIManager::ShowSelected(const ClaimStep& fruit) {
  const ClaimState state = Claim::StateOf(MaturingPotFruits, fruit);
  const bool isRipe = state == ClaimState::Possible, isPicked = state == ClaimState::Claimed;
  Image& picture = ImageOf(ImageEnum::Set_Selected_Pod_Icon);
  const double grown = fruit.Goal <= 0 ? 1 : std::clamp(fruit.Count / fruit.Goal, 0.0, 1.0);
  const float size = std::lerp(BudSize, 1.0f, static_cast<float>(grown));
  picture.SetPicture(PictureOf(fruit));
  picture.Tint = state == ClaimState::Coming ? Unripe : Ripe;
  picture.GetObject().LocalScale = {size, size, 1};
  picture.GetObject().SetActive(!isPicked);
  ObjectOf(GetObjectEnum::Get_Ripe).SetActive(isRipe);
  TextOf(TextEnum::Set_Selected_Pod_Status)
      .SetText(GetWord::Key(isPicked ? "Lang_Maturing_Pot_Section_UI_Status_Completed"
                            : isRipe ? "Lang_Maturing_Pot_Section_UI_Status_Ready"
                                     : "Lang_Maturing_Pot_Section_UI_Status_Maturing"));
  rewards.Show(ItemPackSystem::GetItemPackList(fruit.PackKeys), isPicked);
  ButtonOf(ButtonEnum::Button_Claim).SetStyle(isRipe ? "gold" : "off");  // a press tells why
}

void MaturingPotSectionUIManager::OnPodSlotSelect(const std::string& key) {
  selected = key;
  ShowAll();
}

void MaturingPotSectionUIManager::OnClaimButton() {
  const ClaimStep fruit = Claim::StepOf(MaturingPotFruits, selected);
  if (!Claim::Run(MaturingPotFruits, selected)) return Alert::FlowNotice::Key(MaturingPotFruits.NothingKey);
  const Vec2 from = UIRect::Of(ImageOf(ImageEnum::Set_Selected_Pod_Icon).GetObject())->ScreenRect().Center();
  Kit::FlyToCounter(PictureOf(fruit), from, *SlotContentOf(SlotContentEnum::Slot_Content_Reward).Find("ItemSlot"), 1);
  ShowAll();
}

void MaturingPotSectionUIManager::OnDailyRewardButton() {
  Claim::RunAll(MaturingPotGifts);
  ShowAll();
}

}  // namespace
}  // namespace Tovalen
