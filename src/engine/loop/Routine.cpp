#include "engine/loop/Routine.h"

#include "engine/Log.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/Object.h"

namespace Tovalen {

namespace {
constexpr double Rounding = 1e-5;  // frame times are sums of fractions, and tables hold single precision

// An error that was already told where it happened.
struct AwaitedFailure : std::runtime_error {
  using std::runtime_error::runtime_error;
};
}  // namespace

void RoutineRef::Free(RoutineState* state) {
  delete state;
}

bool RoutineState::IsAlive() const {
  if (!Frame || IsStopped) return false;
  return !IsTied || (Tie && Tie->IsActiveInHierarchy());
}

void RoutineState::KeepError() {
  try {
    throw;
  } catch (const AwaitedFailure& error) {
    Failure = error.what();
    return;
  } catch (const std::exception& error) {
    Failure = error.what();
  } catch (...) {
    Failure = "an unknown exception";
  }
  Log::Error("a routine ended with: " + *Failure);
}

void RoutineState::End() {
  if (!Next) return;
  Next->Previous = Previous;
  Previous->Next = Next;
  Next = Previous = nullptr;
  std::vector<RoutineRef>& woken = Scheduler::Get().woken;
  woken.insert(woken.end(), Waiters.begin(), Waiters.end());
  Waiters.clear();
}

Routine::promise_type::promise_type() : State(new RoutineState) {
  RoutineState& all = Scheduler::Get().all;
  State->Next = &all;
  State->Previous = all.Previous;
  all.Previous->Next = State.Get();
  all.Previous = State.Get();
}

std::suspend_never Routine::promise_type::final_suspend() noexcept {
  State->Frame = nullptr;
  State->End();
  return {};
}

void Routine::promise_type::unhandled_exception() {
  State->KeepError();
}

void Routine::Stop() {
  if (!state || !state->Frame || state->IsStopped) return;
  const RoutineRef keep = state;
  keep->IsStopped = true;
  keep->End();
  if (keep->IsExecuting) return;  // freed at its next wait
  std::exchange(keep->Frame, nullptr).destroy();
}

Routine& Routine::TieTo(Object& object) {
  if (state) {
    state->IsTied = true;
    state->Tie = object;
    object.hasRoutines = true;
  }
  return *this;
}

bool Routine::EndWait::await_suspend(Frame frame) {
  const RoutineRef awaited = Awaited;
  if (!Scheduler::Get().BeginWait(frame)) return true;
  if (awaited && awaited->IsAlive()) {
    awaited->Waiters.push_back(frame.promise().State);
    return true;
  }
  frame.promise().State->IsExecuting = true;
  return false;
}

void Routine::EndWait::await_resume() const {
  if (Awaited && Awaited->Failure) throw AwaitedFailure(*Awaited->Failure);
}

void Waiters::Add(Routine::Frame frame) {
  if (Scheduler::Get().BeginWait(frame)) waiting.push_back(frame.promise().State);
}

void Waiters::WakeAll() {
  std::vector<RoutineRef>& woken = Scheduler::Get().woken;
  woken.insert(woken.end(), waiting.begin(), waiting.end());
  waiting.clear();
}

void Seconds::await_suspend(Routine::Frame frame) const {
  Scheduler& scheduler = Scheduler::Get();
  scheduler.AddTimed(scheduler.gameWaits, frame, Time.Game, Amount);
}

void RealSeconds::await_suspend(Routine::Frame frame) const {
  Scheduler& scheduler = Scheduler::Get();
  scheduler.AddTimed(scheduler.realWaits, frame, Time.Real, Amount);
}

void NextFrame::await_suspend(Routine::Frame frame) const {
  Seconds{0}.await_suspend(frame);
}

bool Until::await_suspend(Routine::Frame frame) {
  Scheduler& scheduler = Scheduler::Get();
  const bool isTrue = Condition();
  if (!scheduler.BeginWait(frame)) return true;
  if (isTrue) {
    frame.promise().State->IsExecuting = true;
    return false;
  }
  frame.promise().State->Condition = std::move(Condition);
  scheduler.frameWaits.push_back({frame.promise().State, ++scheduler.order});
  return true;
}

Scheduler& Scheduler::Get() {
  static Scheduler* const scheduler = new Scheduler;  // outlives every static object
  return *scheduler;
}

Scheduler::Scheduler() {
  all.Next = all.Previous = &all;
}

bool Scheduler::BeginWait(Routine::Frame frame) {
  RoutineState& state = *frame.promise().State.Get();
  state.IsExecuting = false;
  if (!state.IsStopped) return true;
  state.Frame = nullptr;
  ended.push_back(frame);
  return false;
}

void Scheduler::AddTimed(std::vector<Wait>& queue, Routine::Frame frame, double now, double seconds) {
  if (!BeginWait(frame)) return;
  const bool isTimed = seconds > 0;
  (isTimed ? queue : frameWaits).push_back({frame.promise().State, ++order, now + seconds});
  if (isTimed) std::push_heap(queue.begin(), queue.end());
}

void Scheduler::TakeDue(std::vector<Wait>& queue, double now) {
  while (!queue.empty() && queue.front().Due <= now + Rounding) {
    std::pop_heap(queue.begin(), queue.end());
    due.push_back(std::move(queue.back()));
    queue.pop_back();
  }
}

// A condition that fails ends its routine, as any other error in it does.
bool Scheduler::HasToWaitOn(RoutineState& who) {
  if (!who.Condition || !who.IsAlive()) return false;
  try {
    if (!who.Condition()) return true;
  } catch (...) {
    who.KeepError();
    Routine(RoutineRef(&who)).Stop();
  }
  who.Condition = nullptr;
  return false;
}

void Scheduler::Resume(const RoutineRef& who) {
  if (!who->Frame) return;
  if (!who->IsAlive()) return Routine(who).Stop();
  who->IsExecuting = true;
  who->Frame.resume();
}

void Scheduler::RunWoken() {
  while (!woken.empty()) {
    const std::vector<RoutineRef> now = std::exchange(woken, {});
    for (const RoutineRef& who : now) Resume(who);
  }
}

void Scheduler::FreeEnded() {
  while (!ended.empty()) {
    const std::coroutine_handle<> frame = ended.back();
    ended.pop_back();
    frame.destroy();
  }
}

void Scheduler::Step() {
  FreeEnded();
  RunWoken();
  due.clear();
  std::swap(due, frameWaits);
  TakeDue(gameWaits, Time.Game);
  TakeDue(realWaits, Time.Real);
  const auto byOrder = [](const Wait& a, const Wait& b) { return a.Order < b.Order; };
  if (!std::is_sorted(due.begin(), due.end(), byOrder)) std::sort(due.begin(), due.end(), byOrder);

  std::vector<Wait> now = std::exchange(due, {});
  for (Wait& wait : now) {
    if (HasToWaitOn(*wait.Who.Get())) {
      frameWaits.push_back(std::move(wait));
      continue;
    }
    Resume(wait.Who);
    if (!woken.empty()) RunWoken();
  }
  now.clear();
  due = std::move(now);
  FreeEnded();
}

template <class Condition>
void Scheduler::StopWhere(Condition condition) {
  std::vector<RoutineRef> found;
  for (RoutineState* state = all.Next; state != &all; state = state->Next) {
    if (condition(*state)) found.emplace_back(state);
  }
  for (const RoutineRef& state : found) Routine(state).Stop();
}

void Scheduler::StopTiedTo(const Object& object) {
  StopWhere([&](const RoutineState& state) { return state.IsTied && state.Tie.Get() == &object; });
}

void Scheduler::Clear() {
  while (all.Next != &all) Routine(RoutineRef(all.Next)).Stop();
  FreeEnded();
  gameWaits.clear();
  realWaits.clear();
  frameWaits.clear();
  woken.clear();
}

size_t Scheduler::Count() const {
  size_t count = 0;
  for (const RoutineState* state = all.Next; state != &all; state = state->Next) ++count;
  return count;
}

}  // namespace Tovalen
