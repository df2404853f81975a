#include "save/AppSystem.h"

#include "common/hub/UpdateEventSystems.h"
#include "common/hub/UpdateManager.h"
#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/FrameTime.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSync.h"
#include "server/ServerManager.h"
#include "server/ServerTime.h"

namespace Tovalen {

void AppSystem::OnGameQuit() {
  Time.Scale = 0;
  FrameLoop::Get().RequestQuit();
}

void AppSystem::OnGameSaveAndQuit() {
  if (!saveAndQuitHandle.IsRunning()) saveAndQuitHandle = SaveAndQuit();
}

Routine AppSystem::SaveAndQuit() {
  Time.Scale = 0;
  co_await SaveLoadManager::GetInstance().SaveEverywhere();
  OnGameQuit();
}

void AppSystem::OnAppStartCountPlus() {
  ++GetData::UserInfo().AppStartCount;
}

bool AppSystem::IsFirstInstall() const {
  return GetData::UserInfo().AppStartCount < 1;
}

void AppFocusSystem::OnFocus(bool isFocused) {
  UpdateManager& update = UpdateManager::GetInstance();
  if (isFocused && update.isDone) update.AppFocusOnEventSys->OnStartEventAndClear();
}

void AppPauseSystem::OnPause(bool isPaused) {
  if (!GetDataRealTime.IsPlaySceneLoadDone) return;
  if (isPaused) {
    OnAppLeaveSave();
    return;
  }
  ServerManager::GetInstance().ServerTimeSys->OnSetServerTimeAndWait();  // the game's clock stood still
  SaveLoadManager::GetInstance().PendingServerPlayerDataSyncSys->FlushPendingServerPlayerDataSyncIfNeeded(false);
}

void AppPauseSystem::OnQuit() {
  if (GetDataRealTime.IsPlaySceneLoadDone) OnAppLeaveSave();
}

void AppPauseSystem::OnAppLeaveSave() {
  if (GetDataRealTime.IsPauseSaveBlocked) return;
  SaveLoadManager& saves = SaveLoadManager::GetInstance();
  saves.ClientSaveSys->OnPlayerDataSave();
  saves.ClientSaveSys->OnUserInfoDataSave();
  saves.ClientSaveSys->OnFinishSaves();
  saves.PendingServerPlayerDataSyncSys->FlushPendingServerPlayerDataSyncIfNeeded(true);
}

}  // namespace Tovalen
