#include "world/StandApart.h"

#include "engine/loop/FrameTime.h"
#include "engine/scene/Object.h"
#include "monster/MonsterEntity.h"
#include "world/Fallen.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

constexpr Vec2 Room{1.1f, 0.85f};  // that each has for itself
constexpr Vec2 RoomOfBoss{0.62f, 0.3f};  // of its height
constexpr float BesideHero = 1.3f, BehindHero = 1.7f;  // his body hides so much
constexpr float BeforeHero = 1.1f;  // and as many heights of whoever stands before him
constexpr float OtherSide = 0.5f;  // who has come so far past him is seen there
constexpr float Farthest = 1.25f;  // from the true place
constexpr double ShareOfWay = 0.3;  // that is done in a frame
constexpr int MostSteps = 20;  // when nobody looked for long

// How far two ellipses have to part, from the first to the second.
Vec2 Missing(Vec2 way, Vec2 room) {
  const Vec2 share{way.X / room.X, way.Y / room.Y};
  if (std::abs(share.X) >= 1 || std::abs(share.Y) >= 1) return {};
  const float distance = share.Length();
  if (distance >= 1) return {};
  const Vec2 side = distance > 0.02f ? share / distance : Vec2{1, 0};
  return Vec2{side.X * room.X, side.Y * room.Y} * (1 - distance);
}

}  // namespace

void StandApart::Collect() {
  bodies.clear();
  const WorldManager& world = WorldManager::GetInstance();
  for (const ObjectEntity* entity : world.ObjectEntList) {
    if (!entity->BodyObject || entity->PlayerEnt || !entity->GetObject().IsActiveInHierarchy()) continue;
    const bool isBoss = entity->MonsterEnt && entity->MonsterEnt->IsBoss;
    const bool isFixed = isBoss || entity->ObjectEntityType == ObjectEntityEnum::Npc;  // a town's people keep their row
    const Vec2 place = entity->BodyObject->Position().Flat();
    const float height = entity->BodySprite->Size * entity->GetObject().Scale().Y;
    bodies.push_back({place, place - entity->Position().Flat(), isBoss ? RoomOfBoss * height : Room,
                      isFixed ? nullptr : entity->BodyObject, height});
  }
  for (const Vec2 place : Fallen::Places()) bodies.push_back({place, {}, Room});
}

void StandApart::StepAside(float share) {
  for (size_t i = 0; i < bodies.size(); ++i) {
    for (size_t j = i + 1; j < bodies.size(); ++j) {
      Body &a = bodies[i], &b = bodies[j];
      if (!a.Shown && !b.Shown) continue;
      const Vec2 missing = Missing(b.Place - a.Place, (a.Room + b.Room) / 2) * share;
      if (a.Shown) a.Off -= b.Shown ? missing / 2 : missing;
      if (b.Shown) b.Off += a.Shown ? missing / 2 : missing;
    }
  }
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  for (Body& body : bodies) {
    if (!body.Shown) continue;
    const Vec2 stand = body.Place - body.Off;
    body.Off = body.Off * (1 - 0.12f * share);
    if (hero) {
      const Vec2 middle = hero->ObjectEnt->Position().Flat(), way = body.Place - middle;
      const float truly = stand.X - middle.X, side = std::abs(truly) > OtherSide ? truly : way.X;
      if (std::abs(way.X) < BesideHero && way.Y > -BeforeHero * body.Height && way.Y < BehindHero) {
        body.Off.X += ((side < 0 ? -BesideHero : BesideHero) - way.X) * share;
      }
    }
    const float length = body.Off.Length();
    if (length > Farthest) body.Off = body.Off * (Farthest / length);
    body.Place = stand + body.Off;
  }
}

void StandApart::Draw(Painter&, const FollowCamera&) {
  const double frames = (Time.Game - std::exchange(lastDrawn, Time.Game)) / FrameTime::FrameSeconds;
  if (frames <= 0) return;
  Collect();
  const int steps = std::clamp(static_cast<int>(std::lround(frames)), 1, MostSteps);
  for (int i = 0; i < steps; ++i) StepAside(static_cast<float>(1 - std::pow(1 - ShareOfWay, frames / steps)));
  for (const Body& body : bodies) {
    if (!body.Shown) continue;
    const Vec3 scale = body.Shown->Parent() ? body.Shown->Parent()->Scale() : Vec3{1, 1, 1};
    body.Shown->LocalPosition = {body.Off.X / scale.X, body.Off.Y / scale.Y, body.Shown->LocalPosition.Z};
  }
}

}  // namespace Tovalen
