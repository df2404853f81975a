// Saving on the device: features ask, a check once a second writes.
#pragma once

namespace Tovalen {

class SaveFileStore;
enum class ServerSaveType : int32_t;

// Ask as often as you like: a second's requests cost one save.
class SaveLoadSaveRequestSystem {
 public:
  static void OnSetClientPlayerDataSaveRequest();  // after every change of the player's progress; the servers follow
  // What luck has decided: on the device before the frame ends, and then on the servers, so that neither a kill nor another
  // device takes it back.
  static void OnSetSaveAtOnce();
  static void OnSetClientUserInfoSaveRequest();
  static void OnSetServerPlayerDataSaveRequest(ServerSaveType why);  // for what must reach the servers soon
  static void OnSetServerUserInfoSaveRequest();
};

// Does each second what was asked for.
class SaveLoadClientSaveCheckSystem {
 public:
  static void OnCheckAndSave();  // once a second
  static void OnCheckAtOnce();  // each frame
};

// Writes whole records. Each write counts up the record's Version, by which the newer of two copies is known. Nothing
// is written before the record was loaded.
class SaveLoadClientSaveSystem {
 public:
  explicit SaveLoadClientSaveSystem(SaveFileStore& files);

  // The disk is written to beside the game, so that no frame waits for it.
  void OnPlayerDataSave();
  void OnUserInfoDataSave();
  bool IsOld() const;  // the player's progress was written a minute ago

  // Returns when all of it is on the disk. For where the process may end: on leaving and on quitting.
  void OnFinishSaves();

  // What the disk refused is asked for again: at once, then ever more seldom. When it lasts, the player is told.
  void OnCheckFailures();
  bool IsTryDue() const;
  bool IsOnDevice();  // all that was written

  void DeleteLocalSaveFiles();

 private:
  const std::string& PlayerDataKey();
  void OnWorksAgain();

  SaveFileStore& files;
  int failures = 0;  // in a row
  double nextTry = 0, lastSave;  // real time
  std::string savePlayerDataKey;  // stays that of the server whose game was loaded
};

}  // namespace Tovalen
