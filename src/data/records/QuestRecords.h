// Quests of all kinds.
#pragma once

#include "data/enums/QuestEnums.h"
#include "engine/DateTime.h"
#include "engine/data/Record.h"

namespace Tovalen {

// How often something was done since the first day.
struct QuestAccumulateData {
  ObscuredDouble Count;
  FIELDS(QuestAccumulateData, Count)
};

struct QuestCheckData {
  ObscuredInt QuestGoalLevel = 1;  // of an achievement: the next goal that pays
  bool IsClear = false;  // the player was told that the goal is reached
  bool IsClaim = false;
  FIELDS(QuestCheckData, QuestGoalLevel, IsClear, IsClaim)
};

// A count that began when the quest did.
struct QuestFromNowOnData {
  std::string QuestKey;
  ObscuredDouble Count;
  FIELDS(QuestFromNowOnData, QuestKey, Count)
};

struct SevenDayQuestPlayRowData {
  std::string QuestKey;
  bool IsClaimAndClear = false;
  FIELDS(SevenDayQuestPlayRowData, QuestKey, IsClaimAndClear)
};

// The dictionaries go by quest key where nothing else is said.
struct QuestData {
  Dic<std::string, QuestAccumulateData> AccumulateDic;  // by name of the QuestConditionTargetEnum
  Dic<std::string, QuestCheckData> AchieveQuestDic;
  Dic<std::string, QuestFromNowOnData> DailyFromNowOnDic;
  Dic<std::string, QuestFromNowOnData> WeeklyFromNowOnDic;
  Dic<std::string, QuestCheckData> DailyQuestDic;
  ObscuredInt DailyBonusPoint;
  Dic<std::string, bool> DailyBonusClaimDic;  // by key of the bonus
  std::vector<int> DailyAdRewardClaimedIndexList;
  Dic<std::string, QuestCheckData> WeeklyQuestDic;
  ObscuredInt WeeklyQuestNextResetDate = 20240101;
  std::vector<std::string> GuideQuestClearList;
  std::string GuideQuestPlayKey;  // empty when none is in play
  Dic<std::string, QuestFromNowOnData> GuideFromNowOnDic;
  Dic<std::string, ObscuredDouble> SevenDayFromNowOnCountDic;
  Dic<std::string, SevenDayQuestPlayRowData> SevenDayQuestPlayDic;
  std::vector<std::string> SevenDayQuestBonusClaimList;
  DateTime SevenDayStartDateTime;
  FIELDS(QuestData, AccumulateDic, AchieveQuestDic, DailyFromNowOnDic, WeeklyFromNowOnDic, DailyQuestDic,
         DailyBonusPoint, DailyBonusClaimDic, DailyAdRewardClaimedIndexList, WeeklyQuestDic, WeeklyQuestNextResetDate,
         GuideQuestClearList, GuideQuestPlayKey, GuideFromNowOnDic, SevenDayFromNowOnCountDic, SevenDayQuestPlayDic,
         SevenDayQuestBonusClaimList, SevenDayStartDateTime)
};

}  // namespace Tovalen
