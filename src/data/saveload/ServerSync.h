// What keeps the servers' copy near the device's, and copies of earlier days.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

// Notices that the player's progress has changed since it was last sent, and sends it: every half a minute during play,
// and at once when the player leaves.
class SaveLoadPendingServerPlayerDataSyncSystem {
 public:
  void MarkPendingServerPlayerDataSync();
  void FlushPendingServerPlayerDataSyncIfNeeded(bool isPauseOrQuitTrigger);
  void OnExternalServerPlayerDataSaved();  // the servers have it
  bool HasUnsyncedServerData() const;
};

// One copy a day in the document store, the oldest of seven is replaced.
class ServerPlayerDataFirebaseBackupSystem {
 public:
  void OnSaveRunTask();  // once an hour
};

}  // namespace Tovalen
