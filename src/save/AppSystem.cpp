#include "save/AppSystem.h"

#include "common/hub/UpdateManager.h"
#include "common/ui/Alert.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/ServerLoadingUI.h"
#include "common/ui/StartQuestions.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "engine/loop/FrameTime.h"
#include "engine/ui/ScreenInput.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSync.h"
#include "server/EventLog.h"
#include "server/ServerManager.h"
#include "server/ServerTime.h"
#include "server/user/UserDuplicate.h"
#include "server/user/UserManager.h"

namespace Tovalen {

namespace {

// The new time pays for the time away. Had the player gone on elsewhere meanwhile, that would look like play that the
// servers lack, and the next start would tell him that it's lost.
Routine SetTimeAfterReturn() {
  co_await UserManager::GetInstance().DuplicateSys->OnAskIfPlayedElsewhere();
  if (GetDataRealTime.IsPauseSaveBlocked) co_return;  // he is told so, and gets nothing here
  ServerManager::GetInstance().ServerTimeSys->OnSetServerTimeAndWait();
}

}  // namespace

void AppSystem::OnGameQuit() {
  Time.Scale = 0;
  QuitGame();
}

void AppSystem::OnGameSaveAndQuit() {
  if (!saveAndQuitHandle.IsRunning()) saveAndQuitHandle = SaveAndQuit();
}

Routine AppSystem::SaveAndQuit() {
  Time.Scale = 0;
  SaveLoadManager& saves = SaveLoadManager::GetInstance();
  while (true) {
    ServerLoadingUIMgr->OnOpenUI(GetWord::Key("Lang_Save_Leaving"));
    const double end = Time.Real + SaveLoadManager::LongestSaveSeconds;
    const Routine last = SendLast ? SendLast() : Routine();
    co_await saves.SaveEverywhere();
    co_await Until([&] { return !last.IsRunning() || Time.Real > end; });
    ServerLoadingUIMgr->OnCloseUI();
    if (GetDataRealTime.IsPauseSaveBlocked) co_return;  // he plays on elsewhere, and is told so
    if (!saves.ClientSaveSys->IsOnDevice()) {
      co_await AskToSaveAgain();
    } else if (!saves.IsEverythingOnServer()) {
      co_await AskToSendAgain();
    } else {
      break;
    }
  }
  OnGameQuit();
}

void AppSystem::OnAppStartCountPlus() {
  ++GetData::UserInfo().AppStartCount;
}

bool AppSystem::IsFirstInstall() {
  return GetData::UserInfo().AppStartCount < 1;
}

void UpdateAndroidBackKeyCheckSystem::OnFrame() {
  if (!ScreenInput::Get().TakeBackPress()) return;
  UIAndroidBackButtonCloseSystem& open = *UIManager::GetInstance().AndroidBackButtonCloseSys;
  if (open.IsHaveStack()) {
    open.OnUseStack();
  } else if (GetDataRealTime.IsPlaySceneLoadDone) {
    OnCheckExit();
  }
}

void UpdateAndroidBackKeyCheckSystem::OnCheckExit() {
  Alert::ChoicePopup::Open(GetWord::Key("Lang_Update_Manager_Exit_Title"),
                           GetWord::Key("Lang_Update_Manager_Exit_Desc"), &AppSystem::OnGameSaveAndQuit,
                           GetWord::Key("Lang_Update_Manager_Exit_Accept"), {},
                           GetWord::Key("Lang_Update_Manager_Exit_Stay"));
}

void AppPauseSystem::OnPause(bool isPaused) {
  if (!GetDataRealTime.IsPlaySceneLoadDone) return;
  if (isPaused) {
    OnAppLeaveSave();
    return;
  }
  SetTimeAfterReturn();  // the game's clock stood still
  SaveLoadManager::GetInstance().PendingServerPlayerDataSyncSys->FlushPendingServerPlayerDataSyncIfNeeded(false);
}

void AppPauseSystem::OnQuit() {
  if (GetDataRealTime.IsPlaySceneLoadDone) OnAppLeaveSave();
}

void AppPauseSystem::OnAppLeaveSave() {
  BatchEventLogger& records = *ServerManager::GetInstance().EventLogSys->Batches;
  if (GetDataRealTime.IsPauseSaveBlocked) return records.ForceSendAllPending();
  UpdateManager::GetInstance().PlayerLeaveEvent.Run();
  SaveLoadManager& saves = SaveLoadManager::GetInstance();
  saves.ClientSaveSys->OnPlayerDataSave();
  saves.ClientSaveSys->OnUserInfoDataSave();
  saves.ClientSaveSys->OnFinishSaves();
  saves.PendingServerPlayerDataSyncSys->FlushPendingServerPlayerDataSyncIfNeeded(true);
  records.ForceSendAllPending();
}

}  // namespace Tovalen
