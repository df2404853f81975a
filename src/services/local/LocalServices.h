// The local stand-in for the online services. It plays their part on an SQLite file, so that the whole game can be
// played without a network, and it can be told to fail in every way that the real ones do.
#pragma once

#include "engine/Action.h"
#include "engine/DateTime.h"
#include "services/Call.h"
#include "services/Services.h"
#include "services/local/Database.h"

namespace Tovalen {

struct Grant;

// Makes a call go wrong: Faults.push_back({.Call = "GetTime", .Error = ServiceError::ServiceUnavailable}).
struct Fault {
  std::string Call;
  int Use = 1;  // the n-th from now on; 0: all of them
  int Error = 0;  // refused with this code or this message; nothing is done
  std::string Message;
  double Delay = 0;  // the answer comes this many seconds of real time later
  bool IsLost = false;  // nothing is done, and no answer comes
  bool IsAnswerLost = false;  // done, but the answer never comes
  bool IsRepeated = false;  // the answer comes twice
};

// What all services of the stand-in share: the data, and the one road that every call takes.
class LocalServer {
 public:
  LocalServer(const std::string& path, std::string devicePath);

  // What the operators publish, as JSON; null takes it back. News replace the earlier ones.
  //   {"TitleData": {KEY: TEXT or JSON}, "Documents": {COLLECTION: {ID: FIELDS}},
  //    "News": [{"Timestamp": ..., LANGUAGE: {"Title": ..., "Body": ...}}]}
  void Publish(std::string_view json);
  void PublishFile(const std::string& path);  // and again when it failed or the database was made anew

  std::vector<Fault> Faults;
  std::vector<std::string> CallLog;  // "GetUserData UserInfoData"; the latest thousands
  TimeSpan ClockAhead;  // how far the server's clock is ahead of the device's
  Database Data;

  // Folders with one for each label. The operators put new files into the first, and the device fetches them into the
  // second. Without names nothing was ever published.
  std::string PublishedContent, FetchedContent;

  // Shows something in place of an advertisement's film, and tells whether it was watched to its end. Without it every
  // film is over at once, and was watched.
  std::function<void(std::string_view partnerKey, std::function<void(bool isWatched)> end)> PlayFilm;

  // Asks the player for an account with a provider, such as "gil@mail.com"; an empty one: the player wants none. Without
  // it there is one account a provider, and it is taken at once.
  std::function<void(std::string_view providerId, std::function<void(std::string account)> end)> ChooseAccount;

  // Asks the player for play money. Without it he always pays at once.
  enum class Payment { None, Now, Later };
  std::function<void(std::string_view productId, std::function<void(Payment how)> end)> AskToPay;
  std::function<void(std::function<void(int stars)> end)> AskForReview;  // 0: the player doesn't say
  std::map<std::string, std::optional<std::string>, std::less<>> StorePrices;  // by product; none: it isn't sold

  // What the device would show while the game is away.
  struct Reminder {
    std::string Title;
    std::string Text;
    DateTime Time;
  };
  std::vector<Reminder> Reminders;
  std::vector<Reminder> TakeDueReminders();  // in the order of their times; for who shows them in the device's place

  // --- For the services ---

  // Does the work at once, and gives its result at the start of a later frame. The work returns what was found or
  // none; one that returns nothing was done. It throws a ServiceError to refuse.
  template <class T, class Work>
  Call<T> Run(std::string_view name, std::string_view subject, const Work& work) {
    const Call<T> call = Call<T>::Begin();
    const Fault fate = Begin(name, subject);
    if (fate.IsLost) return call;
    Answer<T> answer;
    Try(fate, answer, [&] {
      if constexpr (std::is_void_v<decltype(work())>) {
        work();
        answer.End = CallEnd::Found;
      } else {
        std::optional<T> found = work();
        answer.End = found ? CallEnd::Found : CallEnd::Absent;
        if (found) answer.Value = std::move(*found);
      }
    });
    Deliver(fate, [call, answer = std::move(answer)] { call.End(answer); });
    return call;
  }

  // The steps of a call: it is logged and meets its faults; it is done; its answer is sent.
  Fault Begin(std::string_view name, std::string_view subject);
  void Try(const Fault& fate, Outcome& outcome, const std::function<void()>& work);
  void Deliver(const Fault& fate, std::function<void()> give);

  // For what nobody waits for: it never throws, a failure is told in the log.
  void Note(const std::function<void()>& work);

  static constexpr int64_t RowsKept = 5000;  // of each log, the newest

  // Keeps the grant for the player until it is confirmed. False: it was confirmed, or belongs to another game server.
  bool Give(const Grant& grant, int serverNo);

  DateTime Now() const;
  const std::string& LoggedInPlayer() const;  // refuses when nobody is logged in

  // Refuses what players may not write: too little, too much, or what can't be seen.
  static void CheckText(std::string_view text, int leastLetters, int mostLetters);

  const bool IsShared;  // the data, by several games
  const std::string DevicePath;  // what belongs to the device has its files beside it; empty in memory
  std::string UserId;  // who is signed in on this device
  std::string PlayerId;  // of the account that is logged in
  Event Stepped;  // once a frame

 protected:
  void HandOut();

 private:
  struct Delivery {
    double Due;
    std::function<void()> Give;
  };
  void TellFailure(const std::string& text);

  std::vector<Delivery> deliveries;
  std::string publishedFile;
  bool isPublished = false;
  std::map<std::string, double> failures;  // those told, and the real time from which on each is told again
};

// Without a path everything is kept in memory and gone with the object. Games that share the data are devices of one
// account or players who meet; each has a device path of its own.
class LocalServices : public LocalServer, public Services {
 public:
  explicit LocalServices(const std::string& path = "", const std::string& devicePath = "");
  void Step() override { HandOut(); }
  bool IsReachable() const override { return HasNetwork; }

  bool HasNetwork = true;
};

std::shared_ptr<AdService> MakeLocalAds(LocalServer& server);
std::shared_ptr<BoardService> MakeLocalBoards(LocalServer& server);
std::shared_ptr<ChatService> MakeLocalChat(LocalServer& server);
std::shared_ptr<IdentityService> MakeLocalIdentity(LocalServer& server);
std::shared_ptr<PlayerService> MakeLocalPlayer(LocalServer& server);
std::shared_ptr<DocumentStore> MakeLocalDocuments(LocalServer& server);
std::shared_ptr<ContentService> MakeLocalContent(LocalServer& server);
std::shared_ptr<NotificationService> MakeLocalNotifications(LocalServer& server);
std::shared_ptr<AnalyticsService> MakeLocalAnalytics(LocalServer& server);
std::shared_ptr<StoreService> MakeLocalStore(LocalServer& server);

}  // namespace Tovalen
