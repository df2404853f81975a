#include "engine/Codec.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/loop/FrameTime.h"
#include "engine/storage/PlainFile.h"
#include "services/IdentityService.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

namespace {

constexpr double SecondsBetweenLooks = 5;

// Who is signed in belongs to the device and not to the server. It has files of its own, so that a broken database
// doesn't cost a guest the game account, which hangs on this id. One damaged byte would make another player of it:
// therefore the id has a check, and there are two copies.
class LocalIdentity : public IdentityService {
 public:
  explicit LocalIdentity(LocalServer& server) : server(server) {
    if (server.Path.empty()) return;
    files = {server.Path + ".user", server.Path + ".user.copy"};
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
      if (!user || !user->IsAnonymous()) MakeUser();
      return user;
    });
  }

  void SignOut() override {
    user.reset();
    try {
      for (const std::string& file : files) PlainFile::Delete(file);
    } catch (const std::exception& error) {
      Log::Error(error.what());
    }
  }

 private:
  static std::string WithCheck(const std::string& id) { return id + " " + Sha256Hex(id).substr(0, 8); }

  // Older versions wrote the id alone.
  static std::optional<std::string> IdIn(const std::string& text) {
    constexpr size_t length = 32;
    const std::string id = text.substr(0, length);
    const bool isId = id.size() == length && id.find_first_not_of("0123456789abcdef") == id.npos;
    if (isId && (text == id || text == WithCheck(id))) return id;
    return std::nullopt;
  }

  void ReadUser() {
    std::exception_ptr failure;
    std::vector<std::string> damaged;
    for (const std::string& file : files) {
      try {
        const std::optional<std::string> text = PlainFile::Read(file);
        if (!text) continue;
        const std::optional<std::string> id = IdIn(*text);
        if (!id) damaged.push_back(file);
        if (id && !user) user = IdentityUser{*id};
      } catch (const std::exception&) {
        failure = std::current_exception();
      }
    }
    if (!user && failure) std::rethrow_exception(failure);
    for (const std::string& file : damaged) PlainFile::SetAside(file);
  }

  void MakeUser() {
    const std::string id = NewId();
    for (const std::string& file : files) PlainFile::Write(file, WithCheck(id));
    user = IdentityUser{id};
  }

  // A copy may be damaged, or deleted under the running game.
  void LookAfterFiles() {
    if (!user || Time.Real < nextLook) return;
    nextLook = Time.Real + SecondsBetweenLooks;
    try {
      for (const std::string& file : files) {
        if (PlainFile::Read(file) != WithCheck(user->Id)) PlainFile::Write(file, WithCheck(user->Id));
      }
    } catch (const std::exception&) {
      // The device can't save now. The game tells the player, and the next look tries again.
    }
  }

  // A seeded game draws the same ids again.
  std::string NewId() {
    std::string id = Random::Shared().Id();
    while (server.Data.Text("SELECT id FROM player WHERE custom_id = ?1", {id})) id = Random::Shared().Id();
    return id;
  }

  LocalServer& server;
  std::vector<std::string> files;  // none in memory
  std::optional<IdentityUser> user;
  double nextLook = 0;
};

}  // namespace

std::shared_ptr<IdentityService> MakeLocalIdentity(LocalServer& server) {
  return std::make_shared<LocalIdentity>(server);
}

}  // namespace Tovalen
