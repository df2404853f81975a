// What the player has just won, told without a question:
//
//   Alert::ItemGet::ToastList(found);                            // lines that flow by and fade
//   Alert::ItemGet::ToastPop(found, GetWord::Key("Lang_..."));   // a window to look at
//
// What goes through ItemTransaction is told by it. Items stand as they are named: merge equal ones before (ItemAmounts).
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "engine/Action.h"
#include "engine/loop/Routine.h"
#include "item/ItemAmounts.h"

namespace Tovalen {

// The items of a toast, made of whatever names some.
class ToastItems : public std::vector<ItemInventoryStruct> {
 public:
  ToastItems() = default;
  ToastItems(std::string_view itemKey, int64_t amount) { push_back({std::string(itemKey), amount}); }
  ToastItems(const ItemAndAmount auto& item) : ToastItems(item.ItemKey, item.Amount) {}
  template <std::ranges::input_range Items>
  requires ItemAndAmount<std::ranges::range_value_t<Items>> ToastItems(const Items& items) {
    for (const auto& item : items) push_back({item.ItemKey, item.Amount});
  }
};

namespace Alert::ItemGet {
void ToastList(const ToastItems& items);
void ToastPop(const ToastItems& items, std::string_view message = {}, std::string_view picture = "🎁");
}  // namespace Alert::ItemGet

// A stream of small lines over the field, one for each item. While a window is open they pass one by one at the foot of the
// screen. In power saving they are dropped.
class ToastGetItemUIManager : public UIBase {
 public:
  WIDGETS(SlotContentEnum, Slot_Content_List)

  void OnInit();
  void OnOpenUI(const ToastItems& items);

  // Keeps the lines off a strip at the lower edge of their place for as long as it lives: what is written there can be
  // read.
  class FreeStrip {
   public:
    explicit FreeStrip(float height);
    ~FreeStrip();
    FreeStrip(const FreeStrip&) = delete;
    FreeStrip& operator=(const FreeStrip&) = delete;

   private:
    const float height;
  };

 private:
  void OnScreensChange();
  void SetPlace();
  Routine ShowNext();
  void ShowLine(const ItemInventoryStruct& item);
  void OnLineGone();

  std::deque<ItemInventoryStruct> waiting;
  std::vector<Object*> lines;  // from the lowest up, each at its place
  bool isBelowWindow = false;
  float place = 0, strips = 0;  // where the lines begin, and how much higher they do now
  Routine showHandle;
};

extern Screen<ToastGetItemUIManager> ToastGetItemUIMgr;

// A window with a page of items. Closing it, by its button or the back key, shows the next page as long as there is one.
class ItemGridToast : public UIBase {
 public:
  static constexpr size_t ItemsOfPage = 40;

  WIDGETS(ButtonEnum, Button_Close)
  WIDGETS(TextEnum, Set_Explain_Description)
  WIDGETS(SlotContentEnum, Slot_Content_Item)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI(const ToastItems& items, std::string_view message = {});  // in place of those that still wait
  // Of several such calls only the last one counts.
  void OnOpenUI(const ToastItems& items, std::string_view message, double delaySeconds, const Action& afterOpen = {});
  void OnCloseUI();

 protected:
  // In what the toasts differ.
  struct Kind {
    std::string_view MessageKey;  // where the opener says nothing
    ToastItems (*More)() = nullptr;  // what else waits to be shown
  };
  explicit ItemGridToast(const Kind& kind) : kind(kind) {}

 private:
  void ShowPage();
  Routine OpenLater(ToastItems items, std::string message, double delaySeconds, Action afterOpen);

  const Kind kind;
  SlotList<UIBase, ItemInventoryStruct> slots;
  ToastItems waiting;
  Routine delayedOpenHandle;
};

// Bundles of rewards.
class ToastGetItemPopupUIManager : public ItemGridToast {
 public:
  WIDGETS(ImageEnum, Set_Picture)

  ToastGetItemPopupUIManager();
};

extern Screen<ToastGetItemPopupUIManager> ToastGetItemPopupUIMgr;

// The high-grade items that the player owns for the first time; they wait in the item container until this is opened.
class ToastGetBestItemUIManager : public ItemGridToast {
 public:
  ToastGetBestItemUIManager();

  using ItemGridToast::OnOpenUI;
  void OnOpenUI();
};

extern Screen<ToastGetBestItemUIManager> ToastGetBestItemUIMgr;

}  // namespace Tovalen
