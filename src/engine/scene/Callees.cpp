#include "engine/scene/Callees.h"

#include <cstring>

namespace Tovalen {

void Callees::Add(Component& component) {
  component.*slot = static_cast<uint32_t>(list.size());
  list.push_back(&component);
  on.push_back(false);
}

void Callees::Remove(const Component& component) {
  on[component.*slot] = false;
  list[component.*slot] = nullptr;
  hasGaps = true;
}

size_t Callees::NextFar(size_t from) const {
  if (from >= on.size()) return list.size();
  const void* found = std::memchr(&on[from], true, on.size() - from);
  return found ? static_cast<const char*>(found) - on.data() : list.size();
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
}

}  // namespace Tovalen
