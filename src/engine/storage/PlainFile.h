// Whole files, written so that a crash or a full disk never leaves half of one.
#pragma once

namespace Tovalen {

// Failures throw std::system_error, which names the file and the reason.
class PlainFile {
 public:
  // Whether a write also outlasts a power cut. It needn't where only a script plays, and waits for no disk then.
  static inline bool IsSynced = true;

  static std::optional<std::string> Read(const std::string& path);  // none when there is no such file

  // When it returns, the new text is on the disk; when it throws, the old one still is. Makes the folder.
  static void Write(const std::string& path, std::string_view text);

  // The steps of a write, for those who keep more than one file of a thing.
  static void WriteSynced(const std::string& path, std::string_view text);  // leaves nothing behind when it throws
  static void Move(const std::string& from, const std::string& to);  // replaces what is there
  static void SyncFolder(const std::string& folder);

  // For what can't be used but must not be lost: the file gets the name PATH.broken, PATH.broken2 and so on. On a disk
  // that breaks everything it stops at nine, and the last one is replaced. Both that and a failure are only logged.
  static void SetAside(const std::string& path);

  // The same for what can be used in part: the file stays, and a copy gets such a name. One text is kept once.
  static void KeepCopy(const std::string& path);

  static std::vector<std::string> FilesIn(const std::string& folder);  // their paths; none when it can't be looked at
  static void Delete(const std::string& path);  // nothing happens when there is no such file
  static void MakeFolder(const std::string& folder);
};

}  // namespace Tovalen
