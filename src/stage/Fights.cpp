#include "stage/Fights.h"

#include "common/hub/UpdateEventSystems.h"
#include "common/hub/UpdateManager.h"
#include "common/sound/SoundManager.h"
#include "data/DataManager.h"
#include "data/records/StageRecords.h"
#include "monster/MonsterInfo.h"
#include "monster/MonsterSpawn.h"
#include "stage/BattleSteps.h"
#include "stage/ui/BattleBarUI.h"
#include "world/map/MapManager.h"
#include "world/ui/WorldEffectUI.h"

namespace Tovalen {
namespace {

void SetField(const Fight& fight) {
  SoundManager::GetInstance().PlaySys->OnBGMPlayLoop("Sound_Bgm_Battle_Boss", 1);
  MapSettingSystem& map = *MapManager::GetInstance().SettingSys;
  fight.MapKey.empty() ? map.OnSetCurrentStageMap() : map.OnSetMap(fight.MapKey);
}

void SetEnd(const Fight& fight) {
  BattleSteps::OpenBattleBar();
  BattleSteps::EndAtExit(fight.Lose);
  BattleSteps::EndAtOwnerDeath(fight.Lose);
  BattleSteps::SetTime(fight.Seconds, fight.Lose);
  fight.OnField();
  if (!fight.Floor.empty()) BattleBarUIMgr->OnShowTowerFloor(fight.Floor);
}

void SpawnAll(const std::string& spawnKey, int stageLevel) {
  for (const MonsterSpawnPackData& row : MonsterSpawnPackInfoSystem::GetSpawnPackList(spawnKey)) {
    for (int i = 0; i < row.Spawn_Count; ++i) MonsterSpawnSystem::OnSpawn({.Row = row, .StageLevel = stageLevel});
  }
}

MonsterEntity& PlaceBoss(const Fight& fight) {
  SetField(fight);
  BattleSteps::PlaceFightersBeforeBoss();
  const MonsterSpawnPackData* row = MonsterSpawnPackInfoSystem::GetSpawnPackFirst(fight.SpawnKey);
  MonsterEntity* boss = row ? BattleSteps::SpawnBoss(*row, fight.StageLevel) : nullptr;
  if (!boss) throw std::logic_error("no boss in " + fight.SpawnKey);
  return *boss;
}

void Begin() {
  BattleSteps::StartTime();
  BattleSteps::StartBattle();
}

}  // namespace

Routine FightCrowd(Fight fight) {
  SetField(fight);
  BattleSteps::PlaceFighters();
  SetEnd(fight);
  WorldEffectUIMgr->OnOpenAllAlertWindowUI(std::string(fight.Title), 2);
  SpawnAll(fight.SpawnKey, fight.StageLevel);
  BattleSteps::EndAtKills(MonsterSpawnPackInfoSystem::GetSpawnMonsterCount(fight.SpawnKey), fight.Win);
  co_await Seconds(1.5);
  Begin();
}

Routine FightBoss(Fight fight) {
  MonsterEntity& boss = PlaceBoss(fight);
  if (!fight.FriendsKey.empty()) SpawnAll(fight.FriendsKey, fight.StageLevel);
  SetEnd(fight);
  BattleBarUIMgr->OnStartHP(boss);
  WorldEffectUIMgr->OnOpenBossWindowUI(2, MonsterInfoSystem::GetMonsterNameBySpawnPackFirst(fight.SpawnKey));
  co_await Seconds(2);
  UpdateManager::GetInstance().StageVictoryEventSys->OnReplaceEvent(fight.Win);
  Begin();
}

Routine FightForDamage(Fight fight) {
  DataManager::GetInstance().stageContainer->SetHitDamageClear();
  fight.Lose = fight.Win;
  PlaceBoss(fight);
  SetEnd(fight);
  BattleBarUIMgr->OnStartDamageCount();
  UpdateManager::GetInstance().MonsterHitEventSys->Add(
      Action::Free([] { BattleBarUIMgr->DamageCountSys->OnCountUIUpdate(); }));
  WorldEffectUIMgr->OnOpenBossWindowUI(2, MonsterInfoSystem::GetMonsterNameBySpawnPackFirst(fight.SpawnKey));
  co_await Seconds(2);
  Begin();
}

}  // namespace Tovalen
