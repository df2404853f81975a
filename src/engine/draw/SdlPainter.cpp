#include "engine/draw/SdlPainter.h"

#include <SDL.h>
#include <SDL_image.h>

#include <bit>

#include "engine/Log.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/PixelScreen.h"
#include "engine/draw/TextLayout.h"

namespace Tovalen {
namespace {

constexpr float largeRays = 800, largeGlow = 200;  // pixels
constexpr float mostPixelsAtOnce = 400'000;  // of what is drawn into a picture
constexpr float mostLikeness = 1.6f;  // times as large as what stands in for it
constexpr float enlarged = 1.3f;  // beyond this, things are made anew at twice the size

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

int Rounded(float value) {
  return static_cast<int>(std::lround(value));
}

// Pictures come in steps of size, so that one that grows doesn't fill the memory with its copies.
int SizeClass(float size) {
  const int pixels = std::max(1, Rounded(size));
  const int step = pixels < 48 ? 1 : pixels < 128 ? 2 : pixels < 512 ? 4 : 16;
  return (pixels + step / 2) / step * step;
}

Area ToArea(const Rect& rect) {
  return {Rounded(rect.X), Rounded(rect.Y), Rounded(rect.X + rect.W), Rounded(rect.Y + rect.H)};
}

SDL_Rect ToSdl(const Rect& rect) {
  const Area area = ToArea(rect);
  return {area.Left, area.Top, area.Right - area.Left, area.Bottom - area.Top};
}

}  // namespace

SdlPainter::SdlPainter(SDL_Renderer* target) : renderer(target), textures(target) {
  int w = 0, h = 0;
  SDL_GetRendererOutputSize(renderer, &w, &h);
  Resize(w, h);
}

SdlPainter::SdlPainter(int w, int h) : renderer(nullptr), textures(nullptr) {
  Resize(w, h);
}

SdlPainter::~SdlPainter() = default;

void SdlPainter::Resize(int w, int h) {
  width = w;
  height = h;
  memory.reset();
  scale = std::max(0.01f, std::min(w / CanvasWidth, h / CanvasHeight()));
  offset = {std::round((w - CanvasWidth * scale) / 2), std::round((h - CanvasHeight() * scale) / 2)};
  states.assign(1, {});
  states[0].Clip = {0, 0, static_cast<float>(w), static_cast<float>(h)};
}

Vec2 SdlPainter::ToCanvas(Vec2 pixel) const {
  return (pixel - offset) / scale;
}

void SdlPainter::ForgetTextures() {
  for (auto* notes : {&strokes, &strokesBefore}) notes->clear();
  for (auto* notes : {&parts, &partsBefore}) notes->clear();
  textures.Forget();
  alike.clear();
}

void SdlPainter::UseWorkshop() {
  textures.UseWorkshop();
}

void SdlPainter::WaitForPictures() {
  isWaiting = true;
}

PixelScreen& SdlPainter::Memory() {
  if (!memory) memory = std::make_unique<PixelScreen>(width, height);
  return *memory;
}

void SdlPainter::DrawOn(const PixelRows& place) {
  Memory().DrawOn(place);
}

const std::vector<Area>& SdlPainter::Finish() {
  static const std::vector<Area> unknown;
  if (!renderer) Memory().Begin();
  for (const Stroke& stroke : strokes) Play(stroke);
  return renderer ? unknown : memory->Finish();
}

Bitmap SdlPainter::TakePicture() {
  std::unordered_map<const Texture*, int> uses;
  for (const Stroke& stroke : strokes) ++uses[stroke.What];
  Bitmap picture(width + 2, height + 2);  // with the frame that textures have
  DrawOn({picture.Row(1) + 1, picture.Width});
  memory->Begin();
  std::vector<Texture*> done;
  float pixels = 0;  // of them
  for (const Stroke& stroke : strokes) {
    Play(stroke);
    if (!stroke.What || --uses[stroke.What] > 0) continue;
    done.push_back(stroke.What);
    pixels += 1.f * stroke.What->Width * stroke.What->Height;
    if (pixels < mostPixelsAtOnce) continue;
    memory->Finish();
    memory->GoOn();
    for (Texture* texture : done) texture->InMemory = nullptr;
    done.clear();
    pixels = 0;
  }
  memory->Finish();
  ForgetTextures();
  return picture;
}

const Bitmap& SdlPainter::Pixels() {
  return Memory().Pixels();
}

bool SdlPainter::SavePng(const std::string& path) {
  SDL_Surface* copy = SDL_CreateRGBSurfaceWithFormat(0, width, height, 24, SDL_PIXELFORMAT_RGB24);
  Finish();
  const auto read = [&](SDL_Surface& to) {
    if (renderer) {
      SDL_RenderSetClipRect(renderer, nullptr);
      return SDL_RenderReadPixels(renderer, nullptr, to.format->format, to.pixels, to.pitch) == 0;
    }
    return SDL_ConvertPixels(width, height, SDL_PIXELFORMAT_RGB888, memory->Rows().First, memory->Rows().Length * 4,
                             to.format->format, to.pixels, to.pitch) == 0;
  };
  const auto write = [&] {
    return path.ends_with(".jpg") ? IMG_SaveJPG(copy, path.c_str(), 86) : IMG_SavePNG(copy, path.c_str());
  };
  const bool isSaved = copy && read(*copy) && write() == 0;
  if (!isSaved) Log::Error("Screenshot " + path + " failed: " + SDL_GetError());
  SDL_FreeSurface(copy);
  return isSaved;
}

void SdlPainter::Clear(Color color) {
  textures.BeginFrame(std::exchange(isWaiting, false));
  states.resize(1);
  strokesBefore.swap(strokes);
  partsBefore.swap(parts);
  strokes.clear();
  parts.clear();
  isZooming = false;
  Fill(Seen(), color);
}

void SdlPainter::Part(const void* whose, const std::function<void()>& draw, bool zooms) {
  const size_t begin = strokes.size(), firstInner = parts.size();
  const bool didZoom = std::exchange(isZooming, zooms || isZooming);
  draw();
  isZooming = didZoom;
  std::vector<Texture*> lacking;
  for (const Stroke& stroke : std::span(strokes).subspan(begin)) {
    if (stroke.What && !textures.IsThere(*stroke.What)) lacking.push_back(stroke.What);
  }
  if (!lacking.empty() && !textures.MakeReady(lacking)) {
    strokes.resize(begin);
    parts.resize(firstInner);
    if (Repeat(whose)) return;
  }
  parts.push_back({whose, begin, strokes.size(), firstInner});
}

bool SdlPainter::Repeat(const void* whose) {
  const auto found = std::ranges::find(partsBefore, whose, &PartNote::Whose);
  if (found == partsBefore.end()) return false;
  const size_t begin = strokes.size(), firstInner = parts.size();
  for (size_t i = found->Begin; i < found->End; ++i) {
    strokes.push_back(strokesBefore[i]);
    if (strokes.back().What) textures.Use(*strokes.back().What);
  }
  const auto moved = [](size_t at, size_t from, size_t to) { return at - from + to; };
  for (auto part = partsBefore.begin() + static_cast<ptrdiff_t>(found->FirstInner); part <= found; ++part) {
    parts.push_back({part->Whose, moved(part->Begin, found->Begin, begin), moved(part->End, found->Begin, begin),
                     moved(part->FirstInner, found->FirstInner, firstInner)});
  }
  return true;
}

Rect SdlPainter::Seen() const {
  return {-offset.X / scale, -offset.Y / scale, width / scale, height / scale};
}

void SdlPainter::Fill(const Rect& rect, Color color) {
  const State& state = states.back();
  if (!state.IsUpright()) return Box(rect, {color, color});
  FillPixels(ToPixels(rect), color.WithAlpha(state.Alpha));
}

void SdlPainter::FillPixels(const Rect& pixels, Color color) {
  if (color.A > 0) strokes.push_back({.Plain = pixels, .Tint = color, .Clip = states.back().Clip});
}

void SdlPainter::Gradient(const Rect& rect, Color top, Color bottom) {
  const State& state = states.back();
  if (!state.IsUpright()) return Box(rect, {top, bottom});
  const SDL_Rect area = ToSdl(ToPixels(rect));
  const auto between = [&](uint8_t a, uint8_t b, float share) {
    return static_cast<uint8_t>(a + (b - a) * share + 0.5f);
  };
  const auto colorAt = [&](int row) {
    const float share = (row + 0.5f) / area.h;
    return Color{between(top.R, bottom.R, share), between(top.G, bottom.G, share), between(top.B, bottom.B, share),
                 between(top.A, bottom.A, share)}
        .WithAlpha(state.Alpha);
  };
  for (int start = 0, end = 0; start < area.h; start = end) {
    const Color color = colorAt(start);
    while (end < area.h && colorAt(end) == color) ++end;
    FillPixels({static_cast<float>(area.x), static_cast<float>(area.y + start), static_cast<float>(area.w),
                static_cast<float>(end - start)},
               color);
  }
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

void SdlPainter::PushClip(const Rect& rect) {
  State state = states.back();
  const Rect area = ToPixels(rect);
  const float left = std::max(state.Clip.X, area.X), top = std::max(state.Clip.Y, area.Y);
  const float right = std::min(state.Clip.X + state.Clip.W, area.X + area.W);
  const float bottom = std::min(state.Clip.Y + state.Clip.H, area.Y + area.H);
  state.Clip = {left, top, std::max(0.f, right - left), std::max(0.f, bottom - top)};
  states.push_back(state);
}

void SdlPainter::PushAlpha(float alpha) {
  State state = states.back();
  state.Alpha *= std::clamp(alpha, 0.f, 1.f);
  states.push_back(state);
}

void SdlPainter::PushTransform(Vec2 about, Vec2 by, float degrees, Vec2 move) {
  const State& outer = states.back();
  const float angle = Radians(degrees), sine = std::sin(angle), cosine = std::cos(angle);
  State state = outer;
  state.Right = (outer.Right * cosine + outer.Down * sine) * by.X;
  state.Down = (outer.Down * cosine - outer.Right * sine) * by.Y;
  state.Origin = outer.Apply(about + move) - state.Right * about.X - state.Down * about.Y;
  states.push_back(state);
}

void SdlPainter::Pop() {
  if (states.size() == 1) return Log::Error("Painter: one Pop too many");
  states.pop_back();
}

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

void SdlPainter::Place(Texture& texture, Vec2 point, float degrees, Color tint, float stretch) {
  const State& state = states.back();
  const float detail = Detail() / scale / stretch;
  Vec2 right = state.Right / detail, down = state.Down / detail;
  if (degrees != 0) {
    const float angle = Radians(degrees), sine = std::sin(angle), cosine = std::cos(angle);
    const Vec2 straight = right;
    right = right * cosine + down * sine;
    down = down * cosine - straight * sine;
  }
  strokes.push_back({.What = &texture,
                     .At = state.Apply(point) * scale + offset,
                     .Right = right,
                     .Down = down,
                     .Tint = tint.WithAlpha(state.Alpha),
                     .Clip = state.Clip});
}

void SdlPainter::Play(const Stroke& stroke) {
  if (!stroke.What) {
    if (!renderer) return memory->Fill(ToArea(stroke.Plain), stroke.Tint, ToArea(stroke.Clip));
    const SDL_Rect area = ToSdl(stroke.Plain), clip = ToSdl(stroke.Clip);
    SDL_RenderSetClipRect(renderer, &clip);
    SDL_SetRenderDrawBlendMode(renderer, stroke.Tint.A == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    SDL_SetRenderDrawColor(renderer, stroke.Tint.R, stroke.Tint.G, stroke.Tint.B, stroke.Tint.A);
    SDL_RenderFillRect(renderer, &area);
    return;
  }

  Texture& texture = *stroke.What;
  if (!textures.IsThere(texture)) textures.Make(texture);
  const Vec2 right = stroke.Right, down = stroke.Down;
  const bool isUpright = right.Y == 0 && down.X == 0 && right.X > 0 && down.Y > 0;
  Vec2 corner = stroke.At - right * texture.Anchor.X - down * texture.Anchor.Y;
  if (isUpright) corner = {std::round(corner.X), std::round(corner.Y)};
  if (texture.InMemory) return memory->Put(*texture.InMemory, corner, right, down, stroke.Tint, ToArea(stroke.Clip));
  if (!texture.OnCard) return;

  const SDL_Rect clip = ToSdl(stroke.Clip);
  SDL_RenderSetClipRect(renderer, &clip);
  SDL_SetTextureColorMod(texture.OnCard, stroke.Tint.R, stroke.Tint.G, stroke.Tint.B);
  SDL_SetTextureAlphaMod(texture.OnCard, stroke.Tint.A);
  const float width = texture.Width * right.Length(), height = texture.Height * down.Length();
  if (isUpright) {
    const SDL_Rect area{Rounded(corner.X), Rounded(corner.Y), Rounded(width), Rounded(height)};
    SDL_RenderCopy(renderer, texture.OnCard, nullptr, &area);
    return;
  }
  const bool isMirrored = right.X * down.Y < right.Y * down.X;
  const Vec2 anchor{isMirrored ? width - texture.Anchor.X * right.Length() : texture.Anchor.X * right.Length(),
                    texture.Anchor.Y * down.Length()};
  const Vec2 along = isMirrored ? right * -1 : right;
  const SDL_FRect area{stroke.At.X - anchor.X, stroke.At.Y - anchor.Y, width, height};
  const SDL_FPoint center{anchor.X, anchor.Y};
  SDL_RenderCopyExF(renderer, texture.OnCard, nullptr, &area, std::atan2(along.Y, along.X) * 180 / 3.14159265f, &center,
                    isMirrored ? SDL_FLIP_HORIZONTAL : SDL_FLIP_NONE);
}

// Real pixels for one canvas pixel, in what is made now.
float SdlPainter::Detail() const {
  const State& state = states.back();
  return state.Right.Length() * state.Down.Length() > enlarged * enlarged ? 2 * scale : scale;
}

Rect SdlPainter::ToPixels(const Rect& rect) const {
  const State& state = states.back();
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  for (int corner = 0; corner < 4; ++corner) {
    const Vec2 point =
        state.Apply({corner & 1 ? rect.X + rect.W : rect.X, corner & 2 ? rect.Y + rect.H : rect.Y}) * scale + offset;
    low = {std::min(low.X, point.X), std::min(low.Y, point.Y)};
    high = {std::max(high.X, point.X), std::max(high.Y, point.Y)};
  }
  return {low.X, low.Y, high.X - low.X, high.Y - low.Y};
}

}  // namespace Tovalen
