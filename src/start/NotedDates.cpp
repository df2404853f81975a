#include "start/NotedDates.h"

#include "common/GetDateTime.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "data/tables/BlessingBuffSTO.h"
#include "data/tables/WorldSTO.h"
#include "partner/PartnerForge.h"

namespace Tovalen {

namespace {

// What has happened lies no later than now. Days are noted as numbers, yyyyMMdd, or as texts, yyyy-MM-dd.
void IsPast(DateTime& time) {
  time = std::min(time, GetDateTime::GetServerTime());
}
void IsPast(ObscuredInt& day) {
  day = std::min<int>(day, GetDateTime::GetServerTodayInt());
}
void IsPast(int& day) {
  day = std::min(day, GetDateTime::GetServerTodayInt());
}
void IsPast(std::string& day) {
  day = std::min(day, GetDateTime::GetServerToday());
}

// What ends lies no further ahead than it lasts.
void Ends(DateTime& end, double seconds) {
  end = std::min(end, GetDateTime::GetServerTime().AddSeconds(seconds));
}

void CheckPlay(PlayerData& player) {
  IsPast(player.TodayDateInt);  // today counts as begun
  PlayerTitleData& title = player.PlayerTitleUseData;
  IsPast(title.LastPlayDateTime);
  IsPast(title.TodayStartDateTime);
  for (auto&& [key, card] : title.PurchaseMonthlyRecordDic) IsPast(card.LastClaimDateTime);
  for (PurchaseRecordRowData& purchase : player.PlayerPurchaseUseData.PurchaseRecordList) IsPast(purchase.PurchaseDate);
  IsPast(title.ItemGachaSlotMachineUseData.LastChargeDateTime);
  IsPast(title.ItemGachaEquipmentFreeUseData.LastChargeDateTime);
  IsPast(player.TreasureBoxPlayUseData.StageTreasureBoxLastClaimDateTime);
  IsPast(player.ContentPlayUseData.EventArenaRecordUseData.LastRefreshDateTime);
  for (MissionQuestPlayRowData& errand : player.ContentPlayUseData.MissionQuestPlayList) IsPast(errand.StartDateTime);
  for (AdventurePointPlayData& place : player.ContentPlayUseData.AdventureExpPlayUseData.PointPlayList) {
    IsPast(place.MakeStartDateTime);
  }
  CampaignPlayData& campaign = player.ContentPlayUseData.CampaignPlayUseData;
  IsPast(campaign.LastChargeDateTime);
  IsPast(campaign.CampaignHistoryDateTime);
  IsPast(player.MagicWorkshopPlayUseData.ForgeSlot.Forge_Start_DateTime);
  PartnerForgeTimerSystem::OnPlaySceneRestoreForgeSchedules();
  for (BuffExpRowData& blessing : player.BuffPlayUseData.BuffExpList) {
    const BlessingBuffInfo* info = BlessingBuffSTO::GetInstance().BlessingBuffInfoDic.Find(blessing.BuffKey);
    if (info) Ends(blessing.BuffEndDateTime, info->Duration_Time);
  }
  for (WorldExplorationAreaInstancePlayData& area : player.WorldExplorationPlayUseData.Areas) {
    const WorldExplorationAreaInfo* info = WorldSTO::GetInstance().FindArea(area.CategoryKey, area.AreaRowKey);
    if (info) Ends(area.EndUtc, info->Delay_Seconds);
  }
}

void CheckEvents(PlayerData& player) {
  EventData& events = player.EventUseData;
  IsPast(events.RotationAttendanceLastClaimDate);
  IsPast(events.SpinRouletteLastPlayDateTime);
  IsPast(events.AttendanceLastCheckDate);
  for (auto&& [pass, day] : events.AttendancePassFreeCompleteDateDic) IsPast(day);
  for (auto&& [event, days] : events.SevenDayClaimDic) std::ranges::for_each(days, [](auto& day) { IsPast(day); });
  for (auto&& [event, plant] : events.MaturingPotProgressDic) {
    IsPast(plant.StartMatureUTCDateTime);
    IsPast(plant.DailyRewardStartUTCDateTime);
    IsPast(plant.DailyRewardLastClaimedDateInt);
  }
}

}  // namespace

void NotedDates::OnTimeTold() {
  if (!DataManager::GetInstance().IsDoneLoadPlayerData || GetDateTime::IsClockLost()) return;
  CheckPlay(GetData::Player());
  CheckEvents(GetData::Player());
}

void NotedDates::OnNewDay() {
  IsPast(GetData::PlayerQuestData().SevenDayStartDateTime);
  EventData& events = GetData::PlayerEventData();
  IsPast(events.AttendanceLoginDayPlayData.StartTodayInt);
  for (AttendanceHolidayProgressData& holiday : events.AttendanceHolidayProgressList) {
    const int first = holiday.FirstLoginDateInt;
    IsPast(holiday.FirstLoginDateInt);
    if (holiday.FirstLoginDateInt == first) continue;  // what was fetched too early isn't paid once more
    for (int& day : holiday.ClaimedDateIntList) IsPast(day);
  }
}

}  // namespace Tovalen
