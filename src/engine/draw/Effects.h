// Named effects, made of bursts of particles as assets/effects.txt says.
#pragma once

#include "engine/draw/Particles.h"

namespace Tovalen {

// One playing effect, for the world and for screens alike.
class Effect {
 public:
  // An unknown name is logged and shows nothing.
  explicit Effect(std::string_view name);

  void Play();
  void Stop();
  void Step(float seconds);
  void Draw(Painter& painter, Vec2 origin) const;

  bool IsPlaying() const;
  bool IsLow() const { return isLow; }  // it belongs to the ground, not to whoever stands there
  float Seconds() const;  // until its last dot is gone

  static std::vector<std::string> Names();

  // Reads another file of effects in place of the game's own and returns what is wrong in it, one line for each fault.
  static std::vector<std::string> Load(const std::string& path);

 private:
  std::vector<Particles> bursts;
  bool isLoop = false, isLow = false;
};

}  // namespace Tovalen
