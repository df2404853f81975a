// The long ladder of main stages, and where the player stands on it: the highest stage reached, and the one that is
// played. The tables describe 50 steps, which begin anew after stage 50.
#pragma once

#include "common/open/Lock.h"
#include "data/enums/StageEnums.h"

namespace Tovalen {

struct ItemInventoryData;
struct StageInfo;
struct StageLevelInfo;
struct StageNameInfo;

// What the tables say of a stage level. Levels without a row are reported and give none.
struct StageInfoSystem {
  static int GetStageStep(int stageLevel);  // 1 to 50
  static const StageInfo* GetStageInfo(int stageLevel);
  static const StageInfo* GetPlayStageInfo();  // of the stage that is played
  static const StageInfo* GetLastPlayStageInfo();  // of the highest one reached
  static int GetPlayStageLevel();
  static int GetLastPlayStage();  // the highest one reached
  static std::string GetMainStageSoundKey();

  static const StageNameInfo* GetStageNameInfoByStageLevel(int stageLevel);
  static LiveText GetStageName(int stageLevel);
  static std::string GetStageWorldNameAndStageLevel(int stageLevel);  // "Meadow-37"
  static LiveText GetMainStageBossName(int stageLevel);

  // Ten stages make a section: 11 to 20 are the second.
  static int GetStageWorldSectionLevel(int stageLevel);
  static int GetWorldSectionStartStageLevel(int stageSectionLevel);
  static std::vector<int> GetStageLevelListByCurrentStageLevel(int stageLevel);

  // Ranges of levels have a difficulty, and an item that its stages drop for the collections.
  static const StageLevelInfo* GetStageLevelInfo(int stageLevel);
  static const StageLevelInfo* GetStageLevelInfoByModeLevel(int modeLevel);
  static int GetCollectionModeLevel(int stageLevel);
  static std::string GetStageLevelRewardItemKey(int stageLevel);
  static ItemInventoryData GetStageLevelRewardItemData(int stageLevel);

  static int GetStageMaxLevel();
};

// How far the player has come, and what is played.
struct StageCheckSystem {
  static bool IsCurrentStageTypeTrue(StageEnum stageType);
  static bool IsStageChangeTrue();  // the way to another stage is under way

  static bool IsPossiblePlayStageLevel(int stageLevel);
  static bool IsMaxStage(int stageLevel);
  static bool IsNewClear();  // the stage that is played is the highest one reached
  static bool IsPossiblePlayWorldLevel(int checkWorldLevel);
  // Of what opens when the player has come so far: "Reach Whisper Wood 1-12 first."
  static Lock LockUntil(int stageLevel);
};

// By whom the hero was beaten, for as long as the game runs.
struct StageDefeatSystem {
  static bool IsBeaten(StageEnum stage);  // and hasn't won there since
  static double GetStrength(StageEnum stage);  // the share that he has of what he needs there; 1: he may well win
  // In the stage that is played, with so much of its enemies left. Who was called away while he was winning hasn't
  // lost.
  static void OnLose(double left);
  static bool IsTried();  // for so long that it tells something; who leaves earlier may follow the guide's advice
  static void OnWin();
};

// Moves the player on. What is out of range is reported and changes nothing. Ask for a save afterwards.
struct StageRecordSystem {
  static void OnSetStageChange(bool isBool);

  static void OnSetPlayStageLevel(int stageLevel);
  static void OnSetPlayStageLevelPlus();

  static void OnSetStageClearLevel(int stageLevel);
  static void OnSetStageClearLevelPlus();
};

}  // namespace Tovalen
