// Whom one can challenge: players who stand near the own place on the stage board, with what they have published of their
// strength. Somebody invented takes the place of who can't be found.
//
//   EventArenaOpponentSystem& opponents = EventArenaManager::GetInstance().OpponentSys;
//   co_await opponents.OnFillWait();
//   for (const auto& opponent : opponents.GetOpponentCandidateList()) Show(opponent);
#pragma once

#include "arena/DuelJudge.h"
#include "data/records/BattleSnapshotRecords.h"
#include "engine/loop/Routine.h"
#include "services/BoardService.h"
#include "snapshot/SkinAvatar.h"

namespace Tovalen {

// Holds all that a duel with somebody needs, so that nobody who is shown gets lost.
struct EventArenaOpponentCandidateData {
  std::string PlayfabId;  // blank: the place is free
  std::string DisplayName;
  int ClassLevel = 0;
  AvatarLook Look;
  PlayerBattleSnapshotCombatPayload Combat;
  std::vector<std::string> PartnerKeys;
  bool IsBot = false;  // fights like the player, somewhat better or worse

  EventArenaDuelJudgeResult Judge() const;  // the duel with the player as both are now; all day the same
};

class EventArenaOpponentSystem {
 public:
  // Each keeps its place; a free one waits for somebody new.
  const std::vector<EventArenaOpponentCandidateData>& GetOpponentCandidateList() const { return places; }
  const EventArenaOpponentCandidateData* Find(std::string_view playFabId) const;

  Routine OnFillWait();  // until nobody is missing; those who ask at the same time wait for the same answer
  bool IsFilling() const { return filling.IsRunning(); }
  void OnRelease(std::string_view playFabId);  // who was beaten, or has won, makes room for somebody else
  void OnClear();

 private:
  Routine Fill();
  Routine LoadNeighbours(int count);
  std::vector<BoardEntry> DrawStrangers(size_t count) const;
  bool IsAnyoneMissing() const;
  int GetMyRank() const;
  size_t CountStronger() const;  // never all of them: somebody can be beaten
  void Place(EventArenaOpponentCandidateData opponent);
  void PlaceBot(std::string playFabId, std::string name, AvatarLook look, int ranksApart);

  std::vector<EventArenaOpponentCandidateData> places;
  int day = 0;  // for which they came
  std::string lastId;  // who went last
  std::vector<BoardEntry> neighbours;
  int neighboursAsked = 0;
  double neighboursLoaded = 0;  // real time
  Routine filling;
};

// Invented strength: the player's own, the more above or below it the further the ranks on the stage board lie apart.
struct EventArenaOpponentBotFallbackSystem {
  static EventArenaOpponentCandidateData BuildSyntheticCandidate(std::string playFabId, std::string name,
                                                                 AvatarLook look, int stageRank, int myStageRank);
  static double GetSpecMultiplier(int stageRank, int myStageRank);
};

}  // namespace Tovalen
