// What stage modes do with the monsters on the field.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

// Removes the monsters around the player ring by ring. They count as no kill and drop nothing.
class StageObjectEntityCircleCleanerSystem {
 public:
  bool IsComplete = false;

  void OnStartKillMonster(int teamNumber);  // which is spared

 private:
  Routine Sweep(int teamNumber);

  Routine captureHandle;
};

struct StageRandomMonsterSystem {
  // By weight; `index` tells which one it was. No keys: an empty one and -1.
  static std::string GetRandomMonsterKey(const std::vector<std::string>& monsterKeyList,
                                         const std::vector<float>& monsterRate, int& index);
  static std::string GetRandomMonsterKeyAndIndex(const std::vector<std::string>& monsterKeyList,
                                                 const std::vector<float>& monsterRate, int& index) {
    return GetRandomMonsterKey(monsterKeyList, monsterRate, index);
  }
};

}  // namespace Tovalen
