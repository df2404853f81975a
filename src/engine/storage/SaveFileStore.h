// The saved state on the device: one text under each key.
#pragma once

namespace Tovalen {

enum class LoadState { Found, Absent, Unreadable };

struct LoadResult {
  LoadState State = LoadState::Absent;
  std::string Text;
};

// Keeps the saved state in a folder of its own. What was saved once survives a killed process and a full disk: a save
// writes a new file, and the one before stays beside it ("KEY.before") to step in when the newer one can't be read.
// A file that nobody can read is kept as "KEY.broken", so that it can still be looked at.
//
// Keys are letters, digits, "@", "_" and "-"; others throw std::invalid_argument. All calls come from one thread.
class SaveFileStore {
 public:
  explicit SaveFileStore(std::string folder);  // sweeps up what a killed write left
  ~SaveFileStore();  // finishes the saves that wait

  bool Exists(const std::string& key);
  size_t Size(const std::string& key);  // bytes of the text; 0 when there is none
  LoadResult Load(const std::string& key);

  // When it returns, the text is on the disk; when it throws, the one before is still there.
  void Save(const std::string& key, std::string_view text);

  // The same on a worker thread. Load sees the text at once; of several texts for a key the last one is written.
  void SaveLater(const std::string& key, std::string text);
  void WaitForSaves();
  // What went wrong on the worker thread since the last call, a line each.
  std::vector<std::string> TakeFailures();

  void Delete(const std::string& key);

  // For a text that came back whole but made no sense to its reader: the one before takes its place.
  void SetAside(const std::string& key);

 private:
  class Worker;

  std::string PathOf(const std::string& key) const;

  const std::string folder;
  std::unique_ptr<Worker> worker;
};

}  // namespace Tovalen
