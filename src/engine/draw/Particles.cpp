#include "engine/draw/Particles.h"

#include "engine/draw/Painter.h"

namespace Tovalen {
namespace {

constexpr float GroundFlatness = 0.36f;  // a circle that lies on it

}  // namespace

void Particles::Play() {
  left = style.Count;
  clock = -style.Wait;
  Step(0);
}

void Particles::Stop() {
  left = 0;
  specks.clear();
}

void Particles::Step(float seconds) {
  for (Speck& speck : specks) {
    speck.Age += seconds;
    speck.Speed.Y += style.Gravity * seconds;
    speck.At += speck.Speed * seconds;
    speck.Turn += style.Spin * seconds;
  }
  std::erase_if(specks, [](const Speck& speck) { return speck.Age >= speck.Life; });

  clock += seconds;
  if (clock < 0) return;
  const float share = style.Duration > 0 ? std::min(clock / style.Duration, 1.f) : 1;
  const int stillToCome = style.Count - static_cast<int>(std::ceil(style.Count * share));
  for (; left > stillToCome; --left) Start();
}

void Particles::Start() {
  const auto between = [&](Vec2 range) { return static_cast<float>(chance.Range(double{range.X}, double{range.Y})); };
  const float angle = Radians(style.Direction + between({-style.Spread / 2, style.Spread / 2}));
  const Vec2 speed = Vec2{std::cos(angle), std::sin(angle)} * between(style.Speed);
  const float side = Radians(between({0, 360})), far = std::sqrt(between({0, 1})) * style.Wide / 2;
  const Vec2 at = style.From + Vec2{std::cos(side) * far, std::sin(side) * far * GroundFlatness};
  specks.push_back({at, speed, 0, between(style.Life), style.Picture.empty() ? 0 : between({-30, 30})});
}

void Particles::Draw(Painter& painter, Vec2 origin) const {
  for (const Speck& speck : specks) {
    const float age = speck.Age / speck.Life, fade = style.Fade ? std::min(2 * (1 - age), 1.f) : 1;
    // From the first size to the last; what doesn't grow dwindles as it fades.
    const float scale = style.Grow != 1 ? 1 + (style.Grow - 1) * age * (2 - age) : style.Fade ? 1 - age / 2 : 1;
    const Vec2 at = origin + speck.At;
    if (!style.Picture.empty()) {
      DrawPicture(painter, at, speck.Turn, scale, fade);
      continue;
    }
    const float size = style.Size * scale;
    painter.Ellipse({at.X - size / 2, at.Y - size / 2, size, size}, style.Tint.WithAlpha(fade));
  }
}

// Made once in its greatest size and scaled down, since each other size would be another picture.
void Particles::DrawPicture(Painter& painter, Vec2 at, float turn, float scale, float fade) const {
  const float size = style.Size * std::max(style.Grow, 1.f), part = scale * style.Size / size;
  const Rect rect{at.X - size / 2, at.Y - size / 2, size, size};
  painter.PushAlpha(fade);
  painter.PushTransform(at, {part, part}, 0, {});
  if (style.Picture == BurstStyle::Ring) {
    const float flat = size * GroundFlatness;
    painter.Shape({rect.X, at.Y - flat / 2, size, flat}, {.What = ShapeStyle::Ring, .Tint = style.Tint, .Width = 14});
  } else if (style.Picture == BurstStyle::Light) {
    painter.Shape(rect, {.What = ShapeStyle::Glow, .Tint = style.Tint});
  } else {
    painter.Picture(style.Picture, rect, {.Tint = style.Tint, .Turn = turn, .Bare = true});
  }
  painter.Pop();
  painter.Pop();
}

}  // namespace Tovalen
