#include "world/BattleFixture.h"

#include "common/PoolManager.h"
#include "common/device/SystemManager.h"
#include "common/sound/SoundManager.h"
#include "data/records/TitleRecords.h"
#include "data/tables/MonsterSTO.h"
#include "engine/Random.h"
#include "engine/loop/FrameTime.h"
#include "item/ItemManager.h"
#include "monster/MonsterManager.h"
#include "monster/MonsterSpawn.h"
#include "quest/Quests.h"
#include "quest/SevenDayQuest.h"
#include "save/SaveLoadManager.h"
#include "skill/SkillManager.h"
#include "skill/SkillSlots.h"
#include "stage/StageManager.h"
#include "stat/StatBattleData.h"
#include "world/WorldManager.h"
#include "world/WorldTemplates.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerManager.h"
#include "world/player/PlayerSpawn.h"

namespace Tovalen {

BattleFixture::BattleFixture() {
  GetDataRealTime = {};
  Random::Shared().Seed(7);
  SystemManager::GetInstance().DevicePreferences = &preferences;
  SystemManager::GetInstance().OnInit();
  AddWorldTemplates(PoolManager::GetInstance().PrefabDic);
  PoolManager::GetInstance().OnInit();
  SoundManager::GetInstance().OnInit();
  ItemManager::GetInstance().OnInit();
  WorldManager::GetInstance().OnInit();
  QuestSystem::OnInit();
  QuestSevenDayStartSystem::OnInit();
  PlayerManager::GetInstance().OnInit();
  MonsterManager::GetInstance().OnInit();
  SkillManager::GetInstance().OnInit();
  StageManager::GetInstance().OnInit();
  SaveLoadManager::GetInstance().DeviceFolder = folder;
  SaveLoadManager::GetInstance().OnInit();

  GetData::PlayerTitleData().Level = 1;
  PlayerSpawnSystem::OnSpawn();
  StatBattleDataSystem::OnSetRealTimeUseSumStatDataAndSetPlayerBattleData();
  SkillAutoUseSystem::OnSetAutoSkillUse(Hero());
  GetDataRealTime.PlayStageType = StageEnum::MainWorld;
  GetDataRealTime.IsBattleStart = true;
  log.Lines.clear();
}

BattleFixture::~BattleFixture() {
  EXPECT_EQ(log.Lines, std::vector<std::string>());
  FrameLoop::Get().Clear();
  GetDataRealTime = {};
  std::filesystem::remove_all(folder);
}

PlayerEntity& BattleFixture::Hero() {
  return PlayerCreateSystem::GetPlayerEntity();
}

MonsterEntity& BattleFixture::AddMonster(Vec2 position, double hp) {
  const MonsterSpawnPackData pack{.Monster_Key = "Monster_Fox",
                                  .Monster_Size = 1,
                                  .Monster_Attack_Range_Stat = 1.2f,
                                  .Monster_Attack_Speed = 1.6f,
                                  .Monster_Move_Speed = 1,
                                  .Target_Type = MonsterTargetKindEnum::Stop};
  MonsterEntity& monster = *MonsterSpawnSystem::OnSpawn({.Row = pack, .Place = {position}, .KillTargetNumber = 5});
  monster.ObjectEnt->BattleDataUse.SetFullHp(hp);
  return monster;
}

void BattleFixture::Run(double seconds) {
  const double until = Time.Game + seconds - 1e-6;
  while (Time.Game < until) FrameLoop::Get().RunFrame(FrameTime::FrameSeconds);
}

}  // namespace Tovalen
