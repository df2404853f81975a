#include "services/local/LocalServices.h"

#include "engine/Log.h"
#include "engine/data/JsonValue.h"
#include "engine/data/Record.h"
#include "engine/draw/Utf8.h"
#include "engine/loop/DeviceClock.h"
#include "engine/loop/FrameTime.h"
#include "engine/storage/PlainFile.h"
#include "services/PlayerService.h"

namespace Tovalen {

namespace {

constexpr size_t CallsKept = 10'000;
constexpr double SecondsBetweenFailures = 60;  // on a full disk each call fails for the same reason

constexpr const char* Schema = R"(
  CREATE TABLE IF NOT EXISTS player(id TEXT PRIMARY KEY, custom_id TEXT UNIQUE, display_name TEXT UNIQUE,
                                    avatar TEXT, language TEXT, banned INTEGER DEFAULT 0);
  CREATE TABLE IF NOT EXISTS user_data(player TEXT, key TEXT, value TEXT, public INTEGER, PRIMARY KEY(player, key));
  CREATE TABLE IF NOT EXISTS event(id INTEGER PRIMARY KEY, time TEXT, player TEXT, name TEXT, body TEXT);
  CREATE TABLE IF NOT EXISTS identity_account(provider TEXT, account TEXT, user TEXT, revoked INTEGER DEFAULT 0,
                                              PRIMARY KEY(provider, account));
  CREATE TABLE IF NOT EXISTS removed_user(id TEXT PRIMARY KEY);
  CREATE TABLE IF NOT EXISTS analytics(id INTEGER PRIMARY KEY, name TEXT, parameters TEXT);
  CREATE TABLE IF NOT EXISTS user_property(name TEXT PRIMARY KEY, value TEXT);
  CREATE TABLE IF NOT EXISTS title_data(key TEXT PRIMARY KEY, value TEXT);
  CREATE TABLE IF NOT EXISTS given(player TEXT, id TEXT, server INTEGER, kind TEXT, json TEXT, confirmed INTEGER,
                                   PRIMARY KEY(player, id));
  CREATE TABLE IF NOT EXISTS purchase(id TEXT PRIMARY KEY, player TEXT, server INTEGER, product TEXT, json TEXT);
  CREATE TABLE IF NOT EXISTS payment(id TEXT PRIMARY KEY, device TEXT, product TEXT, order_id TEXT, receipt TEXT UNIQUE,
                                     due TEXT, finished INTEGER);
  CREATE TABLE IF NOT EXISTS review(device TEXT PRIMARY KEY, stars INTEGER);
  CREATE TABLE IF NOT EXISTS coupon_use(player TEXT, code TEXT, PRIMARY KEY(player, code)); -- of older versions
  INSERT OR IGNORE INTO given(player, id, confirmed) SELECT player, 'Coupon-' || code, 1 FROM coupon_use;
  DROP TABLE IF EXISTS notification; -- of older versions, too
  DROP TABLE IF EXISTS topic;
  CREATE TABLE IF NOT EXISTS news(id INTEGER PRIMARY KEY, json TEXT);
  CREATE TABLE IF NOT EXISTS document(no INTEGER PRIMARY KEY, collection TEXT, id TEXT, json TEXT,
                                      UNIQUE(collection, id));
  CREATE TABLE IF NOT EXISTS statistic(board TEXT, version INTEGER, player TEXT, value INTEGER, time INTEGER,
                                       PRIMARY KEY(board, version, player));
  CREATE TABLE IF NOT EXISTS chat_user(player TEXT PRIMARY KEY, secret TEXT);
  CREATE TABLE IF NOT EXISTS chat(id INTEGER PRIMARY KEY AUTOINCREMENT, channel TEXT, time INTEGER, json TEXT);
)";

using Letters = std::pair<char32_t, char32_t>;  // from, to

// Letters that hide others, turn the text around, join it with what follows, or make a name of nothing.
constexpr Letters Unseen[] = {{0xAD, 0xAD},     {0x34F, 0x34F},   {0x61C, 0x61C},   {0x115F, 0x1160},  {0x17B4, 0x17B5},
                              {0x180B, 0x180E}, {0x200B, 0x200F}, {0x2028, 0x202E}, {0x2060, 0x206F},  {0x2800, 0x2800},
                              {0x3164, 0x3164}, {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xE0000, 0xE007F}};
constexpr Letters Blank[] = {{' ', ' '},       {0xA0, 0xA0},     {0x1680, 0x1680}, {0x2000, 0x200A},
                             {0x202F, 0x202F}, {0x205F, 0x205F}, {0x3000, 0x3000}, {0xFE00, 0xFE0F}};

bool IsAmong(std::span<const Letters> letters, char32_t code) {
  return std::ranges::any_of(letters,
                             [code](const Letters& span) { return code >= span.first && code <= span.second; });
}

// A pirate's flag is a flag and a skull, joined; Scotland's is a flag that spells its name. Nothing else is unseen in a picture.
bool IsWithinPicture(char32_t before, char32_t code, char32_t after) {
  constexpr Letters pictures[] = {{0x2190, 0x2BFF}, {0xFE0F, 0xFE0F}, {0x1F000, 0x1FFFF}};
  constexpr Letters spelling[] = {{0x1F3F4, 0x1F3F4}, {0xE0020, 0xE007F}};
  if (code == 0x200D) return IsAmong(pictures, before) && IsAmong(pictures, after);
  return IsAmong(spelling, before) && IsAmong(spelling, code);
}

}  // namespace

LocalServer::LocalServer(const std::string& path, std::string devicePath)
    : Data(path, Schema),
      IsShared(!devicePath.empty() && devicePath != path),
      DevicePath(devicePath.empty() ? path : std::move(devicePath)) {}

void LocalServer::Publish(std::string_view json) {
  const std::string documents =
      " FROM json_each(?1, '$.Documents') AS collection, json_each(collection.value) AS document ";
  JsonValue published;
  if (const JsonResult result = FromJson(json, published); !result) throw std::runtime_error(result.Message());
  Data.InOneStep([&] {
    Data.Run("DELETE FROM title_data WHERE key IN (SELECT key FROM json_each(?1, '$.TitleData'))", {json});
    Data.Run("INSERT INTO title_data SELECT key, value FROM json_each(?1, '$.TitleData') WHERE type <> 'null'", {json});
    Data.Run("DELETE FROM document WHERE (collection, id) IN (SELECT collection.key, document.key" + documents +
                 "WHERE document.type = 'null')",
             {json});
    Data.Run("INSERT INTO document(collection, id, json) SELECT collection.key, document.key, document.value" +
                 documents +
                 "WHERE document.type <> 'null' ON CONFLICT(collection, id) DO UPDATE SET json = excluded.json",
             {json});
    Data.Run("DELETE FROM news WHERE json_type(?1, '$.News') IS NOT NULL", {json});
    Data.Run("INSERT INTO news(json) SELECT value FROM json_each(?1, '$.News')", {json});
  });
}

void LocalServer::PublishFile(const std::string& path) {
  publishedFile = path;
  try {
    const std::optional<std::string> text = PlainFile::Read(path);
    if (!text) throw std::runtime_error("there is no such file");
    Publish(*text);
    isPublished = true;
  } catch (const std::exception& error) {
    isPublished = false;
    TellFailure(path + " can't be published: " + error.what());
  }
}

Fault LocalServer::Begin(std::string_view name, std::string_view subject) {
  if (CallLog.size() >= CallsKept) CallLog.erase(CallLog.begin(), CallLog.begin() + CallsKept / 2);
  CallLog.push_back(std::string(name) + (subject.empty() ? "" : " ") + std::string(subject));

  Fault fate;
  for (auto fault = Faults.begin(); fault != Faults.end();) {
    const bool isForAll = fault->Use == 0;
    if (fault->Call != name || (!isForAll && --fault->Use > 0)) {
      ++fault;
      continue;
    }
    fate = *fault;
    fault = isForAll ? fault + 1 : Faults.erase(fault);
  }
  return fate;
}

void LocalServer::Try(const Fault& fate, Outcome& outcome, const std::function<void()>& work) {
  try {
    if (fate.Error != 0 || !fate.Message.empty()) throw ServiceError::Of(fate.Error, fate.Message);
    if ((Data.Reopen() || !isPublished) && !publishedFile.empty()) PublishFile(std::string(publishedFile));
    work();
    return;
  } catch (const ServiceError& error) {
    outcome.Error = error;
  } catch (const std::exception& error) {
    TellFailure(std::string("a service failed: ") + error.what());
    outcome.Error = ServiceError::Of(ServiceError::ServiceUnavailable, error.what());
  }
  outcome.End = CallEnd::Failed;
}

void LocalServer::Note(const std::function<void()>& work) {
  Outcome nobodyAsks;
  Try({}, nobodyAsks, work);
}

void LocalServer::TellFailure(const std::string& text) {
  double& next = failures[text];
  if (Time.Real < next) return;
  next = Time.Real + SecondsBetweenFailures;
  Log::Error(text);
}

void LocalServer::Deliver(const Fault& fate, std::function<void()> give) {
  if (fate.IsAnswerLost) return;
  const double due = Time.Real + fate.Delay;
  if (fate.IsRepeated) deliveries.push_back({due, give});
  deliveries.push_back({due, std::move(give)});
}

void LocalServer::HandOut() {
  std::vector<Delivery> due;
  std::vector<Delivery> later;
  for (Delivery& delivery : deliveries) (delivery.Due <= Time.Real ? due : later).push_back(std::move(delivery));
  deliveries = std::move(later);  // an answer may lead to the next call
  for (const Delivery& delivery : due) delivery.Give();
  Stepped.Run();
}

DateTime LocalServer::Now() const {
  return DeviceClock::Get().UtcNow() + ClockAhead;
}

const std::string& LocalServer::LoggedInPlayer() const {
  if (PlayerId.empty()) throw ServiceError::Of(0, "nobody is logged in");
  return PlayerId;
}

void LocalServer::CheckText(std::string_view text, int leastLetters, int mostLetters) {
  const auto refuse = [](const char* why) { throw ServiceError::Of(ServiceError::InvalidParams, why); };
  int letters = 0, seen = 0;
  char32_t before = 0;
  while (!text.empty()) {
    size_t length = 0;
    const char32_t code = Utf8::First(text, &length);
    text.remove_prefix(length);
    if (code < ' ' || (code >= 0x7F && code < 0xA0) || code == 0xFFFD) refuse("the text holds what is no letter");
    const bool isHidden = IsAmong(Unseen, code) && !IsWithinPicture(before, code, Utf8::First(text));
    if (isHidden) refuse("the text holds signs that can't be seen");
    before = code;
    if (++letters > mostLetters) refuse("the text is too long");
    if (!IsAmong(Blank, code)) ++seen;
  }
  if (seen < leastLetters) refuse("the text is too short");
}

bool LocalServer::Give(const Grant& grant, int serverNo) {
  const std::string& me = LoggedInPlayer();
  Data.Run("INSERT OR IGNORE INTO given(player, id, server, kind, json, confirmed) VALUES(?1, ?2, ?3, ?4, ?5, 0)",
           {me, grant.Id, serverNo, grant.Kind, grant.Json});
  return Data
      .Text("SELECT id FROM given WHERE player = ?1 AND id = ?2 AND server = ?3 AND NOT confirmed",
            {me, grant.Id, serverNo})
      .has_value();
}

LocalServices::LocalServices(const std::string& path, const std::string& devicePath)
    : LocalServer(path, devicePath),
      Services(MakeLocalIdentity(*this), MakeLocalPlayer(*this), MakeLocalDocuments(*this), MakeLocalContent(*this),
               MakeLocalNotifications(*this), MakeLocalAnalytics(*this), MakeLocalStore(*this), MakeLocalAds(*this),
               MakeLocalBoards(*this), MakeLocalChat(*this)) {}

}  // namespace Tovalen
