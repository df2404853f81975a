// The arena: duels with other players, whose games aren't asked for it. Each one is judged at once (DuelJudge.h); whoever likes
// watches it afterwards. Wins raise the score of the season, by which the board goes. What it has in common with the world boss
// is in event/Contest.h.
#pragma once

#include "arena/DuelJudge.h"
#include "arena/Opponents.h"
#include "engine/scene/Singleton.h"
#include "event/Contest.h"

namespace Tovalen {

struct EventArenaBattleLogEntry;

extern const Contest ArenaContest;

struct ArenaDuel {
  EventArenaOpponentCandidateData Opponent;
  EventArenaDuelJudgeResult Result;
  int Score = 0;  // of the season, after it
  int ScoreDelta = 0;
  ItemAmounts Gift;
  std::string TownKey;  // where it was for fun; blank: it was for the score
};

struct EventArenaCheckSystem {
  static bool CanRefresh() { return Refreshes().IsReady(); }
  static Tries Refreshes();  // new opponents: so many between two duels, with a pause after each
};

struct EventArenaRecordSystem {
  static int GetSeasonScore();  // of the season that runs
  static std::span<const EventArenaBattleLogEntry> GetDuels();  // the last ones of that season, the oldest first
  static double GetScore() { return ArenaContest.HasFought() ? GetSeasonScore() : -1; }  // for the board

  // None: it can't be, and nothing has changed. Who doesn't watch it is told of the gift at once.
  static const ArenaDuel* OnResolveDuel(std::string_view opponentPlayfabId, bool isQuickBattle);
  static bool OnRefreshOpponentList();  // those who are there go, and others may be asked for
};

class EventArenaManager : public Singleton<EventArenaManager> {
 public:
  EventArenaOpponentSystem OpponentSys;
  EventArenaOpponentSystem Travellers;  // others, whom one meets in towns
  std::optional<ArenaDuel> LastDuel;
};

}  // namespace Tovalen
