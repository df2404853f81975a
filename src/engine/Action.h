// What happens when something happens: actions that can be compared, and lists of them.
//
//   button.Click.Add({this, &Screen::OnCloseUI});
//   button.Click.Add({this, [this, &slot] { Choose(slot.Key); }});
//
// `this` says whose it is: once that object is destroyed or a pool has taken it back, the action does nothing.
#pragma once

#include "engine/Errors.h"
#include "engine/scene/Ref.h"

namespace Tovalen {

// Objects, components, and what gives away the life of one of them.
template <class T>
concept Living = requires(const T& thing) {
  { thing.GetLife() } -> std::same_as<Life>;
};

class Action;

template <class F>
concept Lambda = std::is_class_v<F> && !std::same_as<F, Action> && std::invocable<F&>;

// Something to run later. It knows what it is: "this method of this object" equals its like, also when written down
// anew, so that a listener can be taken off without keeping a token. A lambda equals only copies of itself.
//
// Running one never throws: what goes wrong in it is logged.
class Action {
 public:
  Action() = default;

  // A system without a life of its own has to outlive the action.
  template <class Base, std::derived_from<Base> T>
  Action(T* object, void (Base::*method)()) : target(static_cast<Base*>(object)) {
    if (!object) return;
    if constexpr (Living<T>) life = object->GetLife();
    Keep(method, &MethodOf<Base>);
  }

  template <Living T, Lambda F>
  Action(T* owner, F lambda) : Action(Free(std::move(lambda))) {
    life = owner->GetLife();
  }

  Action(void (*function)()) { Keep(function, &Function); }

  // A lambda without captures is a function, and equals itself.
  template <Lambda F>
  Action(F lambda) {
    constexpr bool HoldsNothing = std::convertible_to<F, void (*)()>;
    static_assert(HoldsNothing, "say whose lambda it is: {this, [this] { ... }}, or Action::Free for nobody's");
    if constexpr (HoldsNothing) Keep(static_cast<void (*)()>(lambda), &Function);
  }

  // A lambda that belongs to no object, and holds on to none that could go away.
  template <Lambda F>
  static Action Free(F lambda) {
    Action made;
    made.owned = std::make_shared<F>(std::move(lambda));
    made.target = made.owned.get();
    made.kind = &LambdaOf<F>;
    return made;
  }

  // Whether running it does something.
  explicit operator bool() const { return kind && (life == Life{} || life.IsOn()); }

  void operator()() const;

  friend bool operator==(const Action& a, const Action& b) {
    return a.kind == b.kind && a.target == b.target && a.method == b.method;
  }

 private:
  struct Kind {
    void (*Run)(const Action&);
    const std::type_info* Type;  // of the object or the lambda
  };

  std::string Name() const;

  template <class Base>
  static void RunMethod(const Action& self) {
    (static_cast<Base*>(self.target)->*self.Kept<void (Base::*)()>())();
  }
  template <class F>
  static void RunLambda(const Action& self) {
    (*static_cast<F*>(self.target))();
  }
  static void RunFunction(const Action& self) { self.Kept<void (*)()>()(); }

  // One for each class that has the method, so that a pointer to a derived class makes an equal action.
  template <class Base>
  static constexpr Kind MethodOf{&RunMethod<Base>, &typeid(Base)};
  template <class F>
  static constexpr Kind LambdaOf{&RunLambda<F>, &typeid(F)};
  static constexpr Kind Function{&RunFunction, nullptr};

  template <class M>
  void Keep(M what, const Kind* how) {
    static_assert(sizeof(what) <= sizeof(method));
    std::memcpy(method.data(), &what, sizeof(what));
    kind = how;
  }
  template <class M>
  M Kept() const {
    M what;
    std::memcpy(&what, method.data(), sizeof(what));
    return what;
  }

  void* target = nullptr;
  std::array<std::byte, 2 * sizeof(void*)> method{};
  const Kind* kind = nullptr;
  Life life;  // none: it always runs
  std::shared_ptr<void> owned;
};

// A list of actions that run in the order in which they were added. It may change while it runs: those that run were
// there when it began.
class Event {
 public:
  void Add(const Action& action);

  // The same as Add({owner, lambda}), for long lambdas.
  template <Living T, Lambda F>
  void Add(T* owner, F lambda) {
    Add(Action(owner, std::move(lambda)));
  }

  // Takes the last equal action off.
  void Remove(const Action& action);

  void Replace(const Action& action);
  template <Living T, Lambda F>
  void Replace(T* owner, F lambda) {
    Replace(Action(owner, std::move(lambda)));
  }
  void Clear();
  bool IsEmpty() const;

  void Run() const;
  void RunThenClear();  // what is added while it runs goes, too

 private:
  std::vector<Action> actions;
};

}  // namespace Tovalen
