// The two contests, the world boss and the arena. With each season all of it begins anew.
#pragma once

#include "engine/DateTime.h"
#include "engine/data/Record.h"

namespace Tovalen {

// What both note.
struct ContestPlayData {
  std::string BoundEventKey;  // the season that all of it belongs to
  ObscuredInt TotalPlayCount;  // by which the pass goes
  ObscuredInt DailyPlayCount;  // free fights on the day of LastPlayDateInt
  ObscuredInt LastPlayDateInt;
  std::vector<std::string> ClaimedFreePassStepKeyList;
  std::vector<std::string> ClaimedPaidPassStepKeyList;
  bool IsRankingRewardMailSent = false;
  FIELDS(ContestPlayData, BoundEventKey, TotalPlayCount, DailyPlayCount, LastPlayDateInt, ClaimedFreePassStepKeyList,
         ClaimedPaidPassStepKeyList, IsRankingRewardMailSent)
};

struct EventWorldBossRecordData {
  ContestPlayData Contest;
  ObscuredDouble SeasonAccumulatedDamage;
  ObscuredDouble BestSingleRunDamage;
  FIELDS(EventWorldBossRecordData, Contest, SeasonAccumulatedDamage, BestSingleRunDamage)
};

struct EventArenaBattleLogEntry {
  std::string OpponentPlayfabId, OpponentName;
  std::string OpponentSkinKey;  // what he wore
  bool IsWin = false;
  ObscuredInt ScoreDelta;
  ObscuredInt DateInt;
  FIELDS(EventArenaBattleLogEntry, OpponentPlayfabId, OpponentName, OpponentSkinKey, IsWin, ScoreDelta, DateInt)
};

struct EventArenaRecordData {
  ContestPlayData Contest;
  ObscuredInt SeasonScore;
  ObscuredInt RefreshConsecutiveCount;  // new opponents asked for since the last duel
  DateTime LastRefreshDateTime;
  std::vector<EventArenaBattleLogEntry> LocalBattleLogList;  // the oldest first
  FIELDS(EventArenaRecordData, Contest, SeasonScore, RefreshConsecutiveCount, LastRefreshDateTime, LocalBattleLogList)
};

}  // namespace Tovalen
