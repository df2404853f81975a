// The main stage, and the run of whatever stage is being played.
#pragma once

#include "data/enums/StageEnums.h"
#include "data/records/ItemRecords.h"

namespace Tovalen {

struct MainStagePlayData {
  ObscuredInt StageLevel = 1;  // the highest reached
  ObscuredInt PlayStageLevel = 1;  // the one being played
  Dic<int, ObscuredInt> StageAverageKillCountDic;  // by stage level
  ObscuredInt RankingDailyRewardLastClaimDateInt;
  ObscuredLong MonsterHunterTotalKillPoint;  // since the hunt opened, those of the time away too
  ObscuredLong MonsterHunterRemainKillPoint;  // not spent yet
  FIELDS(MainStagePlayData, StageLevel, PlayStageLevel, StageAverageKillCountDic, RankingDailyRewardLastClaimDateInt,
         MonsterHunterTotalKillPoint, MonsterHunterRemainKillPoint)
};

// The run of the stage being played. Not saved.
struct StageContainer {
  std::vector<ItemInventoryData> DropEventItemList;  // what monsters drop besides, while an event says so
  bool IsStageChange = false;  // the way to another stage is under way
  ObscuredInt StageRound = 1;
  ObscuredDouble HitDamage;  // dealt in this run
  ObscuredInt KillCountGaol;
  ObscuredInt KillCountCurrent;
  bool IsAutoPlay = false;  // the fights of a place follow each other
  ObscuredFloat NewTimerRemainSeconds;
  ObscuredFloat NewTimerMaxSeconds;
  std::map<StageEnum, double> NeededToWin;  // the hero's strength where he has lost, until he wins there

  void SetHitDamageClear() { HitDamage = 0; }
  void AddHitDamage(double damage) { HitDamage += damage; }
};

}  // namespace Tovalen
