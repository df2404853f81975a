// The components that are called at each frame or step, in the order in which they were added. Of many hundreds few are
// shown, and only those cost anything.
#pragma once

#include "engine/scene/Component.h"

namespace Tovalen {

class Callees {
 public:
  // `slot` is where a component keeps its place in this list.
  explicit Callees(uint32_t Component::*slot) : slot(slot) {}

  void Add(Component& component);
  void SetOn(const Component& component, bool isOn) { on[component.*slot] = isOn; }
  void Remove(const Component& component);  // also while they are called

  // What one of them throws is told in the log, and the others go on.
  template <class Call>
  void TellAll(Call call) {
    for (size_t i = Next(0); i < list.size(); i = Next(i + 1)) {
      const auto tellRest = [&] {
        for (; i < list.size(); i = Next(i + 1)) call(*list[i]);
      };
      Contain(tellRest, [&] { return list[i] ? list[i]->LogName() : "a component that ended itself"; });
    }
  }

  void CloseGaps();  // of removed ones; not while they are called

 private:
  size_t Next(size_t from) const { return from < on.size() && on[from] ? from : NextFar(from); }  // that is on
  size_t NextFar(size_t from) const;

  uint32_t Component::*const slot;
  std::vector<Component*> list;
  std::vector<char> on;  // 1 or 0
  bool hasGaps = false;
};

}  // namespace Tovalen
