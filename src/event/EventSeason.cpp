#include "event/EventSeason.h"

#include "common/CustomLog.h"
#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"
#include "post/Postbox.h"
#include "progress/Claim.h"
#include "save/ClientSave.h"

namespace Tovalen {
namespace {

std::vector<const EventSeason*>& Seasons() {
  static std::vector<const EventSeason*> seasons;
  return seasons;
}

}  // namespace

EventSeason::EventSeason(Rules seasonRules) : rules(std::move(seasonRules)) {
  Seasons().push_back(this);
}

EventSeason::~EventSeason() {
  std::erase(Seasons(), this);
}

bool EventSeason::Bind() const {
  const std::string running = EventInfoSystem::GetPlayEventKeyOrNull(rules.Event);
  const std::string bound = rules.Key();
  if (running == bound) return !running.empty();
  if (!bound.empty() && rules.Settle) rules.Settle(bound);
  SendBonuses(bound);
  if (running.empty()) return false;
  if (!bound.empty()) Change(bound, running);
  rules.Key() = running;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  return true;
}

void EventSeason::SendBonuses(const std::string& endedKey) const {
  const EventInfo* ended = EventInfoSystem::GetEventInfoByKey(endedKey);
  if (!ended || GetDateTime::GetServerTime() <= ended->End_Date_UTC_Time) return;
  ItemAmounts left;
  for (const ClaimTrack* bonuses : rules.Bonuses) {
    for (const ItemInventoryStruct& item : Claim::TakeAll(*bonuses)) left.Add(item.ItemKey, item.Amount);
  }
  PostSendSystem::OnSendLeftBehind(ended->Name_Language_Key, left);
}

void EventSeason::Change(const std::string& from, const std::string& to) const {
  if (!rules.Record.Write) return rules.Record.BeginAnew();
  Dic<std::string, std::string>& past = GetData::PlayerEventData().SeasonRecordDic;
  past[from] = rules.Record.Write();
  rules.Record.BeginAnew();
  if (const std::string* before = past.Find(to)) rules.Record.Read(*before);
}

void EventSeason::BindAll() {
  for (const EventSeason* season : Seasons()) {
    CustomLog::DoOrTell("EventSeason", NameOf(season->rules.Event), [season] { season->Bind(); });
  }
}

}  // namespace Tovalen
