// Writes whole files on a thread of its own, one after the other: no frame waits for the disk.
#pragma once

#include <condition_variable>
#include <mutex>
#include <thread>

namespace Tovalen {

class LaterWrites {
 public:
  // Throws when the disk refuses it.
  using Write = void (*)(const std::string& path, std::string_view text);

  explicit LaterWrites(Write write) : write(write) {}
  ~LaterWrites() { WaitForAll(); }

  void Add(const std::string& path, std::string text);  // of several texts for a file the last one is written
  std::optional<std::string> Find(const std::string& path);  // the text that is still on its way to the disk
  void Release(const std::string& path);  // drops what waits for the file and lets go of it
  void WaitForAll();

  // The texts for a file are counted. Each is on its way until the disk has it, or a later one, or refuses it.
  int64_t CountOf(const std::string& path);
  bool IsOnItsWay(const std::string& path, int64_t number);
  bool IsSaved(const std::string& path, int64_t number);
  bool IsSaved(const std::string& path) { return IsSaved(path, CountOf(path)); }  // the last one
  std::vector<std::string> TakeFailures();  // since the last call
  // Why the disk refuses a file. Blank: it doesn't, or that was told already; one line for a full disk is enough.
  std::string TakeNewFailure(const std::string& path);

 private:
  struct Progress {
    int64_t Given = 0, Tried = 0, Saved = 0;  // the number of the last text that was
  };

  void Run(std::stop_token stop);

  const Write write;
  std::mutex mutex;  // guards what follows; the pair that is being written isn't changed meanwhile
  std::condition_variable_any changed;
  std::map<std::string, std::string> waiting;  // by path
  std::optional<std::pair<std::string, std::string>> writing;
  std::map<std::string, Progress> files;  // by path
  std::vector<std::string> failures;
  bool isFailureTold = false;  // used by the caller's thread alone
  std::jthread thread;  // started with the first text; the last member, so that it ends first
};

}  // namespace Tovalen
