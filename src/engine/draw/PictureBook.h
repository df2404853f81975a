// How assets/pictures.txt is read: named pictures, each of a few layers.
#pragma once

#include "engine/draw/Shapes.h"

namespace Tovalen {

// One piece of a picture. Places and sizes are shares of the square that the picture fills.
struct Layer {
  std::string What;  // a glyph, a silhouette, a shape, another picture, or "$1" for the first thing that is carried
  Vec2 At{0.5f, 0.5f};
  Vec2 Size{1, 1};
  float Turn = 0;
  bool Mirror = false;
  bool Flip = false;  // upside down
  bool Bare = false;  // without its ink line
  bool Behind = false;  // only where somebody stands in the world, behind the body
  Color Tint;
  float Hue = 0;  // degrees by which its colours turn
  float Light = 1;  // times as bright
  float Grade = 0;
  std::string Metal;  // of a silhouette
  float Grip = 0;
  float Arc = 0;  // of letters: degrees by which the outer ones lean
  Color Top, Bottom, Rim{74, 29, 6, 255};  // of letters, arms and feet
};

using Layers = std::vector<Layer>;

// What a layer can be besides another picture.
bool IsShape(std::string_view what);
bool IsGlyph(std::string_view what);
bool IsLetters(std::string_view what);
bool IsCarried(std::string_view what);
bool IsBodyPart(std::string_view what);  // shows only where somebody stands in the world

// All pictures of one file.
class PictureBook {
 public:
  // Returns what is wrong in it, one line for each fault.
  std::vector<std::string> Read(const std::string& path);
  const Layers* Find(std::string_view name) const;
  const std::vector<std::string>& Names() const { return names; }  // as they stand in the file

 private:
  std::string ReadLine(const std::vector<std::string>& words, std::vector<std::string>& used);
  bool IsKnown(std::string_view what) const;

  std::unordered_map<std::string, Layers> pictures;
  std::vector<std::string> names;
};

}  // namespace Tovalen
