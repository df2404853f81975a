#include "start/TimerSystems.h"

#include "buff/Blessing.h"
#include "common/GetDataRealTime.h"
#include "common/hub/TimerSchedule.h"
#include "common/hub/UpdateManager.h"
#include "common/ui/AlarmManager.h"
#include "data/enums/QuestEnums.h"
#include "engine/loop/FrameTime.h"
#include "event/HotTime.h"
#include "gacha/FreeDraws.h"
#include "idle/IdleReward.h"
#include "post/PostTable.h"
#include "progress/QuestTracker.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSave.h"
#include "save/ServerSync.h"
#include "server/ServerManager.h"
#include "server/ServerTime.h"
#include "server/user/UserLogin.h"
#include "shell/ToastBattlePowerUI.h"
#include "shell/TopInfoUI.h"
#include "snapshot/BattleSnapshot.h"
#include "start/NewDay.h"
#include "start/NotedDates.h"
#include "stat/StatBattleData.h"
#include "stat/StatBattlePower.h"
#include "treasure/TreasureBox.h"
#include "world/player/PlayerLife.h"

namespace Tovalen {

void TimerRealtimeSystem::OnFrame() {
  if (!isTimerStart) return;
  GetDataRealTime.ServerDateTime += TimeSpan::FromSeconds(Time.Delta);
  for (Period& period : periods) period.Passed += Time.Delta;
  for (Period& period : periods) {
    if (period.Passed < period.Seconds) continue;
    period.Passed = 0;  // a long frame calls each check once
    (this->*period.Check)();
  }
  SaveLoadClientSaveCheckSystem::OnCheckAtOnce();
}

void TimerRealtimeSystem::OnTimeTold() {
  NotedDates::OnTimeTold();
  if (!isTimerStart) return;
  IdleRewardSystem::OnCheckAndPay();
  TimerNewDayCheckSystem::OnCheckNewDay();
}

void TimerRealtimeSystem::OnCheck1Seconds() {
  TimerScheduleSystem::OnCheckAndPlaySchedule();
  BuffBlessingStartSystem::OnCheckTime();
  if (UpdateManager::GetInstance().BattleDataUpdateSys.TakeRequest()) {
    StatBattleDataSystem::OnSetRealTimeUseSumStatDataAndSetPlayerBattleData();
    TopInfoUIMgr->BattlePowerUISys->OnPowerTextUpdate(StatBattlePowerSystem::GetNormalBattlePower());
    ToastBattlePowerUIMgr->OnOpenUI();
    PlayerBattleSnapshotManager::OnChange();
  }
  SaveLoadClientSaveCheckSystem::OnCheckAndSave();
  SaveLoadClientSaveSystem& device = *SaveLoadManager::GetInstance().ClientSaveSys;
  if (device.IsOld()) device.OnPlayerDataSave();  // fights alone ask for no save
}

void TimerRealtimeSystem::OnCheck60Seconds() {
  if (GetDataRealTime.ServerDateTime.IsSet()) {
    PlayerDataRecordSystem::OnSetLastPlayDateTime(GetDataRealTime.ServerDateTime);
  }
  QuestTracker::Set(QuestConditionTargetEnum::Play_Time_Count, 1, QeustAddType::Add);
  TreasureBoxDropSystem::OnCheckOnlineDrop();
  ServerManager::GetInstance().ServerTimeSys->OnSetServerTimeAndWait();
  StatHotTimeSystem::OnCheck();
  PostPushSystem::OnLoadPushToLocalPostbox();
  UpdateManager::GetInstance().MinutesTimerChangeEvent.Run();
  AlarmManager::OnMinute();
}

void TimerRealtimeSystem::OnCheck180Seconds() {
  ItemGachaSlotMachineSystem::OnCheckSlotMachineCharge();
  ItemGachaEquipmentFreeSystem::OnCheckEquipmentFreeGachaCharge();
}

void TimerRealtimeSystem::OnCheck600Seconds() {
  SaveLoadManager::GetInstance().ServerPlayerDataSaveSys->Save(ServerSaveType::Auto10MSave);
}

void TimerRealtimeSystem::OnCheck3600Seconds() {
  UserPlayfabLoginAnonymousSystem::OnRetryPlayfabAnonymousLogin();
  ServerPlayerDataFirebaseBackupSystem::OnSaveRunTask();
  PlayerBattleSnapshotManager::GetInstance().SaveSys.OnTryFallbackUpload();
}

}  // namespace Tovalen
