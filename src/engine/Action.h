// What happens when something happens: actions that can be compared, and lists of them.
#pragma once

namespace Tovalen {

class Action;

template <class F>
concept PlainLambda = std::is_class_v<std::remove_cvref_t<F>> && !std::same_as<std::remove_cvref_t<F>, Action> &&
                      std::convertible_to<F, void (*)()>;

template <class F>
concept Closure =
    std::invocable<F&> && !std::same_as<std::remove_cvref_t<F>, Action> && !std::convertible_to<F, void (*)()>;

// Something to run later. It knows what it is: "this method of this object" equals its like, also when written down
// anew, so that a listener can be taken off without keeping a token. A lambda equals only copies of itself.
class Action {
 public:
  Action() = default;

  template <class Base, std::derived_from<Base> T>
  Action(T* object, void (Base::*method)()) : target(static_cast<Base*>(object)) {
    Keep(method, &RunMethod<Base>);
  }

  Action(void (*function)()) {
    Keep(function, [](const Action& self) { self.Kept<void (*)()>()(); });
  }

  template <Closure F>
  Action(F&& lambda) : owned(std::make_shared<std::function<void()>>(std::forward<F>(lambda))) {
    target = owned.get();
    run = [](const Action& self) { (*self.owned)(); };
  }

  // A lambda without captures is a function, and equals itself.
  template <PlainLambda F>
  Action(F&& lambda) : Action(static_cast<void (*)()>(lambda)) {}

  explicit operator bool() const { return run != nullptr; }

  // Runs it; an empty action does nothing.
  void operator()() const {
    if (!run) return;
    const Action self = *this;  // running it may clear the place where it is kept
    self.run(self);
  }

  friend bool operator==(const Action& a, const Action& b) {
    return a.run == b.run && a.target == b.target && a.method == b.method;
  }

 private:
  // One for each class that has the method, so that a pointer to a derived class makes an equal action.
  template <class Base>
  static void RunMethod(const Action& self) {
    (static_cast<Base*>(self.target)->*self.Kept<void (Base::*)()>())();
  }

  template <class M>
  void Keep(M what, void (*how)(const Action&)) {
    static_assert(sizeof(what) <= sizeof(method));
    std::memcpy(method.data(), &what, sizeof(what));
    run = how;
  }
  template <class M>
  M Kept() const {
    M what;
    std::memcpy(&what, method.data(), sizeof(what));
    return what;
  }

  void* target = nullptr;
  std::array<std::byte, 2 * sizeof(void*)> method{};
  void (*run)(const Action&) = nullptr;
  std::shared_ptr<std::function<void()>> owned;
};

// A list of actions that run in the order in which they were added. It may change while it runs: those that run were
// there when it began.
class Event {
 public:
  void Add(const Action& action) { actions.push_back(action); }

  // Takes the last equal action off.
  void Remove(const Action& action) {
    const auto last = std::find(actions.rbegin(), actions.rend(), action);
    if (last != actions.rend()) actions.erase(std::next(last).base());
  }

  void Replace(const Action& action) { actions.assign(1, action); }
  void Clear() { actions.clear(); }
  bool IsEmpty() const { return actions.empty(); }

  void Run() const {
    const std::vector<Action> current = actions;
    for (const Action& action : current) action();
  }

  // What is added while it runs goes too.
  void RunThenClear() {
    Run();
    Clear();
  }

 private:
  std::vector<Action> actions;
};

}  // namespace Tovalen
