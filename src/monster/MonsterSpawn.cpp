#include "monster/MonsterSpawn.h"

#include "data/DataManager.h"
#include "data/records/StageRecords.h"
#include "data/tables/SettingSTO.h"
#include "engine/Random.h"
#include "engine/scene/Object.h"
#include "monster/MonsterDie.h"
#include "monster/MonsterDrop.h"
#include "monster/MonsterEntity.h"
#include "monster/MonsterInfo.h"
#include "stat/CombatFormulas.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldHpBar.h"
#include "world/WorldLists.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSpawn.h"

namespace Tovalen {
namespace {

constexpr Vec2 SpawnBox{5, 4};  // half of the ground on which monsters come
constexpr Vec2 AboutSpawnPoint{2, 2};
constexpr int MonsterTeam = 2;

void SetPositionAbout(MonsterEntity& entity, Vec2 middle, Vec2 reach) {
  Random& random = Random::Shared();
  const double x = random.Range(-reach.X, reach.X), y = random.Range(-reach.Y, reach.Y);
  MonsterPositionSystem::OnSetPosition(entity, middle.X + static_cast<float>(x), middle.Y + static_cast<float>(y));
}

void SetSize(MonsterEntity& entity, float size) {
  entity.GetObject().LocalScale = {size, size, size};
}

const BattleData& OwnerBattleData() {
  return PlayerCreateSystem::GetPlayerEntity().ObjectEnt->BattleDataUse;
}

}  // namespace

void MonsterPositionSystem::OnSetRandPosition(MonsterEntity& entity) {
  SetPositionAbout(entity, {}, SpawnBox);
}

void MonsterPositionSystem::OnSetPosition(MonsterEntity& entity, int spawnPoint) {
  SetPositionAbout(entity, SettingSTO::GetInstance().MonsterSpawnPositionList.at(static_cast<size_t>(spawnPoint)),
                   AboutSpawnPoint);
}

void MonsterPositionSystem::OnSetPosition(MonsterEntity& entity, float x, float y) {
  entity.GetObject().SetPosition({x, y});
}

MonsterEntity* MonsterStageSpawnHumanSystem::GetSpawnAndSetHumanMonster(const MonsterSpawnPackData& pack,
                                                                        int stageLevel, StageEnum stage, int teamNumber,
                                                                        int killTargetNumber) {
  MonsterEntity* entity = GetMonsterEntity::Get(pack.Monster_Key, false);
  if (!entity) return nullptr;
  ObjectEntity& object = *entity->ObjectEnt;
  MonsterBattleDataSystem::OnSetMonsterStatDicAndBattleDataBySpawnPack(*entity, pack, stageLevel);
  MonsterHpSystem::OnSetFullHp(object.BattleDataUse);
  SetSize(*entity, pack.Monster_Size);
  object.TeamNumber = teamNumber;
  object.KillTargetNumber = killTargetNumber;
  if (stage == StageEnum::MainWorld) {
    MonsterDropItemListSystem::OnSetMainStageDropRewardToMonster(*entity, pack.Reward_Pack_Key, stageLevel);
  } else {
    MonsterDropItemListSystem::OnSetNoneMainStageDropItemFromItemPackKey(*entity, pack.Reward_Pack_Key);
  }
  entity->TargetKindType = pack.Target_Type;
  MonsterWorldHpBarSystem::OnSetHpBarEntity(*entity, pack.Monster_Size);
  WorldObjectListSystem::SetAddList(object);
  GetMonsterEntity::OnStartAnimationOrBehavior(*entity);
  return entity;
}

void MonsterMainStageSpawnSystem::OnStartMonsterSpawn(int stageLevel, int killTargetNumber, std::string_view spawnKey,
                                                      int makeCount, int spawnPoint) {
  const std::vector<MonsterSpawnPackData>& packs = MonsterSpawnPackInfoSystem::GetSpawnPackList(spawnKey);
  if (packs.empty()) return;
  for (int i = 0; i < makeCount; ++i) {
    const auto row = static_cast<size_t>(Random::Shared().Range(0, static_cast<int>(packs.size())));
    MonsterEntity* entity = MonsterStageSpawnHumanSystem::GetSpawnAndSetHumanMonster(
        packs[row], stageLevel, StageEnum::MainWorld, MonsterTeam, killTargetNumber);
    if (!entity) continue;
    if (spawnPoint < 0) {
      MonsterPositionSystem::OnSetRandPosition(*entity);
    } else {
      MonsterPositionSystem::OnSetPosition(*entity, spawnPoint);
    }
    BattleData& battleData = entity->ObjectEnt->BattleDataUse;
    EffectTargetPositionPlaySystem::OnStartPositionEffect(entity->ObjectEnt->Position(), "Effect_Monster_Spawn", false);
    CalculationMonsterHpSystem::OnSetDecreaseMonsterHpPerApply(battleData, OwnerBattleData());
    MonsterHpSystem::OnSetFullHp(battleData);
  }
}

MonsterEntity* MonsterMainBossSpawnSystem::OnGetBossSpawn(const MonsterSpawnPackData& pack, int stageLevel) {
  DataManager::GetInstance().stageContainer->CurrentBossKey = pack.Monster_Key;
  MonsterEntity* boss = GetMonsterEntity::Get(pack.Monster_Key, true);
  if (!boss) return nullptr;
  boss->SetBoss();
  boss->ElementalType = MonsterInfoSystem::GetMonsterInfo(pack.Monster_Key)->Elemental_Type;
  boss->TargetKindType = MonsterTargetKindEnum::ToPlayer;
  boss->ObjectEnt->TeamNumber = MonsterTeam;
  SetSize(*boss, pack.Monster_Size);
  MonsterPositionSystem::OnSetRandPosition(*boss);
  MonsterWorldHpBarSystem::OnSetHpBarHide(*boss);  // the battle bar shows it

  MonsterBattleDataSystem::OnSetMonsterStatDicAndBattleDataBySpawnPack(*boss, pack, stageLevel);
  BattleData& battleData = boss->ObjectEnt->BattleDataUse;
  CalculationMonsterHpSystem::OnSetDecreaseBossHpPerApply(battleData, OwnerBattleData());
  CalculationMonsterDamageSystem::OnSetDecreaseBossAttackPerApply(battleData, OwnerBattleData());
  MonsterHpSystem::OnSetFullHp(battleData);
  MonsterDropItemListSystem::OnSetStageBossReward(boss->DropItemList, stageLevel);
  GetMonsterEntity::OnStartAnimationOrBehavior(*boss);
  return boss;
}

}  // namespace Tovalen
