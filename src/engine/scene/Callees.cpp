#include "engine/scene/Callees.h"

#include <cstring>

namespace Tovalen {

void Callees::Add(Component& component) {
  component.*slot = static_cast<uint32_t>(list.size() - 1);
  list.back() = &component;
  on.back() = false;
  End();
}

void Callees::End() {
  list.push_back(nullptr);
  on.push_back(true);
}

void Callees::Remove(const Component& component) {
  on[component.*slot] = false;
  list[component.*slot] = nullptr;
  hasGaps = true;
}

size_t Callees::NextFar(size_t from) const {
  return static_cast<const char*>(std::memchr(&on[from], true, on.size() - from)) - on.data();
}

void Callees::CloseGaps() {
  if (!std::exchange(hasGaps, false)) return;
  size_t kept = 0;
  for (size_t i = 0; i < list.size(); ++i) {
    if (!list[i]) continue;
    list[i]->*slot = static_cast<uint32_t>(kept);
    on[kept] = on[i];
    list[kept++] = list[i];
  }
  list.resize(kept);
  on.resize(kept);
  End();
}

}  // namespace Tovalen
