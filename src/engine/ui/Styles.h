// The shared looks of all screens, named once in assets/screens/styles.xml: boxes with their colours, and what each
// element of a layout file has without saying so.
#pragma once

#include "engine/draw/Shapes.h"

namespace pugi {
class xml_node;
}

namespace Tovalen {

struct ScreenXml;

// How a box of some style is drawn, and the texts on it.
struct Look {
  BoxStyle Box;
  float Round = 0;  // the corners are no larger than this share of the height
  std::optional<Color> Text;  // of texts on it, which then have no outline
  float TextOutline = 0;  // of texts on it that have none themselves
  bool DarkensPictures = false;  // only their shapes show on it
  const Look* Off = nullptr;  // of a button that can't be pressed now
  const Look* Ground = nullptr;  // of a bar: the box on which it lies
  float Inset = 0;  // so far inside of its place; negative: it reaches out

  BoxStyle BoxFor(const Rect& rect) const;
};

// The look of that name, or nullptr. It stays where it is until the program ends.
const Look* FindLook(std::string_view name);

// The attributes that the styles give an element: all of its kind, those in some other element, those of a style.
// Empty when there are none.
pugi::xml_node FindElementStyle(std::string_view element);
pugi::xml_node FindElementStyleIn(std::string_view element, std::string_view around);
pugi::xml_node FindElementStyle(std::string_view element, std::string_view style);

// The file itself, with its problems.
ScreenXml& StyleFile();

}  // namespace Tovalen
