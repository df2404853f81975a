// What keeps the servers' copy near the device's, and copies of earlier days.
#pragma once

#include "services/Call.h"

namespace Tovalen {

// Notices that the player's progress has changed since it was last sent, and sends it: every half a minute during play,
// and at once when the player leaves.
class SaveLoadPendingServerPlayerDataSyncSystem {
 public:
  void MarkPendingServerPlayerDataSync() { ++changes; }
  void FlushPendingServerPlayerDataSyncIfNeeded(bool isPauseOrQuitTrigger);
  bool HasUnsyncedServerData() const { return changes > savedChanges; }

  // What changes between the two is sent the next time.
  void OnServerCopyTaken() { takenChanges = changes; }
  void OnExternalServerPlayerDataSaved() { savedChanges = takenChanges; }

 private:
  int64_t changes = 0;
  int64_t takenChanges = 0;  // those in the copy that is on its way
  int64_t savedChanges = 0;
  double lastRetryFlushAttempt = -std::numeric_limits<double>::infinity();  // real time
};

// Copies in the document store, one a day. The eighth replaces the first.
class ServerPlayerDataFirebaseBackupSystem {
 public:
  void OnSaveRunTask() { Save(); }  // once an hour
  static int GetNextSlot();

 private:
  Routine Save();
};

// A second place for the player's progress on the servers. What lies in the first one and can't be read is kept there,
// so that it can still be looked at when a newer game has taken its place.
class ServerPlayerDataBackupSystem {
 public:
  Call<Done> Save(std::string_view text);
};

}  // namespace Tovalen
