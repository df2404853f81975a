// Boards on which players are compared by one whole number each. Each game server has its own: "Stage@1".
#pragma once

#include "services/Call.h"

namespace Tovalen {

struct BoardEntry {
  std::string PlayFabId;
  std::string DisplayName;
  std::string AvatarUrl;
  int Position = 0;  // 0 is the first
  int StatValue = 0;
};

struct BoardPage {
  std::vector<BoardEntry> Entries;
  int Version = -1;  // rises whenever the board begins anew
};

struct BoardValue {
  std::string Board;
  int Value = 0;
};

class BoardService {
 public:
  static constexpr int CurrentVersion = -1;

  virtual ~BoardService() = default;

  // Takes the place of the player's value, also of a higher one. Of equals the earlier stands first.
  virtual Call<Done> UpdatePlayerStatistic(std::string_view board, int value) = 0;

  virtual Call<BoardPage> GetLeaderboard(std::string_view board, int count, int version = CurrentVersion) = 0;
  // The player in the middle; from the first on when the player isn't on it.
  virtual Call<BoardPage> GetLeaderboardAroundPlayer(std::string_view board, int count,
                                                     int version = CurrentVersion) = 0;

  // The player's own values, of those boards on which there is one.
  virtual Call<std::vector<BoardValue>> GetPlayerStatistics(const std::vector<std::string>& boards) = 0;
};

// Scores that are too great for a whole number of a board: how many digits follow the first six, then those six. The order
// stays: 999999, 1000000 as 1100000, 123456789 as 3123456.
struct RankingIntOrDoubleConvertSystem {
  static int GetDoubleToInt(double score);
  static double GetIntToDouble(int value);
};

}  // namespace Tovalen
