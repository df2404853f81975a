// The two seasons that players compete in: the world boss and the arena. When a new season begins, its records start
// anew.
#pragma once

#include "engine/data/Record.h"

namespace Tovalen {

struct EventWorldBossRecordData {
  ObscuredDouble SeasonAccumulatedDamage;
  ObscuredDouble BestSingleRunDamage;
  ObscuredInt TotalPlayCount;
  ObscuredInt DailyPlayCount;  // free battles on the day of LastPlayDateInt
  ObscuredInt LastPlayDateInt;
  FIELDS(EventWorldBossRecordData, SeasonAccumulatedDamage, BestSingleRunDamage, TotalPlayCount, DailyPlayCount,
         LastPlayDateInt)
};

struct EventWorldBossPassData {
  std::vector<std::string> ClaimedFreePassStepKeyList;
  std::vector<std::string> ClaimedPaidPassStepKeyList;
  FIELDS(EventWorldBossPassData, ClaimedFreePassStepKeyList, ClaimedPaidPassStepKeyList)
};

// What was paid in a season. The last two hold the season whose mail was sent.
struct EventWorldBossRewardHistoryData {
  ObscuredInt ParticipationRewardCount;
  ObscuredInt LastRewardClaimDateInt;
  std::string RankingRewardMailSentForBoundEventKey;
  std::string PaidPassBulkMailSentForBoundEventKey;
  FIELDS(EventWorldBossRewardHistoryData, ParticipationRewardCount, LastRewardClaimDateInt,
         RankingRewardMailSentForBoundEventKey, PaidPassBulkMailSentForBoundEventKey)
};

struct EventArenaBattleLogEntry {
  std::string OpponentPlayfabId;
  bool IsWin = false;
  ObscuredInt ScoreDelta;
  ObscuredInt DateInt;
  FIELDS(EventArenaBattleLogEntry, OpponentPlayfabId, IsWin, ScoreDelta, DateInt)
};

struct EventArenaRecordData {
  ObscuredInt SeasonScore;
  ObscuredInt TotalPlayCount;
  ObscuredInt DailyPlayCount;  // free duels on the day of LastPlayDateInt
  ObscuredInt LastPlayDateInt;
  ObscuredInt RefreshConsecutiveCount;  // new opponents asked for since the last duel
  ObscuredLong LastRefreshUtcTicks;
  std::vector<EventArenaBattleLogEntry> LocalBattleLogList;  // the oldest first
  FIELDS(EventArenaRecordData, SeasonScore, TotalPlayCount, DailyPlayCount, LastPlayDateInt, RefreshConsecutiveCount,
         LastRefreshUtcTicks, LocalBattleLogList)
};

struct EventArenaPassData {
  std::vector<std::string> ClaimedFreePassStepKeyList;
  std::vector<std::string> ClaimedPaidPassStepKeyList;
  FIELDS(EventArenaPassData, ClaimedFreePassStepKeyList, ClaimedPaidPassStepKeyList)
};

struct EventArenaRewardHistoryData {
  ObscuredInt ParticipationRewardCount;
  ObscuredInt LastRewardClaimDateInt;
  std::string RankingRewardMailSentForBoundEventKey;
  std::string PaidPassBulkMailSentForBoundEventKey;
  FIELDS(EventArenaRewardHistoryData, ParticipationRewardCount, LastRewardClaimDateInt,
         RankingRewardMailSentForBoundEventKey, PaidPassBulkMailSentForBoundEventKey)
};

}  // namespace Tovalen
