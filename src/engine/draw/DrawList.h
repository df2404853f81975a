// What a frame is made of, in the order in which it is drawn. Where nothing changed since the frame before, the pixels
// stay as they are.
#pragma once

#include <SDL.h>

#include "engine/draw/Shapes.h"

namespace Tovalen {

class DrawList {
 public:
  // A piece of a texture, or a plain rectangle.
  struct Item {
    SDL_Texture* Texture = nullptr;
    uint64_t Shows = 0;  // tells textures apart that had the same address after each other
    SDL_Rect From{};
    SDL_FRect To{};
    float Turn = 0;  // degrees, clockwise
    SDL_FPoint About{};  // from the corner
    bool IsMirrored = false;
    bool IsOpaque = false;  // hides all below it
    Color Tint;
    SDL_Rect Clip{};
  };

  void Begin(int newWidth, int newHeight);
  void Add(const Item& item);

  // Draws what differs from the frame before and returns where that was. All of it, when the pixels of the frame before
  // are gone.
  const std::vector<SDL_Rect>& Draw(SDL_Renderer* renderer, bool isAllNew);

 private:
  struct Piece : Item {
    SDL_Rect Reach{};  // the pixels that it can change
  };
  void FindChanges(bool isAllNew);
  void DrawPart(SDL_Renderer* renderer, const SDL_Rect& part) const;

  std::vector<Piece> pieces;
  std::vector<uint64_t> tiles, before;  // what lies on each tile of the frame, as one number
  std::vector<SDL_Rect> changed;
  int width = 0, height = 0, columns = 0, rows = 0;
};

}  // namespace Tovalen
