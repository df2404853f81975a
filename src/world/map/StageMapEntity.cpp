#include "world/map/StageMapEntity.h"

#include "common/GetDataRealTime.h"
#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Object.h"
#include "engine/scene/Physics.h"

namespace Tovalen {
namespace {

// In world units. Fighters stay within the field; the ground goes on for a while, and at its upper edge comes the sky.
constexpr Vec2 FieldLow{-10, -4.9f}, FieldHigh{10, 5.4f};
constexpr Vec2 GroundLow{-13, -9.2f}, GroundHigh{13, 5.5f};
constexpr float SpotsBeside = 7;  // of the ground: soft patches end there, where a wide window shows them
constexpr float SkyHeight = 5.9f;  // as far up as any view goes, or the sun would be cut off
constexpr float LowestSeen = -5.6f;  // so the horizon never leaves the view
constexpr float SkySeen = 5.3f;  // so that whoever stands at the horizon isn't covered by the bars
constexpr float HeroBelowMiddle = 235;  // of the view, in pixels: his feet, with the whole of him in the free part
constexpr float WallWidth = 20;  // who is carried into a wall leaves it on the side of the field

constexpr float Tilt = 0.8f;
constexpr float FarSpeed = 0.25f;  // how much of the camera's way is seen on what is far
constexpr float FarHalf = 8;  // what is far stands so far to both sides
constexpr int FarRepeats = 3;  // so often it stands there again beside that, to each side, for wide windows
constexpr float SkyHalf = (2 * FarRepeats + 1) * FarHalf;
constexpr float SpotFlatness = 0.4f;
constexpr float BeamWidth = 0.16f, BeamTurn = 20;  // of its length; degrees
constexpr float MostStretch = 1.25f;  // of a kept picture, while the view changes its size
// Of kept pictures, in world units: columns that are out of sight needn't be in memory. When the view has changed its size, one
// of before shows the same, and stands in until the new one is drawn.
constexpr float ColumnWidth = 4;
constexpr int SizeSteps = 3;  // few sizes, since each is drawn once and kept

Color Lit(Color color, Color light) {
  const auto times = [](uint8_t a, uint8_t b) { return static_cast<uint8_t>(a * b / 255); };
  return {times(color.R, light.R), times(color.G, light.G), times(color.B, light.B), color.A};
}

// The light in which a boss waits: dusk, and rays behind it.
constexpr Color DuskTop{42, 21, 96, 210}, DuskMiddle{84, 28, 110, 168}, DuskBottom{42, 20, 88, 180};
constexpr Color DuskOnEdge{104, 72, 150};
constexpr Color Rays{255, 138, 74, 100}, Fire{255, 106, 58, 235};
constexpr float RaysSize = 17, FireSize = 9.5f, BossMiddle = 2;

// Green would turn grey below it, so dusk is denser there.
Color DuskOver(Color ground, Color dusk) {
  const int green = std::max(ground.G - std::max(ground.R, ground.B), 0);
  return {dusk.R, dusk.G, dusk.B, static_cast<uint8_t>(std::min(dusk.A + green * 2 / 3, 255))};
}

Rect Around(Vec2 middle, float width, float height) {
  return {middle.X - width / 2, middle.Y - height / 2, width, height};
}

// Light has no edges: it is made small and stretched.
void DrawSoftly(Painter& painter, const Rect& rect, const ShapeStyle& style) {
  const float coarse = style.What == ShapeStyle::Rays ? 4 : 12;
  const Vec2 middle = rect.Center();
  painter.PushTransform(middle, {coarse, coarse}, 0, {});
  painter.Shape(Around(middle, rect.W / coarse, rect.H / coarse), style);
  painter.Pop();
}

}  // namespace

StageMapEntity::StageMapEntity(const MapLook& given) : look(given) {
  Order = OfGround;
  for (const MapThings& kind : look.Things) Strew(kind);
  const auto edge = std::stable_partition(things.begin(), things.end(),
                                          [](const Thing& thing) { return thing.Kind->Part != MapPart::Edge; });
  std::stable_sort(edge, things.end(), [](const Thing& a, const Thing& b) { return a.Place.Y > b.Place.Y; });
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

void StageMapEntity::SetCamera(FollowCamera& camera, float higher) {
  camera.Tilt = Tilt;
  camera.Low = {GroundLow.X, LowestSeen + higher};
  camera.High = GroundHigh + Vec2{0, SkySeen};
  camera.Lead = HeroBelowMiddle;
}

void StageMapEntity::Strew(const MapThings& kind) {
  const auto draw = [this](float from, float to) { return static_cast<float>(chance.Range(double{from}, double{to})); };
  const Vec2 size = GroundHigh - GroundLow;
  const float edge = size.X + 2 * size.Y;  // up on the left, along the horizon, down on the right
  for (int i = 0; i < kind.Count; ++i) {
    const float step = static_cast<float>(chance.Range(0, SizeSteps)) / (SizeSteps - 1);
    Thing thing{&kind, {}, kind.Size.X + (kind.Size.Y - kind.Size.X) * step};
    const float share = (i + draw(0.1f, 0.9f)) / kind.Count;
    if (kind.Part == MapPart::Far) thing.Place = {FarHalf * (2 * share - 1), draw(kind.Up.X, kind.Up.Y)};
    if (kind.Part == MapPart::Floor) thing.Place = GroundLow + Vec2{size.X * share, size.Y * draw(0, 0.97f)};
    if (kind.Part == MapPart::Edge) {
      const float along = edge * share, inwards = draw(0.2f, 0.7f);
      thing.Place = along < size.Y            ? GroundLow + Vec2{inwards, along}
                    : along < size.Y + size.X ? Vec2{GroundLow.X + along - size.Y, GroundHigh.Y - inwards}
                                              : Vec2{GroundHigh.X - inwards, GroundLow.Y + edge - along};
    }
    things.push_back(thing);
    if (kind.Part != MapPart::Far || kind.Count == 1) continue;  // there is one sun
    for (int repeat = 1; repeat <= FarRepeats; ++repeat) {
      for (const float beside : {-2 * FarHalf, 2 * FarHalf}) {
        things.push_back(thing);
        things.back().Place.X += beside * static_cast<float>(repeat);
      }
    }
  }
}

// Sky and ground are two pictures that are drawn once; only what stands around the field is drawn anew.
void StageMapEntity::Draw(Painter& painter, const FollowCamera& camera) {
  const Rect view = painter.BeyondCanvas(camera.View());
  const float unit = camera.PixelsPerUnit();
  const bool isSteady = std::exchange(lastUnit, unit) == unit;
  const float stretch = keptUnit > 0 ? std::max(unit / keptUnit, keptUnit / unit) : MostStretch;
  if (isSteady || stretch >= MostStretch) keptUnit = unit;

  const Vec2 corner = camera.ToCanvas({GroundLow.X - SpotsBeside, GroundHigh.Y});
  const float horizon = corner.Y, middle = camera.ToCanvas({}).X;
  const float farMiddle = IsBossLight ? middle : view.Center().X + (middle - view.Center().X) * FarSpeed;
  const Vec2 skySize{2 * SkyHalf * keptUnit, (SkyHeight * Tilt + 0.5f) * keptUnit};
  const Vec2 groundSize =
      Vec2{GroundHigh.X - GroundLow.X + 2 * SpotsBeside, (GroundHigh.Y - GroundLow.Y) * Tilt} * keptUnit;
  const float skyTop = horizon - skySize.Y * unit / keptUnit;
  const Rect sky{farMiddle - SkyHalf * unit, skyTop, skySize.X * unit / keptUnit, horizon - skyTop};
  const Rect ground{corner.X, horizon, groundSize.X * unit / keptUnit, groundSize.Y * unit / keptUnit};
  DrawBeyond(painter, view, sky, ground, camera.ToCanvas(GroundLow).Y);

  const std::string name = GetObject().Name + (IsBossLight ? "/boss" : "");
  const auto keep = [&](const std::string& part, Vec2 place, Vec2 size, const auto& draw) {
    const Rect whole{place.X, place.Y, size.X, size.Y};
    painter.PushTransform(place, Vec2{1, 1} * (unit / keptUnit), 0, {});
    const float width = ColumnWidth * keptUnit;
    for (int i = 0; static_cast<float>(i) * width < size.X - 1; ++i) {
      constexpr float overlap = 2;  // no gap between them, whatever the size of the window
      const float left = static_cast<float>(i) * width;
      const Rect column{place.X + left, place.Y, std::min(width + overlap, size.X - left), size.Y};
      painter.Kept(name + part + std::to_string(i), column, [&](Painter& kept) {
        draw(kept, whole, column);
        if (IsBossLight) DrawBossLight(kept, whole, part == "/sky");
      });
    }
    painter.Pop();
  };
  if (horizon > view.Y) {
    keep("/sky", {sky.X, sky.Y}, skySize, [this](Painter& kept, const Rect& whole, const Rect& column) {
      constexpr float fade = 0.3f;  // of its height: what glows goes over into the plain colour above
      kept.Gradient(column, look.SkyTop, look.SkyBottom);
      DrawThings(kept, MapPart::Far, {whole.Center().X, whole.Y + whole.H}, column);
      kept.Gradient({column.X, column.Y, column.W, column.H * fade}, look.SkyTop, look.SkyTop.WithAlpha(0));
    });
  }
  keep("/ground", corner, groundSize, [this](Painter& kept, const Rect& whole, const Rect& column) {
    constexpr float fade = 0.15f;  // of its height: patches go over into the plain colour that is seen beside the chat
    kept.Gradient(column, look.GroundTop, look.GroundBottom);
    DrawThings(kept, MapPart::Floor, {whole.Center().X, whole.Y + GroundHigh.Y * Tilt * keptUnit}, column);
    kept.Gradient({column.X, column.Y + column.H * (1 - fade), column.W, column.H * fade},
                  look.GroundBottom.WithAlpha(0), look.GroundBottom);
  });
  DrawEdge(painter, camera);
  if (IsBossLight) DrawSparks(painter, camera);
}

// What both pictures leave free: above them, beside them in a wide window or far from the boss, and nearer than the ground.
void StageMapEntity::DrawBeyond(Painter& painter, const Rect& view, const Rect& sky, const Rect& ground,
                                float nearEnd) const {
  const Color above = IsBossLight ? Lit(look.SkyTop, DuskOnEdge) : look.SkyTop;
  if (sky.Y > view.Y) painter.Fill({view.X, view.Y, view.W, sky.Y - view.Y + 1}, above);
  const auto isNarrow = [&](const Rect& part) { return part.X > view.X || part.X + part.W < view.X + view.W; };
  if (isNarrow(sky)) DrawPlain(painter, {view.X, sky.Y, view.W, sky.H}, true);
  if (isNarrow(ground)) DrawPlain(painter, {view.X, ground.Y, view.W, ground.H}, false);
  constexpr float overlap = 2;  // in some windows the pictures end between two rows of pixels
  if (nearEnd < view.Y + view.H) {
    const Rect nearer{view.X, nearEnd - overlap, view.W, view.Y + view.H - nearEnd + overlap};
    painter.Fill(nearer, look.GroundBottom);
    if (IsBossLight) painter.Fill(nearer, DuskOver(look.GroundBottom, DuskBottom));
  }
  const Color edge = IsBossLight ? DuskOver(look.GroundTop, DuskMiddle) : look.GroundTop;
  painter.Fill({view.X, ground.Y - overlap, view.W, 2 * overlap}, edge);
}

void StageMapEntity::DrawPlain(Painter& painter, const Rect& part, bool isSky) const {
  painter.Gradient(part, isSky ? look.SkyTop : look.GroundTop, isSky ? look.SkyBottom : look.GroundBottom);
  if (IsBossLight) DrawDusk(painter, part, isSky);
}

// `origin` is where the things' places begin: on the horizon, or in the middle of the field. Only those are drawn that can
// reach into the column.
void StageMapEntity::DrawThings(Painter& painter, MapPart part, Vec2 origin, const Rect& column) const {
  const float tilt = part == MapPart::Far ? 1 : Tilt;
  for (const Thing& thing : things) {
    if (thing.Kind->Part != part) continue;
    const std::string& picture = thing.Kind->Picture;
    const Color tint = thing.Kind->Tint;
    const float side = thing.Size * keptUnit;
    const Vec2 foot = origin + Vec2{thing.Place.X, -thing.Place.Y * tilt} * keptUnit;
    const bool isAside = foot.X + side < column.X || foot.X - side > column.X + column.W;
    if (isAside && picture != MapLook::Haze) continue;
    if (picture == MapLook::Spot) {
      DrawSoftly(painter, Around(foot, side, side * SpotFlatness), {.What = ShapeStyle::Glow, .Tint = tint});
    } else if (picture == MapLook::Glow) {
      DrawSoftly(painter, Around(foot, side, side), {.What = ShapeStyle::Glow, .Tint = tint});
    } else if (picture == MapLook::Beam) {
      DrawSoftly(painter, Around(foot, side * BeamWidth, side),
                 {.What = ShapeStyle::Glow, .Tint = tint, .Turn = BeamTurn + thing.Place.X});
    } else if (picture == MapLook::Haze) {
      const Rect haze{column.X, foot.Y - side, column.W, side + 1};
      painter.Gradient(haze, tint.WithAlpha(0), tint);
    } else {
      painter.Picture(picture, {foot.X - side / 2, foot.Y - side, side, side}, {.Tint = tint, .Bare = true});
    }
  }
}

void StageMapEntity::DrawEdge(Painter& painter, const FollowCamera& camera) const {
  const Rect view = painter.BeyondCanvas(camera.View());
  for (const Thing& thing : things) {
    if (thing.Kind->Part != MapPart::Edge) continue;
    const float side = thing.Size * camera.PixelsPerUnit();
    const Vec2 foot = camera.ToCanvas(thing.Place);
    const Rect place{foot.X - side / 2, foot.Y - side, side, side};
    if (place.X > view.X + view.W || place.X + side < view.X || place.Y > view.Y + view.H || foot.Y < view.Y) continue;
    painter.Ellipse(Around(foot, side * 0.7f, side * 0.14f), {14, 44, 56, 84});
    painter.Picture(thing.Kind->Picture, place,
                    {.Tint = IsBossLight ? Lit(thing.Kind->Tint, DuskOnEdge) : thing.Kind->Tint});
  }
}

// The sparks rise around the boss, each at its own pace.
void StageMapEntity::DrawSparks(Painter& painter, const FollowCamera& camera) {
  constexpr int count = 14;
  constexpr Color glow{255, 160, 60, 200}, heart{255, 244, 190};
  constexpr Vec2 room{4.4f, 6.5f};
  const float unit = camera.PixelsPerUnit();
  for (int i = 0; i < count; ++i) {
    const double pace = 0.07 + 0.013 * (i % 5), turn = Time.Game * pace + i * 0.618;
    const auto share = static_cast<float>(turn - std::floor(turn));
    const float side = std::sin(static_cast<float>(i) * 2.4f + share);
    const Vec2 at = camera.ToCanvas(BossPlace + Vec2{side * room.X, (share - 0.35f) * room.Y});
    const float size = unit * (0.4f + 0.06f * static_cast<float>(i % 4));
    painter.PushAlpha(std::sin(share * 3.14159f));
    painter.Shape(Around(at, size, size), {.What = ShapeStyle::Glow, .Tint = glow});
    painter.Ellipse(Around(at, size / 5, size / 5), heart);
    painter.Pop();
  }
}

void StageMapEntity::DrawDusk(Painter& painter, const Rect& part, bool isSky) const {
  if (isSky) {
    const float half = part.H / 2;
    painter.Gradient({part.X, part.Y, part.W, half}, DuskTop, DuskMiddle);
    painter.Fill({part.X, part.Y + half, part.W, part.H - half}, DuskMiddle);
  } else {
    painter.Gradient(part, DuskOver(look.GroundTop, DuskMiddle), DuskOver(look.GroundBottom, DuskBottom));
  }
}

void StageMapEntity::DrawBossLight(Painter& painter, const Rect& part, bool isSky) const {
  DrawDusk(painter, part, isSky);
  const Vec2 horizon{part.Center().X, isSky ? part.Y + part.H : part.Y};
  const Vec2 boss = horizon + Vec2{BossPlace.X, (GroundHigh.Y - BossPlace.Y) * Tilt - BossMiddle} * keptUnit;
  const float rays = RaysSize * keptUnit, fire = FireSize * keptUnit;
  DrawSoftly(painter, Around(boss, rays, rays), {.What = ShapeStyle::Rays, .Tint = Rays, .Count = 13, .From = 10.5f});
  DrawSoftly(painter, Around(boss, fire, fire * 0.9f), {.What = ShapeStyle::Glow, .Tint = Fire});
}

}  // namespace Tovalen
