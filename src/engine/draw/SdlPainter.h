// Draws with a graphics card, or without one on pixels in memory.
#pragma once

#include "engine/draw/Painter.h"
#include "engine/draw/Textures.h"

struct SDL_Renderer;

namespace Tovalen {

struct Area;
struct PixelRows;
class PixelScreen;

// To whole pixels.
inline int Rounded(float length) {
  return static_cast<int>(std::lround(length));
}

// The painter of the canvas, scaled and centred in whatever it draws on; what reaches beyond the canvas shows there, too.
//
// A frame is noted first, as strokes, and drawn by Finish. So a Part that lacks a picture can look as it did before: its strokes
// of the last frame take the place of the new ones.
class SdlPainter : public Painter {
 public:
  // For a window with a graphics card, whose renderer it borrows.
  explicit SdlPainter(SDL_Renderer* renderer);
  // In memory: needs no display.
  SdlPainter(int width, int height);
  ~SdlPainter() override;
  SdlPainter(const SdlPainter&) = delete;
  SdlPainter& operator=(const SdlPainter&) = delete;

  // The size of what it draws on, in pixels.
  void Resize(int width, int height);
  int Width() const { return width; }
  int Height() const { return height; }
  Vec2 ToCanvas(Vec2 pixel) const;
  Rect ToPixels(const Rect& rect) const;

  // Textures are gone when the graphics device was lost.
  void ForgetTextures();

  // From now on other threads make what takes long. Without them, as in a game without a window, each picture is there at
  // once, and two runs draw the same.
  void UseWorkshop();
  void WaitForPictures();  // in the next frame, however long it takes: somebody wants all of it

  // In memory: draws on these pixels from now on.
  void DrawOn(const PixelRows& place);

  // Ends a frame. In memory it tells what of it differs from the one before.
  const std::vector<Area>& Finish();
  const Bitmap& Pixels();

  // What was drawn so far, as a picture file, also as .jpg. A failure is logged.
  bool SavePng(const std::string& path);

  void Clear(Color color) override;
  void Fill(const Rect& rect, Color color) override;
  void Gradient(const Rect& rect, Color top, Color bottom) override;
  void Ellipse(const Rect& rect, Color color) override;
  void Box(const Rect& rect, const BoxStyle& style, float part = 1) override;
  void Shape(const Rect& rect, const ShapeStyle& style) override;
  void Shape(Vec2 at, const Figure& figure) override;
  void Kept(std::string_view name, const Rect& rect, const std::function<void(Painter&)>& draw,
            const KeptLook& look = {}) override;
  void Part(const void* whose, const std::function<void()>& draw, bool isZooming = false) override;
  bool Repeat(const void* whose) override;
  Rect Seen() const override;
  void Picture(std::string_view name, const Rect& rect, const PictureLook& look = {}) override;
  void Text(std::string_view text, const Rect& rect, const TextStyle& style, int visible = -1) override;
  void PushClip(const Rect& rect) override;
  void PushAlpha(float alpha) override;
  void PushTransform(Vec2 about, Vec2 scale, float degrees, Vec2 move) override;
  void Pop() override;

 private:
  // Where canvas pixels go: along Right and Down from Origin.
  struct State {
    Vec2 Right{1, 0}, Down{0, 1}, Origin;
    float Alpha = 1;
    Rect Clip;  // in real pixels
    Vec2 Apply(Vec2 point) const { return Origin + Right * point.X + Down * point.Y; }
    bool IsUpright() const { return Right.Y == 0 && Down.X == 0 && Right.X > 0 && Down.Y > 0; }
  };
  // What is drawn: a picture, or a plain area.
  struct Stroke {
    Texture* What = nullptr;
    Vec2 At, Right, Down;  // where its anchor comes, and the ways from one of its pixels to the next
    Rect Plain;
    Color Tint;
    Rect Clip;
  };
  struct PartNote {
    const void* Whose;
    size_t Begin, End;  // of its strokes
    size_t FirstInner;  // of the parts in it, which stand before it
  };

  // Puts the anchor of a texture on a point of the canvas.
  void Place(Texture& texture, Vec2 point, float degrees = 0, Color tint = {}, float stretch = 1);
  // The same for what can be had in many sizes. One of another size stands in for it while it is made, or while sizes
  // change all the time. `family` says what it is but for its size.
  template <class F>
  void PlaceSized(uint64_t family, uint64_t key, float side, Vec2 point, float degrees, Color tint, F plan,
                  float stretch = 1);
  void MoveStrokes(Vec2 oldOffset, float growth);
  void Play(const Stroke& stroke);
  Bitmap TakePicture();  // of what is drawn once: no picture in it stays for longer than it's needed
  float Detail() const;
  void FillPixels(const Rect& pixels, Color color);
  PixelScreen& Memory();

  SDL_Renderer* const renderer;  // none: it draws in memory
  std::unique_ptr<PixelScreen> memory;  // from the first frame on
  int width = 0, height = 0;
  float scale = 1;
  Vec2 offset;
  std::vector<State> states;
  std::vector<Stroke> strokes, strokesBefore;  // of this frame and the last
  std::vector<PartNote> parts, partsBefore;
  Textures textures;
  std::unordered_map<uint64_t, uint64_t> alike;  // by all but its size: the texture that was used last
  bool isZooming = false;
  bool isWaiting = false;  // for all pictures, in the next frame
};

}  // namespace Tovalen
