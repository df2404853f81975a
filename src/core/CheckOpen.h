// Whether the player may use something yet, and whether the servers have it switched on.
#pragma once

#include "data/Enums.h"

namespace Tovalen {

enum class OpenKeyEnum : int32_t;

namespace CheckOpen {

// By the player's class level. Keys are rows of OpenSTO.
bool IsContentOpen(std::string_view openKey);
bool IsContentOpen(OpenKeyEnum openKey);

}  // namespace CheckOpen

}  // namespace Tovalen
