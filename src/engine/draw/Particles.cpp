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
    const float rest = 1 - speck.Age / speck.Life;
    if (style.Grow != 1) {
      DrawGrowing(painter, origin + speck.At, speck.Turn, 1 - rest);
      continue;
    }
    const float size = style.Size * (style.Fade ? 0.5f + rest / 2 : 1);
    const Vec2 at = origin + speck.At;
    const Rect rect{at.X - size / 2, at.Y - size / 2, size, size};
    const Color tint = style.Fade ? style.Tint.WithAlpha(std::min(rest * 2, 1.f)) : style.Tint;
    if (style.Picture.empty()) {
      painter.Ellipse(rect, tint);
    } else {
      painter.Picture(style.Picture, rect, {.Tint = tint, .Turn = speck.Turn, .Bare = true});
    }
  }
}

// Made once in its last size, since each other size would be another picture.
void Particles::DrawGrowing(Painter& painter, Vec2 at, float turn, float age) const {
  const float size = style.Size * style.Grow, part = (1 + (style.Grow - 1) * age * (2 - age)) / style.Grow;
  const Rect rect{at.X - size / 2, at.Y - size / 2, size, size};
  painter.PushAlpha(std::min(2 * (1 - age), 1.f));
  painter.PushTransform(at, {part, part}, 0, {});
  if (style.Picture == BurstStyle::Ring) {
    const float flat = size * GroundFlatness;
    painter.Shape({rect.X, at.Y - flat / 2, size, flat}, {.What = ShapeStyle::Ring, .Tint = style.Tint, .Width = 14});
  } else if (style.Picture == BurstStyle::Light) {
    painter.Shape(rect, {.What = ShapeStyle::Glow, .Tint = style.Tint});
  } else if (style.Picture.empty()) {
    painter.Ellipse(rect, style.Tint);
  } else {
    painter.Picture(style.Picture, rect, {.Tint = style.Tint, .Turn = turn, .Bare = true});
  }
  painter.Pop();
  painter.Pop();
}

}  // namespace Tovalen
