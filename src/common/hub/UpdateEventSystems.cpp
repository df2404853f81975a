#include "common/hub/UpdateEventSystems.h"

#include "common/ui/UIManager.h"
#include "server/EventLog.h"
#include "server/ServerManager.h"
#include "shell/TopInfoUI.h"
#include "stat/StatBattleData.h"
#include "stat/StatBattlePower.h"

namespace Tovalen {

void UpdateLevelUpEventSystem::OnStartEvent() {
  event.Run();
  ServerManager::GetInstance().EventLogSys->OnLevelUpLog();
}

void UpdateBattleDataUpdateSystem::OnCheckSetBattlePowerUiAndData() {
  if (!std::exchange(isRequested, false)) return;
  StatBattleDataSystem::OnSetRealTimeUseSumStatDataAndSetPlayerBattleData();
  UIManager::GetInstance().TopInfoUIMgr->BattlePowerUISys->OnPowerTextUpdate(
      StatBattlePowerSystem::GetNormalBattlePower());
}

}  // namespace Tovalen
