// The rows of a list, made from a slot template of the layout files.
#pragma once

#include "common/ui/UIBase.h"
#include "engine/ui/Scroll.h"

namespace Tovalen {

// Shows one slot for each row. What a slot does when it is touched is wired once, when it is made; what it shows is filled
// in each time:
//
//   SlotList<GoodsSlot, GoodsInfo> goods;
//
//   goods.Make("GoodsSlot", SlotContentOf(SlotContentEnum::Slot_Content_Goods),
//              [this](GoodsSlot& slot) {
//                slot.ButtonOf(GoodsSlot::ButtonEnum::Buy).Click.Add(&slot, [this, &slot] { Buy(slot.Key); });
//              },
//              [](GoodsSlot& slot, const GoodsInfo& row) { slot.OnUpdateUI(row); });
//   goods.Show(rows);
//
// The parent may also be a <list> of the layout file, which has slots for the rows in sight only: for hundreds of rows.
template <class Slot, class Row>
class SlotList {
 public:
  void Make(std::string_view slotTemplate, Object& parent, std::function<void(Slot&)> prepareSlot,
            std::function<void(Slot&, const Row&)> fillSlot) {
    name = slotTemplate;
    content = &parent;
    prepare = std::move(prepareSlot);
    fill = std::move(fillSlot);
    longList = parent.Get<ScrollList>();
    if (longList)
      longList->Fill = [this](Object& cell, int index) { fill(SlotOf(cell), rows[static_cast<size_t>(index)]); };
  }

  void Show(std::vector<Row> newRows) {
    rows = std::move(newRows);
    if (longList) return longList->Reload(static_cast<int>(rows.size()));
    while (slots.size() < rows.size()) slots.push_back(&SlotOf(MakeSlot(name, *content)));
    for (size_t i = 0; i < slots.size(); ++i) {
      if (i < rows.size()) fill(*slots[i], rows[i]);
      slots[i]->GetObject().SetActive(i < rows.size());
    }
  }

  // Fills them anew, for the same rows.
  void Refresh() { Show(std::move(rows)); }

  const std::vector<Row>& Rows() const { return rows; }
  const std::vector<Slot*>& Slots() const { return slots; }  // surplus ones are hidden; empty for a <list>

 private:
  Slot& SlotOf(Object& object) {
    if (Slot* made = object.Get<Slot>()) return *made;
    Slot& slot = AddUI<Slot>(object);
    if (prepare) prepare(slot);
    return slot;
  }

  std::string name;
  Object* content = nullptr;
  ScrollList* longList = nullptr;
  std::function<void(Slot&)> prepare;
  std::function<void(Slot&, const Row&)> fill;
  std::vector<Row> rows;
  std::vector<Slot*> slots;
};

}  // namespace Tovalen
