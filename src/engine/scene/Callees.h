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
    size_t next = 0;
    bool isDone = false;
    const auto tellRest = [&] {
      while (list[next = Next(next)]) call(*list[next++]);
      isDone = true;
    };
    const auto whoFailed = [&] { return list[next - 1] ? list[next - 1]->LogName() : "a component that ended itself"; };
    while (!isDone) Contain(tellRest, whoFailed);
  }

  void CloseGaps();  // of removed ones; not while they are called

 private:
  void End();
  size_t Next(size_t from) const { return on[from] ? from : NextFar(from); }  // that is on
  size_t NextFar(size_t from) const;

  uint32_t Component::*const slot;
  std::vector<Component*> list{nullptr};  // ends with nobody, who is always on
  std::vector<char> on{true};  // 1 or 0
  bool hasGaps = false;
};

}  // namespace Tovalen
