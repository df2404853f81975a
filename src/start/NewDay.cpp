#include "start/NewDay.h"

#include "common/CustomLog.h"
#include "common/GetDateTime.h"
#include "common/ui/AlarmManager.h"
#include "content/GeneralBoss.h"
#include "content/MonthlyDungeon.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "data/tables/DungeonSTO.h"
#include "event/ui/RotationAttendanceUI.h"
#include "post/PostTable.h"
#include "quest/Quests.h"
#include "quest/SevenDayQuest.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"
#include "server/ServerManager.h"
#include "server/ServerTime.h"
#include "shop/GamePass.h"
#include "shop/MonthlyCards.h"
#include "start/EventStart.h"
#include "start/NotedDates.h"
#include "world/player/PlayerLife.h"

namespace Tovalen {

namespace {

constexpr size_t MostDays = 30;
constexpr size_t DaysKept = 20;

void OpenAttendance() {
  if (RotationAttendanceUIMgr) RotationAttendanceUIMgr->OnAutoOpenUI();
}

// The records of the next counts don't say for which day they are. All others begin anew by themselves, see
// progress/Tries.h.

void SetDungeonDailyPointCharge() {
  for (const auto& [key, info] : DungeonSTO::GetInstance().DungeonInfoDic) {
    DungeonPlayData* dungeon = GetData::PlayerContentData().DungeonRecordDic.Find(key);
    if (dungeon && info.Daily_Charge_Max_Point > 0) dungeon->DailyChargePoint = info.Daily_Charge_Max_Point;
  }
}

void SetPartnerGachaDailyCountReset() {
  GetData::PlayerContentData().PartnerGachaDailyPlayCountList.clear();
}

void SetShopAdDailyCountReset() {
  GetData::PlayerPurchaseData().DailyShopAdPlayList.clear();
}

void SetPartnerMissionQuestDailyResetCountReset() {
  GetData::PlayerContentData().MissionQuestDailyResetCount = 0;
}

struct Step {
  std::string_view Name;
  void (*Do)();
};

// In this order. Each one runs, whatever becomes of the others.
constexpr Step Steps[] = {
    {"NotedDates", &NotedDates::OnNewDay},
    {"SetDungeonDailyPointCharge", &SetDungeonDailyPointCharge},
    {"SetPartnerGachaDailyCountReset", &SetPartnerGachaDailyCountReset},
    {"SetShopAdDailyCountReset", &SetShopAdDailyCountReset},
    {"SetPartnerMissionQuestDailyResetCountReset", &SetPartnerMissionQuestDailyResetCountReset},
    {"OnMonthlyReset", &GeneralBossRecordSystem::OnMonthlyReset},
    {"OnSendLeftBehind", &MonthlyDungeonRecordSystem::OnSendLeftBehind},
    {"OnSetDailyQuestDataClear", &QuestSystem::OnNewDay},
    {"SetDailyGiftItemList", &PostPushSystem::OnGiftDailyToPost},
    {"OnSendAdRemoveDailyPost", &PostAdRemoveDailySendSystem::OnSendAdRemoveDailyPost},
    {"OnSendMonthlyDailyPost", &PurchaseMonthlyNotClaimProcessSystem::OnSendMonthlyDailyPost},
    {"OnSetWeeklyQuestReset", &QuestSystem::OnCheckNewWeek},
    {"OnEnsureWeeklyGamePassResetDate", &GamePassRecordSystem::OnEnsureWeeklyGamePassResetDate},
    {"OnCheckSetDay", &QuestSevenDayStartSystem::OnCheckSetDay},
    {"OnNewDayEvent", &EventStartSystem::OnNewDayEvent},
    {"OnTellAgain", &AlarmManager::OnTellAgain},
    {"OnAutoOpenUI", &OpenAttendance},
};

}  // namespace

void TimerNewDayCheckSystem::OnCheckNewDay() {
  if (GetDateTime::GetServerTodayInt() <= GetData::Player().TodayDateInt) return;
  if (!serverTimeCheckHandle.IsRunning()) serverTimeCheckHandle = StartNewDay();
}

// By the days that were begun, so that none begins twice.
bool TimerNewDayCheckSystem::IsNewDay() {
  const std::vector<std::string>& days = GetData::PlayerTitleData().NewDayList;
  const std::string today = GetDateTime::GetServerCaptureToday();
  return std::ranges::find(days, today) == days.end();
}

Routine TimerNewDayCheckSystem::StartNewDay() {
  co_await ServerManager::GetInstance().ServerTimeSys->OnSetServerTimeAndWait();  // ours may run ahead
  if (!IsNewDay()) {
    GetData::Player().TodayDateInt = GetDateTime::GetServerTodayInt();
    co_return;
  }
  TimerNewDayStartSystem::OnReSet();
  PlayerDataRecordSystem::OnSetPlayDaysPlus();
  TimerNewDayRecordSystem::OnAddNewDay(GetDateTime::GetServerToday());
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

void TimerNewDayStartSystem::OnReSet() {
  PlayerData& player = GetData::Player();
  const int lastDay = player.TodayDateInt;
  player.TodayDateInt = GetDateTime::GetServerTodayInt();
  player.PlayerTitleUseData.TodayStartDateTime = GetDateTime::GetServerTime();
  for (const Step& step : Steps) CustomLog::DoOrTell("TimerNewDayStart", step.Name, step.Do);
  ServerEventLogSystem::OnNewDayLog(lastDay, player.TodayDateInt);
}

void TimerNewDayRecordSystem::OnAddNewDay(const std::string& day) {
  std::vector<std::string>& days = GetData::PlayerTitleData().NewDayList;
  if (days.size() > MostDays) days.erase(days.begin(), days.end() - DaysKept);
  days.push_back(day);
}

}  // namespace Tovalen
