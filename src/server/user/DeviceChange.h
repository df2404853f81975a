// How often an account changes its device, over all servers: one document for each account, and the rules that go by
// it. They go by the servers' clock, since that of a device may be wrong, or be turned to get round them.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

// Stays the same for as long as the game is installed.
std::string GetDeviceId();

// What stands for it in records that everybody can read: who knows one still doesn't know the device, nor its other players.
std::string GetDeviceMark(std::string_view playFabId);

struct ServerFirestoreTotalUserInfoLoadSystem {
  static Routine OnLoadWait();  // what was known before stays when it can't be read
};

struct ServerFirestoreTotalUserInfoSaveSystem {
  static Routine OnSave();  // counts a change to this device
};

struct ServerFirestoreTotalUserInfoDayChangeSaveSystem {
  static void OnSetDataCountZero();  // a new day; the next save brings it to the servers
};

// As things stood at the last load.
struct UserDeviceChangeCheckSystem {
  static bool IsPastLocalTimeByDeviceChangeDateTime();  // the last change is still to come, so it was forged
  static bool IsDayChange();
  static bool IsSameDevice();
  static bool IsChangeCountOver(int count);
  static bool IsPassedOneHourFromPrevChange();  // 20 minutes, in fact
};

}  // namespace Tovalen
