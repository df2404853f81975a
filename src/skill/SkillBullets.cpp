#include "skill/SkillBullets.h"

#include "common/GetCalculate.h"
#include "common/GetDataRealTime.h"
#include "common/PoolManager.h"
#include "data/records/BulletMoveData.h"
#include "engine/Random.h"
#include "engine/draw/Pictures.h"
#include "engine/loop/FrameTime.h"
#include "engine/loop/Tween.h"
#include "engine/scene/Physics.h"
#include "engine/scene/Sprite.h"
#include "skill/SkillHitBox.h"
#include "stat/CombatFormulas.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldLists.h"
#include "world/WorldObjectDamage.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {

namespace {
constexpr float ArrivalDistance = 0.5f;
constexpr double LongestFlight = 30;  // seconds
constexpr float FieldEnd = 16;  // on each side of the middle
constexpr float BombRadius = 1.5f;
constexpr float ArcHeight = 1;
constexpr float BulletLift = 0.5f;  // as high as the middle of a body

void BuildBullet(Object& copy) {
  auto& sprite = copy.Add<Sprite>(copy.Name);
  sprite.IsStanding = false;
  sprite.Lift = BulletLift;
  sprite.Order = 1;
  copy.Add<BulletEntity>().OnInit();
}

void GiveBack(const Ref<BulletEntity>& bullet) {
  if (bullet) BulletEntity::OnReleaseBullet(bullet->GetObject());
}

// A smooth curve through three points.
struct Arc {
  std::array<Vec3, 3> Points;
  float FirstLength = (Points[1] - Points[0]).Length();
  float Length = FirstLength + (Points[2] - Points[1]).Length();

  Vec3 At(float passed) const {
    const bool isFirst = passed < FirstLength;
    const float t = isFirst ? passed / FirstLength : (passed - FirstLength) / std::max(Length - FirstLength, 0.01f);
    const Vec3 a = Points[isFirst ? 0 : 1], b = Points[isFirst ? 1 : 2];
    const Vec3 before = isFirst ? a + a - b : Points[0];
    const Vec3 after = isFirst ? Points[2] : b + b - a;
    return (a * 2 + (b - before) * t + (before * 2 - a * 5 + b * 4 - after) * (t * t) +
            (a * 3 - before - b * 3 + after) * (t * t * t)) *
           0.5f;
  }
};

Routine Launch(Ref<ObjectEntity> owner, std::vector<BulletMoveData> bullets) {
  for (const BulletMoveData& bullet : bullets) {
    if (!GetDataRealTime.IsBattleStart || !owner) {
      SkillBulletBombStartSystem::SetAllReleaseBullets(bullets);
      co_return;
    }
    SkillBulletPathMoveSystem::OnStartPathBullet(*owner, bullet);
    co_await NextFrame();
  }
}
}  // namespace

BulletEntity* BulletEntity::GetSpawnBullet(std::string_view name) {
  PoolManager& pools = PoolManager::GetInstance();
  if (!pools.BulletPrefabDic.Contains(name)) {
    if (!Pictures::Has(name)) {
      Log::Error("pictures.txt has no bullet '" + std::string(name) + "'");
      return nullptr;
    }
    Template& source = pools.BulletPrefabDic[name];
    source = {std::string(name), BuildBullet};
    pools.SetCreateObjectPool(source, 1);
  }
  Object& copy = *pools.Acquire(pools.BulletPrefabDic.Find(name));
  copy.LocalTurn = 0;
  return copy.Get<BulletEntity>();
}

void BulletEntity::OnReleaseBullet(Object& bullet) {
  Tween::KillAll(bullet);
  bullet.LocalTurn = 0;
  bullet.SetPosition({});
  PoolManager::GetInstance().Release(&bullet);
}

void SkillBulletMoveComponent::OnStartMoveToTargetPosition(Vec3 targetPosition, float speed) {
  BulletEntity& bullet = *GetObject().Get<BulletEntity>();
  Move(targetPosition, speed,
       {&bullet, [&bullet] { SkillBulletCompleteEventSystem::OnStartCompleteEventAndClear(bullet); }});
}

void SkillBulletMoveComponent::OnStartMoveToTargetObject(ObjectEntity& owner, float hitBoxRange, Vec3 targetPosition,
                                                         float speed, double damage) {
  const auto arrive = [this, sender = Ref(owner), hitBoxRange, targetPosition, damage] {
    if (sender) {
      WorldObjectDamageToAreaSystem::OnSendDamageToCircleArea(*sender, targetPosition, hitBoxRange, damage,
                                                              AttackTypeEnum::Normal);
    }
    EffectTargetPositionPlaySystem::OnStartPositionEffect(targetPosition, "Effect_Player_Attacked", false);
    BulletEntity::OnReleaseBullet(GetObject());
  };
  Move(targetPosition, speed, {this, arrive});
}

void SkillBulletMoveComponent::Move(Vec3 targetPosition, float speed, const Action& onArrival) {
  Object& object = GetObject();
  object.LocalTurn = GetCalculate::Angle(GetCalculate::Direction(object.Position(), targetPosition));
  Tween::MoveAtSpeed(object, targetPosition, speed).OnComplete(onArrival);
}

void SkillBulletPatternMoveComponent::OnStartBullet() {
  if (!GetObject().Get<Collider>()) GetObject().Add<Collider>(Vec2{0.5f, 0.5f}, ColliderShape::Capsule, true);
  isMoving = true;
}

void SkillBulletPatternMoveComponent::OnStep(float seconds) {
  if (!isMoving) return;
  BulletEntity& bullet = *GetObject().Get<BulletEntity>();
  const Vec3 at = GetObject().Position();
  if (!GetDataRealTime.IsBattleStart || std::abs(at.X) > FieldEnd || std::abs(at.Y) > FieldEnd) {
    return bullet.OnRelease();
  }
  GetObject().SetPosition(at + bullet.BulletDirection * (seconds * bullet.BulletSpeed));
}

void SkillBulletPatternMoveComponent::OnTriggerEnter(Object& other) {
  const BulletEntity& bullet = *GetObject().Get<BulletEntity>();
  ObjectEntity* target = other.Get<ObjectEntity>();
  if (!isMoving || !target || !bullet.OwnerObjectEnt) return;
  const ObjectEntity& owner = *bullet.OwnerObjectEnt;
  if (target->TeamNumber == owner.TeamNumber) return;
  WorldObjectDamageToObjectEntitySystem::OnSendDamagePlayerToObjectEntity(
      *owner.FighterEnt, target, bullet.BulletDamage, bullet.AttackType, false);
}

void BulletEntity::OnInit() {
  SkillBulletMoveCom = &GetObject().GetOrAdd<SkillBulletMoveComponent>();
  SkillBulletPatternMoveCom = &GetObject().GetOrAdd<SkillBulletPatternMoveComponent>();
  SkillBulletPatternMoveCom->OnStopBullet();
}

void BulletEntity::OnBulletDefaultData(Vec3 startPosition, Vec2 direction, float speed, double damage,
                                       AttackTypeEnum attackType) {
  GetObject().SetPosition(startPosition);
  BulletDirection = direction;
  BulletSpeed = speed;
  BulletDamage = damage;
  AttackType = attackType;
}

void BulletEntity::OnRelease() {
  BulletDirection = {};
  BulletSpeed = 0;
  BulletDamage = 0;
  AttackType = AttackTypeEnum::None;
  SkillBulletPatternMoveCom->OnStopBullet();
  BulletEntity::OnReleaseBullet(GetObject());
}

void SkillBulletCompleteEventSystem::OnReplaceEvent(BulletEntity& bullet, const Action& action) {
  bullet.TargetArrivedCompleteEvent = action;
}

void SkillBulletCompleteEventSystem::OnStartCompleteEventAndClear(BulletEntity& bullet) {
  std::exchange(bullet.TargetArrivedCompleteEvent, {})();
}

Routine SkillBulletMoveSystem::OnBulletMove(Ref<BulletEntity> bullet, Vec3 startPosition, Vec3 targetPosition,
                                            float speed, bool isFocus, Action completeEvent) {
  if (!bullet) co_return;
  Object& object = bullet->GetObject();
  if (isFocus) object.LocalTurn = GetCalculate::Angle(targetPosition - startPosition) - 90;
  object.SetPosition(startPosition);
  const double latest = Time.Real + LongestFlight;
  while (bullet) {
    if (!GetDataRealTime.IsBattleStart || Time.Real >= latest) {
      GiveBack(bullet);
      co_return;
    }
    const Vec3 at = object.Position();
    if (Distance(at.Flat(), targetPosition.Flat()) < ArrivalDistance) {
      GiveBack(bullet);
      completeEvent();
      co_return;
    }
    const float left = (targetPosition - at).Length();
    const float step = std::min(speed * static_cast<float>(Time.Delta), left);
    object.SetPosition(at + GetCalculate::Direction(at, targetPosition) * step);
    co_await NextFrame();
  }
}

void SkillBulletBombStartSystem::OnMakeAndStartBullet(ObjectEntity& owner, std::string_view bulletName, int count,
                                                      Vec3 startPosition, Vec3 targetPosition, float targetRadius,
                                                      float speed, double damage) {
  std::vector<BulletMoveData> bullets;
  for (int i = 0; i < count; ++i) {
    BulletEntity* bullet = BulletEntity::GetSpawnBullet(bulletName);
    if (!bullet) return;
    WorldBulletListSystem::OnAddBulletEntity(bullet->GetObject());
    bullet->GetObject().SetPosition(startPosition);
    const float awayX = static_cast<float>(Random::Shared().Range(-double{targetRadius}, double{targetRadius}));
    const float awayY = static_cast<float>(Random::Shared().Range(-double{targetRadius}, double{targetRadius}));
    bullets.push_back({.AttackType = AttackTypeEnum::Normal,
                       .BombRadius = BombRadius,
                       .BulletEnt = bullet,
                       .Damage = damage,
                       .Speed = speed,
                       .StartPosition = startPosition,
                       .TargetPosition = {targetPosition.X + awayX, targetPosition.Y + awayY}});
  }
  Launch(owner, std::move(bullets));
}

void SkillBulletBombStartSystem::SetAllReleaseBullets(const std::vector<BulletMoveData>& bullets) {
  for (const BulletMoveData& bullet : bullets) {
    if (!bullet.BulletEnt) continue;
    WorldBulletListSystem::OnRemoveBulletEntity(bullet.BulletEnt->GetObject());
    GiveBack(bullet.BulletEnt);
  }
}

void SkillBulletPathMoveSystem::OnStartPathBullet(ObjectEntity& owner, const BulletMoveData& bullet) {
  if (!bullet.BulletEnt) return;
  Object& object = bullet.BulletEnt->GetObject();
  const float sideways = static_cast<float>(Random::Shared().Range(-1.0, 1.0));
  const Vec3 start = bullet.StartPosition;
  const Arc arc{{start, Vec3(start.X + sideways, start.Y + ArcHeight, start.Z), bullet.TargetPosition}};
  const auto burst = [sender = Ref(owner), bullet] {
    if (sender) {
      WorldObjectDamageToAreaSystem::OnSendDamageToCircleArea(*sender, bullet.TargetPosition, bullet.BombRadius,
                                                              bullet.Damage, bullet.AttackType);
    }
    SkillBulletBombStartSystem::SetAllReleaseBullets({bullet});
  };
  Tween::Value(object, 0, arc.Length, arc.Length / std::max(bullet.Speed, 0.01f),
               [&object, arc](double passed) {
                 const Vec3 at = arc.At(static_cast<float>(passed));
                 const Vec3 way = at - object.Position();
                 if (way.Length() > 0) object.LocalTurn = GetCalculate::Angle(way) - 90;
                 object.SetPosition(at);
               })
      .SetEase(Ease::Linear)
      .OnComplete({&object, burst});
}

void SkillBulletExplosionToDamageSystem::OnStartExplosionAndDamage(PlayerEntity& player, Vec3 bulletPosition,
                                                                   float radius, AttackTypeEnum attackType) {
  const std::vector<ObjectEntity*> hits =
      SkillHitBoxSystem::GetHitsObjectEntityList(player, bulletPosition.Flat(), radius * 2);
  const double damage =
      CalculationDefaultDamageSystem::GetDefaultDamage(player.ObjectEnt->BattleDataUse, attackType, 0);
  for (const Ref<ObjectEntity>& target : std::vector<Ref<ObjectEntity>>(hits.begin(), hits.end())) {
    WorldObjectDamageToObjectEntitySystem::OnSendDamagePlayerToObjectEntity(player, target.Get(), damage, attackType,
                                                                            true);
  }
}

}  // namespace Tovalen
