#include "engine/scene/Sprite.h"

#include "engine/draw/Fighter.h"
#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Object.h"
#include "engine/scene/Physics.h"
#include "engine/scene/ScreenPlace.h"

namespace Tovalen {

namespace {

constexpr float EffectPixelsPerUnit = 100;
constexpr double TiltSeconds = 0.3;

std::vector<Visual*>& Visuals() {
  static std::vector<Visual*>* const visuals = new std::vector<Visual*>;  // outlives every static object
  return *visuals;
}

void DrawShadow(Painter& painter, Vec2 at, float height, Color color) {
  const float w = height * 0.86f, h = height * 0.2f;
  painter.Ellipse({at.X - w / 2, at.Y - h / 2, w, h}, color);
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
    shown.push_back({visual, visual->Order, object.Position().Y});
  }
  std::stable_sort(shown.begin(), shown.end(),
                   [](const Shown& a, const Shown& b) { return a.Order != b.Order ? a.Order < b.Order : a.Y > b.Y; });
  painter.PushClip(painter.BeyondCanvas(camera.View()));
  for (const Shown& one : shown) one.What->Draw(painter, camera);
  painter.Pop();
}

void Sprite::Draw(Painter& painter, const FollowCamera& camera) {
  const Vec2 place = camera.ToCanvas(SeenPosition()) - Vec2{0, Lift * camera.PixelsPerUnit()};
  const float reach = 2 * Size * std::abs(GetObject().Scale().Y) * camera.PixelsPerUnit();
  if (painter.BeyondCanvas(camera.View()).Inset(-reach).Contains(place)) DrawAt(painter, place, camera.PixelsPerUnit());
}

void Sprite::DrawAt(Painter& painter, Vec2 place, float pixelsPerUnit) const {
  const Object& object = GetObject();
  const Vec3 scale = object.Scale();
  const float side = Size * std::abs(scale.Y) * pixelsPerUnit;
  const ClipPlayer* clips = object.GetInParents<ClipPlayer>();
  const ClipPose pose = clips ? clips->Pose() : ClipPose();
  const float forwards = scale.X < 0 ? 1.f : -1.f;
  const Vec2 move{forwards * pose.Move.X * side, -pose.Move.Y * side};
  const float lean = forwards * std::sin(Radians(pose.Turn)) * side / 2;  // of its middle, off its feet
  const Vec2 below = place + Vec2{move.X + lean, 0};
  if (Ring.A) DrawRing(painter, below, side, Ring);
  if (IsStanding) DrawShadow(painter, below, side, Shadow);

  if (Light.A) {
    const float size = side * 2.4f;
    const Vec2 middle = IsStanding ? place - Vec2{0, side / 2} : place;
    painter.Shape({middle.X - size / 2, middle.Y - size / 2, size, size}, {.What = ShapeStyle::Glow, .Tint = Light});
  }

  const bool isWhite = Time.Game < whiteUntil;
  const bool isMirrored = (scale.X < 0) != LooksRight;
  const float tilted = static_cast<float>(std::max(0.0, 1 - (Time.Game - tiltedAt) / TiltSeconds)) * tilt;
  painter.PushTransform(place, pose.Size, forwards * pose.Turn + tilted, move);
  if (IsStanding) {
    DrawFighter(painter, Picture, place, side,
                {.Swing = pose.Swing,
                 .Trace = pose.Trace,
                 .Step = pose.Step,
                 .LooksLeft = forwards < 0,
                 .Mirror = isMirrored,
                 .White = isWhite,
                 .Tint = Tint});
  } else {
    const PictureLook look{.Tint = Tint, .Turn = -object.Turn(), .Mirror = isMirrored, .White = isWhite};
    painter.Picture(Picture, {place.X - side / 2, place.Y - side / 2, side, side}, look);
  }
  painter.Pop();
}

void Sprite::Flash(double seconds) {
  if (Time.Game >= whiteUntil) whiteUntil = Time.Game + seconds;
}

void Sprite::Tilt(float degrees) {
  tilt = degrees;
  tiltedAt = Time.Game;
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
