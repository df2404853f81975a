#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/storage/PlainFile.h"
#include "services/IdentityService.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

namespace {

// Who is signed in belongs to the device and not to the server. It has a file of its own, so that a broken database
// doesn't cost a guest the game account, which hangs on this id.
class LocalIdentity : public IdentityService {
 public:
  explicit LocalIdentity(LocalServer& server) : server(server), path(server.Path.empty() ? "" : server.Path + ".user") {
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
      if (!user || !user->IsAnonymous()) WriteUser(NewId());
      return user;
    });
  }

  void SignOut() override {
    user.reset();
    try {
      if (!path.empty()) PlainFile::Delete(path);
    } catch (const std::exception& error) {
      Log::Error(error.what());
    }
  }

 private:
  void ReadUser() {
    if (path.empty()) return;
    if (const std::optional<std::string> id = PlainFile::Read(path); id && !id->empty()) user = IdentityUser{*id};
  }

  void WriteUser(const std::string& id) {
    if (!path.empty()) PlainFile::Write(path, id);
    user = IdentityUser{id};
  }

  // A seeded game draws the same ids again.
  std::string NewId() {
    std::string id = Random::Shared().Id();
    while (server.Data.Text("SELECT id FROM player WHERE custom_id = ?1", {id})) id = Random::Shared().Id();
    return id;
  }

  LocalServer& server;
  const std::string path;
  std::optional<IdentityUser> user;
};

}  // namespace

std::shared_ptr<IdentityService> MakeLocalIdentity(LocalServer& server) {
  return std::make_shared<LocalIdentity>(server);
}

}  // namespace Tovalen
