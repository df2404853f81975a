// What was made to be drawn: boxes, texts and pictures, each at the size of the real pixels. They are made once and kept while
// they are used.
#pragma once

#include "engine/Workshop.h"
#include "engine/draw/Bitmap.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace Tovalen {

struct PixelPicture;

// A single one, perhaps still to be made.
struct Texture {
  struct Made {
    Bitmap Pixels;
    Vec2 Anchor;
  };

  SDL_Texture* OnCard = nullptr;  // with a clear frame of one pixel
  std::shared_ptr<PixelPicture> InMemory;  // the same without a graphics card
  int Width = 0, Height = 0;
  Vec2 Anchor;  // the pixel that is put in its place

  Vec2 TextSize;  // of a text, in canvas pixels
  float Side = 0;  // of what stands in for its like in another size
  float Pixels = 0;  // about, while it isn't made

 private:
  friend class Textures;
  struct Finished {  // only the part of it that shows something
    int Width = 0, Height = 0;
    Vec2 Anchor;
    std::shared_ptr<PixelPicture> InMemory;
    std::vector<uint32_t> ForCard;
  };
  std::function<Made()> make;  // until somebody begins
  std::shared_ptr<const Workshop::Order> order;  // while another thread is at it
  std::shared_ptr<Finished> coming;
  uint64_t lastUse = 0;  // a frame
};

// All of one painter. Without a workshop each is made when it is drawn. With one, no frame waits long: small things are made at
// once, others on its threads, and MakeReady tells whether they are there.
class Textures {
 public:
  static constexpr float SmallPixels = 60000;  // and less are made quickly

  explicit Textures(SDL_Renderer* renderer) : renderer(renderer) {}  // none: for drawing in memory
  ~Textures() { Forget(); }
  Textures(const Textures&) = delete;
  Textures& operator=(const Textures&) = delete;

  void UseWorkshop();
  bool HasWorkshop() const { return workshop != nullptr; }

  // The next frame may take as long as it needs to have all.
  void BeginFrame(bool isWaiting);
  void Forget();  // they are gone when the graphics device was lost

  // `plan` is asked only the first time: it tells how many pixels the texture will have, and returns the function that
  // makes it, which owns all that it needs.
  template <class F>
  Texture& Find(uint64_t key, F plan) {
    const auto [found, isNew] = all.try_emplace(key);
    Texture& texture = found->second;
    if (isNew) texture.make = plan(texture);
    Use(texture);
    return texture;
  }
  Texture* FindKnown(uint64_t key);
  void Use(Texture& texture) { texture.lastUse = frame; }

  bool IsThere(Texture& texture);
  void Begin(Texture& texture);  // on another thread
  void Make(Texture& texture);  // now, however long it takes
  // In the time that this frame has for it; false: not all of them.
  bool MakeReady(const std::vector<Texture*>& wanted);

 private:
  static Texture::Finished Finish(Texture::Made made, bool hasCard);  // on any thread
  void Take(Texture& texture);  // from the workshop
  void Keep(Texture& texture, Texture::Finished finished);
  size_t BytesOf(const Texture& texture) const;
  size_t MostBytes() const;
  void DropOld();

  SDL_Renderer* renderer;
  std::unordered_map<uint64_t, Texture> all;
  size_t bytes = 0;
  uint64_t frame = 0;
  std::unique_ptr<Workshop> workshop;
  std::shared_ptr<const Workshop::Order> aside;  // the last work for which nobody waits
  double secondsToMake = 0, secondsToWait = 0;  // that are left of this frame's
  int64_t pixelsToSend = 0;  // likewise; only a card takes any
};

}  // namespace Tovalen
