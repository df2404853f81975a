// What is seen in the world.
#pragma once

#include "engine/draw/Effects.h"
#include "engine/draw/Fighter.h"
#include "engine/scene/ClipPlayer.h"

namespace Tovalen {

class FollowCamera;

// Anything that shows in the world: derive to show something of its own. Headless games never call it.
class Visual : public Component {
 public:
  Visual();
  ~Visual() override;

  // What lies above what; within a layer, whoever stands further down.
  enum Layers {
    OfGround = -100,
    OnGround = -1,  // who sleeps there
    Standing = 0,  // who fights, with bars and names
    OfEffects,
    Foremost,  // the hero and whom he meets in towns: seen whatever happens around them
    Struck,  // who was beaten just now
    OfNames,  // of those whom he meets
  };
  int Order = Standing;
  virtual int OrderNow() const { return Order; }

  virtual void Draw(Painter& painter, const FollowCamera& camera) = 0;

  // Where its object is seen now, in the world.
  Vec2 SeenPosition() const;
};

// Draws all that shows, within the camera's view. What hangs in a screen is left to that screen.
void DrawWorld(Painter& painter, const FollowCamera& camera);

// A named picture, or a fighter with feet and arm if it has them. Its object looks to the left, or to the right when its
// scale on x is negative, and moves as a ClipPlayer on the object or above it says.
class Sprite final : public Visual {
 public:
  explicit Sprite(std::string picture = {}, float size = 1) : Picture(std::move(picture)), Size(size) {}

  std::string Picture;
  float Size;  // side of its square, in world units
  Color Tint;
  bool IsStanding = true;  // on its place and with a shadow; else around it
  bool LooksRight = false;  // the picture itself does
  float Lift = 0;  // how high above its place it flies, in world units
  Color Shadow{13, 42, 26, 102};
  Color Light{0, 0, 0, 0};  // shines around it
  Color Ring{0, 0, 0, 0};  // around the shadow: a boss
  Color Halo{0, 0, 0, 0};  // a thin line about the feet: the player's own
  BladeLight Blade;  // of what it swings

  // Where its blows go: degrees below the horizon, and how much of their way forwards there is room for.
  float Aim = 0, Reach = 1;

  // What befalls it is a clip of [Anybody] on top of its own moves. It leans to that side: 1 is the right, -1 the left,
  // 0 where it looks.
  void Befall(std::string_view clip, float side = 0);
  void Strike(float side, bool isMarked);  // white for a moment, bent by the blow, and a ring about its feet
  void AppearIn(double seconds);  // only its ring is seen until then
  bool IsSeen() const;
  bool HasSettled() const;  // it is there for a while already
  void BeginAnew();  // nothing of all this is left

  void Draw(Painter& painter, const FollowCamera& camera) override;

  // On the canvas, for a screen that shows a fighter.
  void DrawAt(Painter& painter, Vec2 place, float pixelsPerUnit) const;

 private:
  struct Event {
    std::string_view Clip;
    float Side;
    double Since;
  };
  ClipPose Pose(float forwards) const;

  std::vector<Event> events;  // the last of each kind
  double whiteUntil = -1, markedUntil = -1, appearsAt = -1;  // game time
};

// Plays a named effect each time its object is shown.
class EffectPlayer : public Visual {
 public:
  explicit EffectPlayer(std::string_view effect) : Playing(effect) { Order = OfEffects; }

  Effect Playing;
  float Lift = 0;  // how high above its place it plays, in world units

  void OnEnable() override { playedUntil = -1; }
  void Draw(Painter& painter, const FollowCamera& camera) override;

 private:
  double playedUntil = -1;  // game time; before 0 it has yet to begin
};

}  // namespace Tovalen
