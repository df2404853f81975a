// The account, the same on all servers.
#pragma once

#include "engine/DateTime.h"
#include "engine/data/Record.h"

namespace Tovalen {

struct PlayerServerInfoData {
  ObscuredInt ServerNo;
  FIELDS(PlayerServerInfoData, ServerNo)
};

// The account, the same on all servers. Saved like PlayerData.
struct UserInfoData {
  static constexpr int NewestFormat = 0;

  int Format = NewestFormat;
  ObscuredInt Version;  // counts the saves
  ObscuredInt AppStartCount;
  std::string PlayfabId;
  std::string DisplayNickname;
  std::string AskedNickname;  // the servers were asked for it, and haven't answered yet
  ObscuredInt NicknameChangeCount;  // 0 until a nickname is chosen
  bool IsReviewed = false;  // the player was asked to rate the game
  bool IsGuestUser = false;
  std::vector<PlayerServerInfoData> PlayerServerInfoList;  // where the account has played
  ObscuredInt LastConnectServerNo;
  DateTime ServerVersionLastDateTime;  // when it was last sent to the servers
  std::string ServerVersionDeviceId;  // and by which device
  FIELDS(UserInfoData, Format, Version, AppStartCount, PlayfabId, DisplayNickname, AskedNickname, NicknameChangeCount,
         IsReviewed, IsGuestUser, PlayerServerInfoList, LastConnectServerNo, ServerVersionLastDateTime,
         ServerVersionDeviceId)
};

}  // namespace Tovalen
