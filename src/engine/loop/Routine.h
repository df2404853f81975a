// Code that waits: a function that returns Routine can `co_await` a time, a condition or another routine.
//
//   Routine Monitor(Text& text) {
//     while (true) {
//       text.SetText(...);
//       co_await Seconds(0.3);
//     }
//   }
//
// Calling the function starts it and runs it up to its first wait, inside the call; waiting for another routine does
// the same, at any depth. Write `co_await` as a statement of its own, take parameters by value (or by reference to what
// outlives the routine), and never make a routine of a lambda with captures.
#pragma once

#include "engine/scene/Ref.h"

namespace Tovalen {

class Object;
class Scheduler;

// What is known of one started routine; it outlives the routine for as long as somebody holds a handle.
struct RoutineState {
  int Holders = 0;
  std::coroutine_handle<> Frame;
  bool IsExecuting = true;  // on the stack now: its frame can't be freed
  bool IsStopped = false;
  bool IsTied = false;
  Ref<Object> Tie;
  std::function<bool()> Condition;  // for which it waits
  std::optional<std::string> Failure;  // the error that ended it
  std::vector<class RoutineRef> Waiters;  // go on when this one has ended
  RoutineState* Next = nullptr;  // all that have not ended, a ring through the scheduler
  RoutineState* Previous = nullptr;

  bool IsAlive() const;
  void KeepError();  // the one that is being handled
  void End();
};

class RoutineRef {
 public:
  RoutineRef() = default;
  explicit RoutineRef(RoutineState* state) : state(state) { Take(); }
  RoutineRef(const RoutineRef& other) : state(other.state) { Take(); }
  RoutineRef(RoutineRef&& other) noexcept : state(std::exchange(other.state, nullptr)) {}
  RoutineRef& operator=(RoutineRef other) noexcept {
    std::swap(state, other.state);
    return *this;
  }
  ~RoutineRef() {
    if (state && --state->Holders == 0) Free(state);
  }
  RoutineState* operator->() const { return state; }
  RoutineState* Get() const { return state; }
  explicit operator bool() const { return state != nullptr; }

 private:
  void Take() {
    if (state) ++state->Holders;
  }
  [[gnu::noinline]] static void Free(RoutineState* state);  // inlined, it makes the compiler see a use after it

  RoutineState* state = nullptr;
};

// The handle of a started routine. Dropping it changes nothing: the routine runs on.
class Routine {
 public:
  struct promise_type;
  using Frame = std::coroutine_handle<promise_type>;

  Routine() = default;
  explicit Routine(RoutineRef state) : state(std::move(state)) {}

  bool IsRunning() const { return state && state->IsAlive(); }

  // Ends it: no further step runs. A routine that ends itself goes on to its next wait. Ending an ended one does
  // nothing.
  void Stop();

  // The routine ends as soon as the object is hidden, destroyed or given back to a pool, and stays ended when that
  // comes back.
  Routine& TieTo(Object& object);

  // Waits for its end. An error that ended it ends those who wait for it, too.
  struct EndWait {
    RoutineRef Awaited;
    bool await_ready() const { return false; }
    bool await_suspend(Frame frame);
    void await_resume() const;
  };
  EndWait operator co_await() const { return {state}; }

 private:
  RoutineRef state;
};

struct Routine::promise_type {
  promise_type();
  RoutineRef State;

  Routine get_return_object() {
    State->Frame = Frame::from_promise(*this);
    return Routine(State);
  }
  std::suspend_never initial_suspend() const { return {}; }
  std::suspend_never final_suspend() noexcept;
  void return_void() const {}
  void unhandled_exception();
};

// Wakes routines that wait for something outside: the end of a tween, an answer.
class Waiters {
 public:
  void Add(Routine::Frame frame);
  void WakeAll();

 private:
  std::vector<RoutineRef> waiting;
};

// Game time; goes on while the game runs, stands still at time scale 0. Nothing or less waits for the next frame.
struct Seconds {
  double Amount;
  bool await_ready() const { return false; }
  void await_suspend(Routine::Frame frame) const;
  void await_resume() const {}
};

// Real time, also at time scale 0.
struct RealSeconds {
  double Amount;
  bool await_ready() const { return false; }
  void await_suspend(Routine::Frame frame) const;
  void await_resume() const {}
};

struct NextFrame {
  bool await_ready() const { return false; }
  void await_suspend(Routine::Frame frame) const;
  void await_resume() const {}
};

// Asked once a frame; true already now: no wait.
struct Until {
  // g++ 12 copies a lambda that stands in a co_await expression byte by byte: a text or a shared pointer in it breaks.
  template <std::invocable F>
  Until(F condition) : Condition(std::move(condition)) {
    static_assert(std::is_trivially_copyable_v<F> || std::same_as<F, std::function<bool()>>, "capture by reference");
  }

  std::function<bool()> Condition;
  bool await_ready() const { return false; }
  bool await_suspend(Routine::Frame frame);
  void await_resume() const {}
};

// Runs the waiting routines, in the order in which they began to wait.
class Scheduler {
 public:
  static Scheduler& Get();
  Scheduler();

  // Once a frame: runs all whose wait is over.
  void Step();

  void StopTiedTo(const Object& object);
  void Clear();  // ends every routine: the game ends

  size_t Count() const;

 private:
  friend class Routine;
  friend class Waiters;
  friend struct RoutineState;
  friend struct Routine::promise_type;
  friend struct Seconds;
  friend struct RealSeconds;
  friend struct NextFrame;
  friend struct Until;

  struct Wait {
    RoutineRef Who;
    uint64_t Order = 0;
    double Due = 0;

    // The greatest is the first in a heap.
    bool operator<(const Wait& other) const { return std::tie(Due, Order) > std::tie(other.Due, other.Order); }
  };

  // Notes that the routine has left the stack. False when it was ended meanwhile and must not wait.
  bool BeginWait(Routine::Frame frame);
  void AddTimed(std::vector<Wait>& queue, Routine::Frame frame, double now, double seconds);
  void TakeDue(std::vector<Wait>& queue, double now);
  template <class Condition>
  void StopWhere(Condition condition);
  static bool HasToWaitOn(RoutineState& who);
  void Resume(const RoutineRef& who);
  void RunWoken();
  void FreeEnded();

  std::vector<Wait> gameWaits, realWaits;  // heaps, the earliest first
  std::vector<Wait> frameWaits;  // next frame and conditions
  std::vector<Wait> due;
  std::vector<RoutineRef> woken;
  std::vector<std::coroutine_handle<>> ended;  // frames to free as soon as they are off the stack
  RoutineState all;
  uint64_t order = 0;
};

}  // namespace Tovalen
