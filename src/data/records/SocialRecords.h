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

// The body of a chat message.
struct ChatMessagePayload {
  std::string Nickname;
  std::string Message;
  std::string ChatID;
  std::string SkinItemKey;
  std::string WeaponItemKey;
  int StageRanking = 0;
  FIELDS(ChatMessagePayload, Nickname, Message, ChatID, SkinItemKey, WeaponItemKey, StageRanking)
};

// A chat message as it is shown.
struct ChatRowData {
  std::string ChatID;
  std::string ChatTimeKey;
  int ClassLevel = 0;
  std::string Message;
  std::string Nickname;
  std::string SkinItemKey;
  std::string WeaponItemKey;
  int StageRanking = 0;
};

}  // namespace Tovalen
