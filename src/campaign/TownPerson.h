// Whoever lives in a town or passes through it. They keep behind the hero, above the fight, where they can be seen and touched,
// look at him and greet him, and a tap does what each is there for. What is particular of one kind derives from this:
//
//   class NpcEntity : public TownPerson {
//     void OnGreet() override { Say("..."); }
//   };
#pragma once

#include "engine/scene/Sprite.h"
#include "world/Fighter.h"

namespace Tovalen {

class Body;

class TownPerson : public Fighter {
 public:
  virtual void OnGreet() = 0;  // says something
  virtual void OnTap() = 0;
  virtual std::string GetName() const = 0;  // above the head
  virtual std::string GetSign() const { return {}; }  // a picture above the name

  void OnStep(float seconds) override;
  void OnRelease() override;

  static std::vector<TownPerson*> GetAll();  // in the order in which they came
  static void OnAllCome();  // the hero is in a town now: the view has room for them, and a tap finds them
  static void OnAllGo();

 protected:
  struct Stroll {
    Vec2 To;  // from the hero
    float StaySeconds = 0;
  };
  virtual std::optional<Stroll> GetNextStroll() = 0;  // none: stays where he is

  void OnCome(const std::string& picture, Vec2 at, float size);
  void Say(const std::string& text) const;
  void LookAt(float x);

 private:
  void LookAtHero();
  void SetAnimation(AvatarAnimationEnum animation);

  Body* body = nullptr;
  Vec2 spot;  // from the hero
  double staysUntil = 0;  // game time
  bool isHeroNear = false;
  bool isToGreet = false;  // he has just come, and nothing was said yet
  double greetedAt = 0;  // game time
};

class TownNameTag : public Visual {
 public:
  TownNameTag() { Order = OfNames; }

  void OnFrame() override;
  void Draw(Painter& painter, const FollowCamera& camera) override;

 private:
  std::string sign;
  double nextLook = 0;  // game time
};

}  // namespace Tovalen
