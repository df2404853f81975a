#include "engine/draw/SdlPainter.h"

#include <SDL.h>
#include <SDL_image.h>

#include <bit>
#include <chrono>

#include "engine/Log.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/PixelScreen.h"
#include "engine/draw/TextLayout.h"

namespace Tovalen {
namespace {

constexpr size_t textureLimit = 48 << 20;  // bytes
constexpr size_t textureCountLimit = 6000;
constexpr double framePatience = 0.006, longPatience = 60, frameQuickTime = 0.004;  // seconds
constexpr float quickPixels = 60000;  // and less are made at once
constexpr float endless = std::numeric_limits<float>::infinity();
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

double SecondsNow() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}  // namespace

SdlPainter::SdlPainter(SDL_Renderer* target) : renderer(target) {
  int w = 0, h = 0;
  SDL_GetRendererOutputSize(renderer, &w, &h);
  Resize(w, h);
}

SdlPainter::SdlPainter(int w, int h) {
  Resize(w, h);
}

SdlPainter::~SdlPainter() {
  ForgetTextures();
}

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
  for (auto& [key, drawn] : textures) {
    if (drawn.Texture) SDL_DestroyTexture(drawn.Texture);
  }
  for (auto* notes : {&strokes, &strokesBefore}) notes->clear();
  for (auto* notes : {&parts, &partsBefore}) notes->clear();
  textures.clear();
  alike.clear();
  textureBytes = 0;
}

void SdlPainter::UseWorkshop() {
  workshop = std::make_unique<Workshop>();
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
  ++frame;
  if (textureBytes > textureLimit || textures.size() > textureCountLimit) DropOldTextures();
  states.resize(1);
  strokesBefore.swap(strokes);
  partsBefore.swap(parts);
  strokes.clear();
  parts.clear();
  lacking.clear();
  isZooming = false;
  patience = std::exchange(isWaiting, false) ? longPatience : framePatience;
  quickTime = frameQuickTime;
  Fill(Seen(), color);
}

void SdlPainter::Part(const void* whose, const std::function<void()>& draw, bool zooms) {
  const size_t begin = strokes.size(), beginOfParts = parts.size(), beginOfLacking = lacking.size();
  const bool didZoom = std::exchange(isZooming, zooms || isZooming);
  draw();
  if (lacking.size() > beginOfLacking && patience > 0) {
    const double since = SecondsNow();
    const bool isMade = workshop->Wait(std::span(lacking).subspan(beginOfLacking), patience);
    patience = std::max(0.0, patience - (SecondsNow() - since));
    if (isMade) {
      strokes.resize(begin);
      parts.resize(beginOfParts);
      lacking.resize(beginOfLacking);
      draw();
    }
  }
  isZooming = didZoom;
  if (lacking.size() > beginOfLacking) {
    strokes.resize(begin);
    parts.resize(beginOfParts);
    lacking.resize(beginOfLacking);
    if (Repeat(whose)) return;
  }
  parts.push_back({whose, begin, strokes.size()});
}

bool SdlPainter::Repeat(const void* whose) {
  const auto found = std::ranges::find(partsBefore, whose, &PartNote::Whose);
  if (found == partsBefore.end()) return false;
  const size_t begin = strokes.size();
  for (size_t i = found->Begin; i < found->End; ++i) {
    strokes.push_back(strokesBefore[i]);
    if (strokes.back().What) strokes.back().What->LastUse = frame;
  }
  for (auto part = partsBefore.begin(); part <= found; ++part) {
    if (part->Begin < found->Begin) continue;
    parts.push_back({part->Whose, part->Begin - found->Begin + begin, part->End - found->Begin + begin});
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
  Drawn& drawn = Find(Key(1).Add(uint64_t(w)).Add(uint64_t(h)), 1.f * w * h, [&](Drawn&) {
    return [=] { return Made{DrawEllipse(w, h, {}), {w / 2.f, h / 2.f}, {}}; };
  });
  Place(drawn, rect.Center(), 0, color);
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
  Drawn& drawn = Find(key, 1.f * w * h, [&](Drawn&) {
    BoxStyle real = style;
    for (float* length : {&real.BorderWidth, &real.UpperEdgeHeight, &real.LowerEdgeHeight, &real.RimWidth,
                          &real.ShadowHeight, &real.GlowWidth, &real.Corner.TopLeft, &real.Corner.TopRight,
                          &real.Corner.BottomLeft, &real.Corner.BottomRight}) {
      *length *= detail;
    }
    return [=] { return Made{DrawBox(w, h, real), Vec2{1, 1} * static_cast<float>(BoxMargin(real)), {}}; };
  });
  Place(drawn, {rect.X, rect.Y});
}

void SdlPainter::Shape(const Rect& rect, const ShapeStyle& style) {
  const float detail = Detail();
  const int w = std::max(1, Rounded(rect.W * detail)), h = std::max(1, Rounded(rect.H * detail));
  ShapeStyle still = style;
  still.Turn = 0;
  Key key(5);
  key.Add(uint64_t(w)).Add(uint64_t(h)).Add(detail).Add(uint64_t(style.What)).Add(style.Tint).Add(style.Edge);
  key.Add(style.Width).Add(uint64_t(style.Count)).Add(style.From).Add(style.To);
  Drawn& drawn = Find(key, 1.f * w * h, [&](Drawn&) {
    still.Width *= detail;
    return [=] { return Made{DrawShape(w, h, still), {w / 2.f, h / 2.f}, {}}; };
  });
  // Rays look alike after each of them: what is turned little lies close together in memory.
  const bool isAlike = style.What == ShapeStyle::Rays;
  Place(drawn, rect.Center(), isAlike ? std::remainder(style.Turn, 360.f / style.Count) : style.Turn);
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
  Drawn& drawn = Find(key, seen.W * seen.H * detail * detail, [&](Drawn&) {
    return [=] {
      Made made;
      made.Pixels = DrawFigure(figure, detail, seen, made.Anchor);
      return made;
    };
  });
  Place(drawn, at);
}

void SdlPainter::Kept(std::string_view name, const Rect& rect, const std::function<void(Painter&)>& draw,
                      const KeptLook& look) {
  if (rect.W <= 0 || rect.H <= 0) return;
  const float detail = Detail();
  const int w = std::max(1, Rounded(rect.W * detail)), h = std::max(1, Rounded(rect.H * detail));
  Key key(7);
  const uint64_t family = key.Add(name);
  key.Add(uint64_t(w)).Add(uint64_t(h));
  PlaceSized(family, key, static_cast<float>(w), {rect.X, rect.Y}, 0, look.Tint, [&](Drawn&) {
    const auto inside = std::make_shared<SdlPainter>(w, h);
    inside->isPlan = true;
    inside->scale = detail;
    inside->offset = Vec2{-rect.X, -rect.Y} * detail;
    inside->Clear({0, 0, 0, 0});
    draw(*inside);
    return [inside, detail, within = look.Within ? std::optional(*look.Within) : std::nullopt] {
      inside->Finish();
      inside->ForgetTextures();
      Bitmap pixels = inside->Memory().TakePixels();
      if (within) CutOut(pixels, *within, detail, inside->offset);
      return Made{std::move(pixels), {}, {}};
    };
  });
}

void SdlPainter::Picture(std::string_view name, const Rect& rect, const PictureLook& look) {
  const int size = SizeClass(std::min(rect.W, rect.H) * Detail());
  const float detail = Detail();
  const uint64_t looks =
      (look.Grey ? 1 : 0) + (look.Mirror ? 2 : 0) + (look.White ? 4 : 0) + (look.Bare ? 8 : 0) + (look.Asleep ? 16 : 0);
  Key key(3);
  const uint64_t family = key.Add(name).Add(looks).Add(look.Hue).Add(look.Light).Add(look.Rich);
  key.Add(uint64_t(size)).Add(detail);
  PlaceSized(family, key, static_cast<float>(size), rect.Center(), look.Turn, look.Tint, [&](Drawn&) {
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
      return Made{std::move(picture.Pixels), picture.Center, {}};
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

  Drawn& drawn = Find(key, 0, [&](Drawn& made) {
    TextLayout layout = LayOutText(text, style, rect.W, rect.H);
    made.Size = {layout.Width, layout.Height};
    return [=, layout = std::move(layout)] {
      int margin = 0;
      Bitmap pixels = DrawText(layout, style, detail, visible, margin);
      return Made{std::move(pixels), Vec2{1, 1} * static_cast<float>(margin), {}};
    };
  });
  const auto indent = [](auto align, float space) { return space * static_cast<int>(align) / 2; };
  Place(drawn, {rect.X + indent(style.Horizontal, rect.W - drawn.Size.X),
                rect.Y + indent(style.Vertical, rect.H - drawn.Size.Y)});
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
SdlPainter::Drawn& SdlPainter::Find(uint64_t key, float pixels, F plan) {
  const auto [found, isNew] = textures.try_emplace(key);
  Drawn& drawn = found->second;
  drawn.LastUse = frame;
  if (isNew) drawn.Make = plan(drawn);
  if (drawn.Order && drawn.Order->IsDone) {
    drawn.Order.reset();
    Keep(drawn, std::move(*std::exchange(drawn.Coming, nullptr)));
  }
  if (!drawn.Make || isPlan) return drawn;
  if (!workshop || (pixels < quickPixels && quickTime > 0)) {
    const double since = workshop ? SecondsNow() : 0;
    Keep(drawn, Finished(std::exchange(drawn.Make, nullptr)(), renderer));
    if (workshop) quickTime -= SecondsNow() - since;
  } else {
    drawn.Coming = std::make_shared<Made>();
    drawn.Order = workshop->Add([coming = drawn.Coming, make = std::exchange(drawn.Make, nullptr),
                                 hasCard = renderer != nullptr] { *coming = Finished(make(), hasCard); });
  }
  return drawn;
}

template <class F>
void SdlPainter::PlaceSized(uint64_t family, uint64_t key, float side, Vec2 point, float degrees, Color tint, F plan) {
  const auto known = workshop ? alike.find(family) : alike.end();
  const auto found = known == alike.end() ? textures.end() : textures.find(known->second);
  const bool hasLike = found != textures.end() && side < mostLikeness * found->second.Side;
  if (!hasLike || !isZooming) {
    Drawn& drawn = Find(key, endless, plan);
    drawn.Side = side;
    if (workshop && drawn.IsThere()) alike[family] = key;
    if (!hasLike || drawn.IsThere()) return Place(drawn, point, degrees, tint);
  }
  found->second.LastUse = frame;
  Place(found->second, point, degrees, tint, side / found->second.Side);
}

// Only the part that shows something.
SdlPainter::Made SdlPainter::Finished(Made made, bool hasCard) {
  int left = 0, top = 0;
  const int frame = hasCard ? 0 : 1;
  made.Pixels = made.Pixels.Cropped(left, top, frame);
  made.Anchor = made.Anchor - Vec2{static_cast<float>(left), static_cast<float>(top)};
  if (made.Pixels.Pixels.empty()) return made;
  made.Width = made.Pixels.Width - 2 * frame;
  made.Height = made.Pixels.Height - 2 * frame;
  if (hasCard) made.Pixels.Pixels = made.Pixels.Unmultiplied();
  if (!hasCard) made.Picture = std::make_shared<PixelPicture>(std::move(made.Pixels));
  return made;
}

void SdlPainter::Keep(Drawn& drawn, Made made) {
  drawn.Anchor = made.Anchor;
  drawn.Picture = std::move(made.Picture);
  drawn.Width = made.Width;
  drawn.Height = made.Height;
  textureBytes += size_t{4} * made.Width * made.Height;
  if (!renderer || made.Width == 0) return;
  drawn.Texture =
      SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, made.Width, made.Height);
  if (!drawn.Texture) return Log::Error(std::string("No texture: ") + SDL_GetError());
  SDL_UpdateTexture(drawn.Texture, nullptr, made.Pixels.Pixels.data(), made.Width * 4);
  SDL_SetTextureBlendMode(drawn.Texture, SDL_BLENDMODE_BLEND);
  SDL_SetTextureScaleMode(drawn.Texture, SDL_ScaleModeLinear);
}

void SdlPainter::DropOldTextures() {
  std::vector<std::pair<uint64_t, uint64_t>> byAge;
  // Texts go first: numbers come and go, and are made quickly.
  constexpr uint64_t textAge = 600;
  for (const auto& [key, drawn] : textures) {
    const bool isText = drawn.Size.X > 0;
    byAge.emplace_back(
        isText && drawn.LastUse + 1 < frame ? drawn.LastUse - std::min(drawn.LastUse, textAge) : drawn.LastUse, key);
  }
  std::sort(byAge.begin(), byAge.end());
  for (const auto& [lastUse, key] : byAge) {
    const bool isEnough = textureBytes < textureLimit / 6 * 5 && textures.size() < textureCountLimit / 6 * 5;
    if (isEnough || lastUse + 1 >= frame) break;
    const auto found = textures.find(key);
    textureBytes -= size_t{4} * found->second.Width * found->second.Height;
    if (found->second.Texture) SDL_DestroyTexture(found->second.Texture);
    textures.erase(found);
  }
}

void SdlPainter::Place(Drawn& drawn, Vec2 point, float degrees, Color tint, float stretch) {
  if (drawn.Order) return lacking.push_back(drawn.Order);
  const State& state = states.back();
  const float detail = Detail() / scale / stretch;
  Vec2 right = state.Right / detail, down = state.Down / detail;
  if (degrees != 0) {
    const float angle = Radians(degrees), sine = std::sin(angle), cosine = std::cos(angle);
    const Vec2 straight = right;
    right = right * cosine + down * sine;
    down = down * cosine - straight * sine;
  }
  strokes.push_back({.What = &drawn,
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

  Drawn& drawn = *stroke.What;
  if (drawn.Make) Keep(drawn, Finished(std::exchange(drawn.Make, nullptr)(), renderer));
  const Vec2 right = stroke.Right, down = stroke.Down;
  const bool isUpright = right.Y == 0 && down.X == 0 && right.X > 0 && down.Y > 0;
  Vec2 corner = stroke.At - right * drawn.Anchor.X - down * drawn.Anchor.Y;
  if (isUpright) corner = {std::round(corner.X), std::round(corner.Y)};
  if (drawn.Picture) return memory->Put(*drawn.Picture, corner, right, down, stroke.Tint, ToArea(stroke.Clip));
  if (!drawn.Texture) return;

  const SDL_Rect clip = ToSdl(stroke.Clip);
  SDL_RenderSetClipRect(renderer, &clip);
  SDL_SetTextureColorMod(drawn.Texture, stroke.Tint.R, stroke.Tint.G, stroke.Tint.B);
  SDL_SetTextureAlphaMod(drawn.Texture, stroke.Tint.A);
  const float width = drawn.Width * right.Length(), height = drawn.Height * down.Length();
  if (isUpright) {
    const SDL_Rect area{Rounded(corner.X), Rounded(corner.Y), Rounded(width), Rounded(height)};
    SDL_RenderCopy(renderer, drawn.Texture, nullptr, &area);
    return;
  }
  const bool isMirrored = right.X * down.Y < right.Y * down.X;
  const Vec2 anchor{isMirrored ? width - drawn.Anchor.X * right.Length() : drawn.Anchor.X * right.Length(),
                    drawn.Anchor.Y * down.Length()};
  const Vec2 along = isMirrored ? right * -1 : right;
  const SDL_FRect area{stroke.At.X - anchor.X, stroke.At.Y - anchor.Y, width, height};
  const SDL_FPoint center{anchor.X, anchor.Y};
  SDL_RenderCopyExF(renderer, drawn.Texture, nullptr, &area, std::atan2(along.Y, along.X) * 180 / 3.14159265f, &center,
                    isMirrored ? SDL_FLIP_HORIZONTAL : SDL_FLIP_NONE);
}

// Real pixels for one canvas pixel, in what is made now.
float SdlPainter::Detail() const {
  const State& state = states.back();
  return std::max(state.Right.Length(), state.Down.Length()) > enlarged ? 2 * scale : scale;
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
