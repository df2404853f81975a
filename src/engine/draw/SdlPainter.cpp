#include "engine/draw/SdlPainter.h"

#include <SDL.h>
#include <SDL_image.h>

#include "engine/Log.h"
#include "engine/draw/PixelScreen.h"

namespace Tovalen {
namespace {

constexpr float mostPixelsAtOnce = 400'000;  // of what is drawn into a picture
constexpr float enlarged = 1.3f;  // beyond this, things are made anew at twice the size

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
  const float oldScale = scale;
  const Vec2 oldOffset = offset;
  scale = std::max(0.01f, std::min(w / CanvasWidth, h / CanvasHeight()));
  offset = {std::round((w - CanvasWidth * scale) / 2), std::round((h - CanvasHeight() * scale) / 2)};
  MoveStrokes(oldOffset, scale / oldScale);
  states.assign(1, {});
  states[0].Clip = {0, 0, static_cast<float>(w), static_cast<float>(h)};
}

// What the last frame showed fits the new size at once, if stretched: its pictures take a while.
void SdlPainter::MoveStrokes(Vec2 oldOffset, float growth) {
  const auto moved = [&](Vec2 at) { return (at - oldOffset) * growth + offset; };
  for (Stroke& stroke : strokes) {
    stroke.At = moved(stroke.At);
    stroke.Right = stroke.Right * growth;
    stroke.Down = stroke.Down * growth;
    for (Rect* area : {&stroke.Plain, &stroke.Clip}) {
      const Vec2 corner = moved({area->X, area->Y});
      *area = {corner.X, corner.Y, area->W * growth, area->H * growth};
    }
  }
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
  const Color& tint = stroke.Tint;
  if (isUpright) {
    const SDL_Rect unframed{1, 1, texture.Width, texture.Height};
    const SDL_Rect area{Rounded(corner.X), Rounded(corner.Y), Rounded(texture.Width * right.X),
                        Rounded(texture.Height * down.Y)};
    SDL_SetTextureColorMod(texture.OnCard, tint.R, tint.G, tint.B);
    SDL_SetTextureAlphaMod(texture.OnCard, tint.A);
    SDL_RenderCopy(renderer, texture.OnCard, &unframed, &area);
    return;
  }
  // With its frame, in which its edges fade.
  const Vec2 across = right * (texture.Width + 2.f), along = down * (texture.Height + 2.f);
  const auto vertex = [&](float x, float y) {
    const Vec2 place = corner - right - down + across * x + along * y;
    return SDL_Vertex{{place.X, place.Y}, {tint.R, tint.G, tint.B, tint.A}, {x, y}};
  };
  const std::array corners{vertex(0, 0), vertex(1, 0), vertex(0, 1), vertex(1, 1)};
  constexpr std::array triangles{0, 1, 2, 1, 2, 3};
  SDL_RenderGeometry(renderer, texture.OnCard, corners.data(), corners.size(), triangles.data(), triangles.size());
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
