/*
 * Checks how scores are packed into board values, and how the local services rank players together
 * with the inhabitants. Players log in one after another on the same services, and a value is sent
 * for whoever logged in last. Calls end while frames run, so Wait drives FrameLoop until the
 * answer is there. The virtual clock decides ties and which month's board is the current one.
 */
#include <gtest/gtest.h>

#include "engine/Assets.h"
#include "engine/loop/DeviceClock.h"
#include "engine/loop/FrameLoop.h"
#include "services/BoardService.h"
#include "services/DocumentStore.h"
#include "services/PlayerService.h"
#include "services/local/Inhabitants.h"
#include "services/local/LocalServices.h"

namespace Tovalen {
namespace {

// From a million on, the value is the number of digits cut off times 1'000'000, plus the first six
// digits. 9'999'999 loses one digit and keeps 999'999, which gives 1'999'999 and reads back as
// 9'999'990. Infinity counts as 1e300, so 295 and 100'000. Below a million only the fraction is
// lost, and a negative score becomes 0.
TEST(BoardScores, KeepSixDigitsAndTheirOrder) {
  using Score = RankingIntOrDoubleConvertSystem;
  const struct {
    double Score;
    int Value;
    double Shown;
  } cases[] = {{0.4, 0, 0},
               {999'999.9, 999'999, 999'999},
               {1'000'000, 1'100'000, 1'000'000},
               {9'999'999, 1'999'999, 9'999'990},
               {10'000'000, 2'100'000, 10'000'000},
               {1e16, 11'100'000, 1e16},
               {-3, 0, 0},
               {std::numeric_limits<double>::infinity(), 295'100'000, 1e300}};
  for (const auto& each : cases) {
    EXPECT_EQ(Score::GetDoubleToInt(each.Score), each.Value) << each.Score;
    EXPECT_DOUBLE_EQ(Score::GetIntToDouble(each.Value), each.Shown);
  }
}

class LocalBoardsTest : public testing::Test {
 protected:
  LocalBoardsTest() { services.PublishFile(AssetPath("services/published.json")); }
  ~LocalBoardsTest() override { DeviceClock::Get().FollowSystem(); }

  template <class T>
  static Answer<T> Wait(Call<T> call) {
    while (!call.IsDone()) FrameLoop::Get().RunFrame(0.1);
    return call.Answer();
  }

  std::string PlayAs(const std::string& name) {
    services.UserId = name;
    const std::string id =
        Wait(services.Player.LoginWithCustomID({.CustomId = name, .CreateAccount = true})).Value.PlayFabId;
    Wait(services.Player.UpdateUserTitleDisplayName(name));
    return id;
  }
  bool Send(const std::string& board, int value) {
    return Wait(services.Boards.UpdatePlayerStatistic(board, value)).IsFound();
  }
  std::string Top(const std::string& board, int count, int version = BoardService::CurrentVersion) {
    std::string names;
    for (const BoardEntry& entry : Wait(services.Boards.GetLeaderboard(board, count, version)).Value.Entries) {
      names += entry.DisplayName + " ";
    }
    return names;
  }

  // Members are built in the order of their declaration, so the old listeners are cleared and the
  // clock is set before services exists. Placed after services, Clear would drop the listeners
  // that services had just added.
  struct Beginning {
    Beginning() {
      FrameLoop::Get().Clear();
      DeviceClock::Get().UseVirtual(DateTime::Of(2026, 3, 20));
    }
  } beginning;  // before the services, which listen to the frames
  LocalServices services;
};

TEST_F(LocalBoardsTest, RankPlayersAmongTheInhabitants) {
  PlayAs("Gil");
  EXPECT_TRUE(Send("Stage@1", 60'000));
  PlayAs("Ada");
  EXPECT_TRUE(Send("Stage@1", 70'000));
  EXPECT_EQ(Top("Stage@1", 2), "Ada Gil ");
  // Ada is still the one logged in. The second makes her new 60'000 later than Gil's, and that
  // decides the tie.
  DeviceClock::Get().Shift(TimeSpan::FromSeconds(1));
  EXPECT_TRUE(Send("Stage@1", 60'000)) << "also a lower one takes its place";
  EXPECT_EQ(Top("Stage@1", 2), "Gil Ada ") << "of equals the earlier stands first";
  EXPECT_EQ(Top("Stage@2", 200).find("Gil"), std::string::npos) << "each server has its own";

  const std::string me = PlayAs("Newcomer");
  EXPECT_TRUE(Send("Stage@1", 1000));
  const BoardPage page = Wait(services.Boards.GetLeaderboardAroundPlayer("Stage@1", 5)).Value;
  ASSERT_EQ(page.Entries.size(), 5u);
  // With five entries around the player, index 2 is the middle: two stand above and two below.
  EXPECT_EQ(page.Entries[2].PlayFabId, me);
  EXPECT_GE(page.Entries[1].StatValue, 1000);
  EXPECT_LE(page.Entries[3].StatValue, 1000);
  // 100 inhabitants and three players make 103 entries, so asking for more adds nobody.
  EXPECT_EQ(Top("Stage@1", 1000), Top("Stage@1", 103));

  const std::vector<BoardValue> own = Wait(services.Boards.GetPlayerStatistics({"Stage@1", "Level@1", "No@1"})).Value;
  ASSERT_EQ(own.size(), 1u);
  EXPECT_EQ(own[0].Value, 1000);

  for (const int value : {-1, 2'000'000}) EXPECT_FALSE(Send("Stage@1", value)) << "nobody gets there";
  EXPECT_FALSE(Send("Wealth@1", 5)) << "there is no such board";
}

TEST_F(LocalBoardsTest, BeginAnewWithTheMonth) {
  PlayAs("Gil");
  EXPECT_TRUE(Send("GeneralBoss@1", 303'000'000));
  EXPECT_EQ(Top("GeneralBoss@1", 1), "Gil ");
  // Goes from 20 March to the first moment of April. The current board is then empty, even of
  // inhabitants, while the old one stays readable under year * 100 + month: 2026 * 100 + 3 =
  // 202603.
  DeviceClock::Get().Shift(DateTime::Of(2026, 4, 1) - DeviceClock::Get().UtcNow());
  EXPECT_EQ(Top("GeneralBoss@1", 1), "");
  EXPECT_EQ(Top("GeneralBoss@1", 1, 202603), "Gil ");
}

TEST_F(LocalBoardsTest, InhabitantsArePlayersLikeOthers) {
  PlayAs("Gil");
  const Inhabitant& person = Inhabitants::All()[3];
  EXPECT_EQ(Wait(services.Player.UpdateUserTitleDisplayName(person.Name)).Error.Code, ServiceError::NameNotAvailable);
  const Document one = Wait(services.Documents.Get("PlayerBattleSnapshot@1", person.PlayFabId)).Value;
  EXPECT_NE(one.Json.find(person.Name), std::string::npos);
  // A condition with no field name compares the document's id. Of the two ids given only the
  // inhabitant's exists, so one document comes back.
  DocumentQuery query{.Collection = "PlayerBattleSnapshot@1", .Where = {{"", {person.PlayFabId, "nobody"}}}};
  EXPECT_EQ(Wait(services.Documents.Query(query)).Value.size(), 1u);
}

}  // namespace
}  // namespace Tovalen
