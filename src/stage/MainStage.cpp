#include "stage/MainStage.h"

#include "common/GetDataRealTime.h"
#include "common/sound/SoundManager.h"
#include "common/words/GetWord.h"
#include "data/tables/StageSTO.h"
#include "engine/Random.h"
#include "monster/MonsterMainStageKill.h"
#include "monster/MonsterManager.h"
#include "monster/MonsterSpawn.h"
#include "stage/BattleSteps.h"
#include "stage/EventItemDrops.h"
#include "stage/StageProgress.h"
#include "stage/ui/StageInfoUI.h"
#include "world/WorldManager.h"
#include "world/WorldObjectSearch.h"
#include "world/map/MapManager.h"
#include "world/player/PlayerSpawn.h"

namespace Tovalen {

namespace {

constexpr int MostMonsters = 59;  // with more on the field no others come
constexpr double RefillSeconds = 2;
constexpr int RefillsPerMinute = 30;
constexpr int SpawnPoints = 4;

// A few animals come together, plants anywhere.
void Refill(const StageInfo& stage, int stageLevel, int wave) {
  if (WorldObjectKillTargetNumberSystem::GetCurrentKillTargetObjectEntCount(wave) > MostMonsters) return;
  const int spawnPoint = Random::Shared().Range(0, SpawnPoints);
  MonsterMainStageSpawnSystem::OnStartMonsterSpawn(stageLevel, wave, stage.Animal_Monster_Spawn_Key, 4, spawnPoint);
  MonsterMainStageSpawnSystem::OnStartMonsterSpawn(stageLevel, wave, stage.Plant_Monster_Spawn_Key, 2, -1);
}

}  // namespace

Routine StageMainStagePlaySystem::StartMainStage(std::string mapKey) {
  const int stageLevel = StageInfoSystem::GetPlayStageLevel();
  MonsterManager::GetInstance().MainStageKillSys->OnStartKillCount();
  MapSettingSystem& map = *MapManager::GetInstance().SettingSys;
  mapKey.empty() ? map.OnSetCurrentStageMap() : map.OnSetMap(mapKey);
  BattleSteps::PlaceFighters();
  const std::string music = StageInfoSystem::GetMainStageSoundKey();
  if (!GetWord::IsNullOrWhiteSpace(music)) SoundManager::GetInstance().PlaySys->OnBGMPlayLoop(music, 1);
  co_await Seconds(0.5);

  StageInfoUIMgr->OnOpenUI();
  PlayerPositionSystem::OnSetPosition(*WorldManager::GetInstance().PlayerEnt, Vec2());
  co_await Seconds(1);

  BattleSteps::StartBattle();
  const int wave = Random::Shared().Range(10000, 99999);
  const StageInfo* stage = StageInfoSystem::GetStageInfo(stageLevel);
  for (int refill = 0; GetDataRealTime.IsBattleStart; ++refill) {
    // A hero may fight here for days, while events begin and end.
    if (refill % RefillsPerMinute == 0) StageEventItemDropSystem::OnSetStageDropEventItemList();
    if (stage) Refill(*stage, stageLevel, wave);
    co_await Seconds(RefillSeconds);
  }
}

}  // namespace Tovalen
