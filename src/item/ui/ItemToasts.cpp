#include "item/ui/ItemToasts.h"

#include "common/GetDataRealTime.h"
#include "common/items/GetItemInfo.h"
#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "common/ui/kit/Motion.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "item/ui/ItemUseInfoPopupUI.h"

namespace Tovalen {

Screen<ToastGetBestItemUIManager> ToastGetBestItemUIMgr{"ToastGetBestItemUI"};
Screen<ToastGetItemPopupUIManager> ToastGetItemPopupUIMgr{"ToastGetItemPopupUI"};
Screen<ToastGetItemUIManager> ToastGetItemUIMgr{"ToastGetItemUI"};

namespace {

constexpr double LineEvery = 0.2, LineEveryBelowWindow = 0.6, LineSeconds = 1.5, LineFadeSeconds = 0.5;
constexpr float LowerByBelowWindow = 732;  // the foot of the screen, below the main menu
constexpr int MostLines = static_cast<int>((LineSeconds + LineFadeSeconds) / LineEvery + 0.5);

constexpr Color EpicGlow{0xd0, 0x8a, 0xff, 0xb0}, LegendaryGlow{0xff, 0xe2, 0x7a, 0xe0};

// Few items are shown large, a whole page still fits.
struct PageCells {
  size_t MostItems;
  int Columns;
  float Size;
};
constexpr std::array<PageCells, 4> CellsOfPages{
    {{1, 1, 230}, {3, 3, 190}, {16, 4, 168}, {ItemGridToast::ItemsOfPage, 5, 122}}};

void SetPageCells(Object& grid, size_t count) {
  const PageCells& cells =
      *std::ranges::find_if(CellsOfPages, [&](const PageCells& at) { return count <= at.MostItems; });
  UIRect& rect = *UIRect::Of(grid);
  rect.Rules.Columns = std::min(cells.Columns, static_cast<int>(count));
  rect.Rules.Cell = {cells.Size, cells.Size};
  rect.MarkDirty();
}

void FillSlot(UIBase& slot, const ItemInventoryStruct& row) {
  Kit::Item item = Kit::ItemOf(row.ItemKey, row.Amount);
  const bool isWeapon = GetItemType::Get(row.ItemKey) == ItemTypeEnum::Weapon;
  if (isWeapon) item.Stars = GetItemInfo::GetStarGrade(row.ItemKey);
  Object& picture = *slot.GetObject().Find("Slot_Item");
  Kit::Fill(picture, item);
  Alert::ItemInfo::WhenPressed(picture, row.ItemKey);
  Object& glow = *slot.GetObject().Find("Get_Glow");
  glow.SetActive(item.Grade >= Kit::Epic);
  glow.Get<ShapeView>()->Style.Tint = item.Grade >= Kit::Legendary ? LegendaryGlow : EpicGlow;
}

// One after the other, however many they are.
void SpringUp(const std::vector<UIBase*>& slots, size_t count) {
  const double every = std::min(0.06, 0.8 / static_cast<double>(count));
  for (size_t i = 0; i < count; ++i) {
    Object& slot = slots[i]->GetObject();
    Tween::KillAll(slot);
    slot.LocalScale = {0.01f, 0.01f, 1};
    Tween::Scale(slot, 1, 0.25).SetEase(Ease::OutBack).SetDelay(every * static_cast<double>(i));
  }
}

ToastItems TakeBestItems() {
  ToastItems items;
  while (items.size() < ItemGridToast::ItemsOfPage && ItemContainerRecordSystem::IsHaveHighGradeItemList()) {
    items.push_back({ItemContainerRecordSystem::GetHighGradeItemKey(), 1});
  }
  return items;
}

}  // namespace

void Alert::ItemGet::ToastList(const ToastItems& items) {
  if (ToastGetItemUIMgr) ToastGetItemUIMgr->OnOpenUI(items);  // rules also work without screens
}

void Alert::ItemGet::ToastPop(const ToastItems& items, std::string_view message, std::string_view picture) {
  if (!ToastGetItemPopupUIMgr) return;
  ToastGetItemPopupUIMgr->ImageOf(ToastGetItemPopupUIManager::ImageEnum::Set_Picture).SetPicture(picture);
  ToastGetItemPopupUIMgr->OnOpenUI(items, message);
}

// --- Lines ---

void ToastGetItemUIManager::OnInit() {
  for (int i = 0; i < MostLines; ++i) {
    Object& line = MakeSlot("ToastGetItemSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_List));
    UIRect::Of(line)->Offset.Y -= static_cast<float>(i) * UIRect::Of(line)->Rules.Height.Amount;
    line.SetActive(false);
    lines.push_back(&line);
  }
  place = UIRect::Of(SlotContentOf(SlotContentEnum::Slot_Content_List))->Offset.Y;
  UIManager::GetInstance().ScreensChanged.Add({this, &ToastGetItemUIManager::OnScreensChange});
  OnScreensChange();
}

void ToastGetItemUIManager::OnScreensChange() {
  const bool isWindowOpen = UIManager::GetInstance().AndroidBackButtonCloseSys->IsHaveStack();
  if (std::exchange(isBelowWindow, isWindowOpen) == isWindowOpen) return;
  if (isWindowOpen) {  // what a window gave as it closed stays to be read, at the foot of the field
    for (Object* line : lines) line->SetActive(false);
  }
  SetPlace();
}

void ToastGetItemUIManager::SetPlace() {
  UIRect& list = *UIRect::Of(SlotContentOf(SlotContentEnum::Slot_Content_List));
  list.Offset.Y = place + (isBelowWindow ? LowerByBelowWindow : -strips);
  list.MarkDirty();
}

ToastGetItemUIManager::FreeStrip::FreeStrip(float height) : height(height) {
  ToastGetItemUIMgr->strips += height;
  ToastGetItemUIMgr->SetPlace();
}

ToastGetItemUIManager::FreeStrip::~FreeStrip() {
  ToastGetItemUIManager* toasts = ToastGetItemUIMgr.Get();
  if (!toasts) return;  // the game has ended
  toasts->strips -= height;
  toasts->SetPlace();
}

void ToastGetItemUIManager::OnOpenUI(const ToastItems& items) {
  if (items.empty() || GetDataRealTime.IsPowerSaveMode) return;
  waiting.insert(waiting.end(), items.begin(), items.end());
  if (!showHandle.IsRunning()) showHandle = ShowNext();
}

Routine ToastGetItemUIManager::ShowNext() {
  GetObject().SetActive(true);
  while (!waiting.empty()) {
    ShowLine(waiting.front());
    waiting.pop_front();
    co_await RealSeconds(isBelowWindow ? LineEveryBelowWindow : LineEvery);
  }
}

void ToastGetItemUIManager::ShowLine(const ItemInventoryStruct& item) {
  OnScreensChange();  // popups don't tell when they are gone
  const auto free = std::ranges::find_if(lines, [](const Object* line) { return !line->IsActive(); });
  Object& line = isBelowWindow || free == lines.end() ? *lines.front() : **free;
  line.Find("Set_Icon")->Get<Image>()->SetPicture(GetSprite::ItemIcon(item.ItemKey));
  line.Find("Set_Item_Desc")
      ->Get<Text>()
      ->SetText(GetWord::ItemName(item.ItemKey) + " <color=#ffdc6a>+" + GetWord::ShortNumber(item.Amount) + "</color>");
  PlaySound("Sound_Item_Pick_Up");
  Kit::ShowForAWhile(line, LineSeconds, LineFadeSeconds, {this, &ToastGetItemUIManager::OnLineGone});
  line.Find("Get_Burst")->Get<Burst>()->Play();
}

void ToastGetItemUIManager::OnLineGone() {
  const bool isAnyShown = std::ranges::any_of(lines, [](const Object* line) { return line->IsActive(); });
  if (waiting.empty() && !isAnyShown) GetObject().SetActive(false);
}

// --- Pages ---

void ItemGridToast::OnInit() {
  slots.Make("ToastGetItemPopupSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Item), {}, &FillSlot);
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ItemGridToast::OnCloseUI});
}

void ItemGridToast::OnOpenUI(const ToastItems& items, std::string_view message) {
  if (items.empty()) return;
  waiting = items;
  TextOf(TextEnum::Set_Explain_Description)
      .SetText(GetWord::IsNullOrWhiteSpace(message) ? GetWord::Key(kind.MessageKey) : LiveText(std::string(message)));
  ShowPage();
  ShowPopup({this, &ItemGridToast::OnCloseUI});
}

void ItemGridToast::ShowPage() {
  const auto end = waiting.begin() + static_cast<ptrdiff_t>(std::min(waiting.size(), ItemsOfPage));
  const std::vector<ItemInventoryStruct> page(waiting.begin(), end);
  waiting.erase(waiting.begin(), end);
  SetPageCells(SlotContentOf(SlotContentEnum::Slot_Content_Item), page.size());
  slots.Show(page);
  SpringUp(slots.Slots(), page.size());
  PlaySound("Sound_Item_Open");
}

void ItemGridToast::OnCloseUI() {
  if (waiting.empty() && kind.More) waiting = kind.More();
  if (!waiting.empty()) return ShowPage();
  HidePopup({this, &ItemGridToast::OnCloseUI});
}

void ItemGridToast::OnOpenUI(const ToastItems& items, std::string_view message, double delaySeconds,
                             const Action& afterOpen) {
  delayedOpenHandle.Stop();
  delayedOpenHandle = OpenLater(items, std::string(message), delaySeconds, afterOpen);
}

Routine ItemGridToast::OpenLater(ToastItems items, std::string message, double delaySeconds, Action afterOpen) {
  co_await RealSeconds(delaySeconds);
  OnOpenUI(items, message);
  afterOpen();
}

ToastGetItemPopupUIManager::ToastGetItemPopupUIManager()
    : ItemGridToast({.MessageKey = "Lang_Toast_Get_Item_Popup_UI_Notice_Reward"}) {}

ToastGetBestItemUIManager::ToastGetBestItemUIManager()
    : ItemGridToast({.MessageKey = "Lang_High_Grade_Item_Get_Message", .More = &TakeBestItems}) {}

void ToastGetBestItemUIManager::OnOpenUI() {
  OnOpenUI(TakeBestItems());
}

}  // namespace Tovalen
