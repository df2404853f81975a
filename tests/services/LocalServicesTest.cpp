/*
 * Runs the local services as a game would: sign in, log in, then read and write user data and
 * documents, with answers that arrive in later frames. Faults, locked or damaged files and a
 * killed process are put in the way to see which error comes back and what is still stored
 * afterwards. Several LocalServices on one database file stand for several devices, or for the
 * next start of the same one. Time is virtual and moves only with the frames the tests run, so a
 * timeout of 60 seconds costs no real minute.
 */
#include <sys/wait.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>

#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/data/Record.h"
#include "engine/loop/DeviceClock.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/FrameTime.h"
#include "services/DocumentStore.h"
#include "services/IdentityService.h"
#include "services/PlayerService.h"
#include "services/local/LocalServices.h"

namespace Tovalen {
namespace {

class LocalServicesTest : public testing::Test {
 protected:
  // The frame loop and the clock are shared by the whole process, so listeners and time left by an
  // earlier test are removed before a test builds its services.
  LocalServicesTest() {
    FrameLoop::Get().Clear();
    DeviceClock::Get().UseVirtual(DateTime::Of(2025, 3, 1));
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
  }
  ~LocalServicesTest() override {
    FrameLoop::Get().Clear();
    DeviceClock::Get().FollowSystem();
    std::filesystem::remove_all(folder);
  }

  // Adding up 0.1 is not exact: ten steps stay just below 1, so Run(1) runs eleven frames.
  // Run(0.1) runs exactly one. Tests may rely on at least the given time, not on the exact number
  // of frames.
  static void Run(double seconds) {
    for (double passed = 0; passed < seconds; passed += 0.1) FrameLoop::Get().RunFrame(0.1);
  }

  template <class T>
  static Answer<T> Wait(Call<T> call) {
    // No call may be done at the moment it is returned, not even a failed one, so callers can
    // count on the answer coming in a later frame.
    EXPECT_FALSE(call.IsDone());
    while (!call.IsDone()) Run(0.1);
    return call.Answer();
  }

  static std::string LogIn(LocalServices& services, const std::string& customId) {
    // Has to come before the login, which is refused when the custom id is not that of the current
    // user.
    services.UserId = customId;
    return Wait(services.Player.LoginWithCustomID({.CustomId = customId, .CreateAccount = true})).Value.PlayFabId;
  }

  // The process id keeps test processes that run side by side out of each other's files. It is
  // read once, in the fixture, so a forked child works on the same folder as its parent.
  const std::string folder = testing::TempDir() + "/services" + std::to_string(getpid());
  // The folder "new" is not made here, so the services have to create it themselves.
  const std::string file = folder + "/new/services.db";
};

TEST_F(LocalServicesTest, ServesTheFirstStartOfANewPlayer) {
  LocalServices services;
  services.PublishFile(AssetPath("services/published.json"));
  // The device clock stands at midnight, so the server's time an hour ahead is what GetTime
  // reports below as hour 1.
  services.ClockAhead = TimeSpan::FromHours(1);
  PlayerService& player = services.Player;

  const IdentityUser user = Wait(services.Identity.SignInAnonymously()).Value;
  EXPECT_EQ(services.Identity.CurrentUser()->Id, user.Id);
  EXPECT_TRUE(Wait(player.GetTitleData("WhiteList")).IsError());  // nobody is logged in yet
  const LoginResult login = Wait(player.LoginWithCustomID({user.Id, true, true})).Value;
  EXPECT_TRUE(login.NewlyCreated);
  EXPECT_EQ(login.InfoResultPayload->PlayerProfile->DisplayName, "");

  EXPECT_TRUE(Wait(player.GetUserData("UserInfoData")).IsAbsent());
  EXPECT_TRUE(Wait(player.UpdateUserTitleDisplayName("U1")).IsFound());
  const Answer<Document> meta = Wait(services.Documents.Get("ServerListMeta", "google"));
  JsonValue fields;
  ASSERT_TRUE(FromJson(meta.Value.Json, fields)) << meta.Value.Json;
  EXPECT_EQ(fields["GameVersion"].AsInt(), 122);
  // The condition takes documents whose Platform is either of the two values. SortOrder decides
  // which server comes first, and the check on the first name depends on it.
  const Answer<std::vector<Document>> servers = Wait(services.Documents.Query(
      {.Collection = "ServerList", .Where = {{"Platform", {"google", "all"}}}, .OrderBy = "SortOrder"}));
  ASSERT_EQ(servers.Value.size(), 2u);
  ASSERT_TRUE(FromJson(servers.Value[0].Json, fields));
  EXPECT_EQ(fields["ServerName"]["Korean"].AsText(), "오로라");
  ASSERT_TRUE(FromJson(Wait(player.GetTitleData("FeatureGate")).Value, fields));
  EXPECT_TRUE(fields["FeatureGateDic"]["AdventureQuickPlay"].AsBool());
  // The language is kept on the server with the profile, and the news that follows comes in
  // Spanish without being asked for it.
  EXPECT_TRUE(Wait(player.SetProfileLanguage(login.EntityId, "es")).IsFound());
  EXPECT_EQ(Wait(player.GetTitleNews()).Value.at(0).Title, "¡Te damos la bienvenida!");
  EXPECT_EQ(Wait(player.GetTime()).Value.Hour(), 1);
  EXPECT_TRUE(Wait(player.WritePlayerEvent("System_Event", R"({"SubType":"Auth_Flow"})")).IsFound());
  EXPECT_EQ(services.Data.Text("SELECT body ->> 'SubType' FROM event WHERE name = ?1", {"System_Event"}), "Auth_Flow");

  // Each request to the services leaves one entry, in the order of the calls and with its main
  // argument, also the one that failed before login. Publishing and CurrentUser leave none, so a
  // new request in the test above needs a new line here.
  const std::vector<std::string> calls{"SignInAnonymously",
                                       "GetTitleData WhiteList",
                                       "LoginWithCustomID",
                                       "GetUserData UserInfoData",
                                       "UpdateUserTitleDisplayName U1",
                                       "GetDocument ServerListMeta/google",
                                       "QueryDocuments ServerList",
                                       "GetTitleData FeatureGate",
                                       "SetProfileLanguage es",
                                       "GetTitleNews",
                                       "GetTime",
                                       "WritePlayerEvent System_Event"};
  EXPECT_EQ(services.CallLog, calls);
}

TEST_F(LocalServicesTest, FailsAsItIsTold) {
  struct Case {
    const char* Name;
    // A fault without a Call is aimed at UpdateUserData further down. The first case names
    // GetTime, which this test does not ask for, so its fault stays idle.
    Fault Wrong;
    CallEnd End;  // of the first call
    double Seconds;  // until then
    // Whether the value is on the server after the first call, which can be so although the caller
    // saw a timeout.
    bool IsWritten;
  };
  const Case cases[] = {
      {"none", {.Call = "GetTime"}, CallEnd::Found, 0.1, true},
      {"by code", {.Error = 1287}, CallEnd::Failed, 0.1, false},
      {"by message", {.Message = "SSL connection"}, CallEnd::Failed, 0.1, false},
      {"delay", {.Delay = 5}, CallEnd::Found, 5, true},
      {"too long a delay", {.Delay = 70}, CallEnd::TimedOut, 60, true},
      {"lost request", {.IsLost = true}, CallEnd::TimedOut, 60, false},
      {"lost answer", {.IsAnswerLost = true}, CallEnd::TimedOut, 60, true},
      {"twice", {.IsRepeated = true}, CallEnd::Found, 0.1, true},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.Name);
    // Each case gets services of its own without a file, so no value written in one case can be
    // found in the next.
    LocalServices services;
    LogIn(services, "me");
    services.Faults.push_back(test.Wrong);
    if (test.Wrong.Call.empty()) services.Faults.back().Call = "UpdateUserData";

    const double start = Time.Real;
    const Answer<Done> first = Wait(services.Player.UpdateUserData("key", "value", UserDataPermission::Private));
    EXPECT_EQ(first.End, test.End);
    // A timeout shows as ConnectionError whatever caused it. Otherwise the code is the one the
    // fault carries.
    EXPECT_EQ(first.Error.Code, test.End == CallEnd::TimedOut ? ServiceError::ConnectionError : test.Wrong.Error);
    EXPECT_EQ(first.Error.Message.empty(), test.Wrong.Message.empty() && test.End != CallEnd::TimedOut);
    // Time moves in frames of 0.1, so the end may be seen up to one frame late.
    EXPECT_NEAR(Time.Real - start, test.Seconds, 0.11);
    // Read right after the first call has ended. With a delay of 70 that is at about 60 seconds,
    // and the value is already there: a delay holds back the answer, not the write. Only a lost
    // request or a failure leaves nothing written.
    EXPECT_EQ(Wait(services.Player.GetUserData("key")).IsFound(), test.IsWritten);
    // The same request goes through now, as a fault that names no Use hits just one call.
    EXPECT_TRUE(Wait(services.Player.UpdateUserData("key", "2", UserDataPermission::Private)).IsFound());
    Run(20);
    EXPECT_EQ(first.End, test.End);
  }
}

TEST_F(LocalServicesTest, CountsTheUsesOfAFault) {
  LocalServices services;
  LogIn(services, "me");
  // Use 2 hits the second call and no other, while Use 0 hits each one. The three rounds therefore
  // give "-x", "xx" and "-x".
  services.Faults = {{.Call = "GetTime", .Use = 2, .Error = 1123}, {.Call = "GetTitleNews", .Use = 0, .Error = 2}};
  std::string ends;
  for (int i = 0; i < 3; ++i) {
    ends += Wait(services.Player.GetTime()).IsError() ? "x" : "-";
    ends += Wait(services.Player.GetTitleNews()).IsError() ? "x" : "-";
  }
  EXPECT_EQ(ends, "-xxx-x");
}

TEST_F(LocalServicesTest, KeepsAccountsApart) {
  LocalServices services;
  const std::string other = LogIn(services, "other");
  PlayerService& player = services.Player;
  DocumentStore& documents = services.Documents;
  Wait(player.UpdateUserTitleDisplayName("Taken"));
  Wait(player.UpdateUserData("Open", "1", UserDataPermission::Public));
  Wait(player.UpdateUserData("Secret", "1", UserDataPermission::Private));
  // Written while the other player is logged in, because the same Set is refused to anybody else,
  // as is checked below.
  for (const char* collection : {"UserLogin", "PlayerBattleSnapshot@1"}) Wait(documents.Set(collection, other, "{}"));

  const std::string me = LogIn(services, "me");
  // The three letters differ in one thing each: "b" is for another server and "c" for another
  // player, so a query for server 1 has to leave just "a".
  services.Publish(R"({"Documents": {"PostBoxPrivate": {
      "a": {"User": ")" +
                   me + R"(", "Server": 1, "Get": false, "Title": "mine"},
      "b": {"User": ")" +
                   me + R"(", "Server": 2, "Get": false, "Title": "elsewhere"},
      "c": {"User": ")" +
                   other + R"(", "Server": 1, "Get": false, "Title": "not mine"}}}})");
  EXPECT_EQ(Wait(player.UpdateUserTitleDisplayName("Taken")).Error.Code, ServiceError::NameNotAvailable);
  EXPECT_TRUE(Wait(player.GetUserData("Open", other)).IsFound());
  // A private value of somebody else looks as if it did not exist, whereas a document of somebody
  // else is an error.
  EXPECT_TRUE(Wait(player.GetUserData("Secret", other)).IsAbsent());
  EXPECT_TRUE(Wait(documents.Get("PlayerBattleSnapshot@1", other)).IsFound());
  EXPECT_TRUE(Wait(documents.Get("UserLogin", other)).IsError());
  EXPECT_TRUE(Wait(documents.Get("UserLogin", me)).IsAbsent());
  EXPECT_TRUE(Wait(documents.Set("PlayerBattleSnapshot@1", other, "{}")).IsError());
  EXPECT_TRUE(Wait(documents.Set("Backup@1", me + "@3", R"({"BackupDate":"2025-03-01"})")).IsFound());
  EXPECT_TRUE(Wait(documents.UpdateField("PostBoxPrivate", "c", "Get", true)).IsError());
  EXPECT_TRUE(Wait(documents.UpdateField("PostBoxPrivate", "none", "Get", true)).IsAbsent());

  // The query does not name the user. That "c" is missing from the result shows that the store
  // itself keeps to the player's own letters.
  const DocumentQuery gifts{.Collection = "PostBoxPrivate", .Where = {{"Server", {1}}, {"Get", {false}}}};
  const std::vector<Document> found = Wait(documents.Query(gifts)).Value;
  ASSERT_EQ(found.size(), 1u);
  EXPECT_EQ(found[0].Id, "a");
  EXPECT_TRUE(Wait(documents.UpdateField("PostBoxPrivate", "a", "Get", true)).IsFound());
  EXPECT_TRUE(Wait(documents.Query(gifts)).Value.empty());

  // No call of the game can ban a player, so the row is changed directly in the database.
  services.Data.Run("UPDATE player SET banned = 1 WHERE id = ?1", {other});
  services.UserId = "other";
  EXPECT_EQ(Wait(player.LoginWithCustomID({"other"})).Error.Code, ServiceError::AccountBanned);
  services.UserId = "nobody";
  // Without leave to create an account, an unknown id is absent and not an error.
  EXPECT_TRUE(Wait(player.LoginWithCustomID({"nobody"})).IsAbsent());
}

TEST_F(LocalServicesTest, LetsPlayersWriteOnlyWhatIsListed) {
  LocalServices services;
  services.PublishFile(AssetPath("services/published.json"));
  const std::string me = LogIn(services, "me");
  services.Publish(R"({"Documents": {"PostBoxPrivate": {"mine": {"User": ")" + me +
                   R"(", "Get": false, "Item1": "Item_Diamond,5"}}}})");
  // The documents sent carry the player's own id in User, and most entries use it as the
  // document's id too. Neither helps where the collection or the id is not open to the player.
  const std::pair<std::string, std::string> refused[] = {
      {"ServerList", me},  {"ServerListMeta", me},    {"Coupon", me + "@1"},
      {"PostBoxPost", me}, {"PostBoxPrivate", me},    {"PostBoxPrivate", "mine"},
      {"AnythingNew", me}, {"UserLogin", "somebody"}, {"Backup@1", "somebody@1"}};
  for (const auto& [collection, id] : refused) {
    EXPECT_TRUE(Wait(services.Documents.Set(collection, id, R"({"User": ")" + me + R"("})")).IsError()) << collection;
  }
  EXPECT_TRUE(Wait(services.Documents.UpdateField("PostBoxPrivate", "mine", "Item1", "Item_Diamond,9000")).IsError());
  EXPECT_TRUE(Wait(services.Documents.UpdateField("PostBoxPrivate", "mine", "Get", true)).IsFound());
  // Get may go from false to true but not back, or a letter could be collected twice.
  EXPECT_TRUE(Wait(services.Documents.UpdateField("PostBoxPrivate", "mine", "Get", false)).IsError());
  // Even a document the player may write is refused at this size, two million letters and two
  // quotes.
  EXPECT_TRUE(Wait(services.Documents.Set("UserLogin", me, "\"" + std::string(2'000'000, 'x') + "\"")).IsError());

  // A name has 2 to 16 characters, counted as characters and not as bytes: the Korean name has two
  // of them in six bytes. Signs that show nothing or turn the direction of the text are refused,
  // but the joiner and the tag letters pass where they build an emoji. The same joiner after a
  // plain letter is refused, and so are bytes that are not UTF-8.
  const struct {
    std::string Name;
    bool IsGood;
  } names[] = {{"Gil", true},
               {"길동", true},
               {"Nguyễn", true},
               {"a", false},
               {"a b", true},
               {"   ", false},
               {"a\nb", false},
               {"ab\x7f", false},
               {"ab\u202Ecd", false},
               {"\u3164\u3164", false},  // a letter that shows nothing
               {"\u2003\uFE0F\u2003", false},
               {"\U0001F937\u200D\u2640\uFE0F", true},  // a woman who shrugs
               {"\U0001F3F4\U000E0067\U000E0062\U000E007F", true},  // a flag that is spelled
               {"a\u200Db", false},
               {"ab\U000E0067", false},
               {"\xff\xfe", false},
               {std::string(16, 'x'), true},
               {std::string(17, 'x'), false}};
  for (const auto& [name, isGood] : names) {
    EXPECT_EQ(Wait(services.Player.UpdateUserTitleDisplayName(name)).Error.Code,
              isGood ? 0 : ServiceError::InvalidParams)
        << name;
  }

  services.UserId = "me";
  EXPECT_TRUE(Wait(services.Player.LoginWithCustomID({"other", true})).IsError());  // ids are no secret
}

TEST_F(LocalServicesTest, FindsDocumentsByTheirFields) {
  LocalServices services;
  LogIn(services, "me");
  services.Publish(R"({"Documents": {"PostBoxPost": {
      "a": {"No": 10, "ServerNoArray": ["1", "2"]}, "b": {"No": 11, "ServerNoArray": ["2"]},
      "c": {"No": 12, "ServerNoArray": ["1"]}, "d": {"No": 13, "ServerNoArray": ["1"]}, "e": {"ServerNoArray": "1"}}}})");
  using Query = DocumentQuery;
  // All conditions must hold, and the result is ordered by No. Above 10 and at most 12 leaves 11
  // and 12, so "bc". The ids asked for as d, a come back as "ad", since 10 stands before 13.
  // Document "e" has no No, and its ServerNoArray is a text instead of a list.
  const std::pair<std::vector<Query::Condition>, std::string> cases[] = {
      {{{"No", {10}, Query::IsAbove}, {"No", {12}, Query::IsAtMost}}, "bc"},
      {{{"No", {10}, Query::IsAbove}, {"ServerNoArray", {"1"}, Query::Contains}}, "cd"},
      {{{"", {"d", "a", "none"}}}, "ad"},
  };
  for (const auto& [where, ids] : cases) {
    std::string found;
    for (const Document& document : Wait(services.Documents.Query({"PostBoxPost", where, "No"})).Value) {
      found += document.Id;
    }
    EXPECT_EQ(found, ids);
  }
}

// Both devices share the database file, which plays the server, but each has a folder of its own
// for what the device remembers.
TEST_F(LocalServicesTest, KnowsAccountsOnEveryDevice) {
  LocalServices phone(file, folder + "/phone");
  LocalServices tablet(file, folder + "/tablet");
  std::string account = "gil@mail.com";
  for (LocalServices* device : {&phone, &tablet}) {
    // The account is captured by reference, so each later assignment to it changes what both
    // devices choose next.
    device->ChooseAccount = [&account](std::string_view, const auto& end) { end(account); };
  }
  const std::string guest = Wait(phone.Identity.SignInAnonymously()).Value.Id;
  EXPECT_TRUE(Wait(tablet.Identity.Reauthenticate()).IsFound());  // another guest
  EXPECT_NE(tablet.Identity.CurrentUser()->Id, guest);

  account = "";
  EXPECT_TRUE(Wait(phone.Identity.Link(GoogleProvider)).IsAbsent());
  EXPECT_TRUE(phone.Identity.CurrentUser()->IsAnonymous());
  account = "gil@mail.com";
  // Linking keeps the guest's id, so his progress stays with him. After that the account is taken:
  // the tablet can't link it to its own guest, but signing in with it brings the tablet to the
  // phone's user.
  EXPECT_EQ(Wait(phone.Identity.Link(GoogleProvider)).Value.Id, guest);
  EXPECT_EQ(Wait(tablet.Identity.Link(GoogleProvider)).Error.Code, ServiceError::CredentialAlreadyInUse);
  const IdentityUser user = Wait(tablet.Identity.SignIn(GoogleProvider)).Value;
  EXPECT_EQ(user.Id, guest);
  EXPECT_EQ(user.Email, account);
  EXPECT_EQ(user.Name, "gil");
  // The same address at another provider is another user, as provider and account identify him
  // together.
  EXPECT_NE(Wait(tablet.Identity.SignIn(AppleProvider)).Value.Id, guest);
  Wait(tablet.Identity.SignIn(GoogleProvider));

  // The phone's next start: as it was, then withdrawn at the provider's, then removed by the tablet.
  const auto idAtStart = [&] {
    // A second LocalServices on the phone's folder reads what a restart would read, while phone
    // itself goes on. The id is returned as a copy because next is gone when the lambda ends.
    const LocalServices next(file, folder + "/phone");
    return next.Identity.CurrentUser() ? next.Identity.CurrentUser()->Id : "";
  };
  EXPECT_EQ(idAtStart(), guest);
  phone.Data.Run("UPDATE identity_account SET revoked = 1 WHERE account = ?1", {account});
  EXPECT_EQ(idAtStart(), "");
  // Signing in again takes back the withdrawal, so the next start finds the user once more.
  EXPECT_EQ(Wait(phone.Identity.SignIn(GoogleProvider)).Value.Id, guest);
  EXPECT_EQ(idAtStart(), guest);

  // Makes the tablet's last sign-in too old for deleting the user. Reauthenticating with the right
  // account renews it, and with another account it fails and changes nothing about that.
  Run(400);
  EXPECT_EQ(Wait(tablet.Identity.DeleteUser()).Error.Code, ServiceError::RequiresRecentLogin);
  account = "somebody@mail.com";
  EXPECT_EQ(Wait(tablet.Identity.Reauthenticate()).Error.Code, ServiceError::UserMismatch);
  account = "gil@mail.com";
  EXPECT_TRUE(Wait(tablet.Identity.Reauthenticate()).IsFound());
  EXPECT_TRUE(Wait(tablet.Identity.DeleteUser()).IsFound());
  EXPECT_FALSE(tablet.Identity.CurrentUser());
  // The phone was not told of the deletion, but the server refuses the old id even though the
  // login may create accounts. The account itself can sign in again and gets a new user.
  EXPECT_TRUE(Wait(phone.Player.LoginWithCustomID({guest, true})).IsError());
  EXPECT_EQ(idAtStart(), "");
  EXPECT_NE(Wait(phone.Identity.SignIn(GoogleProvider)).Value.Id, guest);
}

TEST_F(LocalServicesTest, TellsListenersOnAllDevices) {
  // Two services on one file: what one writes the other has to notice through the database, as
  // they share no objects.
  LocalServices phone(file);
  LocalServices tablet(file);
  const std::string me = LogIn(phone, "me");
  LogIn(tablet, "me");

  std::string seen;
  // The callback holds a reference to seen, which is declared first and so outlives the listener.
  DocumentListener listener = phone.Documents.Listen("UserLogin", me, [&seen](const Answer<Document>& document) {
    seen += document.IsError() ? "error;" : document.IsFound() ? document.Value.Json + ";" : "absent;";
  });
  // Listen does not call back by itself. The first report comes with a later frame and tells the
  // present state, here that there is no document.
  EXPECT_EQ(seen, "");
  Run(1);
  EXPECT_EQ(seen, "absent;");
  // Nobody waits for these writes; the frames of Run carry both the call and the news of it. The
  // store gives the JSON back in its own form, without the space after the colon.
  phone.Documents.Set("UserLogin", me, R"({"AuthKey": "phone"})");
  Run(1);
  tablet.Documents.Set("UserLogin", me, R"({"AuthKey": "tablet"})");
  Run(1);
  EXPECT_EQ(seen, R"(absent;{"AuthKey":"phone"};{"AuthKey":"tablet"};)");
  listener.Stop();
  tablet.Publish(R"({"Documents": {"UserLogin": {")" + me + R"(": null}}})");
  Run(1);
  EXPECT_EQ(seen, R"(absent;{"AuthKey":"phone"};{"AuthKey":"tablet"};)");

  LogIn(phone, "other");
  LogCapture log;
  // The document belongs to "me" while the phone is now logged in as "other". The message is the
  // same whether it exists or not, so a stranger can't learn that from it.
  for (const bool isThereYet : {false, true}) {
    if (isThereYet) tablet.Documents.Set("Backup", me, "{}");
    seen.clear();
    listener = phone.Documents.Listen("Backup", me, [&seen](const Answer<Document>& document) {
      seen += document.Error.Message;
      // What a callback throws must not leave the frame loop: it ends in the log, and Run goes on.
      throw std::runtime_error("a fault of the game");
    });
    Run(1);
    EXPECT_EQ(seen, "Backup/" + me + " belongs to somebody else");
  }
  EXPECT_TRUE(log.Contains("a fault of the game"));
}

TEST_F(LocalServicesTest, KeepsEverythingWhenKilledAndTheGuestWhenItsFileBreaks) {
  // The quotes and the semicolon would break a statement put together from text, so reading it
  // back unchanged shows that the value is bound.
  const std::string text = "It's a \"text\"; DROP TABLE player --";
  // SIGKILL ends a process without destructors or flushing, so it has to happen in a child for the
  // test to live on.
  const pid_t child = fork();
  if (child == 0) {
    LocalServices services(file);
    LogIn(services, Wait(services.Identity.SignInAnonymously()).Value.Id);
    // Not waited for, and the kill follows at once. The text is therefore on its way to disk
    // before the call returns, not when the answer arrives.
    services.Player.UpdateUserData("key", text, UserDataPermission::Private);
    kill(getpid(), SIGKILL);
  }
  waitpid(child, nullptr, 0);

  std::string user, player;
  {
    LocalServices services(file);
    user = services.Identity.CurrentUser()->Id;
    EXPECT_EQ(Wait(services.Identity.SignInAnonymously()).Value.Id, user);
    player = LogIn(services, user);
    EXPECT_EQ(Wait(services.Player.GetUserData("key")).Value, text);
  }
  // Replaces the whole content and closes the file at the end of the statement. The services of
  // the block above are gone by then, so nobody has it open.
  std::ofstream(file) << "this is no database, but it is long enough to be taken for one at first sight";
  {
    LogCapture log;
    LocalServices services(file);
    EXPECT_TRUE(log.Contains("services.db.broken"));
    EXPECT_TRUE(std::filesystem::exists(file + ".broken"));
    // The database is new and empty here, so the guest's id comes from the copies kept beside it.
    // His player id is the same again too, but the saved data is lost.
    EXPECT_EQ(Wait(services.Identity.SignInAnonymously()).Value.Id, user);
    EXPECT_EQ(LogIn(services, user), player);
    EXPECT_TRUE(Wait(services.Player.GetUserData("key")).IsAbsent());
    services.Identity.SignOut();
    EXPECT_NE(Wait(services.Identity.SignInAnonymously()).Value.Id, user);
  }
}

TEST_F(LocalServicesTest, FailsWhileItsFileCannotBeOpenedAndNoLonger) {
  LogCapture log;
  // A folder of that name can't be opened as a database, but it can be taken away later while the
  // same services keep running.
  std::filesystem::create_directories(file);  // in the place of the file
  LocalServices services(file);
  // Published while there is no database. The last check finds the content all the same, so it has
  // to be kept and stored once the file opens.
  services.PublishFile(AssetPath("services/published.json"));
  EXPECT_TRUE(log.Contains("can't be opened"));
  log.Lines.clear();
  for (int i = 0; i < 9; ++i) {
    EXPECT_EQ(Wait(services.Player.LoginWithCustomID({"me", true})).Error.Code, ServiceError::ServiceUnavailable);
  }
  // The log was emptied before the loop, so this one line stands for all nine failed logins.
  EXPECT_EQ(log.Lines.size(), 1u);
  // Removes an empty folder only, so it also needs the services to have put nothing inside.
  std::filesystem::remove(file);
  LogIn(services, "me");
  EXPECT_TRUE(Wait(services.Player.GetTitleData("FeatureGate")).IsFound());
}

TEST_F(LocalServicesTest, DoesNotWaitForALockedFile) {
  LogCapture log;
  LocalServices services(file);
  LogIn(services, "me");
  const auto save = [&] { return Wait(services.Player.UpdateUserData("key", "text", UserDataPermission::Private)); };
  Database other(file, "");
  // Takes the write lock at once, before anything is written, and holds it until COMMIT.
  other.Run("BEGIN IMMEDIATE");
  // Real time, as the device clock is virtual and would not show that a save had blocked on the
  // lock.
  const auto start = std::chrono::steady_clock::now();
  for (int i = 0; i < 5; ++i) EXPECT_EQ(save().Error.Code, ServiceError::ServiceUnavailable);
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(1));
  other.Run("COMMIT");
  EXPECT_TRUE(save().IsFound());
}

TEST_F(LocalServicesTest, KnowsTheGuestWhateverBefallsTheFiles) {
  const std::string first = file + ".user", second = file + ".user.copy";
  // Opens the file for reading and writing without emptying it and replaces the sixth byte, so the
  // length stays as it was.
  const auto damage = [](const std::string& path) { std::fstream(path).seekp(5).put('~'); };
  // The cases run one after another on the same files, so each starts from what the one before has
  // left.
  const struct {
    const char* Name;
    std::function<void()> Harm;
    bool IsSameGuest;
  } cases[] = {
      {"nothing", [] {}, true},
      {"first copy damaged", [&] { damage(first); }, true},
      {"second copy damaged", [&] { damage(second); }, true},
      {"first copy deleted", [&] { std::filesystem::remove(first); }, true},
      {"written by an older version",
       [&] {
         // The older form is the first 32 bytes of the present one, and it had no second copy.
         std::filesystem::resize_file(first, 32);
         std::filesystem::remove(second);
       },
       true},
      {"both damaged",
       [&] {
         damage(first);
         damage(second);
       },
       false},
  };
  std::string guest;
  for (const auto& test : cases) {
    SCOPED_TRACE(test.Name);
    LogCapture log;
    {
      LocalServices services(file);
      guest = Wait(services.Identity.SignInAnonymously()).Value.Id;
      // Both copies have to be whole before the next harm is done, or damage left by an earlier
      // case would add to it.
      Run(6);  // what was damaged is mended
    }
    test.Harm();
    LocalServices services(file);
    EXPECT_EQ(Wait(services.Identity.SignInAnonymously()).Value.Id == guest, test.IsSameGuest);
  }
  // The first copy is damaged in the second case and again in the last. The second broken file
  // gets a number instead of replacing the earlier one.
  EXPECT_TRUE(std::filesystem::exists(first + ".broken2"));

  {
    LocalServices services(file);
    guest = Wait(services.Identity.SignInAnonymously()).Value.Id;
    // In the cases above nobody logged in. This login makes the guest known to the database, which
    // alone can name him once both copies are deleted.
    LogIn(services, guest);
  }
  for (const std::string& copy : {first, second}) std::filesystem::remove(copy);
  {
    LocalServices services(file);
    EXPECT_EQ(Wait(services.Identity.SignInAnonymously()).Value.Id, guest);  // the server knows nobody else
    services.Identity.SignOut();
  }
  // After signing out the next start must not fall back on the database, though it still knows the
  // player.
  EXPECT_FALSE(LocalServices(file).Identity.CurrentUser());

  // The whole folder is deleted under the running game.
  std::string text;
  {
    LocalServices services(file);
    guest = Wait(services.Identity.SignInAnonymously()).Value.Id;
    LogIn(services, guest);
    // The services still hold their files open, but the names are gone from disk. The frames that
    // follow give them time to notice and to write the database and the guest's copies anew.
    std::filesystem::remove_all(folder);
    services.Player.UpdateUserData("key", "text", UserDataPermission::Private);
    Run(6);
  }
  // A fresh start has nothing but the disk to read from, so the guest and his text show that both
  // were really written again.
  LocalServices services(file);
  EXPECT_EQ(Wait(services.Identity.SignInAnonymously()).Value.Id, guest);
  LogIn(services, guest);
  EXPECT_EQ(Wait(services.Player.GetUserData("key")).Value, "text");
}

}  // namespace
}  // namespace Tovalen
