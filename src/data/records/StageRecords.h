// The main stage, and the run of whatever stage is being played.
#pragma once

#include "data/enums/StageEnums.h"
#include "data/records/ItemRecords.h"

namespace Tovalen {

struct MainStagePlayData {
  ObscuredInt StageLevel = 1;  // the highest reached
  ObscuredInt PlayStageLevel = 1;  // the one being played
  Dic<int, ObscuredInt> StageAverageKillCountDic;  // by stage level
  ObscuredLong MonsterHunterTotalKillPoint;
  ObscuredLong MonsterHunterRemainKillPoint;
  ObscuredLong MonsterHunterUsedPoint;
  ObscuredInt RankingDailyRewardLastClaimDateInt;
  FIELDS(MainStagePlayData, StageLevel, PlayStageLevel, StageAverageKillCountDic, MonsterHunterTotalKillPoint,
         MonsterHunterRemainKillPoint, MonsterHunterUsedPoint, RankingDailyRewardLastClaimDateInt)
};

// The run of the stage being played. Not saved.
struct StageContainer {
  std::vector<ItemInventoryData> DropEventItemList;  // what monsters drop besides, while an event says so
  bool IsStageChange = false;  // the way to another stage is under way
  std::vector<int> MainStagePhaseFullClearList;
  ObscuredInt StageRound = 1;
  ObscuredDouble HitDamage;  // dealt in this run
  ObscuredInt KillCountGaol;
  ObscuredInt KillCountCurrent;
  ObscuredString PlayDungeonKey;
  ObscuredInt PlayChapterIndex;
  ObscuredInt DungeonPlayPhase;
  bool DungeonAutoPlay = false;
  std::string PlayMonsterHuntBossTierKey;
  ObscuredInt MainStageCurrentPhase = 1;
  ObscuredInt MainStageRemainSpawnMonsterCount;
  ObscuredFloat NewTimerRemainSeconds;
  ObscuredFloat NewTimerMaxSeconds;
  std::string CurrentBossKey;
  ObscuredString PlayMonthlyDungeonKey;
  ObscuredInt PlayMonthlyDungeonBoardLevel;
  ObscuredInt PlayMonthlyDungeonTileIndex;
  StageEnum PreviousStageType = StageEnum::None;  // where a cutscene leads back to
  std::string CutsceneKey;
  std::string ClassChallengeKey;  // the class challenge that the cutscene leads to

  void SetHitDamageClear() { HitDamage = 0; }
  void AddHitDamage(double damage) { HitDamage += damage; }

  void SetPlayDungeonKey(std::string_view dungeonKey, int chapterIndex) {
    PlayDungeonKey = dungeonKey;
    PlayChapterIndex = chapterIndex;
  }
  void SetPlayMonsterHuntBossTierKey(std::string_view tierKey) { PlayMonsterHuntBossTierKey = tierKey; }
  void SetPlayMonthlyDungeon(std::string_view dungeonKey, int boardLevel, int tileIndex) {
    PlayMonthlyDungeonKey = dungeonKey;
    PlayMonthlyDungeonBoardLevel = boardLevel;
    PlayMonthlyDungeonTileIndex = tileIndex;
  }
  void SetCutsceneData(StageEnum previousStage, std::string_view cutsceneKey) {
    PreviousStageType = previousStage;
    CutsceneKey = cutsceneKey;
  }
  void SetClassChallengeCutsceneData(std::string_view cutsceneKey, std::string_view classChallengeKey) {
    CutsceneKey = cutsceneKey;
    ClassChallengeKey = classChallengeKey;
  }
};

// Counts kills on one stage level, the measure of what the time away pays. Not saved.
struct IdleRewardRecordContainer {
  int checkStageLevel = 1;
  int KillMonsterCount = 0;

  void Set(int stageLevel) { *this = {stageLevel, 0}; }
  void Clear() { *this = {}; }
};

}  // namespace Tovalen
