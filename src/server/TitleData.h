// What the operators publish for all players: who may play while the servers are down, and which features are on.
#pragma once

#include "engine/DateTime.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

// Who may play while the servers are down.
class ServerWhiteListLoadSystem {
 public:
  static Routine OnLoadServerWhiteList();

  // When the servers are down, where the player lives; the smallest date when that isn't told.
  static DateTime GetServerDownStartDateTimeLocal();
  static DateTime GetServerDownEndDateTimeLocal();
};

class ServerWhiteListCheckSystem {
 public:
  static bool IsVerifyWhiteListPlayfabId();
  static bool IsVerifyWhiteList() { return IsVerifyWhiteListPlayfabId(); }
};

// Features that the operators switch on and off.
class ServerFeatureGateLoadSystem {
 public:
  static Routine OnLoadFeatureGate();
};

}  // namespace Tovalen
