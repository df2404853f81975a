#include "services/NotificationService.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

namespace {

// Keeps them in a table, also when the game is closed. Nobody shows them.
class LocalNotifications : public NotificationService {
 public:
  explicit LocalNotifications(LocalServer& server) : server(server) {}

  void Schedule(std::string_view title, std::string_view text, DateTime time) override {
    server.Note([&] {
      server.Data.Run("INSERT INTO notification(time, title, text) VALUES(?1, ?2, ?3)", {time.Format(), title, text});
    });
  }

  void CancelAll() override {
    server.Note([&] { server.Data.Run("DELETE FROM notification"); });
  }

  bool IsPermitted() const override { return isPermitted; }

  Call<Done> RequestPermission() override {
    return server.Run<Done>("RequestPermission", "", [this] { isPermitted = true; });
  }

  // The player is taken to allow them there.
  void OpenSettings() override {
    server.CallLog.push_back("OpenSettings");
    isPermitted = true;
  }

  void FollowTopics(const std::vector<std::string>& topics) override {
    server.Note([&] {
      server.Data.InOneStep([&] {
        server.Data.Run("DELETE FROM topic");
        for (const std::string& topic : topics) server.Data.Run("INSERT INTO topic(name) VALUES(?1)", {topic});
      });
    });
  }

 private:
  LocalServer& server;
  bool isPermitted = false;
};

}  // namespace

std::shared_ptr<NotificationService> MakeLocalNotifications(LocalServer& server) {
  return std::make_shared<LocalNotifications>(server);
}

}  // namespace Tovalen
