#include "event/HotTime.h"

#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

constexpr size_t MostKeysKept = 15;

const HotTimeInfo* Playing() {
  return EventSTO::GetInstance().HotTimeInfoDic.Find(GetData::PlayerEventData().HotTimePlayKey);
}

bool Holds(const std::vector<std::string>& keys, std::string_view key) {
  return std::ranges::find(keys, key) != keys.end();
}

void Keep(std::vector<std::string>& keys, const std::string& key) {
  keys.push_back(key);
  if (keys.size() > MostKeysKept) keys.erase(keys.begin());
}

void Leave(EventData& events) {
  events.HotTimePlayKey.clear();
  events.HotTimeEndUTCDateTime = {};
}

void End(EventData& events) {
  Keep(events.HotTimeClearList, events.HotTimePlayKey);
  Leave(events);
  ServerEventLogSystem::OnContentHotTimeEndLog();
}

void StartNext(EventData& events) {
  const DateTime now = GetDateTime::GetServerTime().ToLocal();
  for (const auto& [key, info] : EventSTO::GetInstance().HotTimeInfoDic) {
    if (now < info.Start_Date_Time || now >= info.End_Date_Time) continue;
    if (Holds(events.HotTimeClearList, key)) continue;
    events.HotTimePlayKey = key;
    events.HotTimeEndUTCDateTime = info.End_Date_Time.FromLocal();
    ServerEventLogSystem::OnContentHotTimeStartLog();
    Alert::FlowNotice::Key("Lang_Hot_Time_UI_Alert_Hot_Time_Start");
    return;
  }
}

}  // namespace

void StatHotTimeSystem::OnCheck() {
  EventData& events = GetData::PlayerEventData();
  const HotTimeInfo* info = Playing();
  const TimeSpan left = events.HotTimeEndUTCDateTime - GetDateTime::GetServerTime();
  const bool isOver = left.Ticks <= 0;
  // Not by local time: who travels west would have it again.
  const bool isStillToCome =
      info && left.Ticks > (info->End_Date_Time.FromLocal() - info->Start_Date_Time.FromLocal()).Ticks;
  if (isStillToCome || (!info && !isOver)) Leave(events);  // a wrong clock had begun it, or its row is gone for now
  if (!events.HotTimePlayKey.empty() && isOver) End(events);
  if (events.HotTimePlayKey.empty()) StartNext(events);

  info = Playing();
  GetDataRealTime.IsHotTime = info != nullptr;
  GetDataRealTime.HotTimeEndDateTime = events.HotTimeEndUTCDateTime;
  GetDataRealTime.HotTimeGetGoldSuperLastPer = info ? std::max<double>(info->Get_Gold_Per, 1) : 1;
  GetDataRealTime.HotTimeGetExpSuperLastPer = info ? std::max<double>(info->Get_Exp_Per, 1) : 1;
}

const HotTimeInfo* StatHotTimeSystem::GetNext() {
  const DateTime now = GetDateTime::GetServerTime().ToLocal();
  for (const auto& [key, info] : EventSTO::GetInstance().HotTimeInfoDic) {
    if (now < info.End_Date_Time && !Holds(GetData::PlayerEventData().HotTimeClearList, key)) return &info;
  }
  return nullptr;
}

bool StatHotTimeSystem::IsGiftWaiting() {
  const EventData& events = GetData::PlayerEventData();
  const HotTimeInfo* info = Playing();
  return info && !info->Reward_Pack_Key.empty() && GetDateTime::GetServerTime() < events.HotTimeEndUTCDateTime &&
         !Holds(events.HotTimeGiftClaimList, events.HotTimePlayKey);
}

bool StatHotTimeSystem::OnClaimGift() {
  if (!IsGiftWaiting()) return false;
  EventData& events = GetData::PlayerEventData();
  return ItemTransaction{.Gains = ItemPackSystem::GetItemPackList(Playing()->Reward_Pack_Key),
                         .Toast = GainToast::Popup,
                         .Change = [&events] { Keep(events.HotTimeGiftClaimList, events.HotTimePlayKey); },
                         .Log = [&events] { ServerEventLogSystem::OnHotTimeGiftClaim(events.HotTimePlayKey); }}
      .Run();
}

}  // namespace Tovalen
