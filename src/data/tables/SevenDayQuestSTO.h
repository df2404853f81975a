// The quests of a player's first days.
#pragma once

#include "data/enums/QuestEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

struct SevenDayQuestInfo {
  int Day = 0;  // on which it begins; from then on it stays until the end
  TextKey Name_Language_Key;  // {0}: the count
  PackKey Reward_Item_Pack_Key;
  QuestConditionTimeEnum Condition_Time_Type = QuestConditionTimeEnum::None;
  QuestConditionTargetEnum Condition_Target_Type{};
  int Conditon_Count = 0;
  FIELDS(SevenDayQuestInfo, Day, Name_Language_Key, Reward_Item_Pack_Key, Condition_Time_Type, Condition_Target_Type,
         Conditon_Count)
};

struct SevenDayQuestBonusInfo {
  int Clear_Point = 0;  // claimed quests
  PackKey Reward_Item_Pack_Key;
  FIELDS(SevenDayQuestBonusInfo, Clear_Point, Reward_Item_Pack_Key)
};

struct SevenDayQuestSettingInfo {
  int Total_Day = 0;  // days with quests; 0: there is no such event
  int Play_Day = 0;  // whole days after the start, after which it is over
  int Bonus_Point_Max = 0;
  FIELDS(SevenDayQuestSettingInfo, Total_Day, Play_Day, Bonus_Point_Max)
};

struct SevenDayQuestSTO {
  static const SevenDayQuestSTO& GetInstance();

  Dic<std::string, SevenDayQuestInfo> InfoDic;
  Dic<std::string, SevenDayQuestBonusInfo> BonusDic;
  SevenDayQuestSettingInfo SevenDayQuestSettingInfoData;

  void OnCheck(TableCheck& check) const;
  FIELDS(SevenDayQuestSTO, InfoDic, BonusDic, SevenDayQuestSettingInfoData)
  MAY_BE_BLANK(SevenDayQuestSettingInfoData)
};

}  // namespace Tovalen
