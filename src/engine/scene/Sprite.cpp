#include "engine/scene/Sprite.h"

#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Object.h"
#include "engine/scene/Physics.h"
#include "engine/scene/ScreenPlace.h"

namespace Tovalen {

namespace {

constexpr float EffectPixelsPerUnit = 100;
constexpr double WhiteSeconds = 0.1, WhiteApart = 0.3;  // more flashes a second hurt the eyes
constexpr double MarkSeconds = 0.45, MarkFades = 0.15;
constexpr Color Mark{255, 240, 150};
constexpr float GroundFlatness = 0.33f;

std::vector<Visual*>& Visuals() {
  static std::vector<Visual*>* const visuals = new std::vector<Visual*>;  // outlives every static object
  return *visuals;
}

void DrawShadow(Painter& painter, Vec2 at, float height, Color color) {
  const float w = height * 0.86f, h = height * 0.2f;
  painter.Ellipse({at.X - w / 2, at.Y - h / 2, w, h}, color);
}

// A line about the feet, as wide as so many heights.
void DrawLineAbout(Painter& painter, Vec2 at, float height, float size, float width, Color color) {
  const float side = height * size;
  painter.PushTransform(at, {1, GroundFlatness}, 0, {});
  painter.Shape({at.X - side / 2, at.Y - side / 2, side, side},
                {.What = ShapeStyle::Ring, .Tint = color, .Width = height * width});
  painter.Pop();
}

void DrawRing(Painter& painter, Vec2 at, float height, Color color) {
  constexpr Color ground{28, 10, 46, 150};
  const auto disc = [&](float size, Color tint) {
    const float w = height * size, h = w * 0.19f;
    painter.Ellipse({at.X - w / 2, at.Y - h / 2, w, h}, tint);
  };
  disc(1.46f, ground);
  disc(1.3f, color);
  disc(1.09f, ground);
}

}  // namespace

Visual::Visual() {
  Visuals().push_back(this);
}

Visual::~Visual() {
  const auto last = std::find(Visuals().rbegin(), Visuals().rend(), this);
  Visuals().erase(std::next(last).base());
}

Vec2 Visual::SeenPosition() const {
  const Body* body = GetObject().GetInParents<Body>();
  return GetObject().Position().Flat() + (body ? body->Lag() : Vec2());
}

void DrawWorld(Painter& painter, const FollowCamera& camera) {
  struct Shown {
    Visual* What;
    int Order;
    float Y;
  };
  static std::vector<Shown> shown;
  shown.clear();
  for (Visual* visual : Visuals()) {
    const Object& object = visual->GetObject();
    if (!object.IsActiveInHierarchy() || object.GetInParents<ScreenPlace>()) continue;
    shown.push_back({visual, visual->OrderNow(), object.Position().Y});
  }
  std::stable_sort(shown.begin(), shown.end(),
                   [](const Shown& a, const Shown& b) { return a.Order != b.Order ? a.Order < b.Order : a.Y > b.Y; });
  painter.PushClip(painter.BeyondCanvas(camera.View()));
  for (const Shown& one : shown) {
    painter.Part(
        one.What, [&] { one.What->Draw(painter, camera); }, camera.IsZooming());
  }
  painter.Pop();
}

void Sprite::Draw(Painter& painter, const FollowCamera& camera) {
  const Vec2 place = camera.ToCanvas(SeenPosition()) - Vec2{0, Lift * camera.PixelsPerUnit()};
  const float reach = 2 * Size * std::abs(GetObject().Scale().Y) * camera.PixelsPerUnit();
  if (painter.BeyondCanvas(camera.View()).Inset(-reach).Contains(place)) DrawAt(painter, place, camera.PixelsPerUnit());
}

// Its clip, and what befalls it.
ClipPose Sprite::Pose(float forwards) const {
  const ClipPlayer* clips = GetObject().GetInParents<ClipPlayer>();
  ClipPose pose = clips ? clips->Pose() : ClipPose();
  for (const Event& event : events) {
    const ClipPose more = PoseOf("Anybody", event.Clip, static_cast<float>(Time.Game - event.Since));
    const float side = event.Side == 0 ? 1 : event.Side * forwards;
    pose.Move += {more.Move.X * side, more.Move.Y};
    pose.Turn += more.Turn * side;
    pose.Size = {pose.Size.X * more.Size.X, pose.Size.Y * more.Size.Y};
    pose.Swing += more.Swing;
    pose.Shut = std::max(pose.Shut, more.Shut);
  }
  return pose;
}

void Sprite::DrawAt(Painter& painter, Vec2 place, float pixelsPerUnit) const {
  const Object& object = GetObject();
  const Vec3 scale = object.Scale();
  const float side = Size * std::abs(scale.Y) * pixelsPerUnit;
  const float forwards = scale.X < 0 ? 1.f : -1.f;
  const ClipPose pose = Pose(forwards);
  const float aim = Aim * pose.Aim, ahead = pose.Move.X * (pose.Move.X > 0 ? Reach : 1) * side;
  const float down = ahead * std::sin(Radians(aim));  // over the ground, to whom it strikes
  const Vec2 move{forwards * ahead * std::cos(Radians(aim)), down - pose.Move.Y * side};
  const float lean = forwards * std::sin(Radians(pose.Turn)) * side / 2;  // of its middle, off its feet
  const Vec2 below = place + Vec2{move.X + lean, down};
  if (Ring.A) DrawRing(painter, below, side, Ring);
  if (!IsSeen()) return;
  if (IsStanding) DrawShadow(painter, below, side, Shadow);
  if (Halo.A) DrawLineAbout(painter, below, side, 1.04f, 0.04f, Halo);
  if (Time.Game < markedUntil) {
    const double left = std::min(1.0, (markedUntil - Time.Game) / MarkFades);
    DrawLineAbout(painter, below, side, 1.16f, 0.08f, Mark.WithAlpha(static_cast<float>(left)));
  }

  if (Light.A) {
    const float size = side * 2.4f;
    const Vec2 middle = IsStanding ? place - Vec2{0, side / 2} : place;
    painter.Shape({middle.X - size / 2, middle.Y - size / 2, size, size}, {.What = ShapeStyle::Glow, .Tint = Light});
  }

  const bool isWhite = Time.Game < whiteUntil;
  const bool isMirrored = (scale.X < 0) != LooksRight, isAsleep = pose.Shut > 0.5f;
  painter.PushTransform(place, pose.Size, forwards * pose.Turn, move);
  if (IsStanding) {
    DrawFighter(painter, Picture, place, side,
                {.Swing = pose.Swing,
                 .Aim = aim,
                 .Trace = pose.Trace,
                 .Blade = Blade,
                 .Step = pose.Step,
                 .LooksLeft = forwards < 0,
                 .Mirror = isMirrored,
                 .White = isWhite,
                 .Asleep = isAsleep,
                 .Tint = Tint});
  } else {
    const PictureLook look{
        .Tint = Tint, .Turn = -object.Turn(), .Mirror = isMirrored, .White = isWhite, .Asleep = isAsleep};
    painter.Picture(Picture, {place.X - side / 2, place.Y - side / 2, side, side}, look);
  }
  painter.Pop();
}

void Sprite::Befall(std::string_view clip, float side) {
  std::erase_if(events, [&](const Event& old) { return old.Clip == clip; });
  events.push_back({clip, side, std::max(Time.Game, appearsAt)});
}

void Sprite::Strike(float side, bool isMarked) {
  appearsAt = std::min(appearsAt, Time.Game);  // whoever is hit is there
  Befall("Struck", side);
  if (Time.Game >= whiteUntil - WhiteSeconds + WhiteApart) whiteUntil = Time.Game + WhiteSeconds;
  if (isMarked) markedUntil = Time.Game + MarkSeconds;
}

void Sprite::AppearIn(double seconds) {
  appearsAt = Time.Game + seconds;
}

bool Sprite::IsSeen() const {
  return Time.Game >= appearsAt;
}

bool Sprite::HasSettled() const {
  constexpr double entrance = 0.6;
  return Time.Game >= appearsAt + entrance;
}

void Sprite::BeginAnew() {
  events.clear();
  Aim = 0;
  Reach = 1;
  whiteUntil = markedUntil = appearsAt = -1;
}

void EffectPlayer::Draw(Painter& painter, const FollowCamera& camera) {
  if (playedUntil < 0) {
    Playing.Stop();
    Playing.Play();
    playedUntil = Time.Game;
  }
  Playing.Step(static_cast<float>(Time.Game - std::exchange(playedUntil, Time.Game)));
  const Vec3 scale = GetObject().Scale();
  const float size = camera.PixelsPerUnit() / EffectPixelsPerUnit;
  const Vec2 place = camera.ToCanvas(SeenPosition()) - Vec2{0, Playing.IsLow() ? 0 : Lift * camera.PixelsPerUnit()};
  painter.PushTransform(place, Vec2{scale.X, std::abs(scale.Y)} * size, 0, {});
  Playing.Draw(painter, place);
  painter.Pop();
}

}  // namespace Tovalen
