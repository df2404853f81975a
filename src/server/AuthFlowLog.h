// Remembers the steps of the start, since nothing can be sent before the player is signed in, and those are the steps
// that fail most. While the player waits, it says where the start is stuck.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

class AuthFlowLogBufferSystem {
 public:
  void OnStartWatchdog();
  void OnStopWatchdog() { watchdogHandle.Stop(); }  // also while the player reads or chooses, who may take any time
  void OnRecordStep(std::string_view step, std::string_view detail = {});  // sent at once when signed in
  void OnFlushBufferToServer();  // once signed in; ends the watchdog

 private:
  struct AuthFlowLogEntry {
    std::string Step = "Init";
    std::string Detail;
  };

  Routine Watch();

  std::vector<AuthFlowLogEntry> buffer;
  AuthFlowLogEntry current;
  double stepEnteredRealtime = 0;
  bool isStallNoticeShown = false;  // once is enough
  Routine watchdogHandle;
};

}  // namespace Tovalen
