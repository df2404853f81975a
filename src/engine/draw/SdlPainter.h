// Draws with a graphics card, or without one on pixels in memory.
#pragma once

#include "engine/draw/Painter.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace Tovalen {

struct Area;
struct PixelRows;
class Bitmap;
class PixelPicture;
class PixelScreen;

// The painter of the canvas, scaled and centred in whatever it draws on; what reaches beyond the canvas shows there, too.
// Boxes, texts and pictures are made at the size of the real pixels, once, and kept as textures while they are used.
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

  // Textures are gone when the graphics device was lost.
  void ForgetTextures();

  // In memory: what was drawn up to KeepSoFar begins the next frame once more, in place of Clear, if it's still known.
  void KeepSoFar();
  bool ClearToKept();

  // In memory: draws on these pixels from now on.
  void DrawOn(const PixelRows& place);

  // In memory: ends a frame, and tells what of it differs from the one before.
  const std::vector<Area>& Finish();
  const Bitmap& Pixels() const;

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
  struct Drawn {
    SDL_Texture* Texture = nullptr;
    std::unique_ptr<PixelPicture> Picture;  // the same without a graphics card
    int Width = 0, Height = 0;
    Vec2 Anchor;  // the pixel that is put in its place
    Vec2 Size;  // of a text, in canvas pixels
    uint64_t LastUse = 0;
  };

  // Finds what was drawn before, or keeps what `draw` returns.
  template <class F>
  const Drawn& Find(uint64_t key, F draw);
  void Upload(Drawn& drawn, const Bitmap& pixels);
  void DropOldTextures();

  // Puts the anchor of a texture on a point of the canvas.
  void Place(const Drawn& drawn, Vec2 point, float degrees = 0, Color tint = {});
  void PlacePicture(const Drawn& drawn, Vec2 point, float degrees, Color tint);
  float Detail() const;
  Rect ToPixels(const Rect& rect) const;
  void UseClip();

  void FillPixels(const Rect& pixels, Color color);

  SDL_Renderer* renderer = nullptr;  // one of these two is there
  std::unique_ptr<PixelScreen> memory;
  int width = 0, height = 0;
  float scale = 1;
  Vec2 offset;
  std::vector<State> states;
  std::unordered_map<uint64_t, Drawn> textures;
  size_t textureBytes = 0;
  uint64_t frame = 0;
};

}  // namespace Tovalen
