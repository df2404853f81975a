// One frame of the game after the other, in a fixed order: answers from outside, physics steps, components, routines,
// tweens, and the end of what was destroyed.
#pragma once

#include "engine/Action.h"

namespace Tovalen {

class FrameLoop {
 public:
  static FrameLoop& Get();

  // Runs at the start of each frame: whoever has answers from outside hands them out here.
  Event FrameBegins;

  void RunFrame(double seconds);

  // The game asks to end; the application ends it after the frame.
  void RequestQuit() { isQuitRequested = true; }
  bool IsQuitRequested() const { return isQuitRequested; }

  // The game can't go on: the frame throws the reason as soon as it is over.
  void Fail(std::string reason) { failure = std::move(reason); }

  // Ends all that lives in it, so that a new game can start in the same process.
  void Clear();

 private:
  double stepTime = 0;  // game time not yet stepped
  bool isQuitRequested = false;
  std::optional<std::string> failure;
};

}  // namespace Tovalen
