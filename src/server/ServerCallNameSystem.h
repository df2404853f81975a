// Under which names the services keep what belongs to the game.
#pragma once

#include "data/enums/ServerEnums.h"

namespace Tovalen {

NAMED_ENUM(FirestoreCollectionEnum, WorldBossRecord, UserLogin, UserLoginApple, ServerNotice, PostBoxPrivate,
           TotalPlayerInfo, Backup, PostBoxMeta, PostBoxPost, ArenaRecord, PlayerBattleSnapshot, PostBoxGroupPost,
           ServerList, ServerListMeta)

// An account keeps separate data on each server: those names end in "@" and the number of the server. Where none is
// given, it is the one that is played on.
struct ServerCallNameSystem {
  // Also the names of the device's files.
  static std::string GetPlayerDataClientFileName(int serverNo);
  static std::string GetUserInfoClientFileName() { return "UserInfoData"; }
  static std::string GetPlayerDataBackupFileName(int serverNo);

  static std::string GetLeaderboardName(LeaderboardEnum leaderboard);
  static std::vector<std::string> GetLeaderboardNameList();
  static std::string GetMainCollectionName(FirestoreCollectionEnum collection);
};

}  // namespace Tovalen
