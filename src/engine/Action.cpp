#include "engine/Action.h"

#include "engine/Errors.h"

namespace Tovalen {

void Action::operator()() const {
  if (!*this) return;
  const Action self = *this;  // running it may clear the place where it is kept
  Contain([&] { self.kind->Run(self); }, [&] { return self.Name(); });
}

std::string Action::Name() const {
  return "a listener" + (kind->Type ? " of " + ReadableName(*kind->Type) : "");
}

void Event::Add(const Action& action) {
  std::erase_if(actions, [](const Action& old) { return !old; });
  actions.push_back(action);
}

void Event::Remove(const Action& action) {
  const auto last = std::find(actions.rbegin(), actions.rend(), action);
  if (last != actions.rend()) actions.erase(std::next(last).base());
}

void Event::Replace(const Action& action) {
  actions.assign(1, action);
}

void Event::Clear() {
  actions.clear();
}

bool Event::IsEmpty() const {
  return std::ranges::none_of(actions, [](const Action& action) { return bool(action); });
}

void Event::Run() const {
  if (actions.size() == 1) return actions.front()();
  const std::vector<Action> current = actions;
  for (const Action& action : current) action();
}

void Event::RunThenClear() {
  Run();
  Clear();
}

}  // namespace Tovalen
