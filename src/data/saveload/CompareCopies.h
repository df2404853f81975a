// At the start of the game: the device's copy of a record or the servers'?
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

struct PlayerData;

class CompareServerClientUserInfoSystem {
 public:
  void OnCompareData();  // ends with DataManager.IsDoneLoadUserInfoData
};

class CompareServerClientPlayerDataSystem {
 public:
  void OnCampareData();  // ends with DataManager.IsDoneLoadPlayerData
};

class SaveLoadAddPlayerUseDataSystem {
 public:
  void AddPlayerDataToDataManager(PlayerData&& player);
};

}  // namespace Tovalen
