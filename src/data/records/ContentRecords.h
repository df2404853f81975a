// What the player has reached in the content modes.
#pragma once

#include "data/enums/FightEnums.h"
#include "data/records/CampaignRecords.h"
#include "data/records/CompetitionRecords.h"

namespace Tovalen {

struct DungeonPlayData {
  std::string DungeonKey;
  ObscuredInt ClearChapterIndex;  // the highest chapter cleared
  ObscuredLong DailyChargePoint;  // entries charged today
  FIELDS(DungeonPlayData, DungeonKey, ClearChapterIndex, DailyChargePoint)
};

struct GeneralBossRecordData {
  ObscuredDouble MyBestRecord;
  ObscuredInt LastClearStepLevel;
  ObscuredInt LastClaimRewardStepLevel;
  ObscuredInt GeneralBossDealInsertDateInt = 202401;  // month (yyyyMM) of the record
  ObscuredInt GeneralBossMonthlyRewardSnapshotStepLevel;  // what the reward of the month goes by
  ObscuredInt GeneralBossMonthlyRewardClaimedYearMonthInt;  // month (yyyyMM)
  FIELDS(GeneralBossRecordData, MyBestRecord, LastClearStepLevel, LastClaimRewardStepLevel,
         GeneralBossDealInsertDateInt, GeneralBossMonthlyRewardSnapshotStepLevel,
         GeneralBossMonthlyRewardClaimedYearMonthInt)
};

struct MissionQuestPlayRowData {
  std::string OrderKey;
  std::vector<std::string> PlayPartnerKeyList;  // the partners sent
  DateTime StartDateTime;
  ObscuredInt LastPlayDateInt;
  FIELDS(MissionQuestPlayRowData, OrderKey, PlayPartnerKeyList, StartDateTime, LastPlayDateInt)
};

struct ClassChallengeRowData {
  std::string ClassKey;
  ObscuredFloat ClearMinimumSeconds;  // the fastest clear
  FIELDS(ClassChallengeRowData, ClassKey, ClearMinimumSeconds)
};

struct MonthlyDungeonPlayData {
  ObscuredInt CurrentBoardLevel = 1;
  std::vector<int> ClearedTileIndexList;  // how older versions noted ClearedTileKeyList
  std::vector<std::string> ClearedTileKeyList;
  std::vector<std::string> RandomTileKeyList;  // what was drawn for the board
  ObscuredInt MonthlyPlayCount;
  std::vector<int> ClaimedMilestoneNoList;
  FIELDS(MonthlyDungeonPlayData, CurrentBoardLevel, ClearedTileIndexList, ClearedTileKeyList, RandomTileKeyList,
         MonthlyPlayCount, ClaimedMilestoneNoList)
};

struct MonthlyDungeonTotalData {
  ObscuredInt TotalRiteExp;
  ObscuredInt TodayPlayCount;
  ObscuredInt LastPlayDate;  // the day that TodayPlayCount is for
  FIELDS(MonthlyDungeonTotalData, TotalRiteExp, TodayPlayCount, LastPlayDate)
};

struct MasteryPlayRowData {
  std::string MasteryKey;
  ObscuredInt Level;
  FIELDS(MasteryPlayRowData, MasteryKey, Level)
};

struct GachaPlayCountRowData {
  std::string GachaKey;
  ObscuredInt GachaPlayCount;  // draws today
  FIELDS(GachaPlayCountRowData, GachaKey, GachaPlayCount)
};

struct MonsterHuntTechPlayRowData {
  std::string TechKey;
  ObscuredInt Level;
  FIELDS(MonsterHuntTechPlayRowData, TechKey, Level)
};

struct MonsterHuntPlayData {
  std::vector<MonsterHuntTechPlayRowData> TechPlayList;
  ObscuredLong WeeklyOnlineKillCount;
  ObscuredInt PassWeeklyNextResetDateInt;
  std::vector<std::string> PassClaimList;  // steps claimed
  ObscuredInt BossClearedTierLevel;
  ObscuredInt BossPlayPointCount;  // entries left
  ObscuredInt BossLastChargeDateInt;
  FIELDS(MonsterHuntPlayData, TechPlayList, WeeklyOnlineKillCount, PassWeeklyNextResetDateInt, PassClaimList,
         BossClearedTierLevel, BossPlayPointCount, BossLastChargeDateInt)
};

struct ContentPlayData {
  ObscuredInt InfiniteTowerLastClearFloor;
  GeneralBossRecordData GeneralBossRecordUseData;
  EventWorldBossRecordData EventWorldBossRecordUseData;
  EventArenaRecordData EventArenaRecordUseData;
  std::vector<std::string> WantedClearMissionKeyList;
  std::vector<MasteryPlayRowData> MasteryPlayList;
  Dic<std::string, DungeonPlayData> DungeonRecordDic;  // by dungeon key
  std::vector<std::string> StoryClearEpisodeKeyList;
  ObscuredInt PartnerPaidGachaCount;
  std::vector<GachaPlayCountRowData> PartnerGachaDailyPlayCountList;
  ObscuredInt PartnerEnhanceStepLevel = 1;
  ObscuredInt PartnerEnhanceDamageLevel;
  ObscuredInt PartnerEnhanceHpLevel;
  ObscuredInt PartnerEnhanceCriticalDamageLevel;
  std::vector<MissionQuestPlayRowData> MissionQuestPlayList;
  ObscuredInt MissionQuestDailyResetCount;
  std::vector<ClassChallengeRowData> ClassChallengePlayList;
  ObscuredInt ClassChallengeLevel;  // the player's class level
  Dic<std::string, MonthlyDungeonPlayData> MonthlyDungeonRecordDic;
  Tovalen::MonthlyDungeonTotalData MonthlyDungeonTotalData;
  MonsterHuntPlayData MonsterHuntPlayUseData;
  Tovalen::AdventureExpPlayUseData AdventureExpPlayUseData;
  CampaignPlayData CampaignPlayUseData;
  Dic<std::string, ObscuredInt> HeroineStatDic;  // the level of each of her songs
  FIELDS(ContentPlayData, InfiniteTowerLastClearFloor, GeneralBossRecordUseData, EventWorldBossRecordUseData,
         EventArenaRecordUseData, WantedClearMissionKeyList, MasteryPlayList, DungeonRecordDic,
         StoryClearEpisodeKeyList, PartnerPaidGachaCount, PartnerGachaDailyPlayCountList, PartnerEnhanceStepLevel,
         PartnerEnhanceDamageLevel, PartnerEnhanceHpLevel, PartnerEnhanceCriticalDamageLevel, MissionQuestPlayList,
         MissionQuestDailyResetCount, ClassChallengePlayList, ClassChallengeLevel, MonthlyDungeonRecordDic,
         MonthlyDungeonTotalData, MonsterHuntPlayUseData, AdventureExpPlayUseData, CampaignPlayUseData, HeroineStatDic)
};

}  // namespace Tovalen
