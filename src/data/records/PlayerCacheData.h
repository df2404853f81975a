// What stays on the device and never travels with the saved game: one for each account and server.
#pragma once

#include "engine/DateTime.h"
#include "engine/data/Record.h"

namespace Tovalen {

struct PlayerCacheData {
  std::string PlayfabId;
  ObscuredInt ServerNo;
  Dic<std::string, std::string> StringCache;
  Dic<std::string, ObscuredInt> IntCache;
  Dic<std::string, ObscuredFloat> FloatCache;
  Dic<std::string, ObscuredBool> BoolCache;
  std::vector<std::string> ChatBanUserIdList;  // whose chat is hidden
  Dic<std::string, std::string> ChatBanUserDisplayNameByPlayFabId;
  ObscuredInt PendingStageRankingLevel;  // still to be sent; 0 is none
  DateTime StageRankingLastUpdateTime;
  DateTime BattlePowerRankingLastUpdateTime;
  int LastSavedBattlePowerForRanking = 0;
  int CameraViewIndex = 1;
  int BossSpeedUpMultiplier = 0;
  int Version = 0;
  bool IsBattleSnapshotDirty = false;  // it has changed since it was sent
  std::string LastBattleSnapshotHash;
  DateTime BattleSnapshotLastUploadTime;
  ObscuredInt LastBattleSnapshotSchemaVersion;
  FIELDS(PlayerCacheData, PlayfabId, ServerNo, StringCache, IntCache, FloatCache, BoolCache, ChatBanUserIdList,
         ChatBanUserDisplayNameByPlayFabId, PendingStageRankingLevel, StageRankingLastUpdateTime,
         BattlePowerRankingLastUpdateTime, LastSavedBattlePowerForRanking, CameraViewIndex, BossSpeedUpMultiplier,
         Version, IsBattleSnapshotDirty, LastBattleSnapshotHash, BattleSnapshotLastUploadTime,
         LastBattleSnapshotSchemaVersion)
};

}  // namespace Tovalen
