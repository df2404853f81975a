// Partners on the field. They roam around the hero, each in its own way, and leave the fighting to him.
#pragma once

#include "data/records/ItemRecords.h"
#include "engine/scene/Sprite.h"
#include "world/Fighter.h"

namespace Tovalen {

class Body;
class PlayerEntity;

// How close it keeps to the hero, and on which side.
NAMED_ENUM(PartnerMoveStyleEnum, Balanced, Aggressive, Defensive, Support)

class PartnerEntity : public Fighter {
 public:
  std::string PartnerKey;
  PartnerMoveStyleEnum MoveStyle = PartnerMoveStyleEnum::Balanced;
  float PersonalMoveSpeedMultiplier = 1;
  float PreferredDistanceFromPlayer = 2;

  void OnInit(std::string_view partnerKey);
  void OnRelease() override;

  void OnStartBehavior();  // somewhere to go
  void OnStep(float seconds) override;

 private:
  void FindPlace();
  void Walk(float seconds);
  void Wait(float seconds);
  void SetAnimation(AvatarAnimationEnum animation);

  Body* body = nullptr;
  Vec2 goal;
  float speed = 0;
  float waitSeconds = 0;
  int moveFrameCount = 0;  // steps towards the same goal
};

// The name above a head, with the sign of the element. It fades while somebody stands before it.
class PartnerNameTag : public Visual {
 public:
  void Draw(Painter& painter, const FollowCamera& camera) override;

 private:
  double coveredAt = -1, drawnAt = 0;  // game time
  float shown = 1;
};

struct PartnerSpawnSystem {
  static void OnAllPartnerSpawnAndStart();  // all that are placed, and nobody else
  static void OnPartyChange();  // who was there already walks on
  static PartnerEntity& OnSpawnAndStart(std::string_view partnerKey);
  static PartnerEntity* GetPartnerEntityByPartnerEntList(std::string_view partnerKey);  // none: it isn't on the field
};

// A fight that the hero has gone into begins with their cheers. Each makes him hit harder for a while.
struct PartnerCheerSystem {
  static void OnCheer();
};

}  // namespace Tovalen
