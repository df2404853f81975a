// Pictures by the names under which screens ask for them. A sprite is the name of a picture.
#pragma once

namespace Tovalen {

struct ResourceSTO {
  // Empty when there is no such picture.
  static std::string GetSprite(std::string_view key);
};

}  // namespace Tovalen
