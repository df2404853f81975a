// The dungeons. Three runs a day are free, further ones take keys; what a run costs is paid when it is won. A chapter that was
// won can be swept without a battle.
#pragma once

#include "data/records/ItemRecords.h"
#include "engine/loop/Routine.h"
#include "progress/Tries.h"

namespace Tovalen {

struct DungeonChapterInfo;
struct DungeonInfo;
struct DungeonPlayData;

struct DungeonInfoSystem {
  static const DungeonInfo* GetDungeonInfo(std::string_view dungeonKey);  // an unknown one is reported
  static const DungeonChapterInfo* GetChapterInfo(std::string_view dungeonKey, int chapterIndex);
  static int GetMaxChapter(std::string_view dungeonKey);
  static int GetPlayChapterIndex(std::string_view dungeonKey);  // the next one, or the last
  static std::vector<ItemInventoryData> GetDungeonRewardItemList(std::string_view dungeonKey, int chapterIndex);
};

struct DungeonCheckSystem {
  static bool IsVerifiedClassLevelCondition(std::string_view dungeonKey);  // it is open
  static Tries Visits(std::string_view dungeonKey);
  static bool IsPossibleAutoPlay(std::string_view dungeonKey);  // tells the player why not
  static bool IsPossiblePlayAnyone();
};

struct DungeonRecordSystem {
  static DungeonPlayData& GetDungeonPlayDataOrNew(std::string_view dungeonKey);
  static int GetLastClearChapterIndex(std::string_view dungeonKey);  // 0: none
};

struct StageDungeonPlaySystem {
  static void OnEnter(const std::string& dungeonKey, bool isAutoPlay);  // the next chapter, or one after the other
  static bool OnSweep(std::string_view dungeonKey, int playCount);
  static Routine Play(std::string dungeonKey);  // the battle
};

}  // namespace Tovalen
