// What the frame loop knows of time. There is one, `Time`, which the loop moves on at the start of each frame.
#pragma once

namespace Tovalen {

struct FrameTime {
  static constexpr double StepSeconds = 0.02;  // a physics step
  static constexpr double FrameSeconds = 1.0 / 30.0;  // the frame that the game aims at

  double Scale = 1;  // how fast game time runs; 0 stops it, frames go on
  int Standstills = 0;  // that hold it now
  double Game = 0;  // seconds of game time since the start
  double Real = 0;  // seconds of real time since the start
  double Delta = 0;  // this frame's share of each
  double RealDelta = 0;
  int64_t Frame = 0;  // number of the frame
  double SlowReal = 0;  // what moves slowly, or behind something, does so in every third frame only
  double StepShare = 1;  // how much of the next physics step has passed: drawing stands between two steps

  void Advance(double seconds) {
    RealDelta = seconds;
    Delta = Standstills > 0 ? 0 : seconds * Scale;
    Real += RealDelta;
    Game += Delta;
    ++Frame;
    if (IsForSlow()) SlowReal = Real;
  }
  bool IsForSlow() const { return Frame % 3 == 0; }
};

inline FrameTime Time;

// Game time stands still for as long as one of these lives. Several may overlap.
class Standstill {
 public:
  Standstill() { ++Time.Standstills; }
  ~Standstill() { --Time.Standstills; }
  Standstill(const Standstill&) = delete;
  Standstill& operator=(const Standstill&) = delete;
};

}  // namespace Tovalen
