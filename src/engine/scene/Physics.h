// What stands where on the flat field: shapes that can be found, walls that stop those who walk, areas that notice who
// comes in. Fighters walk through each other.
#pragma once

#include "engine/scene/Component.h"

namespace Tovalen {

enum class ColliderShape : uint8_t { Capsule, Box };  // a capsule as wide as high is a circle

// The shape by which an object is found. It grows with the object but stays upright when the object turns. On an object
// with the tag "Wall" it stops bodies; a wall that is shown stands still. Walls and triggers are told from the others at
// the first step after they are made.
class Collider final : public Component {
 public:
  explicit Collider(Vec2 size = {1, 1}, ColliderShape shape = ColliderShape::Capsule, bool isTrigger = false);
  ~Collider() override;

  Vec2 Size;
  Vec2 Offset;
  ColliderShape Shape;
  bool IsTrigger;  // stops nothing and isn't stopped; tells its object's components who enters, stays and leaves

  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Physics;
  const int number;  // the later made, the higher
  std::vector<Ref<Object>> inside;
};

// Makes an object walk: up to walls, not through them.
class Body final : public Component {
 public:
  ~Body() override;

  // Applied by the next physics step, until which the object stays where it is. The last call wins, unless the object
  // is put somewhere else meanwhile.
  void MovePosition(Vec2 to);

  // The object walks by itself, with the same stride at each of the next steps, until Stop or MovePosition; without a
  // stride it stands. Its component that sends it there rests meanwhile: of a large crowd only those are asked who have
  // something to decide.
  void Walk(Vec2 stride, int steps, const Component& sender);
  void Stop();

  // From the object's place to the one where it is seen: steps and frames don't come together.
  Vec2 Lag() const;

  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Physics;
  // In the order in which each step needs them.
  int strides = 0;  // left to go
  bool isMoving = false;
  Vec2 stride;
  Vec2 lastWay;  // of the last step
  Vec2 freeMiddle;  // from here it can go so far, and meets none of the walls that stood then
  float freeReach = 0;
  int wallsKnown = 0;
  Vec2 from, to;
  const Component* sender = nullptr;
  Ref<Collider> collider;
};

class Physics {
 public:
  static Physics& Get();

  // Moves the bodies, then tells the triggers. After the components' own step.
  void Step();

  // The active colliders, triggers too, whose shape touches the circle, in the order in which they were made. Replaces what
  // the list held and gives their number.
  size_t OverlapCircle(Vec2 center, float radius, std::vector<Collider*>& found, size_t atMost = 256) const;

 private:
  friend class Collider;
  friend class Body;

  // A box with rounded corners: every shape is one.
  struct Outline {
    Vec2 Center, Half;  // of the box that its corners' centres make
    float Radius = 0;
    friend bool operator==(const Outline&, const Outline&) = default;
  };
  static Outline OutlineOf(const Collider& collider);
  static Vec2 Gap(const Outline& a, const Outline& b);  // between the inner boxes, below 0 where they overlap
  static bool Touch(const Outline& a, const Outline& b);

  size_t Overlap(const Outline& area, std::vector<Collider*>& found, size_t atMost) const;
  void FindWalls();
  float FreeWay(const Outline& outline) const;
  void MoveBodies();
  Vec2 UpToWalls(Body& body, Vec2 from, Vec2 to) const;  // where it gets on its way
  void TellTrigger(Collider& trigger);

  // Only those that are shown: pools hold many more. In the order in which they were made.
  std::vector<Collider*> colliders;
  std::vector<Body*> bodies;  // shown, too
  std::vector<Collider*> triggers, stops, newcomers;  // hidden ones as well
  int made = 0;
  std::vector<Outline> walls;
  bool areWallsKnown = false;  // until something is shown or hidden
  int wallsChanged = 0;  // counts up
  std::vector<Collider*> touched;
};

}  // namespace Tovalen
