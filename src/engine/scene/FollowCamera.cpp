#include "engine/scene/FollowCamera.h"

#include "engine/scene/Object.h"

namespace Tovalen {

namespace {
constexpr double FollowRate = 5;  // of the way left, a second: nearly all of it is done after one
constexpr float ScaleWhileCovered = 0.75f;
constexpr float Pi = 3.14159265f;
}  // namespace

void FollowCamera::AddTarget(Object& target) {
  if (!HasTarget(target)) targets.push_back(target);
}

bool FollowCamera::HasTarget(const Object& target) const {
  return std::any_of(targets.begin(), targets.end(), [&](const Ref<Object>& own) { return own.Get() == &target; });
}

void FollowCamera::MoveInstantly(Vec2 position) {
  GetObject().SetPosition({position, GetObject().Position().Z});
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

Vec2 FollowCamera::ToCanvas(Vec2 world) const {
  const Vec2 away = (world - GetObject().Position().Flat() - shaken) * PixelsPerUnit();
  return View().Center() + Vec2{away.X, -away.Y * Tilt};
}

Vec2 FollowCamera::ToWorld(Vec2 canvas) const {
  const Vec2 away = (canvas - View().Center()) / PixelsPerUnit();
  return GetObject().Position().Flat() + shaken + Vec2{away.X, -away.Y / Tilt};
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
    const Vec2 position = GetObject().Position().Flat();
    MoveInstantly(position + (middle - position) * static_cast<float>(1 - std::exp(-FollowRate * Time.Delta)));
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
