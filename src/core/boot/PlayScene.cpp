#include "core/boot/PlayScene.h"

#include "core/GetDataRealTime.h"
#include "core/SoundManager.h"
#include "core/SystemManager.h"
#include "core/TimerManager.h"
#include "core/system/AccountSystems.h"
#include "core/system/TimerSystems.h"
#include "data/saveload/ClientLoad.h"
#include "data/saveload/SaveLoadManager.h"
#include "server/ServerManager.h"
#include "server/ServerTime.h"
#include "ui/framework/UIManager.h"
#include "ui/shell/BlackWallUI.h"
#include "ui/shell/GoodsUI.h"
#include "ui/shell/TopInfoUI.h"

namespace Tovalen {

Routine PlayScene::Run() {
  co_await NextFrame();
  UIManager& ui = UIManager::GetInstance();
  ui.BlackWallUIMgr->OnOpenFadeInOutBlackWallTween(0, 2, 0);
  co_await ServerManager::GetInstance().ServerTimeSys->OnSetServerTimeAndWait();

  SystemManager& system = SystemManager::GetInstance();
  if (system.FirstUserSys->IsFirstUser()) {
    system.FirstUserSys->OnSetFirstUserData();
  } else {
    system.LogOnUserSys->OnSetLogOnUserData();
  }
  TimerManager::GetInstance().RealtimeSys->OnStartTimeSet();
  SoundManager::GetInstance().VolumeSys->OnFirstStartSoundVolumeSet();
  GetDataRealTime.IsPlaySceneLoadDone = true;
  SaveLoadManager::GetInstance().ClientPlayerDataLoadSys->OnFlushPendingSaveFileSizeOverLog();
  co_await NextFrame();

  SetUIOpen();
}

void PlayScene::SetUIOpen() {
  UIManager& ui = UIManager::GetInstance();
  ui.TopInfoUIMgr->OnOpenUI();
  ui.GoodsUIMgr->OnOpenUI();
}

}  // namespace Tovalen
