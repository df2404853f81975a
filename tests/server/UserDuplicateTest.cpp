#include "common/words/GetWord.h"
#include "engine/loop/DeviceClock.h"
#include "save/AppSystem.h"
#include "save/SaveLoadFixture.h"
#include "server/Grants.h"

namespace Tovalen {
namespace {

// The phone plays, while another device writes to the same servers.
class UserDuplicateTest : public SaveLoadFixture {
 protected:
  UserDuplicateTest() { EXPECT_TRUE(Load()); }

  std::string Login(const std::string& field) {
    return services->Data.Text("SELECT json ->> ?1 FROM document WHERE collection = 'UserLogin'", {field}).value_or("");
  }
  void SetLogin(const std::string& json) {
    services->Data.Run("UPDATE document SET json = json_patch(json, ?1) WHERE collection = 'UserLogin'", {json});
  }
  static std::string Notice() {
    return NoticePopupUIMgr.IsOpen() ? NoticePopupUIMgr->TextUIDic.at("Set_Description")->GetText() : "";
  }
  const std::string elsewhere = GetWord::Key("Lang_User_Duplicate_System_Warning");
};

TEST_F(UserDuplicateTest, WhoSignsInLastPlaysOn) {
  Play(2);
  save->SaveEverywhere();
  Run(2);
  EXPECT_EQ(Login("AuthKey"), data->UserAuthKey);
  EXPECT_EQ(Notice(), "");

  Play(2);
  services->Faults = {{.Call = "UpdateUserData", .Use = 0, .Error = 1123}};
  save->ServerPlayerDataSaveSys->Save(ServerSaveType::CallSave);  // will try again
  Run(1);
  services->Faults.clear();
  const int sent = Uploads();
  SetLogin(R"({"AuthKey": "tablet", "ForceSave": true})");
  Run(1);
  EXPECT_EQ(Notice(), elsewhere);
  EXPECT_EQ(Time.Scale, 0);
  Play(40);
  save->SaveEverywhere();
  AppPauseSystem::OnAppLeaveSave();
  Run(20);
  EXPECT_EQ(Uploads(), sent);
  EXPECT_EQ(Login("AuthKey"), "tablet");  // which isn't thrown out in its turn
  NoticePopupUIMgr->OnCloseUI();  // the back key is no way around it
  Run(1);
  EXPECT_EQ(Notice(), elsewhere);
}

TEST_F(UserDuplicateTest, StandsGuardHoweverTheServicesAnswer) {
  const Fault faults[] = {
      {.Call = "SetDocument", .Error = 1123},
      {.Call = "SetDocument", .IsLost = true},
      {.Call = "SetDocument", .IsAnswerLost = true},
      {.Call = "SetDocument", .IsRepeated = true},
      {.Call = "ListenDocument", .Error = 1123},
      {.Call = "ListenDocument", .IsLost = true},
      {.Call = "ListenDocument", .IsRepeated = true},
      {.Call = "GetDocument", .Use = 0, .Error = 1123},
      {.Call = "GetDocument", .Use = 0, .IsLost = true},
  };
  for (const Fault& fault : faults) {
    SCOPED_TRACE(testing::Message() << fault.Call << ", error " << fault.Error << ", lost " << fault.IsLost
                                    << fault.IsAnswerLost);
    Start("phone");
    services->Data.Run("DELETE FROM document", {});
    services->Faults = {fault};
    ASSERT_TRUE(Load(20));
    Play(80);
    EXPECT_EQ(Notice(), "");
    EXPECT_EQ(Login("AuthKey"), data->UserAuthKey);
    const int sent = Uploads();
    Play(1);
    save->SaveEverywhere();
    Run(15);
    EXPECT_GT(Uploads(), sent);
    SetLogin(R"({"AuthKey": "tablet"})");
    Run(2);
    EXPECT_EQ(Notice(), elsewhere);
  }
}

// It hasn't heard of the other device yet when the game wants to send what it still has.
TEST_F(UserDuplicateTest, ADeviceThatSleptAsksBeforeItSends) {
  Start("phone");
  services->Faults = {{.Call = "ListenDocument", .Use = 0, .IsLost = true}};
  ASSERT_TRUE(Load());
  Run(1);
  SetLogin(R"({"AuthKey": "tablet"})");
  const int sent = Uploads();
  Play(40);
  EXPECT_EQ(Uploads(), sent);
  EXPECT_EQ(Notice(), elsewhere);
}

TEST_F(UserDuplicateTest, WhoSleptOrHadNoNetworkSendsNothingBeforeItGetsAnAnswer) {
  for (const bool slept : {true, false}) {
    SCOPED_TRACE(slept);
    Start("phone");
    services->Faults = {{.Call = "ListenDocument", .Use = 0, .IsLost = true}};
    ASSERT_TRUE(Load());
    Run(2);
    services->Faults.push_back({.Call = "GetDocument", .Use = 0, .Error = 1123});
    if (slept) {
      DeviceClock::Get().Shift(TimeSpan::FromSeconds(3600));
    } else {
      services->Faults.push_back({.Call = "UpdateUserData", .Error = 1123});
    }
    SetLogin(R"({"AuthKey": "tablet"})");
    const std::string before = services->Data.Text("SELECT group_concat(value) FROM user_data", {}).value_or("");
    save->ServerPlayerDataSaveSys->Save(ServerSaveType::CallSave);
    Run(15);
    EXPECT_EQ(services->Data.Text("SELECT group_concat(value) FROM user_data", {}).value_or(""), before);
    services->Faults.clear();
    Run(15);
    EXPECT_EQ(Notice(), elsewhere);
  }
}

// It fell asleep between the question and the answer, which knows nothing of what came then.
TEST_F(UserDuplicateTest, AnAnswerFromBeforeTheSleepLetsNothingThrough) {
  Start("phone");
  services->Faults = {{.Call = "ListenDocument", .Use = 0, .IsLost = true}};
  ASSERT_TRUE(Load());
  Run(2);
  services->Faults.push_back({.Call = "GetDocument", .Delay = 0.4});
  const int sent = Uploads();
  save->ServerPlayerDataSaveSys->Save(ServerSaveType::CallSave);
  Run(0.3);
  DeviceClock::Get().Shift(TimeSpan::FromSeconds(3600));
  SetLogin(R"({"AuthKey": "tablet"})");
  Run(15);
  EXPECT_EQ(Uploads(), sent);
  EXPECT_EQ(Notice(), elsewhere);
}

// The account's document can be read and not written, for hours: the player gets on, and his copies get through.
TEST_F(UserDuplicateTest, ADocumentThatTakesNoKeyHoldsNothingUp) {
  const auto playElsewhere = [this](const std::string& key) {
    services->Data.Run("INSERT OR REPLACE INTO document(collection, id, json) VALUES('UserLogin', ?1, ?2)",
                       {PlayfabId(), R"({"AuthKey": ")" + key + R"("})"});
  };
  for (const bool isNew : {true, false}) {
    for (const bool slept : {true, false}) {
      SCOPED_TRACE(testing::Message() << "new " << isNew << ", slept " << slept);
      Start("phone");
      services->Data.Run("DELETE FROM document", {});
      if (!isNew) playElsewhere("laptop");
      services->Faults = {{.Call = "SetDocument", .Use = 0, .Error = 1123}};
      ASSERT_TRUE(Load(30));
      Play(2);
      if (slept) DeviceClock::Get().Shift(TimeSpan::FromSeconds(3600));
      if (!slept) services->Faults.push_back({.Call = "UpdateUserData", .Error = 1123});
      Play(30);
      const int sent = Uploads();
      Play(31);
      EXPECT_GT(Uploads(), sent);
      EXPECT_EQ(Notice(), "");

      DeviceClock::Get().Shift(TimeSpan::FromSeconds(3600));
      services->Faults.clear();
      playElsewhere("tablet");
      Run(15);
      EXPECT_EQ(Notice(), elsewhere);
      EXPECT_EQ(Login("AuthKey"), "tablet");  // which isn't thrown out
    }
  }
}

// The phone's own key didn't stand since it signed in. Where there was no answer either, it never heard who had played before.
TEST_F(UserDuplicateTest, WhoHearsOfOthersLateTellsEarlierOnesFromNewerOnes) {
  const std::vector<const char*> outages[] = {{"SetDocument"}, {"SetDocument", "GetDocument", "ListenDocument"}};
  for (const std::vector<const char*>& outage : outages) {
    for (const bool isNewer : {true, false}) {
      SCOPED_TRACE(testing::Message() << outage.size() << " calls fail, newer " << isNewer);
      Start("phone");
      services->Faults.clear();
      for (const char* call : outage) services->Faults.push_back({.Call = call, .Use = 0, .Error = 1123});
      ASSERT_TRUE(Load(40));
      Play(2);
      const DateTime begun = DeviceClock::Get().UtcNow().AddMinutes(isNewer ? 30 : -30);
      DeviceClock::Get().Shift(TimeSpan::FromSeconds(3600));
      services->Data.Run("INSERT OR REPLACE INTO document(collection, id, json) VALUES('UserLogin', ?1, ?2)",
                         {PlayfabId(), R"({"AuthKey": "tablet", "LoginTime": ")" + begun.Format() + R"("})"});
      services->Faults.clear();
      Run(30);
      EXPECT_EQ(Notice(), isNewer ? elsewhere : "");
      EXPECT_EQ(Login("AuthKey"), isNewer ? "tablet" : data->UserAuthKey);
      EXPECT_LT(Login("LoginTime"), begun.AddMinutes(31).Format());  // when it signed in, not when it could say so
    }
  }
}

// One that doesn't hear of the phone plays on, and may send its older copy over that of the phone: what the phone got comes again,
// then.
TEST_F(UserDuplicateTest, WhatTheServersGaveStaysOpenUntilOthersHearOfThisDevice) {
  Start("phone");
  services->Faults = {{.Call = "SetDocument", .Use = 0, .Error = 1123}};
  ASSERT_TRUE(Load(30));
  bool isConfirmed = false;
  const auto confirm = [&isConfirmed] {
    isConfirmed = true;
    return Call<Done>();
  };
  Grants::Take(
      "gift", [] { return true; }, confirm);
  Play(40);
  EXPECT_FALSE(isConfirmed);
  services->Faults.clear();
  Play(20);
  EXPECT_TRUE(isConfirmed);
}

// Closed from the background, or as soon as its device wakes up: there is no time to ask.
TEST_F(UserDuplicateTest, WhoLeavesAtOnceSendsNothingOverWhatWasPlayedElsewhere) {
  Play(2);
  Run(2);
  const int sent = Uploads();
  AppPauseSystem::OnAppLeaveSave();
  Run(2);
  EXPECT_EQ(Uploads(), sent + 1);

  DeviceClock::Get().Shift(TimeSpan::FromSeconds(3600));
  SetLogin(R"({"AuthKey": "tablet"})");
  AppPauseSystem::OnAppLeaveSave();
  EXPECT_EQ(Uploads(), sent + 1);
  Run(2);
  EXPECT_EQ(Notice(), elsewhere);
}

TEST_F(UserDuplicateTest, SavesWhenTheOperatorsOrderIt) {
  Play(1);
  Run(2);
  const int sent = Uploads();
  SetLogin(R"({"ForceSave": true})");
  Run(3);
  EXPECT_EQ(Uploads(), sent + 1);
  EXPECT_EQ(Login("ForceSave"), "0");
  EXPECT_EQ(Login("AuthKey"), data->UserAuthKey);
  EXPECT_EQ(Notice(), "");

  services->Data.Run("DELETE FROM document", {});
  Run(1);
  EXPECT_EQ(Notice(), GetWord::Key("Lang_Server_Down"));
}

}  // namespace
}  // namespace Tovalen
