// Letters: which typeface has one, how wide it is, what its pixels look like. Nothing is opened before it is asked for. All of
// it can be asked on several threads at once.
#pragma once

#include "engine/draw/Bitmap.h"

namespace Tovalen {

using LetterId = uint32_t;

// The ink of a letter at one size. Four columns make one pixel, so that a letter can stand between two pixels.
struct LetterInk {
  int Left = 0, Top = 0;  // from the pen on the base line, in columns and rows
  int Width = 0, Height = 0;
  std::vector<uint8_t> Cover;
};

namespace Fonts {

constexpr int ColumnsPerPixel = 4;

// Reads the typeface of nearly all texts before the first one is there, which would wait for it longer than a frame may last.
void ReadAhead();

// `letter` is all that shows as one: a character with its marks, or a picture made of several.
LetterId Find(std::string_view letter, bool bold);
LetterId FindPicture(std::string_view name);  // one of the game's pictures, to stand in a text
bool IsPicture(LetterId id);
bool IsMissing(LetterId id);  // no typeface has it

// Both in sizes: 0.5 is half of the text's size.
float Width(LetterId id);
float Kerning(LetterId left, LetterId right);

std::shared_ptr<const LetterInk> Ink(LetterId id, float size);

// A colour glyph, from the 3D set if it has it, as large as it comes; empty when there is none.
std::shared_ptr<const Bitmap> Picture(std::string_view letter);
std::shared_ptr<const Bitmap> Picture(LetterId id);

// Counts up when all letters were forgotten: a new language wants other forms of them.
int Generation();

}  // namespace Fonts
}  // namespace Tovalen
