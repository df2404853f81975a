#include "stage/BattleSteps.h"

#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/TouchSystems.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhenFree.h"
#include "data/records/StageRecords.h"
#include "engine/scene/FollowCamera.h"
#include "monster/MonsterEntity.h"
#include "monster/MonsterSpawn.h"
#include "stage/StageBattle.h"
#include "stage/StageManager.h"
#include "stage/StageMode.h"
#include "stage/StageProgress.h"
#include "stage/StageStart.h"
#include "stage/StageTimers.h"
#include "stage/ui/BattleBarUI.h"
#include "stage/ui/GiantBossBattleBarUI.h"
#include "stage/ui/PlayerBattleUI.h"
#include "stage/ui/PlayerDieUI.h"
#include "world/BossMoments.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/WorldObjectSearch.h"
#include "world/map/MapManager.h"
#include "world/map/StageMapEntity.h"
#include "world/partner/PartnerEntity.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSpawn.h"
#include "world/ui/WorldEffectUI.h"

namespace Tovalen {

namespace {

void Return(const BattleSteps::Ending& ending) {
  ending.BeforeReturn();
  StageManager::GetInstance().StageStartSys->OnStart(ending.Next, ending.NextKey);
  ending.AfterReturn();
}

Routine Victory(BattleSteps::Ending ending) {
  BattleSteps::StopBattle();
  if (ending.SecondsBefore > 0) co_await Seconds(ending.SecondsBefore);
  PlayerDieUIMgr->OnCloseUI();
  // One fight after the other, and what the player looks after meanwhile, stay in sight.
  if (WhenFree::IsLooking()) {
    if (!StageCheckSystem::IsCurrentStageTypeTrue(ending.Next)) {
      BlackWallUIMgr->OnOpenFadeInOutBlackWallTween(2, 0.5, 0.5);
    }
    WorldEffectUIMgr->OnOpenVictoryWindowUI(ending.Title, ending.Won);
  }
  co_await Seconds(1 + ending.SecondsAfter);
  WorldEffectUIMgr->OnCloseVictoryWindowUI();
  Return(ending);
}

Routine Defeat(BattleSteps::Ending ending) {
  BattleSteps::StopBattle();
  if (ending.SecondsBefore > 0) co_await Seconds(ending.SecondsBefore);
  PlayerBehaviorAnimationSystem::OnAllPlayerTired();
  PlayerDieUIMgr->OnDefeat();
  co_await Seconds(ending.SecondsAfter);
  Return(ending);
}

void GoOnWith(const std::function<Routine()>& play) {
  StageManager::GetInstance().StageStartSys->OnStartStageSceneChange(play, false);
}

}  // namespace

void BattleSteps::PlaceFighters(Vec2 place) {
  PlayerSpawnSystem::OnSpawn();
  PlayerPositionSystem::OnSetPosition(*WorldManager::GetInstance().PlayerEnt, place);
  EffectPlayerSpawnEffectPlaySystem::OnStartSpawnAndEffect(*WorldManager::GetInstance().PlayerEnt);
  PartnerSpawnSystem::OnAllPartnerSpawnAndStart();
  if (GetDataRealTime.MainCamera) StageMapEntity::SetCamera(*GetDataRealTime.MainCamera);
}

void BattleSteps::PlaceFightersBeforeBoss() {
  constexpr Vec2 heroBeforeBoss{-2.7f, -2.2f};
  constexpr float wholeView = 2.65f;  // the boss and those before it
  const float higher = PlayedMode().IsStageLadder ? 0 : 0.45f;  // its crown, where nothing is written below the hero
  PlaceFighters(StageMapEntity::BossPlace + heroBeforeBoss);
  MapSettingSystem::OnSetBossLight(true);
  PlayerAvatarDirectionSystem::OnSetDirection(*WorldManager::GetInstance().PlayerEnt, heroBeforeBoss * -1);
  if (!GetDataRealTime.MainCamera) return;
  StageMapEntity::SetCamera(*GetDataRealTime.MainCamera, higher);
  GetDataRealTime.MainCamera->MoveInstantly({0, wholeView + higher});
}

MonsterEntity* BattleSteps::SpawnBoss(const MonsterSpawnPackData& row, int stageLevel, Vec2 fromItsPlace,
                                      bool isInHaste) {
  MonsterEntity* boss = MonsterSpawnSystem::OnSpawn({.Row = row,
                                                     .StageLevel = stageLevel,
                                                     .Place = {StageMapEntity::BossPlace + fromItsPlace},
                                                     .IsBoss = true,
                                                     .Target = MonsterTargetKindEnum::ToPlayer,
                                                     .IsWeakened = true,
                                                     .Effect = ""});
  if (!boss) return nullptr;
  BossMomentSystem::OnEnter(*boss, isInHaste);
  if (GetDataRealTime.MainCamera) GetDataRealTime.MainCamera->AddTarget(boss->GetObject());
  return boss;
}

void BattleSteps::OpenBattleBar() {
  Event& atStop = UpdateManager::GetInstance().StageStopAndClearEvent;
  PlayerBattleUIMgr->OnOpenUI();
  atStop.Add({&*PlayerBattleUIMgr, &PlayerBattleUIManager::OnCloseUI});
  if (PlayedMode().IsBossEndless) {
    GiantBossBattleBarUIMgr->OnOpenUI();
    return atStop.Add({&*GiantBossBattleBarUIMgr, &GiantBossBattleBarUIManager::OnCloseUI});
  }
  BattleBarUIMgr->OnOpenUI();
  BattleBarUIMgr->OnStartExit();
  atStop.Add({&*BattleBarUIMgr, &BattleBarUIManager::OnCloseUI});
}

void BattleSteps::EndAtOwnerDeath(const Action& end) {
  UpdateManager::GetInstance().OwnerPlayerDieEvent.Replace(end);
}

void BattleSteps::EndAtExit(const Action& end) {
  StageSettingSystem::OnSetExitAction(end);
}

void BattleSteps::SetTime(float seconds, const Action& end) {
  StageNewBattleTimerSystem& timer = *StageManager::GetInstance().NewBattleTimerSys;
  timer.OnSTopTimerCountDown();
  timer.OnSetTimerAndOverAction(seconds, end);
  const bool isForDamage = PlayedMode().IsBossEndless;
  (isForDamage ? GiantBossBattleBarUIMgr->TimeMonitorUISys : BattleBarUIMgr->NewTimerMonitorUISys)->OnStartAndShowUI();
}

void BattleSteps::StartTime() {
  StageManager::GetInstance().NewBattleTimerSys->OnStartTimerCountDown();
}

void BattleSteps::EndAtKills(int kills, const Action& end) {
  StageBattleKillCountSystem::OnStartKillCount(kills, end);
  UpdateManager::GetInstance().MonsterDieEvent.Add(&StageBattleKillCountSystem::OnUpdateKillCount);
  BattleBarUIMgr->OnStartKillCounterMonitor();
}

Routine BattleSteps::NobodyLeft(int killTargetNumber) {
  const auto isOver = [killTargetNumber] {
    return WorldObjectKillTargetNumberSystem::GetCurrentKillTargetObjectEntCount(killTargetNumber) == 0;
  };
  if (isOver()) throw std::logic_error("nobody of wave " + std::to_string(killTargetNumber) + " ever came");
  co_await Until(isOver);
}

void BattleSteps::StartBattle() {
  StageBattleStartSystem::OnBattleStart();
  PlayerBehaviorAnimationSystem::OnAllPlayerFindObjectStart();
  if (!PlayedMode().IsFarmed) PartnerCheerSystem::OnCheer();
}

void BattleSteps::StopBattle() {
  StageBattleStartSystem::OnBattleStop();
  StageSettingSystem::OnClearEvents();
  StageManager::GetInstance().NewBattleTimerSys->OnSTopTimerCountDown();
  BattleBarUIMgr->OnFightOver();
  GiantBossBattleBarUIMgr->OnFightOver();
  UIManager::GetInstance().JoystickSys->OnJoystickClose();
  PlayerBehaviorAnimationSystem::OnAllPlayerEntityToIdleOrDie();
}

void BattleSteps::Win(const Ending& ending) {
  GoOnWith([ending] { return Victory(ending); });
}

void BattleSteps::Lose(const Ending& ending) {
  GoOnWith([ending] { return Defeat(ending); });
}

void BattleSteps::Lose() {
  Lose({});
}

}  // namespace Tovalen
