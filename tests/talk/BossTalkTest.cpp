#include "data/PlayerFixture.h"
#include "data/tables/DialogueSTO.h"
#include "talk/BossTalk.h"

namespace Tovalen {
namespace {

class BossTalkTest : public PlayerFixture {
 protected:
  BossTalkTest() {
    tables.Write("DialogueSTO.json", R"({"DialogueBossBattleInfoDic": {
      "All":        {"Talker_Type": "Player"},
      "EitherOf":   {"Talker_Type": "Player", "Target_Boss_Key": "B2", "Required_Partner_Key": "P1"},
      "MissingOne": {"Talker_Type": "Player", "Required_Partner_Key": "P2"},
      "Partner":    {"Talker_Type": "Partner", "Talker_Key": "P1"},
      "AtHome":     {"Talker_Type": "Partner", "Talker_Key": "P2"},
      "OtherBoss":  {"Talker_Type": "Boss", "Talker_Key": "B2", "Target_Boss_Key": "B1"},
      "ToOther":    {"Talker_Type": "Boss", "Talker_Key": "B1", "Target_Boss_Key": "B2"},
      "Hello":      {"Talker_Type": "Boss", "Talker_Key": "B3", "Opening_Index": 1},
      "Answer":     {"Talker_Type": "Player", "Target_Boss_Key": "B3", "Opening_Index": 2}}})");
  }

  static std::string KeyOf(const BossTalk::Line* line) { return line ? std::string(line->Dialogue_Key) : ""; }
};

TEST_F(BossTalkTest, OnlyThoseWhoFightSpeakAndOnlyToWhomItConcerns) {
  std::vector<std::string> keys;
  for (const BossTalk::Line* line : BossTalk::Fitting({"B1"}, {"P1"})) keys.push_back(KeyOf(line));
  EXPECT_EQ(keys, (std::vector<std::string>{"All", "EitherOf", "Partner"}));
}

TEST_F(BossTalkTest, ABossBeginsWithHisTalkAndNothingIsSaidTwiceInARow) {
  BossTalk talk(1);
  EXPECT_EQ(KeyOf(talk.Next({}, {})), "");
  EXPECT_EQ(KeyOf(talk.Next({"B3"}, {})), "Hello");
  EXPECT_EQ(KeyOf(talk.Next({"B3"}, {})), "Answer");
  std::string last;
  for (int i = 0; i < 20; ++i) {
    const std::string next = KeyOf(talk.Next({"B3"}, {}));
    EXPECT_TRUE(next != last && (next == "All" || next == "Hello")) << next;
    last = next;
  }
  EXPECT_EQ(KeyOf(talk.Next({"B1"}, {})), last == "All" ? "" : "All");
}

TEST_F(BossTalkTest, AllIsSaidBeforeAnythingComesAgain) {
  for (uint64_t seed = 1; seed <= 10; ++seed) {
    BossTalk talk(seed);
    std::set<std::string> heard;
    for (int i = 0; i < 3; ++i) heard.insert(KeyOf(talk.Next({"B1"}, {"P1"})));
    EXPECT_EQ(heard, (std::set<std::string>{"All", "EitherOf", "Partner"})) << seed;
  }
}

}  // namespace
}  // namespace Tovalen
