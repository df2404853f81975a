#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/loop/FrameTime.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "event/ui/EventPage.h"
#include "item/ItemPack.h"
#include "item/ui/ItemToasts.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "minigame/Roulette.h"
#include "minigame/ui/GameShow.h"
#include "minigame/ui/PlayButtons.h"
#include "progress/Claim.h"

namespace Tovalen {
namespace {

// The Old Docks, where a lighthouse chooses the prize.
class RouletteUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Play, Button_Auto_Continue, Button_x10, Button_x50)
  WIDGETS(TextEnum, Set_Bonus_Point, Set_Need_Item_Amount)
  WIDGETS(ImageEnum, Set_Auto_Icon, Set_Need_Item_Icon)
  WIDGETS(GetObjectEnum, Get_Beam, Get_Clear, Get_Snores, Get_Prize, Get_Bonus)

  void OnInit() override;
  static bool IsDue();

 private:
  void OnRefreshUI() override;
  void OnHideUI() override { show.Cancel(); }
  void FillPrizes();
  void ShowPrice();
  void ShowBonus();
  void OnAutoButton();
  void OnManyButton(int turns);

  bool Play(ItemAmounts& won);
  Routine Shine();
  Routine ShowGreatPrize();
  void ShowBeamAt(double place);  // 0: on the first one, clockwise
  void StandStill();
  Object& BeltOf(size_t place);
  bool IsShownSoldOut(size_t place);

  int times = 1;  // that the next play counts
  std::vector<size_t> drawn;
  ItemAmounts haul;  // of many turns at once, and not told yet
  AutoPlaySign autoSign;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return Shine(); },
                 .Rest = [this] { StandStill(); },
                 .Screen = this,
                 .AutoPauseSeconds = 0.1}};
};

EventScreen<RouletteUIManager> RouletteUIMgr{"RouletteUI", EventEnum::Roulette};

constexpr double RefreshSeconds = 0.25, ButtonRestSeconds = 1;
constexpr int FastRounds = 3;
constexpr double StepSeconds = 0.01;  // in the slow round each step takes so much longer than the one before
constexpr double SmallPrizeSeconds = 0.4, BlinkSeconds = 0.12, ClearSeconds = 0.5, FlySeconds = 0.6, NapSeconds = 0.7;
constexpr int Blinks = 2;
constexpr double FirstDegrees = -33.75, PlaceDegrees = 360.0 / EventSTO::RoulettePlaces;  // from the top, clockwise
constexpr float LitScale = 1.15f;

const std::vector<RouletteRowData>& Prizes() {
  return EventSTO::GetInstance().RouletteDataList;
}

void RouletteUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Roulette); });
  ButtonOf(ButtonEnum::Button_Play).Click.Add(this, [this] { show.Hurry(); });
  ButtonExtension::OnAddDelayOnClickEvent(ButtonOf(ButtonEnum::Button_Play), ButtonRestSeconds);
  ButtonOf(ButtonEnum::Button_Auto_Continue).Click.Add({this, &RouletteUIManager::OnAutoButton});
  ButtonOf(ButtonEnum::Button_x10).Click.Add(this, [this] { OnManyButton(10); });
  ButtonOf(ButtonEnum::Button_x50).Click.Add(this, [this] { OnManyButton(50); });
  FillPrizes();
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &RouletteUIManager::ShowPrice});
}

void RouletteUIManager::FillPrizes() {
  for (size_t place = 0; place < EventSTO::RoulettePlaces; ++place) {
    Object& belt = BeltOf(place);
    belt.SetActive(place < Prizes().size());
    if (place >= Prizes().size()) continue;
    const RouletteRowData& prize = Prizes()[place];
    const ItemInventoryData item = ItemPackSystem::GetFirstItemData(prize.Reward_Item_Pack_Key);
    belt.Find("Grade_" + std::to_string(RouletteCheckSystem::GetGrade(prize)))->SetActive(true);
    belt.Find("Set_Icon")->Get<Image>()->SetPicture(GetSprite::ItemIcon(item.ItemKey));
    belt.Find("Set_Item_Amount")->Get<Text>()->SetText(GetWord::ShortNumber(item.Amount));
    belt.Find("Button_Item_Info")->Get<Button>()->Click.Add(&belt, [key = std::string(item.ItemKey)] {
      Alert::ItemInfo::Key(key);
    });
  }
}

bool RouletteUIManager::IsDue() {
  return RouletteCheckSystem::IsPossiblePlay() || Claim::IsPossibleEvenOne(RouletteBonuses);
}

void RouletteUIManager::OnRefreshUI() {
  if (!show.IsRunning()) StandStill();
  ShowPrice();
  ShowBonus();
}

void RouletteUIManager::ShowPrice() {
  ShowPlayPrice(RouletteCheckSystem::GetPlayNeedItemData(), TextOf(TextEnum::Set_Need_Item_Amount),
                ImageOf(ImageEnum::Set_Need_Item_Icon));
  const bool isAuto = show.IsAuto();
  autoSign.Show(isAuto, ButtonOf(ButtonEnum::Button_Auto_Continue), ImageOf(ImageEnum::Set_Auto_Icon),
                ButtonOf(ButtonEnum::Button_Play));
  for (const ButtonEnum many : {ButtonEnum::Button_x10, ButtonEnum::Button_x50}) {
    ButtonOf(many).SetStyle(isAuto ? "off" : "blue");
  }
}

void RouletteUIManager::ShowBonus() {
  ShowBonusGauge(ObjectOf(GetObjectEnum::Get_Bonus), TextOf(TextEnum::Set_Bonus_Point), RouletteBonuses,
                 {this, &RouletteUIManager::ShowBonus});
}

void RouletteUIManager::OnAutoButton() {
  show.SetAuto(!show.IsAuto());
  ShowPrice();
}

void RouletteUIManager::OnManyButton(int turns) {
  if (show.IsAuto()) return Alert::FlowNotice::Key("Lang_Roulette_UI_Alert_Need_Not_Auto");
  if (show.IsRunning() && drawn.size() > 1) return;  // a double tap: their list is about to open
  times = turns;
  show.Hurry();
}

bool RouletteUIManager::Play(ItemAmounts& won) {
  const std::vector<size_t> places = RoulettePlaySystem::OnPlay(std::exchange(times, 1));
  if (places.empty()) return false;
  drawn = places;
  (drawn.size() > 1 ? haul : won) = RoulettePlaySystem::GetPrizes(drawn);
  ShowPrice();
  ShowBonus();
  return true;
}

Routine RouletteUIManager::Shine() {
  PlaySound("Sound_Spin_Play");
  if (drawn.size() > 1) {
    for (size_t place = 0; place < Prizes().size(); ++place) {
      BeltOf(place).Find("Lit")->SetActive(!IsShownSoldOut(place));
    }
    co_await RealSeconds(SmallPrizeSeconds);
    co_return;
  }
  const double round = static_cast<double>(EventSTO::RoulettePlaces), target = static_cast<double>(drawn.front());
  const auto shine = [this](double place) { ShowBeamAt(place); };
  co_await Tween::Value(GetObject(), 0, FastRounds * round, FastRounds * round * StepSeconds, shine)
      .SetEase(Ease::Linear);
  if (show.IsAuto()) {
    ShowBeamAt(target);
    co_return;
  }
  const double seconds = StepSeconds * (target + 1) * (target + 2) / 2;
  co_await Tween::Value(GetObject(), 0, target, seconds, shine).SetEase(Ease::OutQuad);
  ShowBeamAt(target);
  Object& belt = BeltOf(drawn.front());
  if (RouletteCheckSystem::GetGrade(Prizes()[drawn.front()]) >= GameShow::GreatFromGrade) {
    co_await show.Part(ShowGreatPrize());
    co_return;
  }
  Tween::Punch(belt, {0.2f, 0.2f, 0}, SmallPrizeSeconds, 2, 0.5f);
  co_await RealSeconds(SmallPrizeSeconds);
}

// The beam blinks, the mist lifts, and the prize flies to the otter, who carries it off asleep.
Routine RouletteUIManager::ShowGreatPrize() {
  PlaySound("Sound_Reveal_5");
  for (int i = 0; i < 2 * Blinks; ++i) {
    ObjectOf(GetObjectEnum::Get_Beam).SetActive(i % 2 == 1);
    co_await RealSeconds(BlinkSeconds);
  }
  Object& prize = ObjectOf(GetObjectEnum::Get_Prize);
  const auto item = RoulettePlaySystem::GetPrizes(drawn);
  prize.Find("Set_Prize")->Get<Image>()->SetPicture(GetSprite::ItemIcon(item.begin()->ItemKey));
  prize.SetActive(true);
  const Vec2 from = UIRect::Of(BeltOf(drawn.front()))->ScreenRect().Center();
  UIRect& place = *UIRect::Of(prize);
  place.Offset = {};
  place.Offset = from - place.ScreenRect().Center();
  ObjectOf(GetObjectEnum::Get_Clear).SetActive(true);
  Tween::Offset(prize, {}, FlySeconds);
  co_await RealSeconds(ClearSeconds);
  ObjectOf(GetObjectEnum::Get_Clear).SetActive(false);
  co_await RealSeconds(FlySeconds - ClearSeconds);
  prize.Find("Get_Stars")->Get<Burst>()->Play();
  ObjectOf(GetObjectEnum::Get_Snores).SetActive(true);
  co_await RealSeconds(NapSeconds);
}

void RouletteUIManager::ShowBeamAt(double place) {
  ObjectOf(GetObjectEnum::Get_Beam).LocalTurn = static_cast<float>(-FirstDegrees - place * PlaceDegrees);
  const size_t lit = static_cast<size_t>(std::lround(place)) % EventSTO::RoulettePlaces;
  for (size_t i = 0; i < Prizes().size(); ++i) {
    Object& belt = BeltOf(i);
    const bool isLit = i == lit && !IsShownSoldOut(i);
    belt.Find("Lit")->SetActive(isLit);
    belt.LocalScale = isLit ? Vec3{LitScale, LitScale, 1} : Vec3{1, 1, 1};
  }
}

void RouletteUIManager::StandStill() {
  Tween::KillAll(GetObject());
  Tween::KillAll(ObjectOf(GetObjectEnum::Get_Prize));
  for (size_t i = 0; i < Prizes().size(); ++i) {
    Tween::KillAll(BeltOf(i));
    BeltOf(i).Find("Won")->SetActive(RouletteCheckSystem::IsSoldOut(Prizes()[i]));
  }
  ShowBeamAt(drawn.empty() ? 0 : static_cast<double>(drawn.back()));
  ObjectOf(GetObjectEnum::Get_Beam).SetActive(true);
  for (const GetObjectEnum part : {GetObjectEnum::Get_Clear, GetObjectEnum::Get_Snores, GetObjectEnum::Get_Prize}) {
    ObjectOf(part).SetActive(false);
  }
  const ItemAmounts told = std::exchange(haul, {});
  if (!told.empty()) Alert::ItemGet::ToastPop(told);
}

Object& RouletteUIManager::BeltOf(size_t place) {
  return *GetObject().Find("Belt_" + std::to_string(place + 1));
}

// What was won by this very turn still shines.
bool RouletteUIManager::IsShownSoldOut(size_t place) {
  return BeltOf(place).Find("Won")->IsActive();
}

}  // namespace
}  // namespace Tovalen
