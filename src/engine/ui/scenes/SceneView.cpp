#include "engine/ui/scenes/SceneView.h"

#include "engine/draw/Fighter.h"
#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/ui/Decor.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {
namespace {

// --- What stands still ---

void DrawParts(Painter& painter, const std::vector<ScenePart>& parts, Vec2 origin, float room = 0);

// The figure with longer sides, where the scene is higher than planned.
Figure Stretched(const Figure& figure, const ScenePart& part, float by) {
  Figure longer = figure;
  for (Vec2& point : longer.Outline) {
    if (point.Y > part.Size.Y / 2) point.Y += by;
  }
  return longer;
}

// A hill, a lake or a lit floor that leaves the canvas at a side runs out slowly beyond it, where a wide window shows more.
Figure RunningOut(const Painter& painter, const Figure& figure, Vec2 at) {
  constexpr float narrowest = 360, flattest = 3;  // as many times as far as is seen
  const Rect seen = painter.Seen(), own = BoundsOf(figure.Outline);
  const bool isLand = figure.Running == Figure::Straight && own.W > narrowest && own.W > own.H;
  if (seen.W <= CanvasWidth || !isLand) return figure;
  const float left = -own.X - at.X, right = own.X + own.W + at.X - CanvasWidth;
  const float toLeft = std::max(1.f, -seen.X * flattest / left);
  const float toRight = std::max(1.f, (seen.X + seen.W - CanvasWidth) * flattest / right);
  Figure wider = figure;
  for (Vec2& point : wider.Outline) {
    const float x = point.X + at.X;
    if (x < 0) point.X = x * toLeft - at.X;
    if (x > CanvasWidth) point.X = CanvasWidth + (x - CanvasWidth) * toRight - at.X;
  }
  return wider;
}

// A box that ends with the canvas goes on beyond it.
void DrawShape(Painter& painter, const ScenePart& part, Vec2 at, float longer) {
  const Figure& figure = part.Outline;
  const bool isWide = part.Stretch > 0 || part.Size.X >= CanvasWidth;
  if (figure.Outline.size() == 4 && figure.LineWidth == 0 && isWide) {
    const Rect rect{at.X, at.Y, part.Size.X, part.Size.Y + longer}, whole = painter.BeyondCanvas(rect);
    if (whole != rect) {
      Figure larger = figure;
      larger.Outline = BoxOutline({whole.X - at.X, whole.Y - at.Y, whole.W, whole.H}, {});
      return painter.Shape(at, larger);
    }
  }
  painter.Shape(at, RunningOut(painter, longer != 0 ? Stretched(figure, part, longer) : figure, at));
}

void DrawOwn(Painter& painter, const ScenePart& part, Vec2 at, float longer) {
  const Vec2 size = part.Size;
  const Rect around{at.X - size.X / 2, at.Y - size.Y / 2, size.X, size.Y};
  if (part.What == ScenePart::Shape) DrawShape(painter, part, at, longer);
  if (part.What == ScenePart::Picture) painter.Picture(part.Subject, around, part.Look);
  if (part.What == ScenePart::Fighter)
    DrawStanding(painter, part.Subject, at, size.Y, {}, FighterPose::Raised(part.Raise));
}

// `room` is how much longer the scene is than planned, where that matters.
void DrawPart(Painter& painter, const ScenePart& part, Vec2 origin, float room = 0) {
  const Vec2 at = origin + part.At + Vec2{0, part.Sink * room};
  const float longer = part.Stretch * room;
  const bool isTurned = part.Turn != 0 || part.Scale != 1 || part.IsMirrored;
  if (isTurned) {
    painter.PushTransform(at + part.Pivot, {part.IsMirrored ? -part.Scale : part.Scale, part.Scale}, part.Turn, {});
  }
  if (part.Alpha < 1) painter.PushAlpha(part.Alpha);
  DrawOwn(painter, part, at, longer);
  if (part.IsCut && !part.Children.empty()) {
    Figure hole = Stretched(part.Outline, part, longer);
    for (Vec2& point : hole.Outline) point += at;
    painter.Kept("cut" + std::to_string(part.Looks) + ' ' + std::to_string(longer), BoundsOf(hole.Outline),
                 [&](Painter& inside) { DrawParts(inside, part.Children, at, part.IsSpread ? longer : 0); },
                 {.Within = &hole});
  } else {
    DrawParts(painter, part.Children, at, part.IsSpread ? room : 0);
  }
  if (part.Alpha < 1) painter.Pop();
  if (isTurned) painter.Pop();
}

void DrawParts(Painter& painter, const std::vector<ScenePart>& parts, Vec2 origin, float room) {
  for (const ScenePart& part : parts) DrawPart(painter, part, origin, room);
}

// --- Building ---

bool IsLight(const ScenePart* part) {
  const Figure& figure = part->Outline;
  return part->What == ScenePart::Shape && part->Children.empty() && figure.Running == Figure::Outwards &&
         figure.LineWidth == 0 && !figure.Colors.empty() && figure.Colors.back().Tint.A == 0;
}

class Builder {
 public:
  // `planned` is the height that was planned for what may be higher.
  static void AddChildren(Object& object, const std::vector<ScenePart>& parts, Vec2 origin, float planned) {
    std::vector<const ScenePart*> still;
    for (const ScenePart& part : parts) {
      if (!part.IsAlive) {
        still.push_back(&part);
        continue;
      }
      AddArt(object, std::exchange(still, {}), origin, planned);
      AddPart(object, part, origin, planned);
    }
    AddArt(object, std::move(still), origin, planned);
  }

 private:
  // Light at the back is a picture of its own, since it is large and can be coarse.
  static void AddArt(Object& object, std::vector<const ScenePart*> parts, Vec2 origin, float planned) {
    if (parts.empty()) return;
    const auto light = std::ranges::find_if_not(parts, &IsLight);
    if (light != parts.begin() && light != parts.end()) {
      AddArt(object, {parts.begin(), light}, origin, planned);
      return AddArt(object, {light, parts.end()}, origin, planned);
    }
    UIRect& rect = UIRect::AddChild(object, "art");
    rect.Rules.IsAnchored = true;
    rect.Rules.Horizontal = rect.Rules.Vertical = Align::Stretch;
    rect.GetObject().Add<SceneArt>(std::move(parts), origin, planned);
  }

  // Where it can be touched, as its place: what it shows itself, else all that lies in it.
  static Rect FrameOf(const ScenePart& part) {
    const Vec2 size = part.Size;
    if (part.What == ScenePart::Shape) return BoundsOf(part.Outline.Outline).Inset(-part.Outline.LineWidth / 2);
    if (part.What == ScenePart::Fighter) return {-size.Y / 2, -size.Y * 1.1f, size.Y, size.Y * 1.1f};
    if (part.What != ScenePart::Group) return {-size.X / 2, -size.Y / 2, size.X, size.Y};
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (const ScenePart& child : part.Children) {
      const auto& colors = child.Outline.Colors;
      if (!colors.empty() && colors.back().Tint.A == 0) continue;  // only light
      const Rect whole = FrameOf(child);
      const Rect frame{child.At.X + whole.X * child.Scale, child.At.Y + whole.Y * child.Scale, whole.W * child.Scale,
                       whole.H * child.Scale};
      low = {std::min(low.X, frame.X), std::min(low.Y, frame.Y)};
      high = {std::max(high.X, frame.X + frame.W), std::max(high.Y, frame.Y + frame.H)};
    }
    return low.X > high.X ? Rect() : Rect{low.X, low.Y, high.X - low.X, high.Y - low.Y};
  }

  static void AddPart(Object& parent, const ScenePart& part, Vec2 origin, float planned) {
    const Rect frame = FrameOf(part);
    const Vec2 at = origin + part.At;
    UIRect& rect = UIRect::AddChild(parent, part.Name.empty() ? "part" : part.Name);
    Object& object = rect.GetObject();
    rect.Rules.IsAnchored = true;
    const float sink = planned > 0 ? part.Sink : 0, stretch = planned > 0 ? part.Stretch : 0;
    rect.Rules.InScene = {
        {at.X + frame.X, at.Y + frame.Y - sink * planned, frame.W, frame.H - stretch * planned}, sink, stretch};
    if (part.IsThing && !part.Name.empty()) rect.LayoutFile = part.Name;
    rect.Alpha = part.Alpha;
    if (part.IsHidden) object.SetActive(false);
    const Vec2 pivot = part.Pivot - Vec2{frame.X, frame.Y};
    if (frame.W > 0 && frame.H > 0) rect.Pivot = {pivot.X / frame.W, pivot.Y / frame.H};
    object.LocalScale = {part.IsMirrored ? -part.Scale : part.Scale, part.Scale, 1};
    object.LocalTurn = -part.Turn;
    if (!part.Motions.empty()) object.Add<SceneMover>(part.Motions, NextPhase());
    if (part.IsTouched) object.Add<Button>();
    rect.TakesPointer = part.IsTouched;
    rect.Reach = part.IsTouched ? UIRect::FingerSize : 0;
    if (part.IsSpread && !part.IsCut && planned > 0) {
      rect.Rules.InScene = {{0, 0, CanvasWidth, 0}, 0, 1};
      rect.Pivot = {0.5f, 0.5f};
      return AddChildren(object, part.Children, at, planned);
    }
    if (part.IsCut) rect.Rules.ScrollsAcross = true;  // so that its children end with it
    AddContent(object, part, frame);
  }

  // Each mover begins elsewhere, so that neighbours don't move in step.
  static float NextPhase() {
    static int made = 0;
    return static_cast<float>(std::fmod(++made * 0.618034, 1));
  }

  static void AddContent(Object& object, const ScenePart& part, const Rect& frame) {
    const Vec2 origin{-frame.X, -frame.Y};
    const bool isPlain = part.Children.empty();
    if (part.What == ScenePart::Slot) {
      MakeSlot(part.Subject, object);
    } else if (part.What == ScenePart::Fighter && !part.Name.empty()) {  // the code may dress him and let him fight
      FighterView& fighter = object.Add<FighterView>();
      fighter.Picture = part.Subject;
      fighter.Height = part.Size.Y;
      fighter.Raise = part.Raise;
      object.Add<ClipPlayer>();
    } else if (part.What == ScenePart::Picture && isPlain && part.Look.Hue == 0 && part.Look.Light == 1 &&
               part.Look.Rich == 1 && !part.Look.Bare) {
      Image& image = object.Add<Image>();
      image.SetPicture(part.Subject);
      image.Tint = part.Look.Tint;
      image.Grey = part.Look.Grey;
    } else if (part.What != ScenePart::Group) {
      UIRect& own = UIRect::AddChild(object, "art");
      own.Rules.IsAnchored = true;
      own.Rules.Horizontal = own.Rules.Vertical = Align::Stretch;
      own.GetObject().Add<SceneArt>(std::vector<const ScenePart*>{&part}, origin, frame.H, true);
    }
    AddChildren(object, part.Children, origin, part.IsCut && part.IsSpread ? frame.H : 0);
  }
};

}  // namespace

SceneArt::SceneArt(std::vector<const ScenePart*> given, Vec2 origin, float planned, bool isBare)
    : parts(std::move(given)),
      origin(origin),
      planned(planned),
      isBare(isBare),
      isLight(std::ranges::all_of(parts, &IsLight)) {
  for (const ScenePart* part : parts) {
    reach = reach.With(isBare ? OwnReach(*part) : part->Reach);
    looks += std::to_string(isBare ? ~part->Looks : part->Looks);
  }
}

void SceneArt::Draw(Painter& painter, const Rect& rect) {
  const float longer = planned > 0 ? rect.H - planned : 0;
  const Vec2 at = Vec2{rect.X, rect.Y} + origin;
  Rect seen{at.X + reach.X, at.Y + reach.Y + std::min(longer, 0.f), reach.W, reach.H + std::abs(longer)};
  // A scene that fills the canvas shows all that is in sight, also beyond the canvas. A smaller one may be shown at
  // another size, and is kept whole.
  if (planned > 0 && !isBare && rect.W >= CanvasWidth) seen = painter.BeyondCanvas(seen).Common(painter.Seen());
  const std::string name = looks + ' ' + std::to_string(seen.X - at.X) + ' ' + std::to_string(seen.Y - at.Y) + ' ' +
                           std::to_string(Share) + ' ' + std::to_string(longer);
  painter.Kept(name, seen,
               [&](Painter& inside) {
                 const auto count = static_cast<size_t>(std::lround(Share * static_cast<float>(parts.size())));
                 for (const ScenePart* part : std::span(parts).first(std::min(count, parts.size()))) {
                   if (isBare) DrawOwn(inside, *part, at, longer);
                   if (!isBare) DrawPart(inside, *part, at, longer);
                 }
               },
               {.Tint = Tint, .IsLight = isLight});
}

float SceneMover::TimeOf(const SceneMotion& motion) const {
  return static_cast<float>(std::fmod(Time.Real / motion.Seconds + phase, 1));
}

void SceneMover::Draw(Painter& painter, const Rect& rect) {
  pushed = 0;
  for (const SceneMotion& motion : motions) Move(painter, rect, motion);
}

void SceneMover::Move(Painter& painter, const Rect& rect, const SceneMotion& motion) {
  const float time = TimeOf(motion), wave = std::sin(time * 6.2831853f), amount = motion.Amount;
  const Vec2 middle = rect.Center(), foot{middle.X, rect.Y + rect.H}, top{middle.X, rect.Y};
  const auto push = [&](Vec2 about, Vec2 scale, float degrees, Vec2 move) {
    painter.PushTransform(about, scale, degrees, move);
    ++pushed;
  };
  // Steps of half a pixel: what hasn't moved visibly needs no drawing.
  const auto stepped = [](float value, float reach) {
    const float steps = std::max(1.f, std::ceil(reach * 2));
    return std::round(value * steps) / steps;
  };
  const auto grow = [&](float share) {
    return 1 + amount / 100 * stepped(share, std::max(rect.W, rect.H) * amount / 100);
  };
  const auto turn = [&](Vec2 about) {
    push(about, {1, 1}, amount * stepped(wave, std::max(rect.W, rect.H) * Radians(amount)), {});
  };
  switch (motion.What) {
    case SceneMotion::Breathe:
    case SceneMotion::Sleep: {
      const float size = grow((wave + 1) / 2);
      return push(foot, {size, size}, 0, {});
    }
    case SceneMotion::Bob:
      return push(middle, {1, 1}, 0, {0, amount / 2 * stepped(wave, amount / 2)});
    case SceneMotion::Slide:
      return push(middle, {1, 1}, 0, {amount / 2 * stepped(wave, amount / 2), 0});
    case SceneMotion::Sway:
      return turn(foot);
    case SceneMotion::Swing:
      return turn(top);
    case SceneMotion::Rock:
      return turn(middle);
    case SceneMotion::Spin:
      return push(middle, {1, 1}, amount * stepped(time, std::max(rect.W, rect.H) * Radians(amount) / 2), {});
    case SceneMotion::Blink: {
      constexpr float shut = 0.15f;  // seconds
      const bool isShut = time * motion.Seconds < shut;
      return push(middle, {1, isShut ? 1 - amount / 100 : 1}, 0, {});
    }
    case SceneMotion::Twinkle:
      painter.PushAlpha(1 - amount / 100 * stepped((wave + 1) / 2, 6));
      ++pushed;
      return;
    case SceneMotion::Flicker: {
      constexpr float sizes[] = {0, 1, 0.4f};
      const float size = 1 + amount / 100 * sizes[static_cast<size_t>(time * 3) % 3];
      return push(foot, {1, size}, 0, {});
    }
    case SceneMotion::Hop: {
      constexpr float up = 0.4f;  // seconds
      const float share = time * motion.Seconds / up;
      return push(middle, {1, 1}, 0, {0, share < 1 ? -amount * stepped(std::sin(share * 3.14159265f), amount) : 0});
    }
    case SceneMotion::Drift: {  // leaves at one side and comes in again at the other
      const float edge = (amount - CanvasWidth) / 2, from = middle.X + edge;
      const float seconds = static_cast<float>(std::fmod(Time.Real, motion.Seconds));
      const float at = std::fmod(from + amount * seconds / motion.Seconds, amount);
      return push(middle, {1, 1}, 0, {std::round(at - from), 0});
    }
  }
}

// Who sleeps snores.
void SceneMover::DrawAbove(Painter& painter, const Rect& rect) {
  for (; pushed > 0; --pushed) painter.Pop();
  for (const SceneMotion& motion : motions) {
    if (motion.What != SceneMotion::Sleep) continue;
    const float time = TimeOf(motion), size = std::clamp(rect.H * 0.3f, 40.f, 90.f);
    const Vec2 at{rect.X + rect.W * 0.82f, rect.Y - std::round(time * size / 2)};
    painter.PushAlpha(std::round(8 * std::min(1.f, 4 * std::min(time, 1 - time))) / 8);
    painter.Picture("💤", {at.X, at.Y - size / 2, size, size});
    painter.Pop();
  }
}

void BuildScene(const ScenePlan& plan, Object& object) {
  Builder::AddChildren(object, plan.Parts, {}, plan.Size.Y);
}

void ShowShare(Object& part, float share) {
  part.Visit([share](const Object& object) {
    if (SceneArt* art = object.Get<SceneArt>()) art->Share = share;
  });
}

void TintPart(Object& part, Color tint) {
  part.Visit([tint](const Object& object) {
    if (SceneArt* art = object.Get<SceneArt>()) art->Tint = tint;
    if (Image* image = object.Get<Image>()) image->Tint = tint;
    if (FighterView* fighter = object.Get<FighterView>()) fighter->Tint = tint;
  });
}

}  // namespace Tovalen
