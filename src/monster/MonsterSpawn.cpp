#include "monster/MonsterSpawn.h"

#include "common/CustomLog.h"
#include "common/PoolManager.h"
#include "common/RowOf.h"
#include "data/tables/SettingSTO.h"
#include "engine/Random.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/scene/Sprite.h"
#include "monster/MonsterBehavior.h"
#include "monster/MonsterDrop.h"
#include "monster/MonsterEntity.h"
#include "monster/MonsterInfo.h"
#include "stage/StageMode.h"
#include "stat/CombatFormulas.h"
#include "stat/StatBattleData.h"
#include "world/Blows.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldHpBar.h"
#include "world/WorldLists.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

constexpr Vec2 AboutSpawnPoint{2, 2};
constexpr float AttackDelayOfMonsters = 3;  // times that of players

// The clips by which the body moves.
void SetClips(MonsterEntity& entity, const std::string& animationKey) {
  if (entity.MonsterAnimationKey == animationKey) return;
  const std::string& clips =
      RowOf(MonsterSTO::GetInstance().AnimationInfoDic, animationKey, "GetAnimationInfo Error : ").Controller_Address;
  if (clips.empty()) return;
  entity.AvatarAnimator->SetClips(clips);
  entity.MonsterAnimationKey = animationKey;
}

// With its looks, but no strength yet.
MonsterEntity* TakeMonster(const std::string& monsterKey) {
  const MonsterInfo* info = MonsterInfoSystem::GetMonsterInfo(monsterKey);
  const MonsterHumanInfo* body = MonsterInfoSystem::GetMonsterHumanInfo(monsterKey);
  if (!info || info->Monster_Kind_Type != MonsterKindEnum::Human || !body) {
    CustomLog::ErrorStop("Get Monster Entity Fail : " + monsterKey);
    return nullptr;
  }
  const bool isBoss = body->Bone_Type == MonsterHumanBoneEnum::Boss;
  Object* object = PoolManager::GetInstance().GetPrefab(isBoss ? "Monster_Human_Boss" : "Monster_Human");
  if (!object) return nullptr;
  MonsterEntity* entity = object->Get<MonsterEntity>();
  entity->OnInitToHumanMonster(monsterKey);
  entity->ObjectEnt->BodySprite->Picture = body->Parts_Body;
  EffectObjectOnlyOnePlaySystem::GetAttachPreLoad(BlowSystem::StarOn(isBoss), *entity->ObjectEnt, false);
  SetClips(*entity, body->Animation_Key);
  return entity;
}

void SetStrength(MonsterEntity& entity, const MonsterSpawn& spawn) {
  BattleData& battleData = entity.ObjectEnt->BattleDataUse;
  StatMonsterDefaultToDicSystem::OnSetMainStagePackStatToMonsterStatDic(entity.MonsterUseStatDic, spawn.Row,
                                                                        spawn.StageLevel, PlayedMode().IsStageLadder);
  battleData = StatBattleDataSystem::GetRealTimeBattleData(entity.MonsterUseStatDic);
  battleData.AttackDelay *= AttackDelayOfMonsters;
  const PlayerEntity* player = WorldManager::GetInstance().PlayerEnt;
  if (spawn.IsWeakened && player) {
    const BattleData& ofPlayer = player->ObjectEnt->BattleDataUse;
    if (spawn.IsBoss) {
      CalculationMonsterHpSystem::OnSetDecreaseBossHpPerApply(battleData, ofPlayer);
      CalculationMonsterDamageSystem::OnSetDecreaseBossAttackPerApply(battleData, ofPlayer);
    } else {
      CalculationMonsterHpSystem::OnSetDecreaseMonsterHpPerApply(battleData, ofPlayer);
    }
  }
  // Nobody strikes who has none, and the fight would never end.
  battleData.SetFullHp(std::max(spawn.FullHp > 0 ? spawn.FullHp : battleData.FullHp.Get(), 1.0));
}

void SetPlace(Object& monster, const SpawnPlace& place) {
  Random& random = Random::Shared();
  const double x = random.Range(-place.Reach.X, place.Reach.X), y = random.Range(-place.Reach.Y, place.Reach.Y);
  monster.SetPosition(place.Middle + Vec2{static_cast<float>(x), static_cast<float>(y)});
}

}  // namespace

SpawnPlace SpawnPlace::About(int spawnPoint) {
  return {SettingSTO::GetInstance().MonsterSpawnPositionList.at(static_cast<size_t>(spawnPoint)), AboutSpawnPoint};
}

MonsterEntity* MonsterSpawnSystem::OnSpawn(const MonsterSpawn& spawn) {
  MonsterEntity* entity = TakeMonster(spawn.Row.Monster_Key);
  if (!entity) return nullptr;
  ObjectEntity& object = *entity->ObjectEnt;
  const float size = spawn.Row.Monster_Size;
  entity->IsBoss = spawn.IsBoss;
  entity->TargetKindType = spawn.Target;
  object.TeamNumber = spawn.TeamNumber;
  object.KillTargetNumber = spawn.KillTargetNumber;
  SetStrength(*entity, spawn);
  MonsterDropItemListSystem::OnSetDrops(*entity, spawn.Drops, spawn.Row.Reward_Pack_Key, spawn.StageLevel);
  entity->GetObject().LocalScale = {size, size, size};
  SetPlace(entity->GetObject(), spawn.Place);
  if (spawn.HasHpBar) {
    WorldHpBarSystem::OnSetHpBarEntity(*entity, size);
  } else {
    WorldHpBarSystem::OnSetHpBarHide(*entity);
  }
  WorldObjectListSystem::SetAddList(object);
  if (!spawn.Effect.empty()) {
    EffectTargetPositionPlaySystem::OnStartPositionEffect(object.Position(), spawn.Effect, false);
  }
  MonsterHumanBehaviorAnimationSystem::OnStart(*entity);  // it looks about from where it stands
  return entity;
}

void MonsterMainStageSpawnSystem::OnStartMonsterSpawn(int stageLevel, int killTargetNumber, std::string_view spawnKey,
                                                      int makeCount, int spawnPoint) {
  const std::vector<MonsterSpawnPackData>& rows = MonsterSpawnPackInfoSystem::GetSpawnPackList(spawnKey);
  if (rows.empty()) return;
  for (int i = 0; i < makeCount; ++i) {
    const auto row = static_cast<size_t>(Random::Shared().Range(0, static_cast<int>(rows.size())));
    MonsterSpawnSystem::OnSpawn({.Row = rows[row],
                                 .StageLevel = stageLevel,
                                 .Place = spawnPoint < 0 ? SpawnPlace::Anywhere() : SpawnPlace::About(spawnPoint),
                                 .KillTargetNumber = killTargetNumber,
                                 .IsWeakened = true});
  }
}

}  // namespace Tovalen
