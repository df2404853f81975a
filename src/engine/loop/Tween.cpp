#include "engine/loop/Tween.h"

#include <numbers>

#include "engine/loop/FrameTime.h"
#include "engine/scene/Object.h"
#include "engine/scene/ScreenPlace.h"

namespace Tovalen {

namespace {

constexpr double TimeRounding = 1e-9;  // frame times are sums of fractions
constexpr double ShortestSeconds = 1e-6;  // of one pass: times are divided by it

// What of an object moves.
struct Property {
  Vec3 (*Read)(const Object&, const ScreenPlace*);
  void (*Write)(Object&, ScreenPlace*, Vec3);
};

constexpr Property WorldPlace{[](const Object& o, const ScreenPlace*) { return o.Position(); },
                              [](Object& o, ScreenPlace*, Vec3 to) { o.SetPosition(to); }};
constexpr Property LocalPlace{[](const Object& o, const ScreenPlace*) { return o.LocalPosition; },
                              [](Object& o, ScreenPlace*, Vec3 to) { o.LocalPosition = to; }};
constexpr Property LocalSize{[](const Object& o, const ScreenPlace*) { return o.LocalScale; },
                             [](Object& o, ScreenPlace*, Vec3 to) { o.LocalScale = to; }};
constexpr Property LocalAngle{[](const Object& o, const ScreenPlace*) { return Vec3(o.LocalTurn, 0); },
                              [](Object& o, ScreenPlace*, Vec3 to) { o.LocalTurn = to.X; }};
constexpr Property Opacity{[](const Object&, const ScreenPlace* s) { return Vec3(s ? s->Alpha : 1, 0); },
                           [](Object&, ScreenPlace* s, Vec3 to) {
                             if (s) s->Alpha = to.X;
                           }};
constexpr Property ScreenOffset{[](const Object&, const ScreenPlace* s) { return s ? Vec3(s->Offset) : Vec3(); },
                                [](Object&, ScreenPlace* s, Vec3 to) {
                                  if (s) s->Offset = to.Flat();
                                }};

double Eased(Ease ease, double t) {
  const double left = 1 - t;
  switch (ease) {
    case Ease::OutQuad:
      return 1 - left * left;
    case Ease::Linear:
      return t;
    case Ease::InQuad:
      return t * t;
    case Ease::InOutQuad:
      return t < 0.5 ? 2 * t * t : 1 - 2 * left * left;
    case Ease::OutCubic:
      return 1 - left * left * left;
    case Ease::InQuint:
      return t * t * t * t * t;
    case Ease::InOutSine:
      return (1 - std::cos(std::numbers::pi * t)) / 2;
    case Ease::OutBack:
      return 1 + left * left * (1.70158 * t - left);
    case Ease::OutBounce: {
      // Four arcs of one parabola, each a quarter as high as the one before.
      constexpr double Steep = 7.5625, Part = 1 / 2.75;
      if (t < Part) return Steep * t * t;
      if (t < 2 * Part) return Steep * std::pow(t - 1.5 * Part, 2) + 0.75;
      if (t < 2.5 * Part) return Steep * std::pow(t - 2.25 * Part, 2) + 0.9375;
      return Steep * std::pow(t - 2.625 * Part, 2) + 0.984375;
    }
  }
  return t;
}

// A number from 0 to 1 for each index: the same shake every time.
float Scatter(int index) {
  return static_cast<float>(static_cast<uint32_t>(index + 1) * 2654435761u >> 8) / 16777216.f;
}

std::vector<std::shared_ptr<TweenState>>& Running() {
  static std::vector<std::shared_ptr<TweenState>> running;
  return running;
}

}  // namespace

// One movement, or several that run as one. It is a function of its own time, so that it can run back and again.
struct TweenState {
  enum class Shape : uint8_t { Straight, Arc, Shake, Punch };
  struct Part {
    std::shared_ptr<TweenState> State;
    double Start = 0;
    bool IsDone = false;
  };

  const Property* What = nullptr;
  Shape Way = Shape::Straight;
  Ease Curve = Ease::OutQuad;
  LoopKind Repeat = LoopKind::Again;
  bool IsOnRealTime = false;
  bool HasTarget = false;
  bool IsRelative = false;
  bool IsBegun = false;
  bool IsOver = false;
  bool IsPart = false;  // of another one, which moves it
  int Loops = 1;
  int64_t Pass = 0;
  double Delay = 0;
  double Duration = 0;  // of one pass
  double Time = 0;

  Ref<Object> Target;
  ScreenPlace* Screen = nullptr;
  Vec3 From, To;
  float Height = 0;  // of an arc
  int Swings = 0;  // of a shake or punch
  float Looseness = 0;  // its randomness or elasticity
  double FromValue = 0, ToValue = 0;  // more than a place can hold: amounts
  std::function<void(double)> Step;
  std::vector<Part> Parts;
  double PartsTime = 0;

  Action Completed;
  Waiters Waiting;

  double Length() const { return Loops < 0 ? std::numeric_limits<double>::infinity() : Delay + Duration * Loops; }

  void SetTarget(Object& target) {
    HasTarget = true;
    Target = target;
    Screen = target.Get<ScreenPlace>();
    if (Screen) IsOnRealTime = true;
  }

  bool IsGone() const { return IsOver || (HasTarget && !Target); }

  void End(bool isComplete) {
    if (std::exchange(IsOver, true)) return;
    if (isComplete) Completed();
    Waiting.WakeAll();
  }

  bool IsSwing() const { return Way == Shape::Shake || Way == Shape::Punch; }

  // What still swings isn't where it belongs: a new swing ends where that one does.
  Vec3 OwnPlace() const {
    const Vec3 now = What->Read(*Target, Screen);
    if (!IsSwing()) return now;
    const auto before = std::ranges::find_if(Running(), [this](const std::shared_ptr<TweenState>& other) {
      return other->IsSwing() && other->IsBegun && !other->IsOver && other->What == What && other->Target == Target;
    });
    return before == Running().end() ? now : (*before)->From;
  }

  Vec3 Swing(int index) const {
    if (index <= 0 || index >= Swings) return {};
    const float strength = 1 - static_cast<float>(index - 1) / static_cast<float>(Swings);
    if (Way == Shape::Punch) return To * (index % 2 ? strength : -strength * Looseness);
    const float angle = Radians(180.f * static_cast<float>(index) + Looseness * Scatter(index));
    return Vec3(std::cos(angle), std::sin(angle)) * (To.X * strength);
  }

  void Place(double time) {
    const float share = time >= 1 ? 1.f : static_cast<float>(Eased(Curve, time));
    Vec3 at = time >= 1 ? To : From + (To - From) * share;
    if (Way == Shape::Arc) at.Y += static_cast<float>(Height * 4 * time * (1 - time));  // falls as things fall
    if (IsSwing()) {
      const double swing = time * Swings;
      const int index = static_cast<int>(swing);
      const Vec3 from = Swing(index);
      at = From + from + (Swing(index + 1) - from) * static_cast<float>(swing - index);
    }
    What->Write(*Target, Screen, at);
  }

  // A step that fails isn't called again; the time still passes, since others wait for the end.
  void TakeStep(double value) {
    try {
      Step(value);
    } catch (...) {
      LogCaught("a moving value of " + ReadableName(Step.target_type()));
      Step = nullptr;
    }
  }

  void SeekParts(double to) {
    if (to >= PartsTime) {
      for (size_t i = 0; i < Parts.size() && !IsOver; ++i) {
        if (Parts[i].IsDone || Parts[i].Start > to) continue;
        const std::shared_ptr<TweenState> part = Parts[i].State;
        part->Seek(to - Parts[i].Start);
        Parts[i].IsDone = to - Parts[i].Start >= part->Length() - TimeRounding;
        if (Parts[i].IsDone && !part->IsGone()) part->Completed();
      }
    } else {
      for (size_t i = Parts.size(); i-- > 0 && !IsOver;) {
        if (Parts[i].Start + Parts[i].State->Length() <= to) continue;
        Parts[i].IsDone = false;
        Parts[i].State->Seek(std::max(to - Parts[i].Start, 0.0));
      }
    }
    PartsTime = to;
  }

  void Seek(double time) {
    if (IsGone()) return;
    if (!IsBegun) {
      if (time < Delay) return;
      if (What) From = OwnPlace();
      IsBegun = true;
      if (IsRelative) To = From + To;
    }
    const double played = std::max(time - Delay, 0.0) / Duration;
    const bool isAtEnd = Loops >= 0 && time >= Length() - TimeRounding;
    const int64_t pass = isAtEnd ? Loops - 1 : static_cast<int64_t>(played);
    const double forth = isAtEnd ? 1 : played - static_cast<double>(pass);
    const bool isBack = Repeat == LoopKind::ThereAndBack && pass % 2 == 1;
    const double now = isBack ? 1 - forth : forth;
    if (What) return Place(now);
    if (Step) return TakeStep(now >= 1 ? ToValue : FromValue + (ToValue - FromValue) * Eased(Curve, now));
    if (std::exchange(Pass, pass) != pass) {
      SeekParts(Repeat == LoopKind::ThereAndBack && !isBack ? 0 : Duration);
      if (Repeat == LoopKind::Again) SeekParts(0);
    }
    SeekParts(now >= 1 ? Duration : Eased(Curve, now) * Duration);
  }

  void StopPartsOf(const Object& target) {
    for (const Part& part : Parts) {
      if (part.State->Target.Get() == &target) part.State->IsOver = true;
      part.State->StopPartsOf(target);
    }
  }
};

namespace {

std::shared_ptr<TweenState> Start(double seconds) {
  auto state = std::make_shared<TweenState>();
  state->Duration = std::max(ShortestSeconds, seconds);
  Running().push_back(state);
  return state;
}

std::shared_ptr<TweenState> Start(Object& target, const Property& what, Vec3 to, double seconds) {
  auto state = Start(seconds);
  state->SetTarget(target);
  state->What = &what;
  state->To = to;
  return state;
}

}  // namespace

Tween Tween::Scale(Object& target, float to, double seconds) {
  return Tween(Start(target, LocalSize, {to, to, to}, seconds));
}

Tween Tween::Move(Object& target, Vec3 toWorld, double seconds) {
  return Tween(Start(target, WorldPlace, toWorld, seconds));
}

Tween Tween::MoveAtSpeed(Object& target, Vec3 toWorld, double unitsPerSecond) {
  const double distance = (toWorld - target.Position()).Length();
  return Move(target, toWorld, distance > 0 ? distance / unitsPerSecond : 0).SetEase(Ease::Linear);
}

Tween Tween::Turn(Object& target, float byDegrees, double seconds) {
  auto state = Start(target, LocalAngle, {byDegrees, 0}, seconds);
  state->IsRelative = true;
  return Tween(std::move(state));
}

Tween Tween::Jump(Object& target, Vec3 toWorld, float height, double seconds) {
  auto state = Start(target, WorldPlace, toWorld, seconds);
  state->Way = TweenState::Shape::Arc;
  state->Height = height;
  return Tween(std::move(state));
}

Tween Tween::Shake(Object& target, double seconds, float strength, int vibrato, float randomness) {
  const bool isOnScreen = target.Get<ScreenPlace>();
  auto state = Start(target, isOnScreen ? ScreenOffset : LocalPlace, {strength, 0}, seconds);
  state->Way = TweenState::Shape::Shake;
  state->Swings = std::max(2, static_cast<int>(vibrato * seconds));
  state->Looseness = randomness;
  return Tween(std::move(state));
}

Tween Tween::Punch(Object& target, Vec3 scale, double seconds, int vibrato, float elasticity) {
  auto state = Start(target, LocalSize, scale, seconds);
  state->Way = TweenState::Shape::Punch;
  state->Swings = std::max(2, static_cast<int>(vibrato * seconds));
  state->Looseness = elasticity;
  return Tween(std::move(state));
}

Tween Tween::Alpha(Object& target, float to, double seconds) {
  return Tween(Start(target, Opacity, {to, 0}, seconds));
}

Tween Tween::Offset(Object& target, Vec2 to, double seconds) {
  return Tween(Start(target, ScreenOffset, to, seconds));
}

Tween Tween::Value(Object& owner, double from, double to, double seconds, std::function<void(double)> step) {
  auto state = Start(seconds);
  state->SetTarget(owner);
  state->FromValue = from;
  state->ToValue = to;
  state->Step = std::move(step);
  return Tween(std::move(state));
}

Tween Tween::Pause(double seconds) {
  return Tween(Start(seconds));
}

Tween& Tween::SetEase(Ease ease) {
  state->Curve = ease;
  return *this;
}

Tween& Tween::SetDelay(double seconds) {
  state->Delay = std::max(0.0, seconds);
  return *this;
}

Tween& Tween::SetLoops(int count, LoopKind kind) {
  state->Loops = count < 0 ? -1 : std::max(count, 1);
  state->Repeat = kind;
  return *this;
}

Tween& Tween::OnRealTime(bool real) {
  state->IsOnRealTime = real;
  return *this;
}

Tween& Tween::OnComplete(const Action& action) {
  state->Completed = action;
  return *this;
}

Tween& Tween::Then(const Tween& next) {
  return Join(next, true);
}

Tween& Tween::With(const Tween& beside) {
  return Join(beside, false);
}

Tween& Tween::Join(const Tween& other, bool isAfter) {
  for (TweenState* part : {state.get(), other.state.get()}) {
    part->IsPart = true;
    part->Loops = std::max(part->Loops, 1);
  }
  auto first = std::make_shared<TweenState>(std::exchange(*state, {}));
  const double start = isAfter ? first->Length() : 0;
  state->Duration = std::max(first->Length(), start + other.state->Length());
  state->HasTarget = first->HasTarget;
  state->Target = first->Target;
  state->IsOnRealTime = first->IsOnRealTime || other.state->IsOnRealTime;
  state->Curve = Ease::Linear;
  state->Parts = {{std::move(first), 0}, {other.state, start}};
  return *this;
}

bool Tween::IsRunning() const {
  return state && !state->IsOver && (!state->HasTarget || state->Target);
}

void Tween::Kill() {
  if (state) state->End(false);
}

void Tween::KillAll(const Object& target) {
  for (size_t i = 0; i < Running().size(); ++i) {
    const std::shared_ptr<TweenState> state = Running()[i];
    if (state->Target.Get() == &target) state->End(false);
    state->StopPartsOf(target);
  }
}

void Tween::StepAll() {
  auto& running = Running();
  const size_t count = running.size();  // what is made from here on begins in the next frame
  for (size_t i = 0; i < count && i < running.size(); ++i) {
    if (running[i]->IsOver || running[i]->IsPart) continue;
    const std::shared_ptr<TweenState> state = running[i];
    if (state->HasTarget && !state->Target) {
      state->End(false);
      continue;
    }
    state->Time += state->IsOnRealTime ? Time.RealDelta : Time.Delta;
    state->Seek(state->Time);
    if (state->Time >= state->Length() - TimeRounding) state->End(!state->IsGone());
  }
  std::erase_if(running, [](const auto& state) { return state->IsOver || state->IsPart; });
}

void Tween::Clear() {
  Running().clear();
}

size_t Tween::Count() {
  const auto& running = Running();
  return static_cast<size_t>(std::count_if(running.begin(), running.end(),
                                           [](const auto& state) { return !state->IsOver && !state->IsPart; }));
}

bool Tween::EndWait::await_ready() const {
  return !Tween(Awaited).IsRunning();
}

void Tween::EndWait::await_suspend(Routine::Frame frame) const {
  const std::shared_ptr<TweenState> awaited = Awaited;
  awaited->Waiting.Add(frame);
}

}  // namespace Tovalen
