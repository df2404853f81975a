#include "stage/StageLayouts.h"

#include "common/hub/UpdateEventSystems.h"
#include "common/hub/UpdateManager.h"
#include "common/ui/TouchSystems.h"
#include "common/ui/UIManager.h"
#include "stage/ui/StageInfoUI.h"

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
  StageInfoUIManager& stageInfo = *StageInfoUIMgr;
  stageInfo.OnOpenUI();
  AtStop({&stageInfo, &StageInfoUIManager::OnCloseUI});
}

void StageUiOnOffSystem::OnMainStageBoss() {
  OpenJoystick();
}

}  // namespace Tovalen
