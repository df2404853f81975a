#include "core/system/UpdateEventSystems.h"

#include "stat/StatBattleData.h"
#include "stat/StatBattlePower.h"
#include "ui/framework/UIManager.h"
#include "ui/shell/TopInfoUI.h"

namespace Tovalen {

void UpdateBattleDataUpdateSystem::OnCheckSetBattlePowerUiAndData() {
  if (!std::exchange(isRequested, false)) return;
  StatBattleDataSystem::OnSetRealTimeUseSumStatDataAndSetPlayerBattleData();
  UIManager::GetInstance().TopInfoUIMgr->BattlePowerUISys->OnPowerTextUpdate(
      StatBattlePowerSystem::GetNormalBattlePower());
}

}  // namespace Tovalen
