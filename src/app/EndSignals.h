// The system asks the game to end: Ctrl-C, a closed terminal, a shutdown.
#pragma once

namespace Tovalen {

class EndSignals {
 public:
  // From here on the first one is only noted, so that all can be saved. A second one ends the process at once.
  static void Watch();
  static bool IsAsked();
};

}  // namespace Tovalen
