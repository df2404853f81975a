// Other players whom the hero meets in towns, about as strong as he is. They stroll and greet like those who live there; a tap
// shows who it is, and whoever likes has a duel with him, just for fun.
#pragma once

#include "arena/Opponents.h"
#include "campaign/TownPerson.h"

namespace Tovalen {

struct TravellerSystem {
  static void OnTown();  // the hero has come to one, or left it
  static LiveText GetGreeting();  // another one each time

  static bool IsGiftDue();  // for the first duel of the day

  // The duel is watched, then both are back in town. The score of the arena's season doesn't change.
  static bool OnDuel(const EventArenaOpponentCandidateData& with);
};

class TravellerEntity : public TownPerson {
 public:
  void OnInit(const EventArenaOpponentCandidateData& who, Vec2 spot);
  void OnGreet() override;
  void OnTap() override;
  std::string GetName() const override;
  std::string GetSign() const override { return TravellerSystem::IsGiftDue() ? "🎁" : ""; }

 private:
  std::optional<Stroll> GetNextStroll() override;

  EventArenaOpponentCandidateData player;
  Vec2 place;
};

}  // namespace Tovalen
