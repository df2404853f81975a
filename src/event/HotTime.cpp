#include "event/HotTime.h"

#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

constexpr size_t MostKeysKept = 15;

void End(EventData& events) {
  events.HotTimeClearList.push_back(events.HotTimePlayKey);
  if (events.HotTimeClearList.size() > MostKeysKept) events.HotTimeClearList.erase(events.HotTimeClearList.begin());
  events.HotTimePlayKey.clear();
  events.HotTimeEndUTCDateTime = {};
  ServerEventLogSystem::OnContentHotTimeEndLog();
}

void StartNext(EventData& events) {
  const DateTime now = GetDateTime::GetServerTime().ToLocal();
  for (const auto& [key, info] : EventSTO::GetInstance().HotTimeInfoDic) {
    if (now < info.Start_Date_Time || now >= info.End_Date_Time) continue;
    if (std::ranges::find(events.HotTimeClearList, key) != events.HotTimeClearList.end()) continue;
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
  const HotTimeInfo* info = EventSTO::GetInstance().HotTimeInfoDic.Find(events.HotTimePlayKey);
  const bool isOver = !info || events.HotTimeEndUTCDateTime <= GetDateTime::GetServerTime();
  if (!events.HotTimePlayKey.empty() && isOver) End(events);
  if (events.HotTimePlayKey.empty()) StartNext(events);

  info = EventSTO::GetInstance().HotTimeInfoDic.Find(events.HotTimePlayKey);
  GetDataRealTime.IsHotTime = info != nullptr;
  GetDataRealTime.HotTimeEndDateTime = events.HotTimeEndUTCDateTime;
  GetDataRealTime.HotTimeGetGoldSuperLastPer = info ? info->Get_Gold_Per : 1;
  GetDataRealTime.HotTimeGetExpSuperLastPer = info ? info->Get_Exp_Per : 1;
}

}  // namespace Tovalen
