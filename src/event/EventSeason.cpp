#include "event/EventSeason.h"

#include "common/CustomLog.h"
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
  if (!bound.empty()) rules.BeginAnew();
  rules.Key() = running;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  return true;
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
