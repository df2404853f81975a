#include "engine/data/Record.h"
#include "services/BoardService.h"
#include "services/local/Inhabitants.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

namespace {

// Published as documents: {"Board": {"Stage": {"Most": 20000}, "GeneralBoss": {"Most": ..., "IsMonthly": true},
// "WorldBoss": {"Most": ..., "Beginnings": ["2027-02-01"]}}}
struct BoardInfo {
  int Most = 0;  // so much that nobody gets there honestly
  bool IsMonthly = false;  // begins anew with each month
  std::vector<DateTime> Beginnings;  // or on these dates
  FIELDS(BoardInfo, Most, IsMonthly, Beginnings)
};

class LocalBoards : public BoardService {
 public:
  explicit LocalBoards(LocalServer& server) : server(server), data(server.Data) {}

  Call<Done> UpdatePlayerStatistic(std::string_view board, int value) override {
    return server.Run<Done>("UpdatePlayerStatistic", board, [&] {
      const BoardInfo info = InfoOf(board);
      if (value < 0 || value > info.Most) throw ServiceError::Of(ServiceError::InvalidParams, "nobody scores that");
      data.Run(
          "INSERT INTO statistic(board, version, player, value, time) VALUES(?1, ?2, ?3, ?4, ?5)"
          " ON CONFLICT(board, version, player) DO UPDATE SET value = excluded.value, time = excluded.time"
          " WHERE value <> excluded.value",
          {board, VersionOf(info), server.LoggedInPlayer(), value, server.Now().Ticks});
    });
  }

  Call<BoardPage> GetLeaderboard(std::string_view board, int count, int version) override {
    return server.Run<BoardPage>("GetLeaderboard", board,
                                 [&] { return std::optional(PageFrom(board, count, version, false)); });
  }

  Call<BoardPage> GetLeaderboardAroundPlayer(std::string_view board, int count, int version) override {
    return server.Run<BoardPage>("GetLeaderboardAroundPlayer", board,
                                 [&] { return std::optional(PageFrom(board, count, version, true)); });
  }

  Call<std::vector<BoardValue>> GetPlayerStatistics(const std::vector<std::string>& boards) override {
    using Values = std::vector<BoardValue>;
    return server.Run<Values>("GetPlayerStatistics", "", [&] {
      std::optional<Values> values(std::in_place);
      for (const std::string& board : boards) {
        const std::optional<BoardInfo> info = FindInfo(board);
        if (!info) continue;
        Database::Rows rows =
            data.Query("SELECT value FROM statistic WHERE board = ?1 AND version = ?2 AND player = ?3",
                       {board, VersionOf(*info), server.LoggedInPlayer()});
        if (rows.Next()) values->push_back({board, static_cast<int>(rows.Int(0))});
      }
      return values;
    });
  }

 private:
  static std::string_view KindOf(std::string_view board) { return board.substr(0, board.find('@')); }

  std::optional<BoardInfo> FindInfo(std::string_view board) const {
    const std::optional<std::string> json =
        data.Text("SELECT json FROM document WHERE collection = 'Board' AND id = ?1", {KindOf(board)});
    std::optional<BoardInfo> info;
    if (json) FromJson(*json, info.emplace());
    return info;
  }

  BoardInfo InfoOf(std::string_view board) const {
    const std::optional<BoardInfo> info = FindInfo(board);
    if (!info) throw ServiceError::Of(ServiceError::InvalidParams, "there is no board " + std::string(board));
    return *info;
  }

  int VersionOf(const BoardInfo& info) const {
    const DateTime now = server.Now();
    if (info.IsMonthly) return now.MonthInt();
    return static_cast<int>(std::ranges::count_if(info.Beginnings, [&](DateTime begin) { return begin <= now; }));
  }

  BoardPage PageFrom(std::string_view board, int count, int version, bool isAroundPlayer) const {
    const std::string& me = server.LoggedInPlayer();
    const int current = VersionOf(InfoOf(board));
    BoardPage page{.Version = version == CurrentVersion ? current : version};
    std::vector<BoardEntry>& all = page.Entries;
    Database::Rows rows = data.Query(
        "SELECT player.id, display_name, avatar, value FROM statistic JOIN player ON player.id = statistic.player"
        " WHERE board = ?1 AND version = ?2 AND NOT banned ORDER BY value DESC, time",
        {board, page.Version});
    while (rows.Next()) all.push_back({rows.Text(0), rows.Text(1), rows.Text(2), 0, static_cast<int>(rows.Int(3))});
    if (page.Version == current) {
      for (const Inhabitant& person : Inhabitants::All()) {
        const int value = Inhabitants::ValueOn(KindOf(board), person, server.Now());
        if (value > 0) all.push_back({person.PlayFabId, person.Name, person.Avatar, 0, value});
      }
      std::ranges::stable_sort(all, std::greater(), &BoardEntry::StatValue);
    }
    for (size_t i = 0; i < all.size(); ++i) all[i].Position = static_cast<int>(i);

    const int size = static_cast<int>(all.size());
    const auto own = std::ranges::find(all, me, &BoardEntry::PlayFabId);
    const int middle = isAroundPlayer && own != all.end() ? own->Position : 0;
    const int first = std::clamp(middle - count / 2, 0, std::max(0, size - count));
    all.erase(all.begin() + std::min(first + std::max(0, count), size), all.end());
    all.erase(all.begin(), all.begin() + std::min<int>(first, static_cast<int>(all.size())));
    return page;
  }

  LocalServer& server;
  Database& data;
};

}  // namespace

std::shared_ptr<BoardService> MakeLocalBoards(LocalServer& server) {
  return std::make_shared<LocalBoards>(server);
}

}  // namespace Tovalen
