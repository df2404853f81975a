#include "arena/Arena.h"

#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "data/tables/EventSTO.h"
#include "ranking/RankingManager.h"

namespace Tovalen {
namespace {

constexpr size_t DuelsKept = 50;

const EventArenaInfo& Info() {
  return EventSTO::GetInstance().EventArenaSetting;
}

EventArenaRecordData& Record() {
  return GetData::PlayerContentData().EventArenaRecordUseData;
}

ContestPlayData& Play() {
  return Record().Contest;
}

void Note(ArenaDuel& duel) {
  EventArenaRecordData& record = Record();
  const int before = record.SeasonScore;
  duel.Score = std::max(before + (duel.Result.IsWin ? Info().Win_Score : -Info().Lose_Score), 0);
  duel.ScoreDelta = duel.Score - before;
  record.SeasonScore = duel.Score;
  record.RefreshConsecutiveCount = 0;
  std::vector<EventArenaBattleLogEntry>& log = record.LocalBattleLogList;
  if (log.size() >= DuelsKept) log.erase(log.begin(), log.end() - (DuelsKept - 1));
  log.push_back({.OpponentPlayfabId = duel.Opponent.PlayfabId,
                 .OpponentName = duel.Opponent.DisplayName,
                 .OpponentSkinKey = duel.Opponent.Look.SkinItemKey,
                 .IsWin = duel.Result.IsWin,
                 .ScoreDelta = duel.ScoreDelta,
                 .DateInt = GetDateTime::GetServerTodayInt()});
}

// The list of its duels goes with a season: it is ten times as large as all else that is kept of one.
std::string WritePastSeason() {
  EventArenaRecordData past = Record();
  past.LocalBattleLogList.clear();
  return ToJson(past);
}

}  // namespace

const Contest ArenaContest({.Event = EventEnum::Arena,
                            .Board = LeaderboardEnum::PvpDuel,
                            .Play = &Play,
                            .Record = {.BeginAnew = [] { Record() = {}; },
                                       .Write = &WritePastSeason,
                                       .Read = [](std::string_view past) { FromJson(past, Record()); }},
                            .RankLetterKey = "Lang_Event_Arena_Post_Ranking_Reward_Title",
                            .PassLetterKey = "Lang_Event_Arena_Post_Paid_Pass_Title"});

Tries EventArenaCheckSystem::Refreshes() {
  return {.Free = Info().Refresh_Max_Consecutive,
          .PauseSeconds = Info().Refresh_Cooldown_Seconds,
          .Used = &Record().RefreshConsecutiveCount,
          .Last = &Record().LastRefreshDateTime};
}

int EventArenaRecordSystem::GetSeasonScore() {
  return ArenaContest.IsOn() ? Record().SeasonScore.Get() : 0;
}

std::span<const EventArenaBattleLogEntry> EventArenaRecordSystem::GetDuels() {
  if (!ArenaContest.IsOn()) return {};
  return Record().LocalBattleLogList;
}

const ArenaDuel* EventArenaRecordSystem::OnResolveDuel(std::string_view opponentPlayfabId, bool isQuickBattle) {
  EventArenaManager& arena = EventArenaManager::GetInstance();
  const EventArenaOpponentCandidateData* opponent = arena.OpponentSys.Find(opponentPlayfabId);
  if (!opponent || !ArenaContest.CanFight()) return nullptr;
  ArenaDuel duel{.Opponent = *opponent, .Result = opponent->Judge(), .Gift = ArenaContest.GetGift()};
  std::vector<ItemTransaction::QuestReport> quests;
  if (duel.Result.IsWin) quests.push_back({QuestConditionTargetEnum::Arena_Win_Count, 1});
  const bool isFought = ArenaContest.Fight({.Gains = duel.Gift,
                                            .Toast = isQuickBattle ? GainToast::Lines : GainToast::None,
                                            .IsDrawn = true,
                                            .Change = [&duel] { Note(duel); },
                                            .Quests = quests});
  if (!isFought) return nullptr;
  RankingManager::OnNewScore(LeaderboardEnum::PvpDuel);
  arena.OpponentSys.OnRelease(duel.Opponent.PlayfabId);
  return &arena.LastDuel.emplace(std::move(duel));
}

bool EventArenaRecordSystem::OnRefreshOpponentList() {
  if (!ArenaContest.Bind() || !EventArenaCheckSystem::Refreshes().Take({})) return false;
  EventArenaManager::GetInstance().OpponentSys.OnClear();
  return true;
}

}  // namespace Tovalen
