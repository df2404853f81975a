#include "item/ui/Reveal.h"

#include "common/items/GetItemInfo.h"
#include "common/items/GetSprite.h"
#include "common/sound/SoundManager.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/ItemSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInfoSystem.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"

namespace Tovalen {

Screen<RevealUIManager> RevealUIMgr{"RevealUI"};

namespace {

constexpr int Epic = 4, Legendary = 5, BestSound = 6;
constexpr double LongestWalk = 1.4;  // for all cards that are nothing special

// As the slots of each grade are coloured.
constexpr std::array<Color, 10> GradeLights{{{0xc3, 0xcc, 0xe6, 0x90},
                                             {0x8c, 0xf0, 0x70, 0xa0},
                                             {0x6f, 0xc4, 0xff, 0xb0},
                                             {0xd0, 0x8a, 0xff, 0xd0},
                                             {0xff, 0xd0, 0x5a, 0xe8},
                                             {0xff, 0x7a, 0x66, 0xf0},
                                             {0x5c, 0xf5, 0xe4, 0xf0},
                                             {0xff, 0xa0, 0xdc, 0xf0},
                                             {0xff, 0xd5, 0x4a, 0xff},
                                             {0xff, 0xff, 0xff, 0xff}}};
Color LightOf(int grade) {
  return GradeLights[static_cast<size_t>(std::clamp(grade, 1, 10) - 1)];
}

// As large as so many still fit.
struct Cells {
  size_t MostItems;
  int Columns;
  float Size;
};
constexpr std::array<Cells, 4> CellsByCount{
    {{10, 5, 184}, {18, 6, 152}, {32, 8, 112}, {std::numeric_limits<size_t>::max(), 10, 88}}};

constexpr float SmallestWithNumbers = 150;

void SetCells(Object& grid, size_t count) {
  const Cells& cells = *std::ranges::find_if(CellsByCount, [&](const Cells& at) { return count <= at.MostItems; });
  UIRect& rect = *UIRect::Of(grid);
  rect.Rules.Columns = std::clamp(static_cast<int>(count), 1, cells.Columns);
  rect.Rules.Cell = {cells.Size, cells.Size};
  rect.MarkDirty();
}

void PlaySound(const std::string& key) {
  SoundManager::GetInstance().PlaySys->OnEffectSoundPlay(key);
}

void Spring(Object& object, float from, double seconds) {
  Tween::KillAll(object);
  object.LocalScale = {from, from, 1};
  Tween::Scale(object, 1, seconds).SetEase(Ease::OutBack);
}

// Pieces have a gauge: how far they go towards what they become. Its numbers have no room on small cards.
void ShowProgress(Object& card, std::string_view itemKey) {
  const ItemKind& kind = ItemManager::GetInstance().KindSys.GetKind(itemKey);
  card.Find("Set_Copies_Gauge")->SetActive(kind.GetProgress != nullptr);
  if (!kind.GetProgress) return;
  const auto [owned, needed] = kind.GetProgress(itemKey);
  Kit::FillCopies(card, owned, needed);
  card.Find("Set_Copies")->SetActive(UIRect::Of(*card.Parent())->Rules.Cell.X >= SmallestWithNumbers);
  card.Find("Slot_Item")->Find("Set_Amount")->SetActive(false);  // the gauge lies there
}

// The best stands last.
std::vector<RevealedItem> InOrder(const ToastItems& items, const NeverOwned& before) {
  std::vector<RevealedItem> revealed;
  std::set<std::string> seen;
  for (const ItemInventoryStruct& item : items) {
    revealed.push_back({.ItemKey = item.ItemKey,
                        .Amount = item.Amount,
                        .Grade = std::max(1, GetItemInfo::GetClassGrade(item.ItemKey)),
                        .IsNew = before.Contains(item.ItemKey) && seen.insert(item.ItemKey).second});
  }
  std::ranges::stable_sort(revealed, {}, [](const RevealedItem& item) {
    return std::tuple(item.Grade, GetItemInfo::GetStarGrade(item.ItemKey), item.IsNew);
  });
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
  ShowProgress(GetObject(), item.ItemKey);
  ObjectOf(GetObjectEnum::Get_Glow).Get<ShapeView>()->Style.Tint = LightOf(item.Grade);
  ObjectOf(GetObjectEnum::Get_Glow).SetActive(false);
  ObjectOf(GetObjectEnum::Get_Back).SetActive(true);
  GetObject().Find("Slot_Item")->SetActive(false);
  Tween::KillAll(GetObject());
  GetObject().LocalScale = {1, 1, 1};
}

void RevealCard::ShowFace() {
  ObjectOf(GetObjectEnum::Get_Back).SetActive(false);
  ObjectOf(GetObjectEnum::Get_Glow).SetActive(Item.Grade >= Epic);
  GetObject().Find("Slot_Item")->SetActive(true);
}

void RevealCard::TurnOver() {
  ShowFace();
  Tween::KillAll(GetObject());
  Tween::Value(GetObject(), 0, 1, 0.16, [this](double width) {
    GetObject().LocalScale = {static_cast<float>(width), 1 + 0.12f * static_cast<float>(1 - width), 1};
  });
  if (Item.Grade >= Epic) ObjectOf(GetObjectEnum::Get_Burst).Get<Burst>()->Play();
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
        button.Click.Add({this, [this, &card] { ShowBest(card.Item, false); }});
      },
      [](RevealCard& card, const RevealedItem& item) { card.Lay(item); });
}

void Reveal::Play(const ToastItems& items, const NeverOwned& before, bool isBrief, const Action& afterwards) {
  if (items.empty()) return;
  running.Stop();
  whenOver = afterwards;
  const std::vector<RevealedItem> revealed = InOrder(items, before);
  Object& grid = SlotContentOf(SlotContentEnum::Slot_Content_Cards);
  SetCells(grid, revealed.size());
  grid.SetActive(revealed.size() > 1);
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

// What lies in it shows by its colour.
void Reveal::ShowOrb() {
  const Color light = LightOf(cards.Rows().back().Grade);
  Object& orb = ImageOf(ImageEnum::Set_Orb).GetObject();
  ObjectOf(GetObjectEnum::Get_Best_Texts).SetActive(false);
  ImageOf(ImageEnum::Set_Best).GetObject().SetActive(false);
  ObjectOf(GetObjectEnum::Get_Rays).SetActive(false);
  ObjectOf(GetObjectEnum::Get_Glow).Get<ShapeView>()->Style.Tint = light;
  orb.SetActive(true);
  Tween::KillAll(orb);
  orb.LocalScale = {0.9f, 0.9f, 1};
  Tween::Scale(orb, 1.1f, 0.35).SetEase(Ease::InOutSine).SetLoops(-1, LoopKind::ThereAndBack);
}

Routine Reveal::Run() {
  const size_t count = cards.Rows().size();
  const double every = std::min(0.09, LongestWalk / static_cast<double>(count));
  co_await RealSeconds(0.45);
  for (size_t i = 0; i + 1 < count; ++i) {
    RevealCard& card = *cards.Slots()[i];
    if (card.Item.Grade >= Epic) co_await RealSeconds(0.2);
    card.TurnOver();
    PlaySound(card.Item.Grade < Epic ? "Sound_Item_Pick_Up"
                                     : "Sound_Reveal_" + std::to_string(std::min(card.Item.Grade, BestSound)));
    co_await RealSeconds(every);
  }
  if (cards.Rows().back().Grade >= Legendary) co_await RealSeconds(0.6);
  End();
}

void Reveal::End() {
  const size_t count = cards.Rows().size();
  for (size_t i = 0; i < count; ++i) cards.Slots()[i]->ShowFace();
  ButtonOf(ButtonEnum::Skip_Button).GetObject().SetActive(false);
  ShowBest(cards.Rows().back(), true);
  whenOver();
}

void Reveal::ShowBest(const RevealedItem& item, bool isSudden) {
  Object& orb = ImageOf(ImageEnum::Set_Orb).GetObject();
  Tween::KillAll(orb);
  orb.SetActive(false);
  Image& picture = ImageOf(ImageEnum::Set_Best);
  picture.SetPicture(GetSprite::ItemIcon(item.ItemKey));
  picture.GetObject().SetActive(true);
  Spring(picture.GetObject(), isSudden ? 0.2f : 0.85f, isSudden ? 0.35 : 0.15);

  ObjectOf(GetObjectEnum::Get_Glow).Get<ShapeView>()->Style.Tint = LightOf(item.Grade);
  ObjectOf(GetObjectEnum::Get_Rays).SetActive(item.Grade >= Legendary);
  ObjectOf(GetObjectEnum::Get_Best_Texts).SetActive(true);
  TextOf(TextEnum::Set_Best_Name).SetText(GetWord::ItemName(item.ItemKey));
  Text& grade = TextOf(TextEnum::Set_Best_Grade);
  grade.SetText(ItemInfoSystem::GetClassGradeNameByLanguage(item.ItemKey));
  grade.SetColor({LightOf(item.Grade).R, LightOf(item.Grade).G, LightOf(item.Grade).B});
  TextOf(TextEnum::Set_Lang_Reveal_UI_New).GetObject().SetActive(item.IsNew);
  TextOf(TextEnum::Set_Best_Amount).GetObject().SetActive(item.Amount > 1);
  TextOf(TextEnum::Set_Best_Amount).SetText("×" + GetWord::ShortNumber(static_cast<double>(item.Amount)));
  Kit::SetStars(ObjectOf(GetObjectEnum::Get_Stars), GetItemInfo::GetStarGrade(item.ItemKey));
  if (!isSudden) return;
  PlaySound("Sound_Reveal_" + std::to_string(std::min(item.Grade, BestSound)));
  if (item.Grade >= Epic) ObjectOf(GetObjectEnum::Get_Best_Burst).Get<Burst>()->Play();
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
  ObjectOf(GetObjectEnum::Get_Reveal).Get<Reveal>()->Play(items, before, false, {this, [&close] {
                                                                                   close.SetActive(true);
                                                                                 }});
}

void RevealUIManager::OnCloseUI() {
  Reveal& reveal = *ObjectOf(GetObjectEnum::Get_Reveal).Get<Reveal>();
  if (reveal.IsPlaying()) return reveal.Skip();
  HideScreen({this, &RevealUIManager::OnCloseUI});
  ToastGetBestItemUIMgr->OnOpenUI();
}

}  // namespace Tovalen
