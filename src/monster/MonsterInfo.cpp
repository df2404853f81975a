#include "monster/MonsterInfo.h"

#include "common/CustomLog.h"
#include "common/PoolManager.h"
#include "common/items/GetSprite.h"
#include "common/words/GetWord.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/scene/Sprite.h"
#include "monster/MonsterBehavior.h"
#include "monster/MonsterEntity.h"
#include "stat/StatBattleData.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldLists.h"

namespace Tovalen {
namespace {

constexpr float AttackDelayOfMonsters = 3;  // times that of players

void Report(std::string_view fault, std::string_view key) {
  CustomLog::ErrorStop(std::string(fault) + std::string(key));
}

// The clips by which the body moves.
void SetAnimationController(MonsterEntity& entity, std::string_view animationKey) {
  if (entity.MonsterAnimationKey == animationKey) return;
  const MonsterAnimationInfo* info = MonsterSTO::GetInstance().AnimationInfoDic.Find(animationKey);
  if (!info) return Report("GetAnimationInfo Error : ", animationKey);
  if (info->Controller_Address.empty()) return;
  entity.AvatarAnimator->SetClips(info->Controller_Address);
  entity.MonsterAnimationKey = animationKey;
}

}  // namespace

const MonsterInfo* MonsterInfoSystem::GetMonsterInfo(std::string_view monsterKey) {
  const MonsterInfo* info = MonsterSTO::GetInstance().MonsterInfoDic.Find(monsterKey);
  if (!info) Report("GetMonsterInfo Error : ", monsterKey);
  return info;
}

const MonsterHumanInfo* MonsterInfoSystem::GetMonsterHumanInfo(std::string_view monsterKey) {
  return MonsterSTO::GetInstance().MonsterHumanDic.Find(monsterKey);
}

std::string MonsterInfoSystem::GetMonsterProfileSprite(std::string_view monsterKey) {
  const MonsterInfo* info = MonsterSTO::GetInstance().MonsterInfoDic.Find(monsterKey);
  if (info) return GetSprite::Path(info->Monster_Image_Address);
  Report("GetMonsterProfileSprite Error : ", monsterKey);
  return "";
}

std::string MonsterInfoSystem::GetMonsterName(std::string_view monsterKey) {
  const MonsterInfo* info = GetMonsterInfo(monsterKey);
  return info && !info->Monster_Name_Language_Key.empty() ? GetWord::Key(info->Monster_Name_Language_Key) : "";
}

std::string MonsterInfoSystem::GetMonsterNameBySpawnPackFirst(std::string_view spawnKey) {
  const MonsterSpawnPackData* pack = MonsterSpawnPackInfoSystem::GetSpawnPackFirst(spawnKey);
  return pack ? GetMonsterName(pack->Monster_Key) : "";
}

const std::vector<MonsterSpawnPackData>& MonsterSpawnPackInfoSystem::GetSpawnPackList(std::string_view spawnKey) {
  static const std::vector<MonsterSpawnPackData> none;
  const std::vector<MonsterSpawnPackData>* list = MonsterSTO::GetInstance().MonsterSpawnPackListDic.Find(spawnKey);
  if (list) return *list;
  Report("GetSpawnPackInfo Fault Key : ", spawnKey);
  return none;
}

const MonsterSpawnPackData* MonsterSpawnPackInfoSystem::GetSpawnPackFirst(std::string_view spawnKey) {
  const std::vector<MonsterSpawnPackData>& list = GetSpawnPackList(spawnKey);
  return list.empty() ? nullptr : &list[0];
}

int MonsterSpawnPackInfoSystem::GetSpawnMonsterCount(std::string_view spawnKey) {
  int count = 0;
  for (const MonsterSpawnPackData& pack : GetSpawnPackList(spawnKey)) count += pack.Spawn_Count;
  return count;
}

std::string MonsterSpawnPackInfoSystem::GetSpawnPackFirstMonsterProfileSprite(std::string_view spawnKey) {
  const MonsterSpawnPackData* pack = GetSpawnPackFirst(spawnKey);
  if (!pack) return "";
  if (!pack->Monster_Key.empty()) return MonsterInfoSystem::GetMonsterProfileSprite(pack->Monster_Key);
  Report("GetSpawnPackFirstMonsterProfileSprite Fault Key : ", spawnKey);
  return "";
}

void MonsterBattleDataSystem::OnSetMonsterStatDicAndBattleDataBySpawnPack(MonsterEntity& entity,
                                                                          const MonsterSpawnPackData& pack,
                                                                          int stageLevel) {
  StatMonsterDefaultToDicSystem::OnSetMainStagePackStatToMonsterStatDic(entity.MonsterUseStatDic, pack, stageLevel);
  BattleData& battleData = entity.ObjectEnt->BattleDataUse;
  battleData = StatBattleDataSystem::GetRealTimeBattleData(entity.MonsterUseStatDic);
  battleData.AttackDelay *= AttackDelayOfMonsters;
}

MonsterEntity* MonsterCreateSystem::OnCreateMonsterHumanEntity(std::string_view monsterKey, MonsterHumanBoneEnum bone) {
  const bool isBoss = bone == MonsterHumanBoneEnum::Boss;
  Object* object = PoolManager::GetInstance().GetPrefab(isBoss ? "Monster_Human_Boss" : "Monster_Human");
  if (!object) return nullptr;
  MonsterEntity* entity = object->Get<MonsterEntity>();
  entity->OnInitToHumanMonster(monsterKey);
  return entity;
}

MonsterEntity* GetMonsterEntity::Get(std::string_view monsterKey, bool isNeedAdd) {
  const MonsterInfo* info = MonsterInfoSystem::GetMonsterInfo(monsterKey);
  const MonsterHumanInfo* body = MonsterInfoSystem::GetMonsterHumanInfo(monsterKey);
  if (!info || info->Monster_Kind_Type != MonsterKindEnum::Human || !body) {
    Report("Get Monster Entity Fail : ", monsterKey);
    return nullptr;
  }
  MonsterEntity* entity = MonsterCreateSystem::OnCreateMonsterHumanEntity(monsterKey, body->Bone_Type);
  if (!entity) return nullptr;
  entity->ObjectEnt->BodySprite->Picture = body->Parts_Body;
  EffectObjectOnlyOnePlaySystem::GetAttachPreLoad("Effect_Monster_Hit", *entity->ObjectEnt, false);
  SetAnimationController(*entity, body->Animation_Key);
  if (isNeedAdd) WorldObjectListSystem::SetAddList(*entity->ObjectEnt);
  return entity;
}

void GetMonsterEntity::OnStartAnimationOrBehavior(MonsterEntity& entity) {
  MonsterHumanBehaviorAnimationSystem::OnFindOrFindObject(entity);
  entity.HumanBehaviorCom->OnStartBehavior();
}

}  // namespace Tovalen
