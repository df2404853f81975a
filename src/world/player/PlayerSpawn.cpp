#include "world/player/PlayerSpawn.h"

#include "common/PoolManager.h"
#include "data/tables/SettingSTO.h"
#include "engine/scene/Sprite.h"
#include "skill/SkillActionEvents.h"
#include "world/Blows.h"
#include "world/ObjectEntity.h"
#include "world/WorldLists.h"
#include "world/WorldManager.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerLife.h"

namespace Tovalen {
namespace {

constexpr Vec3 SizeOnField{1.5f, 1.5f, 1.5f};

}  // namespace

PlayerEntity& PlayerCreateSystem::GetPlayerEntity() {
  PlayerEntity*& owner = WorldManager::GetInstance().PlayerEnt;
  if (owner) return *owner;
  owner = PoolManager::GetInstance().GetPrefab("Player")->Get<PlayerEntity>();
  owner->OnInit();
  WorldObjectListSystem::SetAddList(*owner->ObjectEnt);
  return *owner;
}

void PlayerSpawnSystem::OnSpawn() {
  PlayerEntity& owner = PlayerCreateSystem::GetPlayerEntity();
  owner.GetObject().Name = "PlayerEntity_Owner";
  owner.GetObject().SetActive(true);
  PlayerPositionSystem::OnSetPosition(owner, Vec2());
  owner.GetObject().LocalScale = SizeOnField;
  PlayerBehaviorAnimationSystem::OnIdleForce(owner);
  SkillActiveSlotStopSystem::OnStartSlotUse(owner);
  PlayerSkinEquipSystem::OnEquip(owner);
  PlayerHpSystem::OnSetFullHp(owner);
}

void PlayerPositionSystem::OnSetPosition(PlayerEntity& entity, Vec2 position) {
  entity.GetObject().SetPosition(position);
}

void PlayerPositionSystem::OnSetPosition(PlayerEntity& entity, std::string_view mapPositionKey) {
  const Vec2* position = SettingSTO::GetInstance().MapSpawnPotionDic.Find(mapPositionKey);
  OnSetPosition(entity, position ? *position : Vec2());
}

void PlayerSkinEquipSystem::OnEquip(PlayerEntity& entity) {
  entity.SkinItemKey = SkinInfoSystem::GetEquipSkinItemKey();
  entity.HeldItemKey = SkinInfoSystem::GetEquipWeaponItemKey();
  BlowSystem::OnArm(entity);
  PlayerExpressionSystem::OnChangeExpression(entity, SkinExpressionEnum::None);
}

void PlayerExpressionSystem::OnChangeExpression(PlayerEntity& entity, SkinExpressionEnum expression) {
  entity.ObjectEnt->BodySprite->Picture = SkinInfoSystem::PictureOf(entity.SkinItemKey, entity.HeldItemKey, expression);
}

Routine PlayerExpressionSystem::OnAttackPlayerExpression(PlayerEntity& entity) {
  const Ref<PlayerEntity> player = entity;
  OnChangeExpression(entity, SkinExpressionEnum::Attack);
  co_await Seconds(0.1);
  if (player) OnChangeExpression(*player, SkinExpressionEnum::None);
}

Routine PlayerExpressionSystem::OnSkillPlayPlayerExpression(PlayerEntity& entity) {
  const Ref<PlayerEntity> player = entity;
  co_await Seconds(0.2);
  if (player) OnChangeExpression(*player, SkinExpressionEnum::Skill);
  co_await Seconds(0.5);
  if (player) OnChangeExpression(*player, SkinExpressionEnum::None);
}

}  // namespace Tovalen
