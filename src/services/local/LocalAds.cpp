#include "services/AdService.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

namespace {

class LocalAds : public AdService {
 public:
  explicit LocalAds(LocalServer& server) : server(server) {}

  Call<Done> Initialize(std::string_view) override {
    return server.Run<Done>("InitializeAds", "", [] {});
  }

  Call<Done> LoadAd(std::string_view) override {
    return server.Run<Done>("LoadAd", "", [] {});
  }

  Call<Done> ShowAd(std::string_view, std::string_view partnerKey) override {
    const Call<Done> call = Call<Done>::Begin(LongestFilm);
    const Fault fate = server.Begin("ShowAd", "");
    if (fate.IsLost) return call;
    Answer<Done> answer;
    server.Try(fate, answer, [&] {
      const auto end = [&server = server, call, fate](bool isWatched) {
        const CallEnd how = isWatched ? CallEnd::Found : CallEnd::Absent;
        server.Deliver(fate, [call, how] { call.End({{.End = how}}); });
      };
      server.PlayFilm ? server.PlayFilm(partnerKey, end) : end(true);
    });
    if (answer.IsError()) server.Deliver(fate, [call, answer] { call.End(answer); });
    return call;
  }

 private:
  static constexpr double LongestFilm = 600;

  LocalServer& server;
};

}  // namespace

std::shared_ptr<AdService> MakeLocalAds(LocalServer& server) {
  return std::make_shared<LocalAds>(server);
}

}  // namespace Tovalen
