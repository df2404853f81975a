// Whether the player may use something yet, and whether the servers have it switched on.
#pragma once

#include "data/enums/ServerEnums.h"

namespace Tovalen {

enum class OpenKeyEnum : int32_t;
struct LiveText;

namespace CheckOpen {

// By the player's class level. Keys are rows of OpenSTO.
bool IsContentOpen(std::string_view openKey);
bool IsContentOpen(OpenKeyEnum openKey);

// The same the other way round, with the name of the class that opens it: empty when it is open.
bool IsNotYetOpen(std::string_view openKey, LiveText& className);

// Whether the operators have it switched on; one that they don't name is off.
bool IsFeatureEnabled(FeatureGateEnum feature);
bool IsFeatureEnabled(std::string_view featureKey);

}  // namespace CheckOpen

}  // namespace Tovalen
