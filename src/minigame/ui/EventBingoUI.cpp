#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/Random.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/Widgets.h"
#include "event/ui/EventPage.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "minigame/EventBingo.h"
#include "minigame/ui/GameShow.h"
#include "minigame/ui/PlayButtons.h"
#include "progress/ui/ClaimView.h"

namespace Tovalen {
namespace {

// Greta's pasture, where sheep are counted until all sleep.
class EventBingoUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Play, Button_Auto_Continue)
  WIDGETS(TextEnum, Set_Need_Item_Amount, Set_Bonus_Point)
  WIDGETS(ImageEnum, Set_Auto_Icon, Set_Need_Item_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Bonus)
  WIDGETS(GetObjectEnum, Get_Sheep, Get_Lamb, Get_Dog, Get_Prize, Get_Night, Get_Max_Layer)

  void OnInit() override;
  static bool IsDue();

 private:
  void OnRefreshUI() override;
  void OnHideUI() override;
  void FillBlocks();
  void ShowPrice();
  void ShowBoard();
  void ShowBlock(int index, bool isAsleep);
  void ShowDog();
  void ShowLineRewards();
  void OnAutoButton();
  void OnBlockPitySelectClick(int index);
  void OnLineRewardClaimClick(const std::string& stepKey, const std::string& itemKey);

  bool Play(ItemAmounts& won);
  Routine Count();
  Routine JumpIntoBlock();
  void LieDown(int index);
  bool ShowNewLines(int index);  // false: none is full
  void ShowNight();
  void StandStill();
  void HideSheep();
  Object& BlockOf(int index);
  Text& NumberOfSheep();

  EventBingoDrawResult drawn;
  int lastPicked = -1;
  int shownLevel = 0;
  AutoPlaySign autoSign;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return Count(); },
                 .Rest = [this] { StandStill(); },
                 .Screen = this,
                 .AutoPauseSeconds = 2}};  // as long as its number and the prize are read
};

EventScreen<EventBingoUIManager> EventBingoUIMgr{"EventBingoUI", EventEnum::Bingo};

using Check = EventBingoCheckSystem;

constexpr double RefreshSeconds = 0.25;
constexpr double RunSeconds = 0.3, RollStepSeconds = 0.05, JumpSeconds = 0.45, PrizeSeconds = 0.4, LineSeconds = 0.4;
constexpr int RollSteps = 20;  // in the first half, its tens are open as well
constexpr double HoldSeconds = 3, HoldSecondsOnAuto = 1, FadeSeconds = 0.35, NightSeconds = 1;
constexpr float RunPixels = 400, JumpPixels = 220, ShakePixels = 22;

const EventBingoPlayData& Data() {
  return GetData::PlayerEventData().BingoPlayData;
}

void EventBingoUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Event_Bingo); });
  ButtonOf(ButtonEnum::Button_Play).Click.Add(this, [this] { show.Hurry(); });
  ButtonOf(ButtonEnum::Button_Auto_Continue).Click.Add({this, &EventBingoUIManager::OnAutoButton});
  FillBlocks();
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &EventBingoUIManager::ShowPrice});
}

void EventBingoUIManager::FillBlocks() {
  for (int index = 0; index < EventSTO::BingoBlocks; ++index) {
    const std::string packKey = Check::GetRewardPackKey(index);
    if (packKey.empty()) continue;
    Object& block = BlockOf(index);
    const ItemInventoryData item = ItemPackSystem::GetFirstItemData(packKey);
    block.Find("Set_Icon")->Get<Image>()->SetPicture(GetSprite::ItemIcon(item.ItemKey));
    block.Find("Set_Number")->Get<Text>()->SetText(std::to_string(index + 1));
    block.Find("Set_Item_Amount")->Get<Text>()->SetText(GetWord::ShortNumber(item.Amount));
    block.Find("Button_Item_Info")->Get<Button>()->Click.Add(&block, [key = std::string(item.ItemKey)] {
      Alert::ItemInfo::Key(key);
    });
    block.Find("Button_Pity_Select")->Get<Button>()->Click.Add(this, [this, index] { OnBlockPitySelectClick(index); });
  }
}

bool EventBingoUIManager::IsDue() {
  return Check::IsPossiblePlay() || Check::IsPossibleFetch() || Claim::IsPossibleEvenOne(BingoLines);
}

void EventBingoUIManager::OnRefreshUI() {
  ShowPrice();
  if (show.IsRunning()) return;
  shownLevel = Data().BoardLevel;
  HideSheep();
  StandStill();
}

void EventBingoUIManager::OnHideUI() {
  show.Cancel();
  HideSheep();
  ObjectOf(GetObjectEnum::Get_Night).SetActive(false);
}

void EventBingoUIManager::ShowPrice() {
  ShowPlayPrice(Check::GetPlayNeedItemData(), TextOf(TextEnum::Set_Need_Item_Amount),
                ImageOf(ImageEnum::Set_Need_Item_Icon));
  autoSign.Show(show.IsAuto(), ButtonOf(ButtonEnum::Button_Auto_Continue), ImageOf(ImageEnum::Set_Auto_Icon),
                ButtonOf(ButtonEnum::Button_Play));
}

void EventBingoUIManager::ShowBoard() {
  for (int index = 0; index < EventSTO::BingoBlocks; ++index) ShowBlock(index, Check::IsMarkedSlot(index));
  for (int i = 0; i < EventSTO::BingoSide; ++i) {
    GetObject().Find("Row_" + std::to_string(i + 1))->SetActive(Check::IsFullRow(i));
    GetObject().Find("Column_" + std::to_string(i + 1))->SetActive(Check::IsFullColumn(i));
  }
  ObjectOf(GetObjectEnum::Get_Max_Layer).SetActive(Check::IsMaxBoardLevelReached());
  ShowDog();
  ShowLineRewards();
  if (std::exchange(shownLevel, Data().BoardLevel) < Data().BoardLevel) ShowNight();
}

void EventBingoUIManager::ShowBlock(int index, bool isAsleep) {
  Object& block = BlockOf(index);
  const bool canBeFetched = !isAsleep && Data().SelectionVoucherCount > 0;
  block.Find("Asleep")->SetActive(isAsleep);
  block.Find("Prize")->SetActive(!isAsleep);
  block.Find("Set_Item_Amount")->SetActive(!isAsleep);
  block.Find("Paw")->SetActive(canBeFetched);
  block.Find("Button_Pity_Select")->SetActive(canBeFetched);
  block.Find("Last")->SetActive(isAsleep && index == lastPicked);
}

void EventBingoUIManager::ShowDog() {
  const int doubles = Data().CurrentDuplicateCount, need = Check::GetNeedDuplicateCount();
  Object& dog = ObjectOf(GetObjectEnum::Get_Dog);
  dog.Find("Get_Pity_Gauge")->Get<Image>()->Fill = static_cast<float>(doubles) / static_cast<float>(need);
  dog.Find("Set_Pity_Gauge")->Get<Text>()->SetText(std::to_string(doubles * 100 / need) + "%");
  dog.Find("Set_Pity_Count")->Get<Text>()->SetText("×" + std::to_string(Data().SelectionVoucherCount));
}

void EventBingoUIManager::ShowLineRewards() {
  TextOf(TextEnum::Set_Bonus_Point).SetText(std::to_string(Check::GetCurrentLineCount()));
  const std::vector<ClaimStep> steps = BingoLines.GetSteps();
  Object& row = SlotContentOf(SlotContentEnum::Slot_Content_Bonus);
  while (row.ChildCount() < steps.size()) MakeSlot("Milestone", row);
  for (size_t i = 0; i < steps.size(); ++i) {
    Object& slot = row.Child(i);
    Kit::Fill(*slot.Find("Slot_Reward"), ClaimView::MilestoneOf(BingoLines, steps[i]));
    slot.Find("Set_Label")->Get<Text>()->SetText(steps[i].Key);
    const std::string itemKey = ItemPackSystem::GetFirstItemKey(steps[i].PackKeys.front());
    slot.Find("Item_Button")->Get<Button>()->Click.Replace(this, [this, key = steps[i].Key, itemKey] {
      OnLineRewardClaimClick(key, itemKey);
    });
  }
}

void EventBingoUIManager::OnAutoButton() {
  show.SetAuto(!show.IsAuto());
  ShowPrice();
}

void EventBingoUIManager::OnBlockPitySelectClick(int index) {
  const int level = Data().BoardLevel;
  if (!EventBingoRecordSystem::OnTryUsePitySelect(index)) return;
  lastPicked = index;
  show.Tell(ItemPackSystem::GetItemPackList(Check::GetRewardPackKey(index)));
  if (Data().BoardLevel > level) show.SetAuto(false);
  if (show.IsRunning()) return;  // its end shows the board anew
  ShowBoard();
  if (Data().BoardLevel > level) return;
  LieDown(index);
  ShowNewLines(index);
}

void EventBingoUIManager::OnLineRewardClaimClick(const std::string& stepKey, const std::string& itemKey) {
  if (!Claim::Run(BingoLines, stepKey)) return Alert::ItemInfo::Key(itemKey);
  if (!show.IsRunning()) ShowBoard();
}

bool EventBingoUIManager::Play(ItemAmounts& won) {
  const EventBingoDrawResult result = EventBingoRecordSystem::OnTryPlayOnce();
  if (result.DrawSlotIndex < 0) return false;
  drawn = result;
  won = result.GrantedRewardItemList;
  if (!drawn.IsDuplicate) lastPicked = drawn.DrawSlotIndex;
  if (drawn.IsBoardCompleted) show.SetAuto(false);
  ShowPrice();
  return true;
}

Routine EventBingoUIManager::Count() {
  const int number = drawn.DrawSlotIndex + 1;
  HideSheep();
  Object& sheep = ObjectOf(GetObjectEnum::Get_Sheep);
  sheep.SetActive(true);
  UIRect::Of(sheep)->Offset = {-RunPixels, 0};
  Tween::Offset(sheep, {}, RunSeconds);
  PlaySound("Sound_Event_Dice_Spin");
  for (int step = 0; step < RollSteps; ++step) {
    const int tens = step < RollSteps / 2 ? Random::Shared().Range(0, 3) : number / 10;
    NumberOfSheep().SetText(std::to_string(tens) + std::to_string(Random::Shared().Range(0, 10)));
    co_await RealSeconds(RollStepSeconds);
  }
  NumberOfSheep().SetText(std::to_string(number));
  if (!drawn.IsDuplicate) {
    co_await show.Part(JumpIntoBlock());
    co_return;
  }
  Tween::Shake(sheep, PrizeSeconds, ShakePixels, 12, 0);
  Tween::Punch(*ObjectOf(GetObjectEnum::Get_Dog).Find("Set_Dog"), {0.2f, 0.2f, 0}, PrizeSeconds, 2, 0.5f);
  co_await RealSeconds(PrizeSeconds);
}

Routine EventBingoUIManager::JumpIntoBlock() {
  Object& lamb = ObjectOf(GetObjectEnum::Get_Lamb);
  const Vec2 block = UIRect::Of(*BlockOf(drawn.DrawSlotIndex).Find("Slot_Block"))->ScreenRect().Center();
  lamb.SetActive(true);
  UIRect& place = *UIRect::Of(lamb);
  place.Offset = {};
  const Vec2 way = block - place.ScreenRect().Center();
  const Tween jump = Tween::Value(lamb, 0, 1, JumpSeconds, [&place, way](double share) {
                       const float part = static_cast<float>(share);
                       place.Offset = {way.X * part, way.Y * part - 4 * JumpPixels * part * (1 - part)};
                     }).SetEase(Ease::Linear);
  co_await jump;
  lamb.SetActive(false);
  LieDown(drawn.DrawSlotIndex);
  co_await RealSeconds(PrizeSeconds);
  if (ShowNewLines(drawn.DrawSlotIndex)) co_await RealSeconds(LineSeconds);
}

// The sheep's prize rolls out from under it.
void EventBingoUIManager::LieDown(int index) {
  ShowBlock(index, true);
  Object& prize = ObjectOf(GetObjectEnum::Get_Prize);
  Tween::KillAll(prize);
  prize.LocalScale = {1, 1, 1};
  const std::string itemKey = ItemPackSystem::GetFirstItemKey(Check::GetRewardPackKey(index));
  prize.Find("Set_Prize")->Get<Image>()->SetPicture(GetSprite::ItemIcon(itemKey));
  prize.SetActive(true);
  UIRect& place = *UIRect::Of(prize);
  place.Offset = {};
  place.Offset = UIRect::Of(*BlockOf(index).Find("Slot_Block"))->ScreenRect().Center() - place.ScreenRect().Center();
  prize.Find("Get_Stars")->Get<Burst>()->Play();
  Tween::Punch(prize, {0.4f, 0.4f, 0}, PrizeSeconds, 2, 0.5f).OnComplete({&prize, [&prize] {
                                                                            prize.SetActive(false);
                                                                          }});
  PlaySound("Sound_Reveal_3");
}

// The golden band runs along them.
bool EventBingoUIManager::ShowNewLines(int index) {
  const int row = index / EventSTO::BingoSide, column = index % EventSTO::BingoSide;
  const bool isRow = Check::IsFullRow(row), isColumn = Check::IsFullColumn(column);
  const auto run = [this](const std::string& name, Vec3 along) {
    Object& band = *GetObject().Find(name);
    band.SetActive(true);
    Tween::Value(band, 0, 1, LineSeconds, [&band, along](double share) {
      const float part = static_cast<float>(share);
      band.LocalScale = {1 - along.X * (1 - part), 1 - along.Y * (1 - part), 1};
    });
  };
  if (isRow) run("Row_" + std::to_string(row + 1), {1, 0, 0});
  if (isColumn) run("Column_" + std::to_string(column + 1), {0, 1, 0});
  if (isRow || isColumn) PlaySound("Sound_Event_Bingo_Line");
  return isRow || isColumn;
}

void EventBingoUIManager::ShowNight() {
  Object& night = ObjectOf(GetObjectEnum::Get_Night);
  Tween::KillAll(night);
  night.SetActive(true);
  UIRect::Of(night)->Alpha = 1;
  Tween::Alpha(night, 0, FadeSeconds).SetDelay(NightSeconds).OnComplete({&night, [&night] { night.SetActive(false); }});
}

void EventBingoUIManager::StandStill() {
  for (const GetObjectEnum part : {GetObjectEnum::Get_Lamb, GetObjectEnum::Get_Prize}) {
    Tween::KillAll(ObjectOf(part));
    ObjectOf(part).LocalScale = {1, 1, 1};
    ObjectOf(part).SetActive(false);
  }
  for (int i = 1; i <= EventSTO::BingoSide; ++i) {
    for (const char* name : {"Row_", "Column_"}) {
      Object& band = *GetObject().Find(name + std::to_string(i));
      Tween::KillAll(band);
      band.LocalScale = {1, 1, 1};
    }
  }
  ShowBoard();
  Object& sheep = ObjectOf(GetObjectEnum::Get_Sheep);
  if (!sheep.IsActive()) return;
  NumberOfSheep().SetText(std::to_string(drawn.DrawSlotIndex + 1));
  const double hold = drawn.IsDuplicate ? 0 : show.IsAuto() ? HoldSecondsOnAuto : HoldSeconds;
  Tween::Alpha(sheep, 0, FadeSeconds).SetDelay(hold);
}

void EventBingoUIManager::HideSheep() {
  Object& sheep = ObjectOf(GetObjectEnum::Get_Sheep);
  Tween::KillAll(sheep);
  UIRect::Of(sheep)->Alpha = 1;
  UIRect::Of(sheep)->Offset = {};
  sheep.LocalPosition = {};
  sheep.SetActive(false);
}

Object& EventBingoUIManager::BlockOf(int index) {
  return *GetObject().Find("Block_" + std::to_string(index + 1));
}

Text& EventBingoUIManager::NumberOfSheep() {
  return *ObjectOf(GetObjectEnum::Get_Sheep).Find("Set_Draw_Number")->Get<Text>();
}

}  // namespace
}  // namespace Tovalen
