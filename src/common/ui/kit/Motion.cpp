#include "common/ui/kit/Motion.h"

#include "common/GetDateTime.h"
#include "common/words/GetWord.h"
#include "engine/Random.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/ui/Widgets.h"

namespace Tovalen::Kit {

namespace {

constexpr float FlyingSize = 64;
constexpr float HopWidth = 140;

}  // namespace

void Swell(Object& counter) {
  Tween::KillAll(counter);
  counter.LocalScale = {1, 1, 1};
  Tween::Punch(counter, {0.15f, 0.15f, 0}, 0.2, 1, 0);
}

namespace {

// One thing on its way to a counter.
class Flying final : public Component {
 public:
  explicit Flying(Object& counter) : counter(counter) {}

  void OnArrived() {
    if (counter) Swell(*counter);
    GetObject().Destroy();
  }

 private:
  Ref<Object> counter;
};

}  // namespace

void ShowForAWhile(Object& shown, double wholeSeconds, double fadeSeconds, const Action& whenHidden) {
  Tween::KillAll(shown);
  UIRect::Of(shown)->Alpha = 1;
  shown.SetActive(true);
  Tween::Alpha(shown, 0, fadeSeconds).SetDelay(wholeSeconds).OnComplete({&shown, [&shown, whenHidden] {
                                                                           shown.SetActive(false);
                                                                           whenHidden();
                                                                         }});
}

void Rise(Object& shown) {
  constexpr float below = 90;  // a finger finds it at once
  constexpr double seconds = 0.2;
  shown.SetActive(true);
  Tween::KillAll(shown);
  Tween::Value(shown, below, 0, seconds, [&shown](double depth) {
    shown.LocalPosition = {0, static_cast<float>(depth), 0};
  });
}

namespace {

// A slanting strip of light, brightest in the middle of its way.
class Gleam final : public Widget {
 public:
  bool IsOn = false;

  void Draw(Painter& painter, const Rect& rect) override {
    constexpr double every = 4, seconds = 0.6;
    constexpr float width = 64, lean = 40, border = 11, foot = 16;
    const auto time = static_cast<float>(std::fmod(Time.Real, every) / seconds);
    if (!IsOn || time > 1) return;
    const float height = rect.H - border - foot, way = rect.W - 2 * border - width - lean;
    const Figure strip{.Outline = {{lean, 0}, {lean + width, 0}, {width, height}, {0, height}},
                       .Colors = {{.Tint = {0xff, 0xff, 0xff, 0x90}}}};
    painter.PushAlpha(std::sin(time * 3.1415927f));
    painter.Shape({rect.X + border + way * time, rect.Y + border}, strip);
    painter.Pop();
  }
};

}  // namespace

void SetGleam(Object& button, bool isOn) {
  Gleam* gleam = button.Get<Gleam>();
  if (!gleam) gleam = &button.Add<Gleam>();
  gleam->IsOn = isOn;
}

Tween CountUp(Text& text, double from, double to, double seconds) {
  return Tween::Value(text.GetObject(), from, to, seconds, [&text](double now) {
    const std::string sign = std::round(now) < 0 ? "-" : "";
    text.SetText(sign + GetWord::ShortNumberNoDot(std::round(std::abs(now))));
  });
}

void FlyToCounter(std::string_view picture, Vec2 from, Object& counter, int count) {
  const Canvas* canvas = counter.GetInParents<Canvas>();
  if (!canvas || !counter.IsActiveInHierarchy()) return;
  static Random chance(7);  // of its own: looks never change what happens
  const Vec2 half{FlyingSize / 2, FlyingSize / 2}, to = UIRect::Of(counter)->ScreenRect().Center() - half;
  for (int i = 0; i < count; ++i) {
    UIRect& rect = UIRect::AddChild(canvas->GetObject(), "Flying");
    rect.Rules.IsAnchored = true;
    rect.Rules.Horizontal = rect.Rules.Vertical = Align::Start;
    rect.SetSize({FlyingSize, FlyingSize});
    rect.Offset = from - half;
    Object& thing = rect.GetObject();
    thing.Add<Image>().SetPicture(picture);
    Flying& flying = thing.Add<Flying>(counter);
    const auto away = [&] { return static_cast<float>(chance.Range(-1.0, 1.0)) * HopWidth; };
    const Vec2 hop = rect.Offset + Vec2{away(), away()};
    Tween::Offset(thing, hop, 0.25)
        .Then(Tween::Offset(thing, to, 0.4).SetEase(Ease::InQuad).SetDelay(0.05 * i))
        .OnComplete({&flying, &Flying::OnArrived});
  }
}

Countdown& Countdown::Of(Text& text) {
  return text.GetObject().GetOrAdd<Countdown>();
}

void Countdown::Start(DateTime newEnd) {
  end = newEnd;
  isRunning = true;
  shown = -1;
  ShowLeft();
}

void Countdown::OnFrame() {
  if (isRunning) isRunning = ShowLeft() > 0;
}

int64_t Countdown::ShowLeft() {
  const double left = std::max(0.0, GetDateTime::CompareDateTime(GetDateTime::GetServerTime(), end));
  const auto seconds = static_cast<int64_t>(std::ceil(left));
  if (std::exchange(shown, seconds) != seconds) {
    GetObject().Get<Text>()->SetText(GetDateTime::GetSecondsToDayHmsOrHms(static_cast<double>(seconds)));
  }
  return seconds;
}

}  // namespace Tovalen::Kit
