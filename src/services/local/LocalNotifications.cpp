#include "engine/loop/DeviceClock.h"
#include "services/NotificationService.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

namespace {

// Keeps them for as long as the game runs.
class LocalNotifications : public NotificationService {
 public:
  explicit LocalNotifications(LocalServer& server) : server(server) {}

  void Schedule(std::string_view title, std::string_view text, DateTime time) override {
    server.Reminders.push_back({std::string(title), std::string(text), time});
  }

  void CancelAll() override { server.Reminders.clear(); }

  bool IsPermitted() const override { return isPermitted; }

  Call<Done> RequestPermission() override {
    return server.Run<Done>("RequestPermission", "", [this] { isPermitted = true; });
  }

  // The player is taken to allow them there.
  void OpenSettings() override {
    server.CallLog.push_back("OpenSettings");
    isPermitted = true;
  }

  void FollowTopics(const std::vector<std::string>&) override {}  // nobody sends to them here

 private:
  LocalServer& server;
  bool isPermitted = false;
};

}  // namespace

std::vector<LocalServer::Reminder> LocalServer::TakeDueReminders() {
  std::ranges::stable_sort(Reminders, {}, &Reminder::Time);
  const auto due = std::ranges::upper_bound(Reminders, DeviceClock::Get().UtcNow(), {}, &Reminder::Time);
  std::vector<Reminder> taken(Reminders.begin(), due);
  Reminders.erase(Reminders.begin(), due);
  return taken;
}

std::shared_ptr<NotificationService> MakeLocalNotifications(LocalServer& server) {
  return std::make_shared<LocalNotifications>(server);
}

}  // namespace Tovalen
