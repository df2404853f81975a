// Rankings and chat. Not saved.
#pragma once

#include "data/enums/ServerEnums.h"
#include "engine/DateTime.h"
#include "engine/data/Record.h"

namespace Tovalen {

struct PlayerLeaderboardEntryStruct {
  int Rank = 0;  // from 1
  std::string AvatarUrl;
  std::string DisplayName;
  std::string PlayFabId;
  int Point = 0;
};

// The player's own place on one leaderboard.
struct MyRankingRowData {
  DateTime LastLoadDateTime;
  LeaderboardEnum LeaderboardType = LeaderboardEnum::None;
  int Point = 0;
  int Ranking = 0;  // from 1; 0 is no rank
  int Version = -1;
};

// The page of one leaderboard that was loaded last.
struct RankingServerRowData {
  DateTime LastLoadDateTime;
  LeaderboardEnum LeaderboardType = LeaderboardEnum::None;
  std::vector<PlayerLeaderboardEntryStruct> RankingList;
  int Version = -1;
};

struct LeaderboardContainer {
  std::vector<MyRankingRowData> MyRankingDataList;
  std::vector<RankingServerRowData> RankingServerDataList;
};

// How a player's skin and weapon stand in the public profile.
struct AvatarUrlContainer {
  std::vector<std::vector<int>> L;
  FIELDS(AvatarUrlContainer, L)
};

// A chat message as it is shown.
struct ChatRowData {
  uint64_t Index = 0;  // the service's; 0: the game itself speaks
  std::string ChatID;  // of who says it
  std::string Message;
  std::string Nickname;
  std::string SkinItemKey;
  int StageRanking = 0;  // 0: not known
};

}  // namespace Tovalen
