// Rows of lists, made from the slot templates of layout files:
//
//   SlotUISystem::OnSetFillMissingCountSlotList("ServerUISlot", SlotContentOf("Slot_Content_List"), slots, count);
//
// A screen keeps its rows, fills those that it needs and hides the others.
#pragma once

#include "common/ui/UIBase.h"

namespace Tovalen {

struct SlotUISystem {
  template <class T>
  static T& GetSlotToContent(std::string_view slotTemplate, Object& parent) {
    return AddUI<T>(MakeSlot(slotTemplate, parent));
  }

  // Makes as many as are missing; `prepare` is called with each new one.
  template <class T, class Prepare>
  static void OnSetFillMissingCountSlotList(std::string_view slotTemplate, Object& parent, std::vector<T*>& slots,
                                            size_t neededCount, Prepare prepare) {
    while (slots.size() < neededCount) {
      slots.push_back(&GetSlotToContent<T>(slotTemplate, parent));
      prepare(*slots.back());
    }
  }

  template <class T>
  static void OnSetFillMissingCountSlotList(std::string_view slotTemplate, Object& parent, std::vector<T*>& slots,
                                            size_t neededCount) {
    OnSetFillMissingCountSlotList(slotTemplate, parent, slots, neededCount, [](T&) {});
  }

  static void OnSlotClear(Object& target) { target.DestroyChildren(); }
};

}  // namespace Tovalen
