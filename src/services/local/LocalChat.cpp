#include "engine/loop/FrameTime.h"
#include "services/ChatService.h"
#include "services/local/Inhabitants.h"
#include "services/local/LocalServices.h"
#include "services/local/SmallTalk.h"

namespace Tovalen {

namespace {

constexpr double SecondsBetweenLooks = 0.5;  // at what other processes have written
constexpr size_t HistoryLength = 30;
constexpr double HistoryHours = 24;
constexpr double LongestGap = 60;  // seconds; when the clock is moved, nobody talks for the time between
constexpr int LongestMessage = 200;

bool IsOfInhabitant(const ChatMessage& message) {
  return message.Index % 2 == 1;
}

// The inhabitants know few talks. Of what they said more than once, only the latest is remembered.
void ForgetRepeated(std::vector<ChatMessage>& history) {
  std::set<std::string> said;
  std::ranges::reverse(history);
  std::erase_if(history, [&](const ChatMessage& message) {
    return IsOfInhabitant(message) && !said.insert(message.Payload.Message).second;
  });
  std::ranges::reverse(history);
}

// Who is not to be heard is published as a document: {"ChatBan": {PLAYFAB_ID: {"End": "2027-02-01"}}}
//
// Messages of players are rows with ascending numbers; what the inhabitants say follows from the time. Each has its own
// kind of index: even and odd ones.
class LocalChat : public ChatService {
 public:
  explicit LocalChat(LocalServer& server) : server(server), data(server.Data) {}

  Call<Done> SignIn(std::string_view playFabId, std::string_view secret) override {
    return server.Run<Done>("SignInToChat", "", [&] {
      if (playFabId != server.LoggedInPlayer()) throw ServiceError::Of(0, "it is somebody else's account");
      data.Run("INSERT OR IGNORE INTO chat_user(player, secret) VALUES(?1, ?2)", {playFabId, secret});
      if (data.Text("SELECT secret FROM chat_user WHERE player = ?1", {playFabId}) != secret) {
        throw ServiceError::Of(0, "it is another secret");
      }
      user = playFabId;
    });
  }

  Call<Done> JoinChannel(std::string_view newGroup, std::string_view newName, std::string_view newLanguage) override {
    const std::string subject = std::string(newGroup) + "/" + std::string(newName);
    return server.Run<Done>("JoinChat", subject, [&] {
      CheckSignedIn();
      channel = subject;
      language = newLanguage;
      waiting = ReadHistory();
    });
  }

  bool IsJoined() const override { return !channel.empty() && user == server.PlayerId; }

  void Leave() override { channel.clear(); }

  Call<Done> Send(const ChatMessagePayload& payload) override {
    return server.Run<Done>("SendChat", "", [&] {
      CheckSignedIn();
      if (!IsJoined()) throw ServiceError::Of(0, "the player is in no channel");
      const std::optional<std::string> banEnd =
          data.Text("SELECT json ->> 'End' FROM document WHERE collection = 'ChatBan' AND id = ?1", {user});
      if (banEnd && DateTime::FromIso(*banEnd) > server.Now()) throw ServiceError::Of(ChatBan, *banEnd);
      LocalServer::CheckText(payload.Message, 1, LongestMessage);
      ChatMessagePayload own = payload;
      own.ChatID = user;
      own.Nickname = data.Text("SELECT display_name FROM player WHERE id = ?1", {user}).value_or("");
      const std::string json = ToJson(own);
      if (json.size() > LongestPayload) throw ServiceError::Of(MessageTooLong, "the message is too long");
      data.Run("INSERT INTO chat(channel, time, json) VALUES(?1, ?2, ?3)", {channel, server.Now().Ticks, json});
      data.Run("DELETE FROM chat WHERE id <= last_insert_rowid() - ?1", {LocalServer::RowsKept});
      nextLook = 0;
    });
  }

  std::vector<ChatMessage> TakeMessages() override {
    if (!IsJoined()) return {};
    if (waiting.empty() && Time.Real >= nextLook) {
      nextLook = Time.Real + SecondsBetweenLooks;
      Outcome outcome;
      server.Try(server.Begin("TakeChat", ""), outcome, [&] { waiting = ReadNew(); });
    }
    return std::exchange(waiting, {});
  }

 private:
  void CheckSignedIn() const {
    if (user.empty() || user != server.PlayerId) throw ServiceError::Of(0, "nobody is signed in to the chat");
  }

  std::vector<ChatMessage> ReadHistory() {
    const DateTime now = server.Now(), from = now.AddHours(-HistoryHours);
    std::vector<ChatMessage> history = ReadRows(
        "SELECT id, time, json FROM (SELECT * FROM chat WHERE channel = ?1 AND time > ?2 ORDER BY id DESC LIMIT 30)"
        " ORDER BY id",
        from.Ticks);
    lastRow = 0;
    Database::Rows last = data.Query("SELECT coalesce(max(id), 0) FROM chat");
    if (last.Next()) lastRow = last.Int(0);
    AddSmallTalk(from, now, history);
    ForgetRepeated(history);
    heardUntil = now;
    if (history.size() > HistoryLength) history.erase(history.begin(), history.end() - HistoryLength);
    return history;
  }

  std::vector<ChatMessage> ReadNew() {
    std::vector<ChatMessage> messages =
        ReadRows("SELECT id, time, json FROM chat WHERE channel = ?1 AND id > ?2 ORDER BY id LIMIT 100", lastRow);
    if (!messages.empty()) lastRow = static_cast<int64_t>(messages.back().Index / 2);
    const DateTime now = server.Now();
    const double gap = (now - heardUntil).TotalSeconds();
    if (gap > 0 && gap < LongestGap) AddSmallTalk(heardUntil, now, messages);
    heardUntil = now;
    return messages;
  }

  std::vector<ChatMessage> ReadRows(const std::string& sql, int64_t after) {
    std::vector<ChatMessage> messages;
    Database::Rows rows = data.Query(sql, {channel, after});
    while (rows.Next()) {
      ChatMessage message{static_cast<uint64_t>(rows.Int(0)) * 2, DateTime{rows.Int(1)}, {}};
      FromJson(rows.Text(2), message.Payload);
      messages.push_back(std::move(message));
    }
    return messages;
  }

  void AddSmallTalk(DateTime from, DateTime to, std::vector<ChatMessage>& messages) const {
    for (const Remark& remark : SmallTalk::Between(language, from, to)) {
      const Inhabitant& speaker = *remark.Speaker;
      messages.push_back({static_cast<uint64_t>(remark.Time.Ticks) * 2 + 1,
                          remark.Time,
                          {speaker.Name, remark.Text, speaker.PlayFabId, speaker.Costume, speaker.Weapon}});
    }
    std::ranges::stable_sort(messages, {}, &ChatMessage::Time);
  }

  LocalServer& server;
  Database& data;
  std::string user;  // who is signed in to the chat
  std::string channel, language;
  std::vector<ChatMessage> waiting;
  int64_t lastRow = 0;
  DateTime heardUntil;
  double nextLook = 0;
};

}  // namespace

std::shared_ptr<ChatService> MakeLocalChat(LocalServer& server) {
  return std::make_shared<LocalChat>(server);
}

}  // namespace Tovalen
