#include "item/ui/Reveal.h"

#include "common/items/GetItemInfo.h"
#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/kit/Motion.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/ItemSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneView.h"
#include "item/ItemInfoSystem.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"

namespace Tovalen {

Screen<RevealUIManager> RevealUIMgr{"RevealUI"};

namespace {

constexpr int BestSound = 6;
constexpr double LongestWalk = 1.4;  // for all cards that are nothing special
constexpr double GreatSeconds = 0.8, LongestGreat = 4;  // that a great one has for itself, and all of them together

// Close to the slots of each grade; grey and green would look dull before this night.
constexpr std::array<Color, 10> GradeLights{{{0x9a, 0x8c, 0xff, 0xa0},
                                             {0x40, 0xe0, 0xb0, 0xa0},
                                             {0x6f, 0xc4, 0xff, 0xb0},
                                             {0xd0, 0x8a, 0xff, 0xd0},
                                             {0xff, 0xd0, 0x5a, 0xe8},
                                             {0xff, 0x7a, 0x66, 0xf0},
                                             {0x5c, 0xf5, 0xe4, 0xf0},
                                             {0xff, 0xa0, 0xdc, 0xf0},
                                             {0xff, 0xd5, 0x4a, 0xff},
                                             {0xff, 0xff, 0xff, 0xff}}};
constexpr std::array<Color, 10> GradeShades{{{0x5f, 0x6b, 0x98},
                                             {0x2f, 0x8b, 0x46},
                                             {0x2a, 0x5f, 0xc4},
                                             {0x61, 0x32, 0xb4},
                                             {0xc7, 0x64, 0x12},
                                             {0xc9, 0x2a, 0x44},
                                             {0x0b, 0x6d, 0x86},
                                             {0x8b, 0x3b, 0xd6},
                                             {0x5b, 0x3f, 0x9e},
                                             {0xc0, 0x4a, 0x80}}};
size_t PlaceOf(int grade) {
  return static_cast<size_t>(std::clamp(grade, 1, 10) - 1);
}
Color LightOf(int grade) {
  return GradeLights[PlaceOf(grade)];
}

// As large as so many still fit, and the best above them.
struct Cells {
  size_t MostItems;
  int Columns;
  float Size, BestScale;
};
constexpr std::array<Cells, 5> CellsByCount{{{10, 5, 184, 1.15f},
                                             {18, 6, 154, 1.15f},
                                             {30, 6, 154, 1},
                                             {48, 8, 110, 1},
                                             {std::numeric_limits<size_t>::max(), 10, 84, 1}}};

constexpr float SmallestWithNumbers = 150;
constexpr float FootHeight = 12;  // that a card is higher than wide
constexpr float LiftOfPicture = 17;  // above its gauge

const Cells& CellsFor(size_t count) {
  return *std::ranges::find_if(CellsByCount, [&](const Cells& at) { return count <= at.MostItems; });
}

void SetCells(Object& grid, size_t count) {
  const Cells& cells = CellsFor(count);
  UIRect& rect = *UIRect::Of(grid);
  rect.Rules.Columns = std::clamp(static_cast<int>(count), 1, cells.Columns);
  rect.Rules.Cell = {cells.Size, cells.Size + FootHeight};
  rect.MarkDirty();
}

void Spring(Object& object, float from, double seconds) {
  Tween::KillAll(object);
  object.LocalScale = {from, from, 1};
  Tween::Scale(object, 1, seconds).SetEase(Ease::OutBack);
}

// Pieces have a gauge: how far they go towards what they become. Its numbers have no room on small cards.
void ShowProgress(RevealCard& card, std::string_view itemKey) {
  const ItemKind& kind = ItemManager::GetInstance().KindSys.GetKind(itemKey);
  Object& slot = *card.GetObject().Find("Slot_Item");
  const bool hasGauge = kind.GetProgress && UIRect::Of(*card.GetObject().Parent())->Rules.Cell.X >= SmallestWithNumbers;
  card.ObjectOf(RevealCard::GetObjectEnum::Get_Foot).SetActive(hasGauge);
  UIRect::Of(*slot.Find("Set_Icon"))->Offset = {0, hasGauge ? -LiftOfPicture : 0};
  if (!hasGauge) return;
  const auto [owned, needed] = kind.GetProgress(itemKey);
  Kit::FillCopies(card.GetObject(), owned, needed);
  card.GetObject().Find("Set_Copies_Gauge")->Get<Image>()->SetBox(owned < needed ? "foot-blue" : "foot-green");
  slot.Find("Set_Amount")->SetActive(false);  // the gauge lies there
}

auto RankOf(const RevealedItem& item) {
  return std::tuple(item.Grade, GetItemInfo::GetStarGrade(item.ItemKey), item.IsNew);
}

std::vector<RevealedItem> Revealed(const ToastItems& items, const NeverOwned& before) {
  std::vector<RevealedItem> revealed;
  std::set<std::string> seen;
  for (const ItemInventoryStruct& item : items) {
    revealed.push_back({.ItemKey = item.ItemKey,
                        .Amount = item.Amount,
                        .Grade = std::max(1, GetItemInfo::GetClassGrade(item.ItemKey)),
                        .IsNew = before.Contains(item.ItemKey) && seen.insert(item.ItemKey).second});
  }
  return revealed;
}

}  // namespace

NeverOwned::NeverOwned() {
  for (const auto& [key, item] : ItemSTO::GetInstance().ItemInfoDic) {
    if (item.Item_Type != ItemTypeEnum::Inventory && !ItemInventoryCheckSystem::IsGetItem(key)) keys.insert(key);
  }
}

void Alert::ItemGet::Reveal(const ToastItems& items, const NeverOwned& before, std::string_view titleKey) {
  if (RevealUIMgr) RevealUIMgr->OnOpenUI(items, before, titleKey);  // rules also work without screens
}

// --- A card ---

void RevealCard::Lay(const RevealedItem& item) {
  Item = item;
  Kit::Item shown = Kit::ItemOf(item.ItemKey, item.Amount > 1 ? item.Amount : 0);
  if (item.IsNew) shown.Badge = GetWord::Key("Lang_Reveal_UI_New");
  Kit::Fill(*GetObject().Find("Slot_Item"), shown);
  ShowProgress(*this, item.ItemKey);
  ObjectOf(GetObjectEnum::Get_Glow).Get<ShapeView>()->Style.Tint = LightOf(item.Grade);
  ObjectOf(GetObjectEnum::Get_Glow).SetActive(false);
  ObjectOf(GetObjectEnum::Get_Back).SetActive(true);
  ObjectOf(GetObjectEnum::Get_Face).SetActive(false);
  Tween::KillAll(GetObject());
  GetObject().LocalScale = {1, 1, 1};
}

void RevealCard::ShowFace() {
  ObjectOf(GetObjectEnum::Get_Back).SetActive(false);
  ObjectOf(GetObjectEnum::Get_Glow).SetActive(Item.Grade >= Kit::Epic);
  ObjectOf(GetObjectEnum::Get_Face).SetActive(true);
}

// The card gets narrow, flashes and gets wide.
void RevealCard::TurnOver() {
  constexpr double half = 0.06;
  const auto setWidth = [this](double width) { GetObject().LocalScale = {static_cast<float>(width), 1, 1}; };
  Tween::KillAll(GetObject());
  Tween::Value(GetObject(), 1, 0, half, setWidth).OnComplete({this, [this, setWidth] {
                                                                ShowFace();
                                                                Tween::Value(GetObject(), 0, 1, half, setWidth);
                                                              }});
  if (Item.Grade >= Kit::Epic) ObjectOf(GetObjectEnum::Get_Burst).Get<Burst>()->Play();
}

void RevealCard::SetChosen(bool isChosen) {
  GetObject().Find("Slot_Item")->Find("Get_Chosen")->SetActive(isChosen);
}

// --- The moment ---

Reveal& Reveal::In(Object& place) {
  Reveal& reveal = AddUI<Reveal>(place);
  reveal.OnInit();
  return reveal;
}

void Reveal::OnInit() {
  ButtonOf(ButtonEnum::Skip_Button).Click.Add({this, &Reveal::Skip});
  cards.Make(
      "RevealCard", SlotContentOf(SlotContentEnum::Slot_Content_Cards),
      [this](RevealCard& card) {
        Button& button = *card.GetObject().Find("Slot_Item")->Find("Item_Button")->Get<Button>();
        button.Click.Add(this, [this, &card] { Lift(card, false); });
      },
      [](RevealCard& card, const RevealedItem& item) { card.Lay(item); });
}

void Reveal::Play(const ToastItems& items, const NeverOwned& before, bool isBrief, const Action& afterwards) {
  if (items.empty()) return;
  running.Stop();
  whenOver = afterwards;
  lifted = nullptr;
  const std::vector<RevealedItem> revealed = Revealed(items, before);
  SetCells(SlotContentOf(SlotContentEnum::Slot_Content_Cards), revealed.size());
  ObjectOf(GetObjectEnum::Get_Cards).SetActive(revealed.size() > 1);
  const float scale = CellsFor(revealed.size()).BestScale;
  ObjectOf(GetObjectEnum::Get_Stage).LocalScale = {scale, scale, 1};
  cards.Show(revealed);
  ButtonOf(ButtonEnum::Skip_Button).GetObject().SetActive(true);
  ShowOrb();
  PlaySound("Sound_Draw");
  if (isBrief) return End();
  running = Run();
  running.TieTo(GetObject());
}

void Reveal::Skip() {
  if (!running.IsRunning()) return;
  running.Stop();
  End();
}

RevealCard& Reveal::Best() const {
  const std::span<RevealCard* const> laid = std::span(cards.Slots()).first(cards.Rows().size());
  return **std::ranges::max_element(laid, {}, [](const RevealCard* card) { return RankOf(card->Item); });
}

// The orb's colour tells what lies in it.
void Reveal::ShowOrb() {
  Object& orb = ImageOf(ImageEnum::Set_Orb).GetObject();
  ObjectOf(GetObjectEnum::Get_Best_Texts).SetActive(false);
  ImageOf(ImageEnum::Set_Best).GetObject().SetActive(false);
  ObjectOf(GetObjectEnum::Get_Rays).SetActive(false);
  TintPart(ObjectOf(GetObjectEnum::Get_Glow), LightOf(Best().Item.Grade));
  orb.SetActive(true);
  Tween::KillAll(orb);
  orb.LocalScale = {0.9f, 0.9f, 1};
  Tween::Scale(orb, 1.1f, 0.35).SetEase(Ease::InOutSine).SetLoops(-1, LoopKind::ThereAndBack);
}

Routine Reveal::Run() {
  const size_t count = cards.Rows().size();
  const double every = std::min(0.09, LongestWalk / static_cast<double>(count));
  const auto great =
      std::ranges::count_if(cards.Rows(), [](const RevealedItem& item) { return item.Grade >= Kit::Legendary; });
  const double greatSeconds = std::min(GreatSeconds, LongestGreat / static_cast<double>(std::max<int64_t>(great, 1)));
  co_await RealSeconds(0.45);
  for (size_t i = 0; i < count && count > 1; ++i) {
    RevealCard& card = *cards.Slots()[i];
    const int grade = card.Item.Grade;
    card.TurnOver();
    const bool isGreat = grade >= Kit::Legendary;
    if (isGreat && (!lifted || RankOf(card.Item) > RankOf(lifted->Item))) {
      Lift(card, true);
    } else {
      PlaySound(grade < Kit::Epic ? "Sound_Card_" + std::to_string(1 + i % 8)  // they run up and down
                             : "Sound_Reveal_" + std::to_string(std::min(grade, BestSound)));
    }
    co_await RealSeconds(isGreat ? greatSeconds : every);
  }
  if (count == 1 && Best().Item.Grade >= Kit::Legendary) co_await RealSeconds(greatSeconds);
  End();
}

void Reveal::End() {
  for (size_t i = 0; i < cards.Rows().size(); ++i) {
    RevealCard& card = *cards.Slots()[i];
    Tween::KillAll(card.GetObject());
    card.GetObject().LocalScale = {1, 1, 1};
    card.ShowFace();
  }
  ButtonOf(ButtonEnum::Skip_Button).GetObject().SetActive(false);
  if (RevealCard& best = Best(); lifted != &best) Lift(best, true);
  whenOver();
}

void Reveal::Lift(RevealCard& card, bool isSudden) {
  if (lifted) lifted->SetChosen(false);
  lifted = &card;
  card.SetChosen(true);
  ShowLarge(card.Item);
  Spring(ImageOf(ImageEnum::Set_Best).GetObject(), isSudden ? 0.2f : 0.85f, isSudden ? 0.35 : 0.15);
  if (!isSudden) return;
  PlaySound("Sound_Reveal_" + std::to_string(std::min(card.Item.Grade, BestSound)));
  if (card.Item.Grade >= Kit::Epic) ObjectOf(GetObjectEnum::Get_Best_Burst).Get<Burst>()->Play();
}

void Reveal::ShowLarge(const RevealedItem& item) {
  Object& orb = ImageOf(ImageEnum::Set_Orb).GetObject();
  Tween::KillAll(orb);
  orb.SetActive(false);
  Image& picture = ImageOf(ImageEnum::Set_Best);
  picture.SetPicture(GetSprite::ItemIcon(item.ItemKey));
  picture.GetObject().SetActive(true);
  TintPart(ObjectOf(GetObjectEnum::Get_Glow), LightOf(item.Grade));
  ObjectOf(GetObjectEnum::Get_Rays).SetActive(item.Grade >= Kit::Legendary);
  ObjectOf(GetObjectEnum::Get_Best_Texts).SetActive(true);
  TextOf(TextEnum::Set_Best_Name).SetText(GetWord::ItemName(item.ItemKey));
  Text& grade = TextOf(TextEnum::Set_Best_Grade);
  grade.SetText(ItemInfoSystem::GetClassGradeNameByLanguage(item.ItemKey));
  grade.GetObject().Get<Image>()->Tint = GradeShades[PlaceOf(item.Grade)];
  TextOf(TextEnum::Set_Lang_Reveal_UI_New).GetObject().SetActive(item.IsNew);
  TextOf(TextEnum::Set_Best_Amount).GetObject().SetActive(item.Amount > 1);
  TextOf(TextEnum::Set_Best_Amount).SetText("×" + GetWord::ShortNumber(item.Amount));
  Kit::SetStars(ObjectOf(GetObjectEnum::Get_Stars), GetItemInfo::GetStarGrade(item.ItemKey));
}

// --- The moment alone ---

void RevealUIManager::OnInit() {
  Reveal::In(ObjectOf(GetObjectEnum::Get_Reveal));
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &RevealUIManager::OnCloseUI});
}

void RevealUIManager::OnOpenUI(const ToastItems& items, const NeverOwned& before, std::string_view titleKey) {
  if (items.empty()) return;
  TextOf(TextEnum::Set_Title).SetText(GetWord::Key(titleKey.empty() ? "Lang_Reveal_UI_Title" : titleKey));
  Object& close = ButtonOf(ButtonEnum::Close_Button).GetObject();
  close.SetActive(false);
  ShowScreen({this, &RevealUIManager::OnCloseUI});
  ObjectOf(GetObjectEnum::Get_Reveal).Get<Reveal>()->Play(items, before, false, {this, [&close] { Kit::Rise(close); }});
}

void RevealUIManager::OnCloseUI() {
  Reveal& reveal = *ObjectOf(GetObjectEnum::Get_Reveal).Get<Reveal>();
  if (reveal.IsPlaying()) return reveal.Skip();
  HideScreen({this, &RevealUIManager::OnCloseUI});
  ToastGetBestItemUIMgr->OnOpenUI();
}

}  // namespace Tovalen
