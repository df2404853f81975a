// What a painter makes pictures of before it draws them: shapes, boxes, figures, texts.
#include <bit>

#include "engine/draw/Figure.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/SdlPainter.h"
#include "engine/draw/TextLayout.h"

namespace Tovalen {
namespace {

constexpr float largeRays = 800, largeGlow = 200;  // pixels
constexpr float mostLikeness = 1.6f;  // times as large as what stands in for it

// A number for all that a texture depends on.
class Key {
 public:
  explicit Key(int kind) { Add(static_cast<uint64_t>(kind)); }
  Key& Add(uint64_t part) {
    value = (value ^ part) * 0x9E3779B97F4A7C15u;
    value ^= value >> 32;
    return *this;
  }
  Key& Add(float part) { return Add(uint64_t{std::bit_cast<uint32_t>(part)}); }
  Key& Add(Color part) { return Add(uint64_t{std::bit_cast<uint32_t>(part)}); }
  // A struct of colours and real numbers, which leave no gaps.
  template <class T>
  Key& AddAll(const T& parts) {
    static_assert(std::is_trivially_copyable_v<T> && sizeof(T) % 4 == 0 && alignof(T) == 4);
    for (const uint32_t part : std::bit_cast<std::array<uint32_t, sizeof(T) / 4>>(parts)) Add(uint64_t{part});
    return *this;
  }
  Key& Add(std::string_view part) { return Add(uint64_t{std::hash<std::string_view>()(part)}); }
  operator uint64_t() const { return value; }

 private:
  uint64_t value = 0x243F6A8885A308D3u;
};

// Pictures come in steps of size, so that one that grows doesn't fill the memory with its copies.
int SizeClass(float size) {
  const int pixels = std::max(1, Rounded(size));
  const int step = pixels < 48 ? 1 : pixels < 128 ? 2 : pixels < 512 ? 4 : 16;
  return (pixels + step / 2) / step * step;
}

}  // namespace

template <class F>
void SdlPainter::PlaceSized(uint64_t family, uint64_t key, float side, Vec2 point, float degrees, Color tint, F plan,
                            float stretch) {
  const auto known = alike.find(family);
  Texture* like = known == alike.end() ? nullptr : textures.FindKnown(known->second);
  if (like && side >= mostLikeness * like->Side) like = nullptr;
  if (!like || !isZooming) {
    Texture& texture = textures.Find(key, plan);
    texture.Side = side;
    const bool isThere = textures.IsThere(texture);
    if (textures.HasWorkshop() && isThere) alike[family] = key;
    if (!like || isThere) return Place(texture, point, degrees, tint, stretch);
    textures.Begin(texture);
  }
  textures.Use(*like);
  Place(*like, point, degrees, tint, stretch * side / like->Side);
}

void SdlPainter::Ellipse(const Rect& rect, Color color) {
  const float detail = Detail();
  const int w = std::max(1, Rounded(rect.W * detail)), h = std::max(1, Rounded(rect.H * detail));
  Texture& texture = textures.Find(Key(1).Add(uint64_t(w)).Add(uint64_t(h)), [&](Texture& made) {
    made.Pixels = 1.f * w * h;
    return [=] { return Texture::Made{DrawEllipse(w, h, {}), {w / 2.f, h / 2.f}}; };
  });
  Place(texture, rect.Center(), 0, color);
}

void SdlPainter::Box(const Rect& rect, const BoxStyle& style, float part) {
  if (part <= 0 || rect.W <= 0 || rect.H <= 0) return;
  const float detail = Detail();
  // A share too small for its round ends shows as the smallest box that has them.
  const float round = std::min(2 * style.Corner.TopLeft, rect.H);
  const float shown = part >= 1 ? rect.W : std::min(rect.W, std::max(rect.W * part, round));
  const int w = std::max(1, Rounded(shown * detail)), h = std::max(1, Rounded(rect.H * detail));
  // A large plain area needs no picture: that of a black wall came some frames late, and what it was to hide flashed up.
  const bool isPlain = style == BoxStyle{style.Top, style.Top} && states.back().IsUpright();
  if (isPlain && 1.f * w * h >= Textures::SmallPixels) return Fill({rect.X, rect.Y, shown, rect.H}, style.Top);
  Key key(2);
  key.Add(uint64_t(w)).Add(uint64_t(h)).Add(detail).AddAll(style);
  Texture& texture = textures.Find(key, [&](Texture& made) {
    made.Pixels = 1.f * w * h;
    BoxStyle real = style;
    for (float* length : {&real.BorderWidth, &real.UpperEdgeHeight, &real.LowerEdgeHeight, &real.RimWidth,
                          &real.ShadowHeight, &real.GlowWidth, &real.Corner.TopLeft, &real.Corner.TopRight,
                          &real.Corner.BottomLeft, &real.Corner.BottomRight}) {
      *length *= detail;
    }
    return [=] { return Texture::Made{DrawBox(w, h, real), Vec2{1, 1} * static_cast<float>(BoxMargin(real))}; };
  });
  Place(texture, {rect.X, rect.Y});
}

void SdlPainter::Shape(const Rect& rect, const ShapeStyle& style) {
  // What is soft, and large or turning all the time, is made half as fine: that takes a quarter of the work and of the memory.
  const float size = rect.W * Detail();
  const bool isCoarse = style.What == ShapeStyle::Sweep || (style.What == ShapeStyle::Rays && size > largeRays) ||
                        (style.What == ShapeStyle::Glow && size > largeGlow);
  const float detail = Detail() / (isCoarse ? 2 : 1);
  const int w = std::max(1, Rounded(rect.W * detail)), h = std::max(1, Rounded(rect.H * detail));
  ShapeStyle still = style;
  still.Turn = 0;
  still.Tint.A = still.Edge.A ? style.Tint.A : 255;  // what fades stays the same texture
  Key key(5);
  key.Add(uint64_t(w)).Add(uint64_t(h)).Add(detail).Add(uint64_t(style.What)).Add(still.Tint).Add(style.Edge);
  key.Add(style.Width).Add(uint64_t(style.Count)).Add(style.From).Add(style.To);
  Texture& texture = textures.Find(key, [&](Texture& made) {
    made.Pixels = 1.f * w * h;
    still.Width *= detail;
    return [=] { return Texture::Made{DrawShape(w, h, still), {w / 2.f, h / 2.f}}; };
  });
  // Rays look alike after each of them: what is turned little lies close together in memory.
  const bool isAlike = style.What == ShapeStyle::Rays;
  const Color tint{255, 255, 255, still.Tint.A == style.Tint.A ? uint8_t{255} : style.Tint.A};
  Place(texture, rect.Center(), isAlike ? std::remainder(style.Turn, 360.f / style.Count) : style.Turn, tint,
        isCoarse ? 2 : 1);
}

void SdlPainter::Shape(Vec2 at, const Figure& figure) {
  const float detail = Detail();
  // Of what is larger than the screen only the part is made that is seen.
  const State& state = states.back();
  Rect seen = ReachOf(figure);
  if (state.Right == Vec2{1, 0} && state.Down == Vec2{0, 1} && (seen.W * scale > width || seen.H * scale > height)) {
    const Vec2 corner = at + state.Origin;
    const Rect screen = Seen();
    seen = seen.Common({screen.X - corner.X, screen.Y - corner.Y, screen.W, screen.H});
  }
  Key key(8);
  key.AddAll(seen);
  for (const Vec2 point : figure.Outline) key.Add(point.X).Add(point.Y);
  for (const Figure::Stop& stop : figure.Colors) key.Add(stop.Tint).Add(stop.At);
  for (const Figure::Edge& edge : {figure.Light, figure.Foot, figure.Shadow}) key.Add(edge.Tint).Add(edge.Height);
  key.Add(detail).Add(uint64_t(figure.Running)).Add(uint64_t{figure.IsOpen}).Add(figure.Way);
  key.Add(figure.Line).Add(figure.LineWidth).AddAll(figure.Room.value_or(Rect()));
  Texture& texture = textures.Find(key, [&](Texture& wanted) {
    wanted.Pixels = seen.W * seen.H * detail * detail;
    return [=] {
      Texture::Made made;
      made.Pixels = DrawFigure(figure, detail, seen, made.Anchor);
      return made;
    };
  });
  Place(texture, at);
}

void SdlPainter::Kept(std::string_view name, const Rect& rect, const std::function<void(Painter&)>& draw,
                      const KeptLook& look) {
  if (rect.W <= 0 || rect.H <= 0) return;
  const float coarse = look.IsLight && rect.W * Detail() > largeRays ? 2 : 1, detail = Detail() / coarse;
  const int w = std::max(1, Rounded(rect.W * detail)), h = std::max(1, Rounded(rect.H * detail));
  Key key(7);
  const uint64_t family = key.Add(name);
  key.Add(uint64_t(w)).Add(uint64_t(h));
  const auto plan = [&](Texture& made) {
    made.Pixels = std::max(1.f * w * h, Textures::SmallPixels);
    const auto inside = std::make_shared<SdlPainter>(w, h);
    inside->scale = detail;
    inside->offset = Vec2{-rect.X, -rect.Y} * detail;
    inside->Clear({0, 0, 0, 0});
    draw(*inside);
    return [inside, detail, within = look.Within ? std::optional(*look.Within) : std::nullopt] {
      Bitmap pixels = inside->TakePicture();
      if (within) CutOut(pixels, *within, detail, inside->offset + Vec2{1, 1});
      return Texture::Made{std::move(pixels), {1, 1}};
    };
  };
  const Rect place = ToPixels(rect);
  const auto isSeen = [&](const Rect& part) {
    const Rect seen = part.Common(states.back().Clip);
    return seen.W > 0 && seen.H > 0;
  };
  if (isSeen(place))
    return PlaceSized(family, key, static_cast<float>(w), {rect.X, rect.Y}, 0, look.Tint, plan, coarse);
  const bool isNear = textures.HasWorkshop() && !isZooming && isSeen(place.Inset(-place.W / 4));
  if (isNear) textures.Begin(textures.Find(key, plan));  // before it comes into sight
}

void SdlPainter::Picture(std::string_view name, const Rect& rect, const PictureLook& look) {
  const int size = SizeClass(std::min(rect.W, rect.H) * Detail());
  const float detail = Detail();
  const uint64_t looks =
      (look.Grey ? 1 : 0) + (look.Mirror ? 2 : 0) + (look.White ? 4 : 0) + (look.Bare ? 8 : 0) + (look.Asleep ? 16 : 0);
  Key key(3);
  const uint64_t family = key.Add(name).Add(looks).Add(look.Hue).Add(look.Light).Add(look.Rich);
  key.Add(uint64_t(size)).Add(detail);
  PlaceSized(family, key, static_cast<float>(size), rect.Center(), look.Turn, look.Tint, [&](Texture& made) {
    made.Pixels = std::max(1.f * size * size, Textures::SmallPixels);
    const DrawnLook drawnLook{.Grey = look.Grey,
                              .Mirror = look.Mirror,
                              .Bare = look.Bare,
                              .White = look.White,
                              .Asleep = look.Asleep,
                              .Detail = detail,
                              .Hue = look.Hue,
                              .Light = look.Light,
                              .Rich = look.Rich};
    return [=, name = std::string(name)] {
      DrawnPicture picture = Pictures::Draw(name, size, drawnLook);
      return Texture::Made{std::move(picture.Pixels), picture.Center};
    };
  });
}

void SdlPainter::Text(std::string_view text, const Rect& rect, const TextStyle& style, int visible) {
  if (text.empty() || visible == 0) return;
  const float detail = Detail();
  const bool hasWidth = style.Wrap || style.Shrink, hasHeight = style.Shrink;
  Key key(4);
  key.Add(text).Add(detail).Add(uint64_t(visible)).Add(uint64_t(Fonts::Generation()));
  key.Add(style.Size).Add(style.Tint).Add(style.Foot).Add(style.Outline).Add(style.OutlineWidth).Add(style.LineHeight);
  key.Add(uint64_t{style.Bold} | uint64_t{style.Wrap} << 1 | uint64_t{style.Shrink} << 2 |
          uint64_t(style.Horizontal) << 3);
  key.Add(hasWidth ? rect.W : 0).Add(hasHeight ? rect.H : 0);

  Texture& texture = textures.Find(key, [&](Texture& made) {
    TextLayout layout = LayOutText(text, style, rect.W, rect.H);
    made.TextSize = {layout.Width, layout.Height};
    made.Pixels = layout.Width * layout.Height * detail * detail;
    const bool hasPicture = std::ranges::any_of(layout.Letters, &Fonts::IsPicture, &TextLayout::Letter::Id);
    if (hasPicture) made.Pixels = std::max(made.Pixels, Textures::SmallPixels);
    return [=, layout = std::move(layout)] {
      int margin = 0;
      Bitmap pixels = DrawText(layout, style, detail, visible, margin);
      return Texture::Made{std::move(pixels), Vec2{1, 1} * static_cast<float>(margin)};
    };
  });
  const auto indent = [](auto align, float space) { return space * static_cast<int>(align) / 2; };
  Place(texture, {rect.X + indent(style.Horizontal, rect.W - texture.TextSize.X),
                  rect.Y + indent(style.Vertical, rect.H - texture.TextSize.Y)});
}

}  // namespace Tovalen
