// What the operators publish for all players: who may play while the servers are down, and which features are on.
#pragma once

#include "data/Enums.h"
#include "engine/DateTime.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class ServerWhiteListLoadSystem {
 public:
  Routine OnLoadServerWhiteList();

  // When the servers are down, where the player lives; the smallest date when that isn't told.
  DateTime GetServerDownStartDateTimeLocal() const;
  DateTime GetServerDownEndDateTimeLocal() const;
};

class ServerWhiteListCheckSystem {
 public:
  bool IsVerifyWhiteListPlayfabId() const;
  bool IsVerifyWhiteList() const { return IsVerifyWhiteListPlayfabId(); }
};

class ServerFeatureGateLoadSystem {
 public:
  Routine OnLoadFeatureGate();
};

class ServerFeatureGateCheckSystem {
 public:
  bool IsFeatureEnabled(FeatureGateEnum feature) const { return IsFeatureEnabled(NameOf(feature)); }
  bool IsFeatureEnabled(std::string_view featureKey) const;  // one that isn't named is off
};

}  // namespace Tovalen
