// Texts with tags: reads them, breaks their lines and turns them into pixels.
#pragma once

#include "engine/draw/Fonts.h"
#include "engine/draw/Painter.h"

namespace Tovalen {

// A text whose every letter has its place, in canvas pixels. It doesn't know yet where it stands or how large the
// window is.
struct TextLayout {
  struct Letter {
    LetterId Id = 0;
    float Size = 0;
    Color Tint;
    float X = 0;  // from the start of its line
  };
  struct Line {
    size_t First = 0, End = 0;  // of Letters
    float Width = 0;
    float Top = 0, Height = 0;
    float BaseLine = 0;
  };

  std::vector<Letter> Letters;
  std::vector<Line> Lines;
  float Width = 0, Height = 0;
};

// A width or height of 0 sets no limit; the height only counts for a text that may shrink.
TextLayout LayOutText(std::string_view text, const TextStyle& style, float maxWidth, float maxHeight = 0);

// The first `visible` letters as pixels, `scale` of them to a canvas pixel. `margin` tells how many pixels the picture
// reaches beyond the layout on every side: outlines and long tails need room.
Bitmap DrawText(const TextLayout& layout, const TextStyle& style, float scale, int visible, int& margin);

}  // namespace Tovalen
