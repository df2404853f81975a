// What is to be saved at the next second. Not saved itself.
#pragma once

namespace Tovalen {

struct SaveLoadContainerData {
  bool IsNeedClientPlayerDataSave = false;  // on the device
  bool IsNeedSaveAtOnce = false;
  bool IsNeedClientUserInfoDataSave = false;
  bool IsNeedServerPlayerDataSave = false;
  bool IsNeedServerUserInfoDataSave = false;
  bool IsNeedServerBattleDataSave = false;
};

}  // namespace Tovalen
