// The people of a town on the field. They stroll among the fighters, greet the hero, and a tap opens their menu.
#pragma once

#include "engine/scene/Sprite.h"
#include "world/Fighter.h"

namespace Tovalen {

class Body;
struct NpcActPatternRowData;
struct NpcMapPlaceRowData;

class NpcEntity : public Fighter {
 public:
  std::string NpcKey;

  void OnInit(const NpcMapPlaceRowData& place);
  void OnRelease() override;

  void OnStartIntroTalk();  // one of his greetings
  void OnStep(float seconds) override;

 private:
  void StartNextAct();
  bool IsGreeting();  // the hero is near
  void LookAt(float x);
  void SetAnimation(AvatarAnimationEnum animation);

  Body* body = nullptr;
  const NpcMapPlaceRowData* place = nullptr;
  const std::vector<NpcActPatternRowData>* acts = nullptr;
  size_t nextAct = 0;
  Vec2 goal;
  float staySeconds = 0;  // at the goal
  double staysUntil = 0;  // game time
  bool isHeroNear = false;
  bool isToGreet = false;  // he has just come, and nothing was said yet
  double greetedAt = 0;  // game time
};

// The name above a head, and a sign while there's a favour to hear of or thanks to fetch.
class NpcNameTag : public Visual {
 public:
  NpcNameTag() { Order = OfBars; }

  void OnFrame() override;
  void Draw(Painter& painter, const FollowCamera& camera) override;

 private:
  std::string sign;
  double nextLook = 0;  // game time
};

struct NpcSpawnSystem {
  static void OnTown();  // the hero has come to one, or left it
  static void OnSpawn(std::string_view mapKey);  // all who live there, and nobody else
  static std::vector<NpcEntity*> GetNpcEntList();
};

struct NpcClearSystem {
  static void OnClear();
};

}  // namespace Tovalen
