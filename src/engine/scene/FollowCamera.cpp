#include "engine/scene/FollowCamera.h"

#include <numbers>

#include "engine/scene/Object.h"

namespace Tovalen {

namespace {
constexpr double FollowRate = 5;  // of the way left, a second: nearly all of it is done after one
constexpr float SpringRate = 8;  // it starts and ends softly, and is there after a second, too
constexpr float Near = 2;  // beyond it follows faster, up to twice as fast: who dashes stays in view
constexpr Vec2 RestWay{0.7f, 0.5f};  // that its targets may go while it rests
constexpr float ScaleWhileCovered = 0.75f;
constexpr float Pi = std::numbers::pi_v<float>;
}  // namespace

void FollowCamera::AddTarget(Object& target) {
  if (!HasTarget(target)) targets.push_back(target);
}

bool FollowCamera::HasTarget(const Object& target) const {
  return std::any_of(targets.begin(), targets.end(), [&](const Ref<Object>& own) { return own.Get() == &target; });
}

void FollowCamera::MoveInstantly(Vec2 position) {
  GetObject().SetPosition({position, GetObject().Position().Z});
  speed = {};
}

Tween FollowCamera::SizeTo(float size, double seconds, Ease ease) {
  sizing.Kill();
  sizing = Tween::Value(GetObject(), Size, size, seconds, [this](double now) { Size = static_cast<float>(now); });
  sizing.SetEase(ease);
  return sizing;
}

void FollowCamera::Shake(double seconds, Vec2 strength, int vibrato, float randomness) {
  Swing swing{seconds, 0, strength / 10, std::max(vibrato, 1), {}};
  float angle = static_cast<float>(chance.Range(0.0, 2.0 * Pi));
  for (int i = 0; i < swing.Vibrato; ++i) {
    swing.Angles.push_back(angle + randomness * static_cast<float>(chance.Range(-Pi, Pi)));
    angle += Pi;
  }
  swings.push_back(std::move(swing));
}

Vec2 FollowCamera::Seen() const {
  const Vec2 middle = GetObject().Position().Flat() + shaken, pixels = PixelsPerUnits();
  return {std::round(middle.X * pixels.X), std::round(middle.Y * pixels.Y)};
}

Vec2 FollowCamera::ToCanvas(Vec2 world) const {
  const Vec2 pixels = PixelsPerUnits(), seen = Seen();
  return View().Center() + Vec2{world.X * pixels.X - seen.X, seen.Y - world.Y * pixels.Y};
}

Vec2 FollowCamera::ToWorld(Vec2 canvas) const {
  const Vec2 away = canvas - View().Center(), pixels = PixelsPerUnits(), seen = Seen();
  return {(seen.X + away.X) / pixels.X, (seen.Y - away.Y) / pixels.Y};
}

void FollowCamera::Follow(Vec2 place) {
  const Vec2 position = GetObject().Position().Flat(), away = position - place;
  const float pixel = 1 / PixelsPerUnit();
  if (isResting && std::abs(away.X) <= RestWay.X && std::abs(away.Y) <= RestWay.Y) return;
  isResting = away.Length() < pixel && speed.Length() < pixel;
  if (isResting) return;

  // As a spring that is damped just so that it doesn't swing.
  const auto seconds = static_cast<float>(Time.Delta);
  const float rate = SpringRate * std::clamp(away.Length() / Near, 1.f, 2.f);
  const float left = std::exp(-rate * seconds);
  const Vec2 pull = speed + away * rate, now = speed;
  MoveInstantly(place + (away + pull * seconds) * left);
  speed = (now - pull * (rate * seconds)) * left;
}

void FollowCamera::OnFrame() {
  const float wanted = Covered > 0 ? ScaleWhileCovered : 1;
  scale += (wanted - scale) * static_cast<float>(1 - std::exp(-FollowRate * Time.Delta));
  if (std::abs(wanted - scale) < 0.001f) scale = wanted;
  isZooming = scale != wanted;
  std::erase_if(targets, [](const Ref<Object>& target) { return !target; });
  if (!targets.empty() && Time.Game >= staysUntil) {
    const float raised = Covered / 2 / PixelsPerUnit() / Tilt;
    Vec2 middle{0, Lead / PixelsPerUnit() / Tilt - raised};
    for (const Ref<Object>& target : targets) middle += target->Position().Flat() / static_cast<float>(targets.size());
    const Vec2 half{CanvasWidth / 2 / PixelsPerUnit(), Size / scale / Tilt};
    middle = {std::min(std::max(middle.X, Low.X + half.X), High.X - half.X),
              std::min(std::max(middle.Y, Low.Y + half.Y - 2 * raised), High.Y - half.Y)};
    Follow(middle);
  }

  for (Swing& swing : swings) swing.Age += Time.Delta;
  std::erase_if(swings, [](const Swing& swing) { return swing.Age >= swing.Seconds; });
  shaken = {};
  for (const Swing& swing : swings) {
    const double share = swing.Age / swing.Seconds;
    const double at = share * swing.Vibrato;
    const float angle = swing.Angles[static_cast<size_t>(at)];
    const float far = static_cast<float>((1 - share) * std::sin(Pi * (at - std::floor(at))));
    shaken += {std::cos(angle) * swing.Strength.X * far, std::sin(angle) * swing.Strength.Y * far};
  }
}

}  // namespace Tovalen
