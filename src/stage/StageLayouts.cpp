#include "stage/StageLayouts.h"

#include "core/UpdateManager.h"
#include "core/system/UpdateEventSystems.h"
#include "stage/ui/StageInfoUI.h"
#include "ui/framework/TouchSystems.h"
#include "ui/framework/UIManager.h"

namespace Tovalen {

namespace {

void AtStop(const Action& action) {
  UpdateManager::GetInstance().StageStopAndClearEventSys->OnAddEvent(action);
}

void OpenJoystick() {
  JoystickSystem& joystick = *UIManager::GetInstance().JoystickSys;
  joystick.OnJoystickOpen();
  AtStop({&joystick, &JoystickSystem::OnJoystickClose});
}

}  // namespace

void StageUiOnOffSystem::OnMainStage() {
  OpenJoystick();
  StageInfoUIManager& stageInfo = *UIManager::GetInstance().StageInfoUIMgr;
  stageInfo.OnOpenUI();
  AtStop({&stageInfo, &StageInfoUIManager::OnCloseUI});
}

void StageUiOnOffSystem::OnMainStageBoss() {
  OpenJoystick();
}

}  // namespace Tovalen
