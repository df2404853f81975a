#include "services/ContentService.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

namespace {

class LocalContent : public ContentService {
 public:
  explicit LocalContent(LocalServer& server) : server(server) {}

  Call<int64_t> GetDownloadSize(std::string_view label) override {
    return server.Run<int64_t>("GetDownloadSize", label, [&] {
      const auto missing = server.MissingContent.find(label);
      return std::optional<int64_t>(missing == server.MissingContent.end() ? 0 : missing->second);
    });
  }

  Call<Done> Download(std::string_view label, std::function<void(float)> onProgress) override {
    return server.Run<Done>("Download", label, [&] {
      const auto missing = server.MissingContent.find(label);
      if (missing == server.MissingContent.end()) return;
      onProgress(0.5f);
      server.MissingContent.erase(missing);
    });
  }

 private:
  LocalServer& server;
};

}  // namespace

std::shared_ptr<ContentService> MakeLocalContent(LocalServer& server) {
  return std::make_shared<LocalContent>(server);
}

}  // namespace Tovalen
