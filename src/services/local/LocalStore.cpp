#include "services/StoreService.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

namespace {

// Has nobody to ask.
class LocalStore : public StoreService {
 public:
  explicit LocalStore(LocalServer& server) : server(server) {}

  Call<Done> RequestReview() override {
    return server.Run<Done>("RequestReview", "", [] {});
  }

 private:
  LocalServer& server;
};

}  // namespace

std::shared_ptr<StoreService> MakeLocalStore(LocalServer& server) {
  return std::make_shared<LocalStore>(server);
}

}  // namespace Tovalen
