// All sounds of the game by key. They are not recorded but made from the recipes in assets/sounds.txt.
#pragma once

#include "engine/audio/Audio.h"

namespace Tovalen {

class Sounds {
 public:
  // Whether a recipe is there for it, its own or that of its family ("Sound_Skill_*").
  static bool Has(std::string_view key);

  // Those with a recipe of their own.
  static std::vector<std::string> Keys();

  // Always the same clip for a key; nullptr without a recipe.
  static std::shared_ptr<AudioClip> Get(std::string_view key);
};

}  // namespace Tovalen
