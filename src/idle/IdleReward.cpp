#include "idle/IdleReward.h"

#include "common/GetDataRealTime.h"
#include "common/ui/AlarmManager.h"
#include "content/MonsterHunt.h"
#include "data/GetData.h"
#include "data/records/StageRecords.h"
#include "data/records/TitleRecords.h"
#include "data/tables/SettingSTO.h"
#include "idle/ui/IdleRewardUI.h"
#include "item/ItemTransaction.h"
#include "monster/MonsterMainStageKill.h"
#include "server/Analytics.h"
#include "server/EventLog.h"
#include "stage/StageRewards.h"
#include "stat/StatBattleData.h"
#include "treasure/TreasureBox.h"
#include "world/player/PlayerLife.h"

namespace Tovalen {
namespace {

constexpr int MuchToSpendMinutes = 60;

// Whole minutes, as far as they are paid.
int MinutesAway() {
  const SettingSTO& setting = SettingSTO::GetInstance();
  const double minutes = (GetDataRealTime.ServerDateTime - GetData::PlayerTitleData().LastPlayDateTime).TotalMinutes();
  return minutes < setting.IdleRewardMinimumMinutes
             ? 0
             : static_cast<int>(std::min<double>(minutes, setting.IdleRewardMaxMinutes));
}

ItemAmounts RewardOf(int minutes) {
  const int stageLevel = GetData::PlayerMainStageData().StageLevel;
  std::vector<ItemInventoryData> items = CalculationIdleRewardSystem::GetIdleRewardPackageByTotalMinutes(
      minutes, stageLevel, MonsterMainStageKillSystem::GetAverageKillCount(stageLevel),
      StatBattleDataSystem::GetPlayerNormalBattleData());
  std::ranges::copy(TreasureBoxDropSystem::TakeOfflineBoxes(minutes), std::back_inserter(items));
  return items;
}

}  // namespace

void IdleRewardSystem::OnCheckAndPay() {
  if (!GetData::PlayerTitleData().LastPlayDateTime.IsSet()) {  // a first look of seconds is play, too
    return PlayerDataRecordSystem::OnSetLastPlayDateTime(GetDataRealTime.ServerDateTime);
  }
  const int minutes = MinutesAway();
  if (minutes < 1) return;
  const ItemAmounts reward = RewardOf(minutes);
  const int64_t kills =
      int64_t{minutes} * MonsterMainStageKillSystem::GetAverageKillCount(GetData::PlayerMainStageData().StageLevel);
  ItemTransaction{.Gains = reward,
                  .Toast = GainToast::None,
                  .Change =
                      [kills] {
                        PlayerDataRecordSystem::OnSetLastPlayDateTime(GetDataRealTime.ServerDateTime);
                        MonsterHuntKillRecordSystem::OnMonsterKilledBatch(kills);
                      },
                  .Show =
                      [&] {
                        IdleRewardUIMgr->OnPaid(reward, minutes);
                        if (minutes >= MuchToSpendMinutes) AlarmManager::OnTellAgain();
                      },
                  .Log =
                      [minutes] {
                        ServerEventLogSystem::OnIdleRewardGetLog(minutes);
                        AnalyticsLogSystem::LogIdleReward(minutes);
                      }}
      .Run();
}

}  // namespace Tovalen
