#include "stage/BattleSteps.h"

#include "common/hub/UpdateEventSystems.h"
#include "common/hub/UpdateManager.h"
#include "common/ui/TouchSystems.h"
#include "common/ui/UIManager.h"
#include "stage/StageBattle.h"
#include "stage/StageManager.h"
#include "stage/StageStart.h"
#include "stage/StageTimers.h"
#include "stage/ui/BattleBarUI.h"
#include "stage/ui/PlayerDieUI.h"
#include "world/EffectPlay.h"
#include "world/WorldManager.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerSpawn.h"

namespace Tovalen {

void BattleSteps::PlaceFighters(const Action& onOwnerDeath) {
  PlayerSpawnSystem::OnSpawn();
  EffectPlayerSpawnEffectPlaySystem::OnStartSpawnAndEffect(*WorldManager::GetInstance().PlayerEnt);
  if (onOwnerDeath) UpdateManager::GetInstance().OwnerPlayerDieEventSys->OnReplaceEvent(onOwnerDeath);
}

void BattleSteps::OpenBattleBar(const Action& onExit) {
  StageSettingSystem::OnSetExitAction(onExit);
  BattleBarUIManager& bar = *BattleBarUIMgr;
  bar.OnOpenUI();
  bar.OnStartExit();
}

void BattleSteps::SetTime(float seconds, const Action& onTimeOut) {
  StageNewBattleTimerSystem& timer = *StageManager::GetInstance().NewBattleTimerSys;
  timer.OnSTopTimerCountDown();
  timer.OnSetTimerAndOverAction(seconds, onTimeOut);
  BattleBarUIMgr->NewTimerMonitorUISys->OnStartAndShowUI();
}

void BattleSteps::StartTime() {
  StageManager::GetInstance().NewBattleTimerSys->OnStartTimerCountDown();
}

void BattleSteps::StartBattle() {
  StageBattleStartSystem::OnBattleStart();
  PlayerBehaviorAnimationSystem::OnAllPlayerFindObjectStart();
}

void BattleSteps::StopBattle() {
  StageBattleStartSystem::OnBattleStop();
  StageSettingSystem::OnClearEvents();
  UpdateManager::GetInstance().OwnerPlayerDieEventSys->OnClear();
  StageManager::GetInstance().NewBattleTimerSys->OnSTopTimerCountDown();
  UIManager& ui = UIManager::GetInstance();
  BattleBarUIMgr->ButtonSys->OnDisableExitButton();
  BattleBarUIMgr->NewTimerMonitorUISys->OnStopAndHideUI();
  ui.JoystickSys->OnJoystickClose();
  PlayerBehaviorAnimationSystem::OnAllPlayerEntityToIdleOrDie();
}

void BattleSteps::ReturnToMainWorld() {
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainWorld);
}

Routine BattleSteps::Defeat(double secondsBefore, double secondsAfter) {
  StopBattle();
  co_await Seconds(secondsBefore);
  PlayerDieUIMgr->OnFadeInOutUITween(1, 2, 1);
  co_await Seconds(secondsAfter);
  ReturnToMainWorld();
}

}  // namespace Tovalen
