// A folder that one process at a time may write to.
#pragma once

namespace Tovalen {

// Held until it is destroyed or the process ends, however it ends. A file system that knows no locks gives it to all.
class FolderLock {
 public:
  explicit FolderLock(const std::string& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;

  bool IsTaken() const { return isTaken; }  // by somebody else

 private:
  int folder;
  bool isTaken = false;
};

}  // namespace Tovalen
