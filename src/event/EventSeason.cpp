#include "event/EventSeason.h"

#include "common/CustomLog.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "event/EventSchedule.h"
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
  if (running.empty()) return false;
  if (!bound.empty()) Change(bound, running);
  rules.Key() = running;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  return true;
}

void EventSeason::Change(const std::string& from, const std::string& to) const {
  if (!rules.Record.Write) return rules.Record.BeginAnew();
  PastSeasonData& past = GetData::PlayerEventData().PastSeasonDic[std::string(NameOf(rules.Event))];
  const PastSeasonData before = std::exchange(past, {from, rules.Record.Write()});
  rules.Record.BeginAnew();
  if (before.EventKey == to) rules.Record.Read(before.Record);
}

void EventSeason::BindAll() {
  for (const EventSeason* season : Seasons()) {
    try {
      season->Bind();
    } catch (const std::exception& error) {
      CustomLog::ErrorStop("[EventSeason] " + std::string(NameOf(season->rules.Event)) + " error: " + error.what());
    }
  }
}

}  // namespace Tovalen
