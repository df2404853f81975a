#include "common/items/GetItemInfo.h"
#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/Random.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "event/ui/EventPage.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "minigame/BoardRoulette.h"
#include "minigame/ui/GameShow.h"
#include "minigame/ui/PlayButtons.h"
#include "progress/MenuEntries.h"

namespace Tovalen {
namespace {

// The house with the crooked roof, where one light after the other goes out.
class BoardRouletteUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Play, Button_Auto_Continue)
  WIDGETS(TextEnum, Set_Have_Item_Amount, Set_Need_Item_Amount)
  WIDGETS(ImageEnum, Set_Auto_Icon, Set_Have_Item_Icon, Set_Need_Item_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_List)
  WIDGETS(GetObjectEnum, Get_House, Get_Shine, Get_Prize, Get_Night, Get_Owl)

  static void OnGameStart();
  void OnInit() override;
  static bool IsDue();

 private:
  void OnRefreshUI() override;
  void OnHideUI() override;
  void FillWindows();
  void ShowPrice();
  void OnAutoButton();

  bool Play(ItemAmounts& won);
  Routine PutOut();
  Routine FallAsleep();
  void StandStill();
  void Light(std::string_view rewardKey, bool isLit);
  Object& WindowOf(std::string_view rewardKey);

  BoardRouletteDrawResult drawn;
  AutoPlaySign autoSign;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return PutOut(); },
                 .Rest = [this] { StandStill(); },
                 .Screen = this,
                 .AutoPauseSeconds = 0}};
};

EventScreen<BoardRouletteUIManager> BoardRouletteUIMgr{"BoardRouletteUI", EventEnum::Board_Roulette};

using Check = BoardRouletteCheckSystem;

constexpr double RefreshSeconds = 0.25, ButtonRestSeconds = 1;
constexpr size_t Visits = 6;  // of the light, before it stays
constexpr double VisitSeconds = 0.2, PrizeSeconds = 0.4, ShutSeconds = 0.15, NightSeconds = 1;
constexpr float LitScale = 1.1f, LeapPixels = 120;
constexpr int Columns = 4, FloorsSeen = 4;
constexpr float FloorPixels = 212;
constexpr float Tilts[] = {-1.8f, 0, 1.8f, -0.9f, 0.9f};
constexpr int LeastGrade = 2, HighestGrade = 5;  // with a colour of its own

const auto& Rewards() {
  return EventSTO::GetInstance().BoardRouletteRewardInfoDic;
}

void Shut(Object& window, bool isShut) {
  window.Find("Shut")->SetActive(isShut);
  window.Find("Set_Icon")->SetActive(!isShut);
  window.Find("Set_Item_Amount")->SetActive(!isShut);
}

void BoardRouletteUIManager::OnGameStart() {
  MenuEntrySystem::ShowWhile("Event_Board_Roulette", &Check::IsPlayEvent);
  MenuEntrySystem::DotWhile("Event_Board_Roulette", &Check::IsPossiblePlay);
}

void BoardRouletteUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Board_Roulette); });
  ButtonOf(ButtonEnum::Button_Play).Click.Add(this, [this] { show.Hurry(); });
  ButtonExtension::OnAddDelayOnClickEvent(ButtonOf(ButtonEnum::Button_Play), ButtonRestSeconds);
  ButtonOf(ButtonEnum::Button_Auto_Continue).Click.Add({this, &BoardRouletteUIManager::OnAutoButton});
  FillWindows();
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &BoardRouletteUIManager::ShowPrice});
}

void BoardRouletteUIManager::FillWindows() {
  Object& house = SlotContentOf(SlotContentEnum::Slot_Content_List);
  for (const auto& [key, reward] : Rewards()) {
    Object& window = MakeSlot("BoardRouletteItemSlotUI", house);
    window.Name = "Pane_" + std::to_string(house.ChildCount());
    window.LocalTurn = Tilts[house.ChildCount() % std::size(Tilts)];
    const ItemInventoryData item = ItemPackSystem::GetFirstItemData(reward.Reward_Item_Pack_Key);
    const int grade = std::clamp(GetItemInfo::GetClassGrade(item.ItemKey), LeastGrade, HighestGrade);
    window.Find("Grade_" + std::to_string(grade))->SetActive(true);
    window.Find("Set_Icon")->Get<Image>()->SetPicture(GetSprite::ItemIcon(item.ItemKey));
    window.Find("Set_Item_Amount")->Get<Text>()->SetText(GetWord::ShortNumber(item.Amount));
    window.Find("Button_Info")->Get<Button>()->Click.Add(&window, [itemKey = std::string(item.ItemKey)] {
      Alert::ItemInfo::Key(itemKey);
    });
  }
  // Fewer floors: the roof comes down, and the house sinks behind the street. More of them scroll under the roof.
  const int floors = (static_cast<int>(house.ChildCount()) + Columns - 1) / Columns;
  const float sunk = static_cast<float>(std::max(FloorsSeen - floors, 0)) * FloorPixels;
  for (const GetObjectEnum part : {GetObjectEnum::Get_House, GetObjectEnum::Get_Owl}) {
    UIRect::Of(ObjectOf(part))->Offset.Y += sunk;
  }
}

bool BoardRouletteUIManager::IsDue() {
  return Check::IsPossiblePlay();
}

void BoardRouletteUIManager::OnRefreshUI() {
  ShowPrice();
  if (show.IsRunning()) return;
  drawn.IsBoardCompleted = BoardRoulettePlaySystem::OnCheckBoard();
  StandStill();
}

void BoardRouletteUIManager::OnHideUI() {
  show.Cancel();
}

void BoardRouletteUIManager::ShowPrice() {
  const ItemAmounts price = Check::GetPlayNeedItemData();
  ShowPlayPrice(price, TextOf(TextEnum::Set_Need_Item_Amount), ImageOf(ImageEnum::Set_Need_Item_Icon));
  autoSign.Show(show.IsAuto(), ButtonOf(ButtonEnum::Button_Auto_Continue), ImageOf(ImageEnum::Set_Auto_Icon),
                ButtonOf(ButtonEnum::Button_Play));
  if (price.empty()) return;
  const std::string& ticket = price.begin()->ItemKey;
  const int64_t owned = ItemInventoryRecordSystem::GetItemAmount(ticket);
  ImageOf(ImageEnum::Set_Have_Item_Icon).SetPicture(GetSprite::ItemIcon(ticket));
  TextOf(TextEnum::Set_Have_Item_Amount).SetText(GetWord::ShortNumberNoDot(owned));
}

void BoardRouletteUIManager::OnAutoButton() {
  show.SetAuto(!show.IsAuto());
  ShowPrice();
}

bool BoardRouletteUIManager::Play(ItemAmounts& won) {
  const BoardRouletteDrawResult result = BoardRoulettePlaySystem::OnPlay();
  if (result.RewardKey.empty()) return false;
  drawn = result;
  won = result.Prize;
  ShowPrice();
  return true;
}

// The light visits some of the open windows, and stays at the one that was drawn.
Routine BoardRouletteUIManager::PutOut() {
  PlaySound("Sound_Spin_Play");
  std::vector<std::string> open;
  for (const auto& [key, reward] : Rewards()) {
    if (!WindowOf(key).Find("Shut")->IsActive()) open.push_back(key);
  }
  Random::Shared().Shuffle(open);
  if (open.size() > Visits) open.resize(Visits);
  for (const std::string& key : open) {
    Light(key, true);
    co_await RealSeconds(VisitSeconds);
    Light(key, false);
  }
  co_await RealSeconds(VisitSeconds);
  Light(drawn.RewardKey, true);
  co_await RealSeconds(VisitSeconds);
  co_await show.Part(FallAsleep());
  if (!drawn.IsBoardCompleted) co_return;
  ObjectOf(GetObjectEnum::Get_Night).SetActive(true);
  co_await RealSeconds(NightSeconds);
}

// The prize leaps out, and the shutters swing shut.
Routine BoardRouletteUIManager::FallAsleep() {
  Object& window = WindowOf(drawn.RewardKey);
  Object& prize = ObjectOf(GetObjectEnum::Get_Prize);
  prize.Find("Set_Prize")->Get<Image>()->SetPicture(GetSprite::ItemIcon(drawn.Prize.begin()->ItemKey));
  prize.SetActive(true);
  window.Find("Set_Icon")->SetActive(false);
  window.Find("Set_Item_Amount")->SetActive(false);
  UIRect& place = *UIRect::Of(prize);
  place.Offset = {};
  const Vec2 from = UIRect::Of(window)->ScreenRect().Center() - place.ScreenRect().Center();
  place.Offset = from;
  prize.Find("Get_Stars")->Get<Burst>()->Play();
  PlaySound("Sound_Reveal_3");
  co_await Tween::Offset(prize, {from.X, from.Y - LeapPixels}, PrizeSeconds);
  prize.SetActive(false);
  Light(drawn.RewardKey, false);
  Shut(window, true);
  Object& shutters = *window.Find("Shut");
  co_await Tween::Value(shutters, 0, 1, ShutSeconds, [&shutters](double share) {
    shutters.LocalScale = {static_cast<float>(share), 1, 1};
  });
  PlaySound("Sound_Snore");
}

void BoardRouletteUIManager::StandStill() {
  Object& prize = ObjectOf(GetObjectEnum::Get_Prize);
  Tween::KillAll(prize);
  prize.SetActive(false);
  ObjectOf(GetObjectEnum::Get_Night).SetActive(false);
  for (const auto& [key, reward] : Rewards()) {
    Object& window = WindowOf(key);
    Object& shutters = *window.Find("Shut");
    Tween::KillAll(shutters);
    shutters.LocalScale = {1, 1, 1};
    Light(key, false);
    Shut(window, Check::IsAlreadyGetReward(key));
  }
  if (std::exchange(drawn.IsBoardCompleted, false)) Alert::FlowNotice::Key("Lang_Board_Roulette_UI_Alert_Reset");
}

void BoardRouletteUIManager::Light(std::string_view rewardKey, bool isLit) {
  Object& window = WindowOf(rewardKey);
  Object& shine = ObjectOf(GetObjectEnum::Get_Shine);
  shine.SetActive(isLit);
  if (isLit) {
    SlotContentOf(SlotContentEnum::Slot_Content_List).Parent()->Get<ScrollView>()->Show(window);
    UIRect& place = *UIRect::Of(shine);
    place.Offset += UIRect::Of(window)->ScreenRect().Center() - place.ScreenRect().Center();
  }
  window.Find("Light")->SetActive(isLit);
  const float scale = isLit ? LitScale : 1;
  window.LocalScale = {scale, scale, 1};
}

Object& BoardRouletteUIManager::WindowOf(std::string_view rewardKey) {
  return SlotContentOf(SlotContentEnum::Slot_Content_List)
      .Child(static_cast<size_t>(Rewards().at(rewardKey).Slot_Index));
}

}  // namespace
}  // namespace Tovalen
