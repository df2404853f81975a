#include "world/map/StageMapEntity.h"

#include "common/GetDataRealTime.h"
#include "engine/draw/Painter.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Object.h"
#include "engine/scene/Physics.h"

namespace Tovalen {
namespace {

// In world units. Fighters stay within the field; the ground goes on for a while, and at its upper edge comes the sky.
constexpr Vec2 FieldLow{-8, -7.6f}, FieldHigh{8, 5.4f};
constexpr Vec2 GroundLow{-10, -9.2f}, GroundHigh{10, 5.5f};
constexpr float SkyHeight = 3.8f;
constexpr float WallWidth = 20;  // who is carried into a wall leaves it on the side of the field

constexpr float Tilt = 0.8f;
constexpr float FarSpeed = 0.25f;  // how much of the camera's way is seen on what is far
constexpr float SpotFlatness = 0.4f;
constexpr int SizeSteps = 3;  // few sizes, since each is drawn once and kept

Color Lit(Color color, Color light) {
  const auto times = [](uint8_t a, uint8_t b) { return static_cast<uint8_t>(a * b / 255); };
  return {times(color.R, light.R), times(color.G, light.G), times(color.B, light.B), color.A};
}

}  // namespace

StageMapEntity::StageMapEntity(const MapLook& given) : look(given) {
  Order = -100;
  for (Color* color : {&look.SkyTop, &look.SkyBottom, &look.GroundTop, &look.GroundBottom}) {
    *color = Lit(*color, look.Light);
  }
  for (MapThings& kind : look.Things) {
    kind.Tint = Lit(kind.Tint, look.Light);
    Strew(kind);
  }
  std::stable_sort(things.begin(), things.end(), [](const Thing& a, const Thing& b) { return a.Place.Y > b.Place.Y; });
}

void StageMapEntity::OnInit() {
  const Vec2 middle = (FieldLow + FieldHigh) / 2, away = (FieldHigh - FieldLow) / 2 + Vec2{WallWidth, WallWidth} / 2;
  for (const Vec2 side : {Vec2{-1, 0}, Vec2{1, 0}, Vec2{0, -1}, Vec2{0, 1}}) {
    Object& wall = GetObject().AddChild("Wall");
    wall.Tag = "Wall";
    wall.LocalPosition = middle + Vec2{side.X * away.X, side.Y * away.Y};
    const float length = 4 * WallWidth;
    wall.Add<Collider>(side.X != 0 ? Vec2{WallWidth, length} : Vec2{length, WallWidth}, ColliderShape::Box);
  }
  GetDataRealTime.StageMapEnt = *this;
}

void StageMapEntity::SetCamera(FollowCamera& camera) {
  camera.Tilt = Tilt;
  camera.Low = GroundLow;
  camera.High = GroundHigh + Vec2{0, SkyHeight};
  camera.Lead = {0, 1.2f};
}

void StageMapEntity::Strew(const MapThings& kind) {
  const auto draw = [this](float from, float to) { return static_cast<float>(chance.Range(double{from}, double{to})); };
  const Vec2 size = GroundHigh - GroundLow;
  const float edge = size.X + 2 * size.Y;  // up on the left, along the horizon, down on the right
  for (int i = 0; i < kind.Count; ++i) {
    const float step = static_cast<float>(chance.Range(0, SizeSteps)) / (SizeSteps - 1);
    Thing thing{&kind, {}, kind.Size.X + (kind.Size.Y - kind.Size.X) * step};
    const float share = (i + draw(0.1f, 0.9f)) / kind.Count;
    if (kind.Part == MapPart::Far) thing.Place = {GroundLow.X + size.X * share, draw(kind.Up.X, kind.Up.Y)};
    if (kind.Part == MapPart::Floor) thing.Place = GroundLow + Vec2{size.X * share, size.Y * draw(0, 0.97f)};
    if (kind.Part == MapPart::Edge) {
      const float along = edge * share, inwards = draw(0.2f, 0.7f);
      thing.Place = along < size.Y            ? GroundLow + Vec2{inwards, along}
                    : along < size.Y + size.X ? Vec2{GroundLow.X + along - size.Y, GroundHigh.Y - inwards}
                                              : Vec2{GroundHigh.X - inwards, GroundLow.Y + edge - along};
    }
    things.push_back(thing);
  }
}

void StageMapEntity::Draw(Painter& painter, const FollowCamera& camera) {
  const Rect view = painter.BeyondCanvas(camera.View);
  const float horizon = camera.ToCanvas({0, GroundHigh.Y}).Y;
  const float nearEnd = std::max(camera.ToCanvas({0, GroundLow.Y}).Y, view.Y + view.H);
  if (horizon > view.Y) {
    painter.Gradient({view.X, view.Y, view.W, horizon - view.Y}, look.SkyTop, look.SkyBottom);
    DrawThings(painter, camera, MapPart::Far);
  }
  painter.Gradient({view.X, horizon, view.W, nearEnd - horizon}, look.GroundTop, look.GroundBottom);
  painter.PushClip({view.X, horizon, view.W, nearEnd - horizon});
  DrawThings(painter, camera, MapPart::Floor);
  painter.Pop();
  DrawThings(painter, camera, MapPart::Edge);
}

void StageMapEntity::DrawThings(Painter& painter, const FollowCamera& camera, MapPart part) const {
  const Rect view = painter.BeyondCanvas(camera.View);
  const float unit = camera.PixelsPerUnit();
  const Vec2 horizon = camera.ToCanvas({0, GroundHigh.Y});
  for (const Thing& thing : things) {
    if (thing.Kind->Part != part) continue;
    const float side = thing.Size * unit;
    const Vec2 foot = part == MapPart::Far
                          ? Vec2{view.Center().X + (horizon.X - view.Center().X) * FarSpeed + thing.Place.X * unit,
                                 horizon.Y - thing.Place.Y * unit}
                          : camera.ToCanvas(thing.Place);
    const Rect place{foot.X - side / 2, foot.Y - side, side, side};
    if (place.X > view.X + view.W || place.X + side < view.X || place.Y > view.Y + view.H || foot.Y < view.Y) continue;
    if (thing.Kind->Picture == MapLook::Spot) {
      painter.Ellipse({place.X, foot.Y - side * SpotFlatness, side, side * SpotFlatness}, thing.Kind->Tint);
    } else {
      painter.Picture(thing.Kind->Picture, place, {.Tint = thing.Kind->Tint, .Bare = part != MapPart::Edge});
    }
  }
}

}  // namespace Tovalen
