// What is to be saved at the next second. Not saved itself.
#pragma once

namespace Tovalen {

enum class ServerSaveType : int32_t;

struct SaveLoadContainerData {
  bool IsNeedClientPlayerDataSave = false;  // on the device
  bool IsNeedSaveAtOnce = false;
  bool IsNeedClientUserInfoDataSave = false;
  std::optional<ServerSaveType> ServerPlayerDataSave;  // why
  bool IsNeedServerUserInfoDataSave = false;
};

}  // namespace Tovalen
