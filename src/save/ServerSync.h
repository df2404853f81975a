// What keeps the servers' copy near the device's, and copies of earlier days.
#pragma once

#include "services/Call.h"

namespace Tovalen {

// Sends the servers what was written to the device: every half a minute during play, and at once when the player leaves.
// A device that stayed ahead of the servers would later take its own copy for newer than that of another device.
class SaveLoadPendingServerPlayerDataSyncSystem {
 public:
  void MarkPendingServerPlayerDataSync();
  void FlushPendingServerPlayerDataSyncIfNeeded(bool isPauseOrQuitTrigger);
  void OnFlushSoon();  // the next check sends what there is, or the one after if the last one did
  bool HasUnsyncedServerData() const { return !IsSynced(writes); }

  // Once a second. Small calls may be answered while no copy gets through for hours: another device would begin with an old
  // one. The player hears of it as soon as he's free, and of its end, too.
  void OnCheckLongGap();
  void OnDeviceFailed();  // then nothing is sent, and the player hears that nothing is saved at all

  // Writes to the device are counted. The servers have what each one held once it is synced.
  int64_t GetWrites() const { return writes; }
  bool IsSynced(int64_t write) const { return savedWrites >= write; }

  // What is written between the two is sent the next time.
  void OnServerCopyTaken() { takenWrites = writes; }
  void OnExternalServerPlayerDataSaved();

 private:
  bool IsLongGap() const;
  void OnTellLongGap();

  int64_t writes = 0;
  int64_t takenWrites = 0;  // those in the copy that is on its way
  int64_t savedWrites = 0;
  int64_t leftInFrame = -1;
  bool isSoon = false;
  double lastRetryFlushAttempt = -std::numeric_limits<double>::infinity();  // real time, as the next one
  double behindSince = 0;  // or the last copy that got through since then
  bool isGapTold = false;
};

// Copies in the document store, one a day. The eighth replaces the first.
class ServerPlayerDataFirebaseBackupSystem {
 public:
  static void OnSaveRunTask() { Save(); }  // once an hour
  static int GetNextSlot();

 private:
  static Routine Save();
};

// Other places on the servers, for a copy that can't be used: a newer game will take the place where it lies, and somebody
// may still want to look at it. They are numbered: KEY, KEY-2, KEY-3 ...
class ServerPlayerDataBackupSystem {
 public:
  static Routine Keep(std::string key, std::string text);
};

}  // namespace Tovalen
