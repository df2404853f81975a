#include "engine/data/Record.h"
#include "services/AnalyticsService.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

namespace {

class LocalAnalytics : public AnalyticsService {
 public:
  explicit LocalAnalytics(LocalServer& server) : server(server), data(server.Data) {}

  void SetUserId(std::string_view id) override { SetUserProperty("user_id", id); }

  void SetUserProperty(std::string_view name, std::string_view value) override {
    server.Note([&] { data.Run("INSERT OR REPLACE INTO user_property(name, value) VALUES(?1, ?2)", {name, value}); });
  }

  void LogEvent(std::string_view name, const JsonValue& parameters) override {
    server.Note([&] {
      data.Run("INSERT INTO analytics(name, parameters) VALUES(?1, ?2)", {name, ToJson(parameters)});
      data.Run("DELETE FROM analytics WHERE id <= last_insert_rowid() - ?1", {LocalServer::RowsKept});
    });
  }

 private:
  LocalServer& server;
  Database& data;
};

}  // namespace

std::shared_ptr<AnalyticsService> MakeLocalAnalytics(LocalServer& server) {
  return std::make_shared<LocalAnalytics>(server);
}

}  // namespace Tovalen
