#include "common/GetDateTime.h"
#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Motion.h"
#include "common/words/GetWord.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "event/ui/EventPage.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "minigame/DiceMarble.h"
#include "minigame/ui/GameShow.h"
#include "minigame/ui/PlayButtons.h"
#include "progress/Tries.h"
#include "skin/ui/SkinView.h"

namespace Tovalen {
namespace {

// The Teapot Oasis, where a teapot throws the die.
class DiceMarbleUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Play, Button_Auto_Continue)
  WIDGETS(TextEnum, Set_Goods_Amount, Set_Need_Item_Amount, Set_Time_Info)
  WIDGETS(ImageEnum, Set_Goods_Icon, Set_Need_Item_Icon, Set_Auto_Icon)
  WIDGETS(GetObjectEnum, Get_Goods_Layer, Get_Die, Get_Pot, Get_Hero, Get_Prize, Get_Fountain, Get_Sun, Get_Flag,
          Get_Snores)

  void OnInit() override;
  static bool IsDue() { return DiceMarblePlaySystem::IsPossiblePlay(); }

 private:
  void OnRefreshUI() override;
  void OnHideUI() override { show.Cancel(); }
  void FillCells();
  void ShowAmounts();
  void OnAutoButton();

  bool Play(ItemAmounts& won);
  Routine Walk();
  Routine ShowThrow();
  void ShowStart();
  void TellRound();
  void ShowFace(int face);
  void StandOn(int cell);
  void StandStill();
  Object& CellOf(int cell);

  DiceMarblePlaySystem::Roll roll;
  ItemAmounts roundReward;  // not told yet
  float potTurn = 0, dieTurn = 0;  // at rest
  AutoPlaySign autoSign;
  GameShow show{{.Play = [this](ItemAmounts& won) { return Play(won); },
                 .Show = [this] { return Walk(); },
                 .Rest = [this] { StandStill(); },
                 .Screen = this}};
};

EventScreen<DiceMarbleUIManager> DiceMarbleUIMgr{"DiceMarbleUI", EventEnum::Dice_Marble};

constexpr double ThrowSeconds = 1, FaceSeconds = 0.3, JumpSeconds = 0.3, SinkSeconds = 0.18, StartSeconds = 1;
constexpr double PrizeSeconds = 0.4, FountainSeconds = 0.6, RefreshSeconds = 0.3;
constexpr float JumpHeight = 50, PrizeHeight = 60;
constexpr Vec2 Spout{-30, -300};  // from the tray
constexpr float ThrowHeight = 90, PotTilt = 22, DieTurns = 720;
constexpr int FacesShown = 12;  // while it tumbles
constexpr int Side = 5, FirstLeftwards = 11;
constexpr float Step = 170;

// From the first cell, clockwise around the ring.
Vec2 PlaceOf(int cell) {
  const int steps = cell - 1, along = steps % Side;
  const Vec2 places[] = {{0.f + along, 0}, {Side, 0.f + along}, {0.f + Side - along, Side}, {0, 0.f + Side - along}};
  return places[steps / Side] * Step;
}

float Arc(double way) {
  return static_cast<float>(4 * way * (1 - way));
}

void DiceMarbleUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Dice_Marble); });
  ButtonOf(ButtonEnum::Button_Play).Click.Add(this, [this] {
    show.Start();
    ShowAmounts();
  });
  ButtonOf(ButtonEnum::Button_Auto_Continue).Click.Add({this, &DiceMarbleUIManager::OnAutoButton});
  potTurn = ObjectOf(GetObjectEnum::Get_Pot).LocalTurn;
  dieTurn = ObjectOf(GetObjectEnum::Get_Die).LocalTurn;
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &DiceMarbleUIManager::ShowAmounts});
}

void DiceMarbleUIManager::FillCells() {
  const DiceMarbleInfo* info = DiceMarbleInfoSystem::GetCurrentPlayDiceMarbleInfo();
  for (const auto& [key, row] : EventSTO::GetInstance().DiceMarbleCellInfoDic) {
    Object& cell = CellOf(row.Cell_Number);
    for (const auto& kind : NamesOf<DiceMarbleCellEnum>()) {
      cell.Find("Kind_" + std::string(kind.Name))->SetActive(kind.Name == NameOf(row.Cell_Type));
    }
    const bool isStart = row.Cell_Type == DiceMarbleCellEnum::Start;
    const std::string pack = !isStart ? std::string(row.Reward_Item_Pack_Key)
                             : info   ? std::string(info->Start_Pass_Reward_Pack_Key)
                                      : std::string();
    const ItemInventoryData item = ItemPackSystem::GetFirstItemData(pack);
    const std::string itemKey = item.ItemKey;
    cell.Find("Set_Icon")->SetActive(!itemKey.empty());
    cell.Find("Slot_Reward")->SetActive(!itemKey.empty());
    if (itemKey.empty()) continue;
    cell.Find("Set_Icon")->Get<Image>()->SetPicture(GetSprite::ItemIcon(itemKey));
    cell.Find("Set_Reward_Amount")->Get<Text>()->SetText(GetWord::ShortNumber(item.Amount));
    Button& button = *cell.Find("Button_Info")->Get<Button>();
    button.Click.Clear();
    button.Click.Add(&cell, [itemKey] { Alert::ItemInfo::Key(itemKey); });
  }
}

void DiceMarbleUIManager::OnRefreshUI() {
  FillCells();
  SkinView::TryOn(ObjectOf(GetObjectEnum::Get_Hero), "");
  if (!show.IsRunning()) StandStill();
  ShowAmounts();
}

void DiceMarbleUIManager::ShowAmounts() {
  const DiceMarbleInfo* info = DiceMarbleInfoSystem::GetCurrentPlayDiceMarbleInfo();
  if (!info) return;
  ShowPlayPrice({info->Need_Item_Key, info->Need_Item_Amount}, TextOf(TextEnum::Set_Need_Item_Amount),
                ImageOf(ImageEnum::Set_Need_Item_Icon), DiceMarbleRecordSystem::GetRolls(*info).Left());
  TextOf(TextEnum::Set_Time_Info)
      .SetText(GetWord::Key("Lang_Event_Dice_Time_Info",
                            {GetDateTime::GetUtcZeroTimeToLocalStr(), info->Daily_Charge_Point}));

  ObjectOf(GetObjectEnum::Get_Goods_Layer).SetActive(!info->Show_Item_Key.empty());
  if (!info->Show_Item_Key.empty()) {
    const int64_t goods = ItemInventoryRecordSystem::GetItemAmount(info->Show_Item_Key);
    TextOf(TextEnum::Set_Goods_Amount).SetText(GetWord::ShortNumber(goods));
    ImageOf(ImageEnum::Set_Goods_Icon).SetPicture(GetSprite::ItemIcon(info->Show_Item_Key));
  }

  autoSign.Show(show.IsAuto(), ButtonOf(ButtonEnum::Button_Auto_Continue), ImageOf(ImageEnum::Set_Auto_Icon),
                ButtonOf(ButtonEnum::Button_Play));
  ShowPushed(ButtonOf(ButtonEnum::Button_Play), show.IsRunning());
}

void DiceMarbleUIManager::OnAutoButton() {
  show.SetAuto(!show.IsAuto());
  ShowAmounts();
}

bool DiceMarbleUIManager::Play(ItemAmounts& won) {
  const auto played = DiceMarblePlaySystem::OnPlay();
  if (!played) return false;
  roll = *played;
  roundReward = roll.RoundReward;
  won = roll.CellReward;
  ShowAmounts();
  return true;
}

Routine DiceMarbleUIManager::Walk() {
  StandOn(roll.Move.From);
  co_await show.Part(ShowThrow());
  Object& hero = ObjectOf(GetObjectEnum::Get_Hero);
  for (int cell = roll.Move.From; cell != roll.Move.To;) {
    const Vec2 from = PlaceOf(cell);
    cell = cell % EventSTO::DiceMarbleCells + 1;
    const Vec2 way = PlaceOf(cell) - from;
    co_await Tween::Value(hero, 0, 1, JumpSeconds, [&hero, from, way](double done) {
      UIRect::Of(hero)->Offset = from + way * static_cast<float>(done) - Vec2{0, JumpHeight * Arc(done)};
    }).SetEase(Ease::Linear);
    StandOn(cell);
    Tween::Punch(CellOf(cell), {0.06f, -0.1f, 0}, SinkSeconds, 1, 0.5f);
    if (cell != 1) continue;
    ShowStart();
    TellRound();
    co_await RealSeconds(StartSeconds);
  }
  if (roll.CellReward.empty()) co_return;
  const bool isTurn = CellOf(roll.Move.To).Find("Kind_Turn")->IsActive();
  ObjectOf(GetObjectEnum::Get_Fountain).SetActive(isTurn);
  Object& prize = ObjectOf(GetObjectEnum::Get_Prize);
  prize.Find("Set_Prize")->Get<Image>()->SetPicture(GetSprite::ItemIcon(roll.CellReward.begin()->ItemKey));
  const Vec2 place = PlaceOf(roll.Move.To);
  UIRect::Of(prize)->Offset = place;
  prize.SetActive(true);
  Tween::Turn(prize, 360, PrizeSeconds);
  co_await Tween::Offset(prize, place - Vec2{0, PrizeHeight}, PrizeSeconds);
  const DiceMarbleInfo* info = DiceMarbleInfoSystem::GetCurrentPlayDiceMarbleInfo();
  if (info && roll.CellReward.begin()->ItemKey == info->Show_Item_Key) {
    prize.SetActive(false);
    Kit::FlyToCounter(GetSprite::ItemIcon(info->Show_Item_Key), UIRect::Of(prize)->ScreenRect().Center(),
                      ObjectOf(GetObjectEnum::Get_Goods_Layer), 1);
  }
  if (isTurn) co_await RealSeconds(FountainSeconds);
}

// The teapot tips, and the die tumbles in an arc onto the tray.
Routine DiceMarbleUIManager::ShowThrow() {
  PlaySound("Sound_Event_Dice_Spin");
  Object& die = ObjectOf(GetObjectEnum::Get_Die);
  co_await Tween::Value(die, 0, 1, ThrowSeconds, [this, &die](double done) {
    const float left = static_cast<float>(1 - done);
    ObjectOf(GetObjectEnum::Get_Pot).LocalTurn = potTurn + PotTilt * Arc(done);
    UIRect::Of(die)->Offset = Spout * left - Vec2{0, ThrowHeight * Arc(done)};
    die.LocalTurn = dieTurn - DieTurns * left;
    die.LocalScale = Vec3{1, 1, 1} * (1 - 0.7f * left);
    ShowFace(static_cast<int>(done * FacesShown) % EventSTO::DiceFaces + 1);
  });
  ShowFace(roll.Face);
  co_await RealSeconds(FaceSeconds);
}

// The flag waves, the sun laughs, and the camel snores.
void DiceMarbleUIManager::ShowStart() {
  PlaySound("Sound_Event_Dice_Start");
  Tween::Punch(ObjectOf(GetObjectEnum::Get_Flag), {0.4f, 0.2f, 0}, StartSeconds, 4, 1);
  Tween::Punch(ObjectOf(GetObjectEnum::Get_Sun), {0.25f, 0.25f, 0}, StartSeconds, 3, 0.5f);
  ObjectOf(GetObjectEnum::Get_Snores).SetActive(true);
}

void DiceMarbleUIManager::TellRound() {
  show.Tell(std::exchange(roundReward, {}));
}

void DiceMarbleUIManager::ShowFace(int face) {
  for (int i = 1; i <= EventSTO::DiceFaces; ++i) {
    ObjectOf(GetObjectEnum::Get_Die).Find("Face_" + std::to_string(i))->SetActive(i == face);
  }
}

void DiceMarbleUIManager::StandOn(int cell) {
  Object& hero = ObjectOf(GetObjectEnum::Get_Hero);
  UIRect::Of(hero)->Offset = PlaceOf(cell);
  hero.LocalScale = {cell < FirstLeftwards ? 1.f : -1.f, 1, 1};
  for (int i = 1; i <= EventSTO::DiceMarbleCells; ++i) CellOf(i).Find("Lit")->SetActive(i == cell);
}

void DiceMarbleUIManager::StandStill() {
  for (const GetObjectEnum part : {GetObjectEnum::Get_Hero, GetObjectEnum::Get_Die, GetObjectEnum::Get_Prize,
                                   GetObjectEnum::Get_Flag, GetObjectEnum::Get_Sun}) {
    Tween::KillAll(ObjectOf(part));
    ObjectOf(part).LocalScale = {1, 1, 1};
  }
  for (int i = 1; i <= EventSTO::DiceMarbleCells; ++i) {
    Tween::KillAll(CellOf(i));
    CellOf(i).LocalScale = {1, 1, 1};
  }
  for (const GetObjectEnum part : {GetObjectEnum::Get_Prize, GetObjectEnum::Get_Fountain, GetObjectEnum::Get_Snores}) {
    ObjectOf(part).SetActive(false);
  }
  Object& die = ObjectOf(GetObjectEnum::Get_Die);
  UIRect::Of(die)->Offset = {};
  die.LocalTurn = dieTurn;
  ObjectOf(GetObjectEnum::Get_Pot).LocalTurn = potTurn;
  ObjectOf(GetObjectEnum::Get_Prize).LocalTurn = 0;
  ShowFace(roll.Face);
  if (const DiceMarblePlayRecordRowData* record = DiceMarbleRecordSystem::GetPlayData()) {
    StandOn(DiceMarbleCellMoveSystem::GetMove(record->CurrentCellIndex, 0).From);
  }
  TellRound();
}

Object& DiceMarbleUIManager::CellOf(int cell) {
  return *GetObject().Find("Cell_" + std::to_string(cell));
}

}  // namespace
}  // namespace Tovalen
