#include "event/DungeonMilestone.h"

#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"

namespace Tovalen {
namespace {

using Info = DungeonMilestoneInfoSystem;

DungeonMilestonePlayData& Record() {
  return GetData::PlayerEventData().DungeonMilestonePlayData;
}

}  // namespace

std::string DungeonMilestoneInfoSystem::GetCurrentWeekKeyOrNull() {
  if (!EventCheckSystem::IsPlayingEvent(EventEnum::Dungeon_Milestone)) return "";
  const DateTime now = GetDateTime::GetServerTime();
  for (const auto& [key, week] : EventSTO::GetInstance().DungeonMilestoneWeekInfoDic) {
    if (week.Start_Date_UTC_Time <= now && now <= week.End_Date_UTC_Time) return key;
  }
  return "";
}

int DungeonMilestoneInfoSystem::GetWeeklyPlayCount() {
  const ObscuredInt* count = Record().WeeklyPlayCountDic.Find(GetCurrentWeekKeyOrNull());
  return count ? count->Get() : 0;
}

const ClaimTrack DungeonMilestones{
    .GetSteps =
        [] {
          const auto* rows = EventSTO::GetInstance().DungeonMilestoneInfoDic.Find(Info::GetCurrentWeekKeyOrNull());
          if (!rows) return std::vector<ClaimStep>();
          return ClaimStepsOf(*rows, [count = Info::GetWeeklyPlayCount()](const DungeonMilestoneRowData& row) {
            return ClaimStep(std::to_string(row.Milestone_No), count, row.Required_Play_Count, {row.Pack_Key});
          });
        },
    .Columns = {
        {.Marks = ClaimMarks::In([]() -> auto& { return Record().ClaimDic[Info::GetCurrentWeekKeyOrNull()]; })}}};

void DungeonMilestoneRecordSystem::OnAddWeeklyPlayCount(int count) {
  const std::string week = Info::GetCurrentWeekKeyOrNull();
  if (!week.empty()) Record().WeeklyPlayCountDic[week] = Info::GetWeeklyPlayCount() + count;
}

}  // namespace Tovalen
