#include <filesystem>

#include "engine/loop/Routine.h"
#include "services/ContentService.h"
#include "services/local/LocalServices.h"

namespace Tovalen {
namespace fs = std::filesystem;
namespace {

constexpr int64_t BytesPerFrame = 1 << 20;  // so that one sees it come
constexpr double LongestDownload = 3600;

// Copies what the operators have put into a folder to one of the device. Files of the same size and time are the same.
class LocalContent : public ContentService {
 public:
  explicit LocalContent(LocalServer& server) : server(server) {}
  ~LocalContent() override { fetching.Stop(); }

  Call<int64_t> GetDownloadSize(std::string_view label) override {
    return server.Run<int64_t>("GetDownloadSize", label, [&]() -> std::optional<int64_t> {
      const Difference difference = Compare(label);
      if (difference.IsNone()) return std::nullopt;
      return difference.Size();
    });
  }

  Call<Done> Download(std::string_view label, std::function<void(float)> onProgress) override {
    const Fault fate = server.Begin("Download", label);
    const bool isAnswered = !fate.IsLost && !fate.IsAnswerLost;
    const Call<Done> call = Call<Done>::Begin(isAnswered ? LongestDownload : DefaultCallSeconds);
    fetching.Stop();
    if (!fate.IsLost) fetching = Fetch(call, fate, std::string(label), std::move(onProgress));
    return call;
  }

 private:
  struct File {
    fs::path From, Coming, To;
    int64_t Size;
  };

  struct Difference {
    fs::path Coming;  // where files wait for the others
    std::vector<File> Missing;
    std::vector<fs::path> TakenBack;

    bool IsNone() const { return Missing.empty() && TakenBack.empty(); }
    int64_t Size() const {
      int64_t size = 0;
      for (const File& file : Missing) size += file.Size;
      return size;
    }
  };

  Difference Compare(std::string_view label) const {
    Difference difference;
    if (server.PublishedContent.empty()) return difference;
    const fs::path from = fs::path(server.PublishedContent) / label, to = fs::path(server.FetchedContent) / label;
    const fs::path coming = difference.Coming = fs::path(server.FetchedContent) / "Coming" / label;
    for (const fs::path& path : FilesIn(to)) {
      if (!fs::is_regular_file(from / path)) difference.TakenBack.push_back(to / path);
    }
    for (const fs::path& path : FilesIn(from)) {
      const auto size = static_cast<int64_t>(fs::file_size(from / path));
      if (!IsSame(from / path, to / path)) difference.Missing.push_back({from / path, coming / path, to / path, size});
    }
    return difference;
  }

  static bool IsSame(const fs::path& from, const fs::path& to) {
    return fs::is_regular_file(to) && fs::file_size(to) == fs::file_size(from) &&
           fs::last_write_time(to) == fs::last_write_time(from);
  }

  static std::vector<fs::path> FilesIn(const fs::path& folder) {
    std::vector<fs::path> files;
    if (!fs::exists(folder)) return files;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
      if (entry.is_regular_file()) files.push_back(entry.path().lexically_relative(folder));
    }
    std::ranges::sort(files);
    return files;
  }

  Routine Fetch(Call<Done> call, Fault fate, std::string label, std::function<void(float)> onProgress) {
    Answer<Done> answer;
    Difference difference;
    server.Try(fate, answer, [&] {
      difference = Compare(label);
      fs::remove_all(difference.Coming);
    });
    const int64_t all = difference.Size();
    int64_t come = 0, shown = 0;
    for (const File& file : difference.Missing) {
      server.Try({}, answer, [&] { Copy(file); });
      if (answer.IsError()) break;
      come += file.Size;
      onProgress(static_cast<float>(come) / static_cast<float>(std::max<int64_t>(all, 1)));
      if (come - shown < BytesPerFrame) continue;
      shown = come;
      co_await NextFrame();
    }
    if (!answer.IsError()) server.Try({}, answer, [&] { Use(difference); });
    if (!answer.IsError()) answer.End = difference.IsNone() ? CallEnd::Absent : CallEnd::Found;
    server.Deliver(fate, [call, answer] { call.End(answer); });
  }

  // A file that changes meanwhile is fetched anew by the next start.
  static void Copy(const File& file) {
    const fs::file_time_type written = fs::last_write_time(file.From);
    fs::create_directories(file.Coming.parent_path());
    fs::copy_file(file.From, file.Coming);
    fs::last_write_time(file.Coming, written);
  }

  // Only when all have come: half a season's tables are worse than none.
  static void Use(const Difference& difference) {
    for (const fs::path& path : difference.TakenBack) fs::remove(path);
    for (const File& file : difference.Missing) {
      fs::create_directories(file.To.parent_path());
      if (fs::is_directory(file.To)) fs::remove_all(file.To);
      fs::rename(file.Coming, file.To);
    }
  }

  LocalServer& server;
  Routine fetching;
};

}  // namespace

std::shared_ptr<ContentService> MakeLocalContent(LocalServer& server) {
  return std::make_shared<LocalContent>(server);
}

}  // namespace Tovalen
