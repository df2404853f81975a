#include "engine/ui/Spotlight.h"

#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/ui/Styles.h"

namespace Tovalen {

namespace {

constexpr Color Dimmed{0x0c, 0x09, 0x26, 200};
constexpr float Margin = 8, HandSize = 120, HandStep = 16;
constexpr float Covered = 0.25f;  // of what the hand points down at: never its words

void DrawShade(Painter& painter, const Rect& hole) {
  const Rect seen = painter.Seen();
  const float right = hole.X + hole.W, bottom = hole.Y + hole.H;
  painter.Fill({seen.X, seen.Y, seen.W, hole.Y - seen.Y}, Dimmed);
  painter.Fill({seen.X, bottom, seen.W, seen.Y + seen.H - bottom}, Dimmed);
  painter.Fill({seen.X, hole.Y, hole.X - seen.X, hole.H}, Dimmed);
  painter.Fill({right, hole.Y, seen.X + seen.W - right, hole.H}, Dimmed);
  if (const Look* frame = FindLook("spotlight")) painter.Box(hole, frame->BoxFor(hole));
}

}  // namespace

void Spotlight::PointAt(Object* newTarget) {
  target = newTarget;
}

std::optional<Rect> Spotlight::Bright() const {
  UIRect* rect = target && target->IsActiveInHierarchy() ? UIRect::Of(*target) : nullptr;
  return rect ? std::optional(rect->ScreenRect().Inset(-Margin)) : std::nullopt;
}

bool Spotlight::IsOpenAt(Vec2 point) const {
  const std::optional<Rect> bright = Bright();
  return !IsDim || !bright || bright->Contains(point);
}

void Spotlight::Draw(Painter& painter, const Rect&) {
  const std::optional<Rect> bright = Bright();
  if (!bright) return;
  if (IsDim) DrawShade(painter, *bright);
  const Rect& hole = *bright;
  const float step = HandStep * std::abs(std::sin(static_cast<float>(std::fmod(Time.Real * 4, 6.2831853))));
  const float bottom = hole.Y + hole.H;
  const bool isBelow = bottom + HandSize + HandStep < CanvasHeight();
  const float onIt = std::min(HandSize * 2 / 3, hole.H * Covered);  // the skills lie above the menu
  const float y = isBelow ? bottom + step : hole.Y + onIt - HandSize - step;
  painter.Picture(isBelow ? "👆" : "👇", {hole.Center().X - HandSize / 2, y, HandSize, HandSize});
}

}  // namespace Tovalen
