#include <filesystem>

#include "engine/loop/Routine.h"
#include "engine/storage/PlainFile.h"
#include "services/ContentService.h"
#include "services/local/LocalServices.h"

namespace Tovalen {
namespace fs = std::filesystem;
namespace {

constexpr int64_t BytesPerFrame = 1 << 20;  // so that one sees it come

// Copies what the operators have put into a folder to one of the device. Whose size and time are the same is the same file.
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
    const Call<Done> call = Call<Done>::Begin();
    const Fault fate = server.Begin("Download", label);
    fetching.Stop();
    if (!fate.IsLost) fetching = Fetch(call, fate, std::string(label), std::move(onProgress));
    return call;
  }

 private:
  struct File {
    fs::path From, To;
    int64_t Size;
  };

  struct Difference {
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
    for (const fs::path& path : FilesIn(to)) {
      if (!fs::exists(from / path)) difference.TakenBack.push_back(to / path);
    }
    for (const fs::path& path : FilesIn(from)) {
      const auto size = static_cast<int64_t>(fs::file_size(from / path));
      const bool isSame = fs::exists(to / path) && fs::file_size(to / path) == fs::file_size(from / path) &&
                          fs::last_write_time(to / path) == fs::last_write_time(from / path);
      if (!isSame) difference.Missing.push_back({from / path, to / path, size});
    }
    return difference;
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
      for (const fs::path& path : difference.TakenBack) fs::remove(path);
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
    if (!answer.IsError()) answer.End = difference.IsNone() ? CallEnd::Absent : CallEnd::Found;
    server.Deliver(fate, [call, answer] { call.End(answer); });
  }

  static void Copy(const File& file) {
    PlainFile::Write(file.To.string(), PlainFile::Read(file.From.string()).value_or(""));
    fs::last_write_time(file.To, fs::last_write_time(file.From));
  }

  LocalServer& server;
  Routine fetching;
};

}  // namespace

std::shared_ptr<ContentService> MakeLocalContent(LocalServer& server) {
  return std::make_shared<LocalContent>(server);
}

}  // namespace Tovalen
