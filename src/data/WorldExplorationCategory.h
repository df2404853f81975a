// What an exploration of the world brings back.
#pragma once

#include "engine/data/ValueType.h"

namespace Tovalen {

enum class WorldExplorationCategoryTypeEnum : int32_t { None, PartnerGear, Pet, SkinEnhanceMaterial, DragonEgg };

// In files it stands as a text, for most kinds a Korean one; their names and numbers are understood too.
template <>
struct EnumText<WorldExplorationCategoryTypeEnum> {
  static const char* ToText(WorldExplorationCategoryTypeEnum category);
  static WorldExplorationCategoryTypeEnum FromText(std::string_view text);
};

}  // namespace Tovalen
