// Plain particles: bursts of dots or small pictures that fly, fall and fade.
#pragma once

#include "engine/Random.h"
#include "engine/draw/Shapes.h"

namespace Tovalen {

class Painter;

// How a burst looks. Lengths are canvas pixels, times seconds, angles degrees with 0 to the right and -90 up.
struct BurstStyle {
  static constexpr std::string_view Ring = "ring", Light = "light";  // in place of a picture

  std::string Picture;  // blank: dots
  Color Tint;
  float Size = 18;
  float Grow = 1;  // so many times as large at their end
  int Count = 12;
  float Wait = 0;  // before the first comes
  float Duration = 0.2f;  // over which they come
  Vec2 From;  // where they come
  float Wide = 0;  // and within what circle, flat as the ground is
  Vec2 Speed{150, 350};  // from, to
  float Direction = -90;
  float Spread = 360;  // the whole angle that they cover
  float Spin = 0;  // a second
  float Gravity = 0;  // downwards, a second a second
  Vec2 Life{0.4f, 0.8f};  // from, to
  bool Fade = true;
};

// One effect. Its dots live in its own coordinates, so that it can stand on a screen or in the world; it takes its
// time from whoever steps it, and its chance from a row of its own, so that looks never change what happens.
class Particles {
 public:
  explicit Particles(BurstStyle style) : style(std::move(style)) {}

  void Play();  // dots that still fly stay
  void Stop();
  void Step(float seconds);
  void Draw(Painter& painter, Vec2 origin) const;

  bool IsPlaying() const { return left > 0 || !specks.empty(); }
  float Duration() const { return style.Wait + style.Duration; }
  float GreatestStartLifetime() const { return std::max(style.Life.X, style.Life.Y); }

 private:
  struct Speck {
    Vec2 At, Speed;
    float Age = 0, Life = 0, Turn = 0;
  };
  void Start();
  void DrawPicture(Painter& painter, Vec2 at, float turn, float scale, float fade) const;

  BurstStyle style;
  std::vector<Speck> specks;
  int left = 0;  // that still have to come
  float clock = 0;  // since the burst began
  Random chance{1};
};

}  // namespace Tovalen
