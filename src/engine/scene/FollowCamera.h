// What part of the world is seen. Its object's position is the middle of the view.
#pragma once

#include "engine/Random.h"
#include "engine/draw/Shapes.h"
#include "engine/loop/FrameTime.h"
#include "engine/loop/Tween.h"
#include "engine/scene/Component.h"

namespace Tovalen {

// It follows the middle of its targets; without one it stays where it is put, or where a tween moves its object. It rests
// until they have gone some way: then only what moves itself is drawn anew. So it also goes by whole pixels.
class FollowCamera : public Component {
 public:
  float Size = 5;  // half of the height that it sees on the shortest canvas, in world units; a longer one shows more
  float Foot = 0;  // how much of the canvas lies below the view
  float Tilt = 1;  // how long a unit along y looks: less when the ground is seen from the front

  float Lead = 0;  // how far below the middle of the view its targets are seen, in canvas pixels
  // Canvas pixels at the foot of the view that a screen covers. The world is then seen above them, and smaller.
  float Covered = 0;
  // The part of the world that it shows while it follows, on the shortest canvas. If the view is larger, High counts.
  Vec2 Low{-1e6f, -1e6f}, High{1e6f, 1e6f};

  void AddTarget(Object& target);  // reached within a second
  void RemoveTargets() { targets.clear(); }
  bool HasTarget(const Object& target) const;

  void StayFor(double seconds) { staysUntil = Time.Game + seconds; }  // follows nobody for a while
  void MoveInstantly(Vec2 position);
  Tween SizeTo(float size, double seconds, Ease ease = Ease::InOutQuad);  // ends the change before

  // To and fro about a line of its own, ever less. The strength is in tenths of a world unit; `randomness` tells how
  // far the swings leave the line, 1: anywhere.
  void Shake(double seconds, Vec2 strength, int vibrato, float randomness);

  Rect View() const {
    return {0, 0, CanvasWidth, CanvasHeight() - Foot};
  }  // the part of the canvas that shows the world
  bool IsZooming() const { return isZooming || sizing.IsRunning(); }
  float PixelsPerUnit() const { return (ShortestCanvas - Foot) / 2 / Size * scale; }
  Vec2 ToCanvas(Vec2 world) const;
  Vec2 ToWorld(Vec2 canvas) const;

  void OnFrame() override;

 private:
  struct Swing {
    double Seconds, Age;
    Vec2 Strength;
    int Vibrato;
    std::vector<float> Angles;  // one for each swing
  };

  Vec2 PixelsPerUnits() const { return Vec2{1, Tilt} * PixelsPerUnit(); }
  Vec2 Seen() const;  // the middle of the view, in pixels from the middle of the world
  void Follow(Vec2 place);

  std::vector<Ref<Object>> targets;
  std::vector<Swing> swings;
  double staysUntil = 0;  // game time
  Vec2 shaken;  // how far the view stands off now
  float scale = 1;  // by which all is smaller while a screen covers a part of it
  bool isZooming = false;
  Tween sizing;
  Random chance{1};  // of its own, so that looks never change what happens
  Vec2 speed;  // in units a second, while it follows
  bool isResting = false;
};

}  // namespace Tovalen
