#include "engine/Codec.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/loop/FrameTime.h"
#include "engine/storage/PlainFile.h"
#include "services/IdentityService.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

namespace {

constexpr double SecondsBetweenAccountLooks = 5;
constexpr double LongestChoice = 120;  // seconds in which the player names an account
constexpr double RecentSeconds = 300;
constexpr size_t IdLength = 32;
constexpr const char* OnlyAccount = "player@example.com";
constexpr const char* Nobody = "nobody";  // what the files say after a sign-out

// Who is signed in, as the device keeps it: "ID PROVIDER=ACCOUNT ... CHECK".
struct SignedIn {
  std::string Id;
  std::vector<std::pair<std::string, std::string>> Accounts;  // by provider

  std::string Text() const {
    std::string text = Id;
    for (const auto& [provider, account] : Accounts) text += " " + provider + "=" + account;
    return text + " " + Sha256Hex(text).substr(0, 8);
  }

  static std::optional<SignedIn> Read(const std::string& text) {
    SignedIn read{text.substr(0, IdLength)};
    const bool isId = read.Id.size() == IdLength && read.Id.find_first_not_of("0123456789abcdef") == text.npos;
    if (!isId) return std::nullopt;
    if (text == read.Id) return read;  // older versions wrote the id alone
    for (size_t at = IdLength; text.find(' ', at + 1) != text.npos;) {
      const size_t end = text.find(' ', at + 1);
      const std::string account = text.substr(at + 1, end - at - 1);
      const size_t equals = std::min(account.find('='), account.size());
      read.Accounts.emplace_back(account.substr(0, equals), account.substr(std::min(equals + 1, account.size())));
      at = end;
    }
    if (text != read.Text()) return std::nullopt;
    return read;
  }

  IdentityUser User() const {
    IdentityUser user{Id};
    for (const auto& [provider, account] : Accounts) user.ProviderIds.push_back(provider);
    if (Accounts.empty()) return user;
    user.Email = Accounts.front().second;
    user.Name = user.Email.substr(0, user.Email.find('@'));
    return user;
  }
};

// Who is signed in belongs to the device and not to the server. It has files of its own, so that a broken database
// doesn't cost a guest the game account, which hangs on this id. One damaged byte would make another player of it:
// therefore the id has a check, and there are two copies.
class LocalIdentity : public IdentityService {
 public:
  explicit LocalIdentity(LocalServer& server) : server(server), data(server.Data) {
    if (server.DevicePath.empty()) return;
    files = {server.DevicePath + ".user", server.DevicePath + ".user.copy"};
    server.Stepped.Add({this, &LocalIdentity::LookAfterFiles});
    try {
      ReadUser();
    } catch (const std::exception& error) {
      Log::Error(error.what());
    }
  }

  const IdentityUser* CurrentUser() const override { return user ? &*user : nullptr; }

  Call<IdentityUser> SignInAnonymously() override {
    return server.Run<IdentityUser>("SignInAnonymously", "", [this] {
      if (!user) ReadUser();  // a file that can't be read now may hold a guest: that's a failure, not a new player
      if (!user || !user->IsAnonymous()) Keep({NewId()});
      provenAt = Time.Real;
      return user;
    });
  }

  Call<IdentityUser> SignIn(std::string_view providerId) override {
    return AskForAccount("SignIn", providerId, [this, provider = std::string(providerId)](const std::string& account) {
      const std::string id = UserOf(provider, account).value_or(NewIdOf(provider, account));
      data.Run(
          "INSERT INTO identity_account(provider, account, user) VALUES(?1, ?2, ?3)"
          " ON CONFLICT(provider, account) DO UPDATE SET revoked = 0",
          {provider, account, id});
      Keep({id, AccountsOf(id)});
    });
  }

  Call<IdentityUser> Link(std::string_view providerId) override {
    return AskForAccount("Link", providerId, [this, provider = std::string(providerId)](const std::string& account) {
      if (!user) throw ServiceError::Of(0, "nobody is signed in");
      if (UserOf(provider, account).value_or(user->Id) != user->Id) {
        throw ServiceError::Of(ServiceError::CredentialAlreadyInUse, "the account is somebody else's");
      }
      data.Run("INSERT OR REPLACE INTO identity_account(provider, account, user) VALUES(?1, ?2, ?3)",
               {provider, account, user->Id});
      Keep({user->Id, AccountsOf(user->Id)});
    });
  }

  Call<IdentityUser> Reauthenticate() override {
    if (!user || user->IsAnonymous()) return SignInAnonymously();  // a guest has nothing but the device
    const std::string provider = user->ProviderIds.front();
    return AskForAccount("Reauthenticate", provider, [this, provider](const std::string& account) {
      if (!user || UserOf(provider, account) != user->Id) {
        throw ServiceError::Of(ServiceError::UserMismatch, "it is another account");
      }
    });
  }

  Call<Done> DeleteUser() override {
    return server.Run<Done>("DeleteUser", "", [this] {
      if (!user) throw ServiceError::Of(0, "nobody is signed in");
      if (Time.Real > provenAt + RecentSeconds) {
        throw ServiceError::Of(ServiceError::RequiresRecentLogin, "the player signed in too long ago");
      }
      data.InOneStep([this] {
        data.Run("INSERT OR IGNORE INTO removed_user(id) VALUES(?1)", {user->Id});
        data.Run("DELETE FROM identity_account WHERE user = ?1", {user->Id});
        data.Run("DELETE FROM player WHERE custom_id = ?1", {user->Id});  // off the boards, and the name is free again
      });
      SignOut();
    });
  }

  void SignOut() override {
    user.reset();
    server.UserId.clear();
    try {
      for (const std::string& file : files) PlainFile::Write(file, Nobody);
    } catch (const std::exception& error) {
      Log::Error(error.what());
    }
  }

 private:
  Call<IdentityUser> AskForAccount(std::string_view name, std::string_view providerId,
                                   std::function<void(const std::string& account)> accept) {
    const Call<IdentityUser> call = Call<IdentityUser>::Begin(LongestChoice);
    const Fault fate = server.Begin(name, providerId);
    if (fate.IsLost) return call;
    const auto end = [this, call, fate, accept = std::move(accept)](const std::string& account) {
      Answer<IdentityUser> answer;
      answer.End = CallEnd::Absent;
      if (!account.empty()) {
        server.Try({}, answer, [&] {
          LocalServer::CheckText(account, 1, LongestAccount);
          if (account.find_first_of(" =") != account.npos) throw ServiceError::Of(0, "there is no such account");
          accept(account);
          provenAt = Time.Real;
          answer.Value = *user;
          answer.End = CallEnd::Found;
        });
      }
      server.Deliver(fate, [call, answer] { call.End(answer); });
    };
    Answer<IdentityUser> refused;
    server.Try(fate, refused, [&] { server.ChooseAccount ? server.ChooseAccount(providerId, end) : end(OnlyAccount); });
    if (refused.IsError()) server.Deliver(fate, [call, refused] { call.End(refused); });
    return call;
  }

  std::optional<std::string> UserOf(std::string_view provider, std::string_view account) {
    return data.Text("SELECT user FROM identity_account WHERE provider = ?1 AND account = ?2", {provider, account});
  }

  std::vector<std::pair<std::string, std::string>> AccountsOf(const std::string& id) {
    std::vector<std::pair<std::string, std::string>> accounts;
    Database::Rows rows =
        data.Query("SELECT provider, account FROM identity_account WHERE user = ?1 ORDER BY rowid", {id});
    while (rows.Next()) accounts.emplace_back(rows.Text(0), rows.Text(1));
    return accounts;
  }

  bool IsRemoved(const std::string& id) {
    return data.Text("SELECT id FROM removed_user WHERE id = ?1", {id}).has_value();
  }

  void ReadUser() {
    std::exception_ptr failure;
    std::vector<std::string> damaged;
    std::optional<SignedIn> found;
    bool isNobody = false;
    for (const std::string& file : files) {
      try {
        const std::optional<std::string> text = PlainFile::Read(file);
        isNobody = isNobody || text == Nobody;
        if (!text || text == Nobody) continue;
        const std::optional<SignedIn> read = SignedIn::Read(*text);
        if (!read) damaged.push_back(file);
        if (!found) found = read;
      } catch (const std::exception&) {
        failure = std::current_exception();
      }
    }
    if (!found && failure) std::rethrow_exception(failure);
    for (const std::string& file : damaged) PlainFile::SetAside(file);
    if (!found && !isNobody) found = FindOnlyPlayer();
    if (found) SetUser(*found);
    if (found && IsSentAway(*found)) SignOut();
  }

  // Both files are lost. Whoever is alone in the device's own database has played here.
  std::optional<SignedIn> FindOnlyPlayer() {
    if (server.IsShared) return std::nullopt;
    const auto id = data.Text("SELECT custom_id FROM player WHERE (SELECT count(*) FROM player) = 1", {});
    std::optional<SignedIn> found = SignedIn::Read(id.value_or(""));
    if (found) found->Accounts = AccountsOf(found->Id);
    return found;
  }

  // Also tells a database that was lost and made anew whose the accounts are.
  bool IsSentAway(const SignedIn& who) {
    bool isSentAway = false;
    server.Note([&] {
      isSentAway = IsRemoved(who.Id);
      for (const auto& [provider, account] : who.Accounts) {
        if (isSentAway) return;
        data.Run("INSERT OR IGNORE INTO identity_account(provider, account, user) VALUES(?1, ?2, ?3)",
                 {provider, account, who.Id});
        isSentAway = data.Text("SELECT user FROM identity_account WHERE provider = ?1 AND account = ?2 AND revoked",
                               {provider, account})
                         .has_value();
      }
    });
    return isSentAway;
  }

  void Keep(const SignedIn& who) {
    for (const std::string& file : files) PlainFile::Write(file, who.Text());
    SetUser(who);
  }

  void SetUser(const SignedIn& who) {
    user = who.User();
    kept = who.Text();
    server.UserId = who.Id;
  }

  // A copy may be damaged, or deleted under the running game.
  void LookAfterFiles() {
    if (!user || Time.Real < nextLook) return;
    nextLook = Time.Real + SecondsBetweenAccountLooks;
    try {
      for (const std::string& file : files) {
        if (PlainFile::Read(file) != kept) PlainFile::Write(file, kept);
      }
    } catch (const std::exception&) {
      // The device can't save now. The game tells the player, and the next look tries again.
    }
  }

  // A seeded game draws the same ids again.
  std::string NewId() {
    std::string id = Random::Shared().Id();
    while (IsRemoved(id) || data.Text("SELECT id FROM player WHERE custom_id = ?1", {id})) id = Random::Shared().Id();
    return id;
  }

  // An account leads to the same user again when the database was lost, but to a new one after a removal.
  std::string NewIdOf(const std::string& provider, const std::string& account) {
    for (std::string seed = provider + "=" + account;; seed += "+") {
      const std::string id = Sha256Hex(seed).substr(0, IdLength);
      if (!IsRemoved(id)) return id;
    }
  }

  static constexpr int LongestAccount = 60;

  LocalServer& server;
  Database& data;
  std::vector<std::string> files;  // none in memory
  std::optional<IdentityUser> user;
  std::string kept;  // what the files hold
  double provenAt = -RecentSeconds * 2;  // the real time
  double nextLook = 0;
};

}  // namespace

std::shared_ptr<IdentityService> MakeLocalIdentity(LocalServer& server) {
  return std::make_shared<LocalIdentity>(server);
}

}  // namespace Tovalen
