#include "monster/MonsterMainStageKill.h"

#include "common/GetDataRealTime.h"
#include "data/GetData.h"
#include "data/records/StageRecords.h"
#include "data/tables/SettingSTO.h"
#include "engine/Number.h"
#include "server/EventLog.h"
#include "stage/StageMode.h"

namespace Tovalen {
namespace {

constexpr double WindowSeconds = 60;
constexpr size_t MostLevels = 50;
constexpr size_t KeptLevels = 30;

auto& BestCounts() {
  return GetData::PlayerMainStageData().StageAverageKillCountDic;
}

}  // namespace

void MonsterMainStageKillSystem::OnStartKillCount() {
  idleCheckHandle.Stop();
  idleCheckHandle = CountMinutes();
}

Routine MonsterMainStageKillSystem::CountMinutes() {
  while (true) {
    GetDataRealTime.AverageKillCountCalculateStartDateTime = GetDataRealTime.ServerDateTime;
    GetDataRealTime.AverageKillCountCurrentStageCount = 0;
    co_await Seconds(WindowSeconds);
    if (!PlayedMode().IsFarmed) co_return;  // a fight took its part of this minute
    OnSetAverageKillCountToStop();
  }
}

void MonsterMainStageKillSystem::OnPlusKillCount() {
  ++GetDataRealTime.AverageKillCountCurrentStageCount;
}

void MonsterMainStageKillSystem::OnSetAverageKillCountToStop() {
  const TimeSpan passed = GetDataRealTime.ServerDateTime - GetDataRealTime.AverageKillCountCalculateStartDateTime;
  const double seconds = std::max(passed.TotalSeconds(), WindowSeconds);  // the clock may have gone back meanwhile
  CheckBigAverageCount(ToInt32(GetDataRealTime.AverageKillCountCurrentStageCount / seconds * 60));
}

void MonsterMainStageKillSystem::CheckBigAverageCount(int killsAMinute) {
  const int stageLevel = GetData::PlayerMainStageData().PlayStageLevel;
  ObscuredInt& best = BestCounts()[stageLevel];
  if (killsAMinute <= best) return;
  best = killsAMinute;
  ServerEventLogSystem::OnStageKillCountAverageLog.Later(stageLevel, killsAMinute);
}

int MonsterMainStageKillSystem::GetBestMinute(int playStageLevel) {
  const ObscuredInt* best = BestCounts().Find(playStageLevel);
  return best ? best->Get() : 0;
}

int MonsterMainStageKillSystem::GetAverageKillCount(int playStageLevel) {
  const SettingSTO& setting = SettingSTO::GetInstance();
  return std::clamp(GetBestMinute(playStageLevel), setting.IdleRewardKillCountMin, setting.IdleRewardKillCountMax);
}

void MonsterMainStageKillSystem::OnCleanupStageAverageKillCountDic() {
  auto& counts = BestCounts();
  if (counts.size() <= MostLevels) return;
  std::vector<int> levels;
  for (const auto& [level, count] : counts) levels.push_back(level);
  std::ranges::sort(levels);
  levels.resize(levels.size() - KeptLevels);
  for (const int level : levels) counts.Remove(level);
}

}  // namespace Tovalen
