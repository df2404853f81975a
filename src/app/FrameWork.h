// How much work frames are for the main thread: its own processor time, which a busy machine hardly changes.
#pragma once

namespace Tovalen {

class FrameWork {
 public:
  void BeginDrawing() { drawingSince = Now(); }
  void EndFrame();  // all since the end of the one before belongs to it, also what a script does in between

  // Of the frames since it was last asked: "210 frames, 2 over 33 ms, longest 41.2 ms: game 3.1, drawing 38.1"
  std::string Take();

 private:
  static double Now();  // milliseconds

  double frameSince = Now(), drawingSince = 0;
  int frames = 0, late = 0;
  double longest = 0, longestDrawing = 0;
};

}  // namespace Tovalen
