// Where the player stands among all others. Boards are rows of start/RankingBoards.cpp; whoever changes a score says so:
//
//   RankingManager::OnNewScore(LeaderboardEnum::Tower);
//
//   co_await RankingManager::GetInstance().LoadSys.OnLoadWait(LeaderboardEnum::GeneralBoss);
//   const int rank = RankingContainerRecordSystem::GetMyRanking(LeaderboardEnum::GeneralBoss);
#pragma once

#include "data/enums/ServerEnums.h"
#include "data/records/SocialRecords.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {

struct RankingBoard {
  LeaderboardEnum Type = LeaderboardEnum::None;
  double (*GetScore)() = nullptr;  // below 0: there is nothing to tell
  bool IsLarge = false;  // scores that don't fit a whole number are sent as RankingIntOrDoubleConvertSystem writes them
  int PageSize = 50;
  double WaitSeconds = 0;  // what changes within them is sent as one
  int (*GetLastSent)() = nullptr;  // of a board that only rises; also before a restart
  bool HoldsZero = false;  // who has taken part stands on it, however little he has; on others 0 is as good as nothing
  bool BeginsAnew = false;  // by month or season: who isn't found on it has lost his rank
  bool (*IsPauseOver)() = nullptr;  // since the last time it was sent, also before a restart
  void (*OnNote)(int value) = nullptr;  // a new value that isn't sent yet
  void (*OnSent)(int value) = nullptr;  // the service has confirmed it
  bool (*IsShown)() = nullptr;  // of a contest: it comes and goes with the season, and whoever competes sees it
  bool (*IsOn)() = nullptr;  // whether one may compete now

  int GetValue() const;  // as the service keeps it; below 0: nothing
  int GetNothing() const;  // what stands for somebody whom it hasn't heard of
};

std::span<const RankingBoard> AllBoards();
const RankingBoard& BoardOf(LeaderboardEnum board);

// What was loaded last, for as long as the game runs.
struct RankingContainerRecordSystem {
  static RankingServerRowData& GetRankingServerDataOrNew(LeaderboardEnum board);
  static MyRankingRowData& GetMyRankingDataOrNew(LeaderboardEnum board);
  static int GetMyRanking(LeaderboardEnum board);  // from 1; 0: none
  static int GetRankOf(LeaderboardEnum board, std::string_view playFabId);  // of anybody on the page; 0: not known
};

struct RankingCheckSystem {
  static bool IsNeedReload(LeaderboardEnum board);  // its page is older than ten minutes by the servers' clock
};

// Sends the player's own scores. What the service didn't take is tried again, and what differs is sent as play begins.
class RankingSaveSystem {
 public:
  void OnSave(LeaderboardEnum board, bool isAtOnce = false);
  Routine OnSendWhatDiffers();
  void OnBeginAnew(LeaderboardEnum board);  // the board has begun anew: what was sent stands on the old one

 private:
  struct State {
    Routine Sending;
    bool IsAsked = false, IsAtOnce = false;
    int Confirmed = -1;  // not known yet
  };
  Routine Send(const RankingBoard* board);

  std::map<LeaderboardEnum, State> states;
};

// Loads pages. A page that can't be loaded leaves the one before, which stays due.
class RankingLoadSystem {
 public:
  // Around the player. Those who ask at the same time wait for the same answer.
  Routine OnLoadWait(LeaderboardEnum board);
  Routine OnLoadTopWait(LeaderboardEnum board, int count);  // silent
  // Only the player's own place, if what is known is older than ten minutes or than that date; silent.
  Routine OnLoadMyRankingWait(LeaderboardEnum board, DateTime notBefore = {});

 private:
  Routine Load(LeaderboardEnum board);

  std::map<LeaderboardEnum, Routine> loading;
};

// A gift a day for whoever may see the rankings.
struct RankingDailyRewardSystem {
  static bool IsCanClaim();
  static bool TryClaimDailyReward();
};

class RankingManager : public Singleton<RankingManager> {
 public:
  void OnInit();
  void OnPlayStart();  // nobody waits for it

  static void OnNewScore(LeaderboardEnum board);

  RankingSaveSystem SaveSys;
  RankingLoadSystem LoadSys;
};

}  // namespace Tovalen
