// The saved state on the device: one text under each key.
#pragma once

#include "engine/storage/LaterWrites.h"

namespace Tovalen {

enum class LoadState { Found, Absent, Unreadable };

struct LoadResult {
  LoadState State = LoadState::Absent;
  std::string Text;
};

// Keeps the saved state in a folder of its own, which is made when it isn't there. What was saved once survives a killed
// process and a full disk: a save writes a new file, and the one before stays beside it ("KEY.before") to step in when
// the newer one can't be used. What nobody can use is kept under numbered names ("KEY.broken", "KEY.broken2" ...).
//
// Keys are letters, digits, "@", "_" and "-"; others throw std::invalid_argument. All calls come from one thread.
class SaveFileStore {
 public:
  explicit SaveFileStore(std::string folder);  // sweeps up what a killed write left
  ~SaveFileStore();  // finishes the saves that wait

  bool Exists(const std::string& key);
  std::vector<std::string> Keys();  // of all texts on the disk
  size_t Size(const std::string& key);  // bytes of the text; 0 when there is none
  // The newest text that its reader can use.
  LoadResult Load(const std::string& key, const std::function<bool(const std::string&)>& isUsable = {});

  // When it returns, the text is on the disk; when it throws, the one before is still there.
  void Save(const std::string& key, std::string_view text);

  // The same on a worker thread. Load sees the text at once; of several texts for a key the last one is written.
  void SaveLater(const std::string& key, std::string text);
  void WaitForSaves();
  // What went wrong on the worker thread since the last call, a line each.
  std::vector<std::string> TakeFailures();
  bool IsSaved(const std::string& key);  // false while the last text waits, and when the disk refused it

  // The same of an earlier text, by its number.
  int64_t CountOf(const std::string& key);  // texts that were given to SaveLater
  bool IsOnItsWay(const std::string& key, int64_t number);
  bool IsSaved(const std::string& key, int64_t number);  // it, or a later one

  void Delete(const std::string& key);

  void SetAside(const std::string& key);  // all that is there, for a new beginning under this key
  void KeepCopy(const std::string& key);  // of a text that its reader can only use in part

  // What lies under the new key is set aside. False when the device doesn't let it.
  bool Rename(const std::string& key, const std::string& newKey);

 private:
  std::string PathOf(const std::string& key) const;

  const std::string folder;
  LaterWrites writes;
};

}  // namespace Tovalen
