// What others see of a player's strength. The own one is published by itself; those of others are read like this:
//
//   PlayerBattleSnapshotManager& snapshots = PlayerBattleSnapshotManager::GetInstance();
//   co_await snapshots.LoadSys.OnLoadBatchWait(ids);
//   if (const auto* other = snapshots.ContainerRecordSys.TryGetCachedSnapshot(id)) Show(other->DisplayJson);
#pragma once

#include "data/records/BattleSnapshotRecords.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {

struct PlayerBattleSnapshotBuildSystem {
  static PlayerBattleSnapshotData BuildCurrentPlayerSnapshot();
  static std::string ComputeUploadSkipHash();  // changes with what is worn, placed and learned

  // Other players wrote the texts: what can't be read is empty, what can't be is left out or moved to its limit.
  static PlayerBattleSnapshotDisplayPayload ParseDisplayJson(std::string_view json);
  static PlayerBattleSnapshotCombatPayload ParseCombatJson(std::string_view json);
};

struct PlayerBattleSnapshotCheckSystem {
  // Who doesn't see the rankings isn't seen, either; nor is an older game, once the account is played elsewhere.
  static bool IsUploadEligible();
};

// Snapshots of others, each for ten minutes.
class PlayerBattleSnapshotContainerRecordSystem {
 public:
  const PlayerBattleSnapshotData* TryGetCachedSnapshot(std::string_view playFabId);  // null: none
  void SetCachedSnapshot(std::string_view playFabId, const PlayerBattleSnapshotData& snapshot);

 private:
  struct CachedSnapshotEntry {
    PlayerBattleSnapshotData Snapshot;
    DateTime LoadedAt;
  };
  std::map<std::string, CachedSnapshotEntry, std::less<>> cache;
};

class ServerPlayerBattleSnapshotSaveSystem {
 public:
  // Something has changed. It is sent some minutes later, at most every half hour; forced, it is sent at once.
  void OnScheduleSave(bool isForced);
  Routine OnSendNow();  // ends when it has arrived, or can't
  void OnTryFallbackUpload();  // what is still to be sent

 private:
  Routine Upload(bool isForced);

  Routine uploading;
};

class ServerPlayerBattleSnapshotLoadSystem {
 public:
  Routine OnLoadBatchWait(std::vector<std::string> playFabIds);  // those that are found are cached then
};

class PlayerBattleSnapshotManager : public Singleton<PlayerBattleSnapshotManager> {
 public:
  void OnInit();
  static void OnChange(bool isForced = false);  // of what others see
  void OnPause(bool isPaused) override;
  void OnQuit() override;

  PlayerBattleSnapshotContainerRecordSystem ContainerRecordSys;
  ServerPlayerBattleSnapshotSaveSystem SaveSys;
  ServerPlayerBattleSnapshotLoadSystem LoadSys;
};

}  // namespace Tovalen
