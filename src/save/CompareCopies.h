// At the start of the game: the device's copy of a record or the servers'? What another device has sent meanwhile goes
// first. Of the device's own copies the one with the higher Version is the newer; of equal ones the servers' is taken. The
// saved game of another player is kept until that player signs in again, and what nobody can read is kept, too. A game that a
// newer version wrote isn't touched: the player has to update.
#pragma once

#include "engine/loop/Routine.h"
#include "save/SaveFormat.h"
#include "server/user/DeviceChange.h"

namespace Tovalen {

struct PlayerData;
struct UserInfoData;

// Who was left behind by another device may have counted more saves than that one. A record knows of all that the servers
// got until its ServerVersionLastDateTime.
template <class T>
bool IsServerFirst(const T& device, const T& server) {
  const bool isFromElsewhere = server.ServerVersionDeviceId != GetDeviceMark(server.PlayfabId) &&
                               server.ServerVersionLastDateTime > device.ServerVersionLastDateTime;
  return isFromElsewhere || device.Version <= server.Version;
}

class CompareServerClientUserInfoSystem {
 public:
  static Routine OnCompareData();  // ends with DataManager.IsDoneLoadUserInfoData
};

// Where the servers' copy is newer, the player has played elsewhere and decides. That may not happen too often a day.
class CompareServerClientPlayerDataSystem {
 public:
  static Routine OnCampareData();  // ends with DataManager.IsDoneLoadPlayerData

 private:
  static Routine AskIfPlayedElsewhere(const SavedCopy<PlayerData>& device, const SavedCopy<PlayerData>& server,
                                      bool& isAsked);  // once
  static Routine ChangeDevice(int deviceVersion, bool isLostHere, const PlayerData& server);
};

// Makes one of the copies the game that is played.
class SaveLoadAddPlayerUseDataSystem {
 public:
  // It becomes the game that is played, in the record that everyone knows.
  static void AddPlayerDataToDataManager(PlayerData&& player);
};

}  // namespace Tovalen
