// The shared looks of all screens, named once in assets/screens/styles.xml.
#pragma once

#include "engine/draw/Shapes.h"

namespace Tovalen {

// How a box of some style is drawn, and the colour of texts on it.
struct Look {
  std::string Name;
  BoxStyle Box;
  std::optional<Color> Text;
  const Look* Off = nullptr;     // of a button that can't be pressed now
  const Look* Ground = nullptr;  // a bar lies on one, so far inside
  float Inset = 0;
};

// The look of that name, or nullptr. It stays where it is until the program ends.
const Look* FindLook(std::string_view name);

}  // namespace Tovalen
