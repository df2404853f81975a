// The ladder of classes. Each class has a boss; who beats it for the first time rises to that class, which opens most of the
// game. A class that was won can be fought again for a better time.
#pragma once

#include "data/records/ItemRecords.h"
#include "engine/LiveText.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

struct ClassChallengeInfo;

struct ClassChallengeInfoSystem {
  static const ClassChallengeInfo* GetClassInfo(std::string_view classKey);  // an unknown one is reported
  static std::string GetClassInfoKey(int classLevel);  // blank: there is no such class
  static LiveText GetClassName(int classLevel);  // blank: there is no such class
  static std::string GetClassIconSprite(int classLevel);  // blank: there is no such class
  static int GetClassChallengeMaxLevel();
  static std::string GetPossiblePlayClassKeyOrFirstKey();  // the next class, or the last one
  static std::vector<ItemInventoryData> GetRewardItemList(std::string_view classKey);
  static LiveText GetClassStatString(std::string_view classKey);  // a line for each stat
};

struct ClassChallengeCheckSystem {
  static bool IsPossiblePlay(std::string_view classKey);  // for the first time
  static bool IsClear(std::string_view classKey);
  static bool IsClassLevelConditionMet(int requiredClassLevel) {
    return GetClassChallengeLevel() >= requiredClassLevel;
  }
  static int GetClassChallengeLevel();
};

struct ClassChallengeRecordSystem {
  static float GetClassChallengePlayClearSeconds(std::string_view classKey);  // the best; 0: not known
  static bool OnRecordClear(std::string_view classKey, float clearSeconds);  // true: it was the first time
};

struct StageClassChallengePlaySystem {
  // Plays the scene of a class, and goes on to its fight; false: it isn't to be told.
  inline static bool (*TellBefore)(std::string_view scene, std::string_view classKey) = nullptr;

  static void OnStart(std::string_view classKey);
  static Routine Play(std::string classKey);  // the battle
};

}  // namespace Tovalen
