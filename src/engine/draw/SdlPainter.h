// Draws with SDL, on a window or into memory.
#pragma once

#include "engine/draw/Painter.h"

struct SDL_Rect;
struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

namespace Tovalen {

class Bitmap;
class DrawList;

// The painter of the canvas, scaled and centred in whatever it draws on; what reaches beyond the canvas shows there, too. Boxes, texts and pictures are
// made at the size of the real pixels, once, and kept as textures while they are used.
class SdlPainter : public Painter {
 public:
  // For a window, whose renderer it borrows. Where that keeps the pixels of the last frame, only what differs is drawn.
  explicit SdlPainter(SDL_Renderer* renderer, bool keepsPixels = false);
  // Into memory: needs no display.
  SdlPainter(int width, int height);
  ~SdlPainter() override;
  SdlPainter(const SdlPainter&) = delete;
  SdlPainter& operator=(const SdlPainter&) = delete;

  // The size of what it draws on, in pixels.
  void Resize(int width, int height);
  Vec2 ToCanvas(Vec2 pixel) const;

  // Textures are gone when the graphics device was lost.
  void ForgetTextures();

  // What was collected since Clear comes to the pixels. Returns where they changed.
  const std::vector<SDL_Rect>& Finish();

  // What was drawn so far, as a picture file. A failure is logged.
  bool SavePng(const std::string& path);

  void Clear(Color color) override;
  void Fill(const Rect& rect, Color color) override;
  void Gradient(const Rect& rect, Color top, Color bottom) override;
  void Ellipse(const Rect& rect, Color color) override;
  void Box(const Rect& rect, const BoxStyle& style, float part = 1) override;
  void Shape(const Rect& rect, const ShapeStyle& style) override;
  void Kept(std::string_view name, const Rect& rect, const std::function<void(Painter&)>& draw) override;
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
    int Width = 0, Height = 0;
    Vec2 Anchor;  // the pixel that is put in its place
    Vec2 Size;  // of a text, in canvas pixels
    Rect Solid;  // pixels without any transparency: copied, not blended
    uint64_t LastUse = 0, Id = 0;
    std::shared_ptr<const Bitmap> Pixels;  // of pictures, where they have to be turned in memory
  };

  // Finds what was drawn before, or keeps what `draw` returns.
  template <class F>
  const Drawn& Find(uint64_t key, F draw);
  Bitmap ReadPixels();
  void Upload(Drawn& drawn, const Bitmap& pixels);
  void DropOldTextures();

  // Puts the anchor of a texture on a point of the canvas.
  void Place(const Drawn& drawn, Vec2 point, float degrees = 0, Color tint = {});
  const Drawn& Turned(const Drawn& drawn, Vec2 size, Vec2 anchor, float degrees, bool isMirrored);
  float Detail() const;
  Rect ToPixels(const Rect& rect) const;

  SDL_Surface* memory = nullptr;
  SDL_Renderer* renderer = nullptr;
  int width = 0, height = 0;
  float scale = 1;
  Vec2 offset;
  std::vector<State> states;
  std::unordered_map<uint64_t, Drawn> textures;
  size_t textureBytes = 0;
  uint64_t frame = 0;

  std::unique_ptr<DrawList> list;
  bool keepsPixels = false, isAllNew = true, isFinished = true;
  bool isPlain = false;  // the processor draws, not a graphics card
};

}  // namespace Tovalen
