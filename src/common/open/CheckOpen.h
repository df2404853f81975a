// Whether the player may use something yet, and whether the servers have it switched on. Screens have a Lock for it, which
// also says why not.
#pragma once

#include "data/enums/ServerEnums.h"

namespace Tovalen {

namespace CheckOpen {

// By the player's class level. Keys are rows of OpenSTO: one without a row is reported, and never opens.
bool IsContentOpen(std::string_view openKey);

// Whether the operators have it switched on; one that they don't name is off.
bool IsFeatureEnabled(FeatureGateEnum feature);
bool IsFeatureEnabled(std::string_view featureKey);

}  // namespace CheckOpen

}  // namespace Tovalen
