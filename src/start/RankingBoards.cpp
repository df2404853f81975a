#include "arena/Arena.h"
#include "common/GetDataRealTime.h"
#include "content/GeneralBoss.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/StageRecords.h"
#include "data/records/TitleRecords.h"
#include "event/WorldBoss.h"
#include "ranking/RankingManager.h"
#include "save/DeviceCache.h"
#include "stat/StatBattlePower.h"

namespace Tovalen {
namespace {

constexpr double GatherSeconds = 180;

using StageCache = SaveLoadCacheStageRankingSystem;
using PowerCache = SaveLoadCacheBattlePowerRankingSystem;

const RankingBoard Boards[] = {
    {.Type = LeaderboardEnum::Stage,
     .GetScore = [] { return double(GetData::PlayerMainStageData().StageLevel); },
     .PageSize = 100,  // known from the start of play on
     .WaitSeconds = GatherSeconds,
     .IsPauseOver = &StageCache::IsStageRankingCooldownPassed,
     .OnNote = &StageCache::SetPendingStageRanking,
     .OnSent =
         [](int value) {
           if (StageCache::GetPendingStageRankingLevel() <= value) StageCache::ClearPendingStageRanking();
           StageCache::UpdateStageRankingTime();
         }},
    {.Type = LeaderboardEnum::Tower,
     .GetScore = [] { return double(GetData::PlayerContentData().InfiniteTowerLastClearFloor); },
     .PageSize = 100,
     .WaitSeconds = GatherSeconds},
    {.Type = LeaderboardEnum::Class,
     .GetScore = [] { return double(GetData::PlayerContentData().ClassChallengeLevel); }},
    {.Type = LeaderboardEnum::Level,
     .GetScore = [] { return double(GetData::PlayerTitleData().Level); },
     .WaitSeconds = GatherSeconds},
    {.Type = LeaderboardEnum::Power,
     .GetScore = &StatBattlePowerSystem::GetNormalBattlePower,
     .IsLarge = true,
     .GetLastSent = &PowerCache::GetLastSavedPower,
     .IsPauseOver = &PowerCache::IsPowerRankingCooldownPassed,
     .OnSent = [](int value) { PowerCache::UpdateAfterSave(GetDataRealTime.ServerDateTime, value); }},
    {.Type = LeaderboardEnum::GeneralBoss,
     .GetScore = &GeneralBossRecordSystem::GetScore,
     .IsLarge = true,
     .BeginsAnew = true},
    {.Type = LeaderboardEnum::WorldBoss,
     .GetScore = &EventWorldBossRecordSystem::GetScore,
     .IsLarge = true,
     .HoldsZero = true,
     .BeginsAnew = true,
     .IsShown = [] { return WorldBossContest.IsOnBoard(); },
     .IsOn = [] { return WorldBossContest.IsOn(); }},
    {.Type = LeaderboardEnum::PvpDuel,
     .GetScore = &EventArenaRecordSystem::GetScore,
     .HoldsZero = true,
     .BeginsAnew = true,
     .IsShown = [] { return ArenaContest.IsOnBoard(); },
     .IsOn = [] { return ArenaContest.IsOn(); }},
};

}  // namespace

std::span<const RankingBoard> AllBoards() {
  return Boards;
}

const RankingBoard& BoardOf(LeaderboardEnum board) {
  const auto found = std::ranges::find(Boards, board, &RankingBoard::Type);
  if (found == std::end(Boards)) throw std::logic_error("no board " + std::string(NameOf(board)));
  return *found;
}

}  // namespace Tovalen
