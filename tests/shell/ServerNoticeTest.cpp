#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "data/records/ServerRecords.h"
#include "engine/data/Record.h"
#include "services/local/LocalServices.h"
#include "shell/ServerNoticeUI.h"

namespace Tovalen {
namespace {

class ServerNoticeTest : public GameFixture {
 protected:
  void Send(const std::string& notices) {
    Online().Publish(R"({"Documents": {"ServerNotice": {"1": {"Json": )" + ToJson(JsonValue(notices)) + "}}}}");
    Run(1.1);  // the servers tell it within a second
  }
  bool IsRunning() { return IsShown("ServerNoticeUI/Window_Show"); }
};

TEST_F(ServerNoticeTest, RunsForAllAndEndsWhenItIsTakenBack) {
  Start();
  Online().Faults = {{.Call = "ListenDocument", .Use = 0, .Error = 1123}};
  StartPlaying();
  Online().Faults.clear();
  Run(61);
  EXPECT_FALSE(IsRunning());
  const std::string two = R"("NoticeList": [{"US": "Soon"}, {"US": "Now"}], "ShowTime": 5)";
  Send("{" + two + "}");
  EXPECT_TRUE(IsRunning());
  EXPECT_EQ(TextAt("ServerNoticeUI/Set_Notice"), "Soon");
  Run(7.8);
  EXPECT_TRUE(IsRunning());
  Run(2.5);
  EXPECT_FALSE(IsRunning());

  Send("{" + two + R"(, "IsLoop": true, "LoopWaitTime": 20})");
  Run(15);
  EXPECT_FALSE(IsRunning());
  Run(16);
  EXPECT_TRUE(IsRunning());
  Send(R"({"NoticeList": []})");
  EXPECT_FALSE(IsRunning());
  Run(60);
  EXPECT_FALSE(IsRunning());
}

TEST(ServerNotice, SpeaksTheLanguageOfTheGame) {
  const ServerNoticeRowData notice{.KR = "곧", .US = "Soon", .JP = "まもなく", .CN = "马上"};
  const std::pair<SystemLanguage, std::string> cases[] = {
      {SystemLanguage::Korean, "곧"},
      {SystemLanguage::English, "Soon"},
      {SystemLanguage::Japanese, "まもなく"},
      {SystemLanguage::ChineseSimplified, "马上"},
      {SystemLanguage::ChineseTraditional, "Soon"},
      {SystemLanguage::Vietnamese, "Soon"},
  };
  for (const auto& [language, text] : cases) {
    GetDataRealTime.LanguageUse = language;
    EXPECT_EQ(ServerNoticeSystem::TextOf(notice), text);
  }
  GetDataRealTime = {};
}

}  // namespace
}  // namespace Tovalen
