#include "engine/ui/Spotlight.h"

#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/ui/Styles.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

namespace {

constexpr Color Dimmed{0x0c, 0x09, 0x26, 200};
constexpr float Margin = 8;
constexpr float HandSize = 100, HandStep = 12;
constexpr float OnIt = 20;  // so far the fingertip reaches over the edge
constexpr float MostHidden = 0.08f;  // of its square, whose corners are empty: whoever hides more stays away
constexpr double HandSeconds = 3.2, FadeSeconds = 0.25, ComesEvery = 30;
constexpr double GlowSeconds = 2.4;  // from faint to bright and back
constexpr float Faint = 0.35f;

constexpr Vec2 Below{0, 1}, Above{0, -1}, Before{-1, 0}, Behind{1, 0};

std::string_view PictureFrom(Vec2 side) {
  if (side.X == 0) return side.Y > 0 ? "Hand_Up" : "Hand_Down";
  return side.X > 0 ? "Hand_Left" : "Hand_Right";
}

// The hand when its fingertip is on the edge of what it shows.
Rect HandAt(const Rect& bright, Vec2 side, float along) {
  const Vec2 tip = side.X == 0 ? Vec2{bright.X + bright.W * along, side.Y > 0 ? bright.Y + bright.H : bright.Y}
                               : Vec2{side.X > 0 ? bright.X + bright.W : bright.X, bright.Y + bright.H * along};
  const Vec2 middle = tip + side * (HandSize / 2 - OnIt);
  return {middle.X - HandSize / 2, middle.Y - HandSize / 2, HandSize, HandSize};
}

float SharedArea(const Rect& a, const Rect& b) {
  const Rect both = a.Common(b);
  return std::max(both.W, 0.f) * std::max(both.H, 0.f);
}

// Words and buttons of all screens that are shown, without what the target itself lies in.
std::vector<Rect> NotToHide(const Object& target, const Object& own) {
  std::vector<Rect> rects;
  for (Canvas* canvas : Canvas::Shown()) {
    if (canvas->SortingOrder < 0 || own.IsWithin(canvas->GetObject())) continue;  // the field, and the hand's own
    canvas->GetObject().Visit([&](Object& object) {
      if (!object.IsActiveInHierarchy() || target.IsWithin(object)) return;
      const Text* text = object.Get<Text>();
      if ((text && !text->GetText().empty()) || object.Get<Button>()) rects.push_back(UIRect::Of(object)->ScreenRect());
    });
  }
  return rects;
}

void DrawShade(Painter& painter, const Rect& hole) {
  const Rect seen = painter.Seen();
  const float right = hole.X + hole.W, bottom = hole.Y + hole.H;
  painter.Fill({seen.X, seen.Y, seen.W, hole.Y - seen.Y}, Dimmed);
  painter.Fill({seen.X, bottom, seen.W, seen.Y + seen.H - bottom}, Dimmed);
  painter.Fill({seen.X, hole.Y, hole.X - seen.X, hole.H}, Dimmed);
  painter.Fill({right, hole.Y, seen.X + seen.W - right, hole.H}, Dimmed);
  if (const Look* frame = FindLook("spotlight")) painter.Box(hole, frame->BoxFor(hole));
}

void DrawGlow(Painter& painter, const Rect& bright) {
  const Look* glow = FindLook("hint");
  if (!glow) return;
  const auto wave =
      static_cast<float>(0.5 - 0.5 * std::cos(std::fmod(Time.Real, GlowSeconds) / GlowSeconds * 6.2831853));
  painter.PushAlpha(Faint + (1 - Faint) * wave);
  painter.Box(bright, glow->BoxFor(bright));
  painter.Pop();
}

}  // namespace

void Spotlight::PointAt(Object* newTarget) {
  target = newTarget;
  if (!newTarget || last == *newTarget) return;
  last = newTarget;
  PointAnew();
}

void Spotlight::PointAnew() {
  shownAt = Time.Real;
  placedFor = {};
}

std::optional<Rect> Spotlight::Bright() const {
  UIRect* rect = target && target->IsActiveInHierarchy() ? UIRect::Of(*target) : nullptr;
  return rect ? std::optional(rect->ScreenRect().Inset(-Margin)) : std::nullopt;
}

bool Spotlight::IsOpenAt(Vec2 point) const {
  const std::optional<Rect> bright = Bright();
  return !IsDim || !bright || bright->Contains(point);
}

bool Spotlight::FindWay(const Rect& bright) {
  if (placedFor == bright) return isWayFree;
  placedFor = bright;
  const std::vector<Rect> others = NotToHide(*target, GetObject());
  const Rect canvas{0, 0, CanvasWidth, CanvasHeight()};
  float least = std::numeric_limits<float>::max();
  for (const Vec2 side : {Below, Above, Behind, Before}) {
    for (const float along : {0.5f, 0.3f, 0.7f, 0.1f, 0.9f}) {
      const Rect hand = HandAt(bright, side, along);
      float hidden = (HandSize * HandSize - SharedArea(hand, canvas)) * 2;
      for (const Rect& other : others) hidden += SharedArea(hand, other);
      if (hidden >= least) continue;
      least = hidden;
      way = {side, along};
    }
  }
  isWayFree = least <= HandSize * HandSize * MostHidden;
  return isWayFree;
}

void Spotlight::DrawHand(Painter& painter, const Rect& bright, double seconds) const {
  const double left = HandSeconds - seconds;
  const float step = HandStep * std::abs(std::sin(static_cast<float>(seconds * 4)));
  Rect hand = HandAt(bright, way.From, way.Along);
  hand.X += way.From.X * step;
  hand.Y += way.From.Y * step;
  painter.PushAlpha(static_cast<float>(std::clamp(std::min(seconds, left) / FadeSeconds, 0.0, 1.0)));
  painter.Picture(PictureFrom(way.From), hand);
  painter.Pop();
}

void Spotlight::Draw(Painter& painter, const Rect&) {
  const std::optional<Rect> bright = Bright();
  if (!bright) return;
  IsDim ? DrawShade(painter, *bright) : DrawGlow(painter, *bright);
  const double seconds = std::fmod(Time.Real - shownAt, ComesEvery);
  if (seconds < HandSeconds && FindWay(*bright)) DrawHand(painter, *bright, seconds);
}

}  // namespace Tovalen
