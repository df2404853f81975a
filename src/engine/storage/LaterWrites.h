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

  bool IsSaved(const std::string& path);  // false while the last text waits, and when the disk refused it
  std::vector<std::string> TakeFailures();  // since the last call

 private:
  void Run(std::stop_token stop);

  const Write write;
  std::mutex mutex;  // guards what follows; the pair that is being written isn't changed meanwhile
  std::condition_variable_any changed;
  std::map<std::string, std::string> waiting;  // by path
  std::optional<std::pair<std::string, std::string>> writing;
  std::set<std::string> unsaved;  // paths of texts that wait or were refused
  std::vector<std::string> failures;
  std::jthread thread;  // started with the first text; the last member, so that it ends first
};

}  // namespace Tovalen
