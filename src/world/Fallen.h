// What is left of the beaten for a moment: they are thrown back, fall asleep, smiling, and fade.
#pragma once

#include "engine/scene/Sprite.h"

namespace Tovalen {

class MonsterEntity;

// One of the beaten. Only a picture: the monster itself is free for its next life as soon as it is beaten.
class Fallen : public Visual {
 public:
  static constexpr float SecondsToGround = 0.36f;

  static void Show(const MonsterEntity& monster, Vec3 from);  // struck from there
  static void ShowDozing(const MonsterEntity& monster, double after);  // nobody struck it; it stands until then
  static void HideAll();  // the field becomes another one

  // Where they sleep now: nobody is to stand on them.
  static std::vector<Vec2> Places();

  bool IsShown() const { return Age() < life; }
  int OrderNow() const override;
  void Draw(Painter& painter, const FollowCamera& camera) override;

 private:
  enum Kind : uint8_t { Beaten, Boss, Dozing };
  static Fallen& Take(size_t most);
  void Begin(const MonsterEntity& monster, Kind kind, Vec2 place, Vec2 way);
  float Age() const;
  void DrawStar(Painter& painter, Vec2 middle, float side) const;
  void DrawCrown(Painter& painter, Vec2 ground, float side) const;
  void DrawSnore(Painter& painter, Vec2 ground, float side) const;

  std::string picture;
  float size = 1;  // of the body, in world units
  Vec2 way;  // on which it is thrown, of length 1
  Kind kind = Beaten;
  bool hasStar = false, looksLeft = false, isMirrored = false;
  BladeLight blade;  // that struck it
  double since = -100;  // game time
  float life = 0;  // seconds
};

}  // namespace Tovalen
