// References to things that go away.
#pragma once

namespace Tovalen {

class Object;

// The number of an object's present life. It changes when the object is destroyed and when a pool takes it back, so
// that an old reference never sees the next life of the same copy.
struct Life {
  uint32_t Slot = 0;
  uint32_t Turn = 0;
  bool IsOn() const { return Turn != 0 && Turns[Slot] == Turn; }
  friend bool operator==(const Life&, const Life&) = default;

  static inline const uint32_t* Turns = nullptr;  // by slot: which turn is the live one
};

// Points to an object or to one of its components, and gives nullptr once that life is over. Copy it freely; hold it
// across waits instead of a plain pointer.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : target(target), life(target ? target->GetLife() : Life{}) {}
  Ref(T& target) : Ref(&target) {}

  T* Get() const { return target && life.IsOn() ? target : nullptr; }
  explicit operator bool() const { return Get() != nullptr; }
  T* operator->() const { return Get(); }
  T& operator*() const { return *Get(); }
  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }

 private:
  T* target = nullptr;
  Life life;
};

}  // namespace Tovalen
