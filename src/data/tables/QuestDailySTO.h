// Quests that begin anew each day or each week, and what a day of them pays besides.
#pragma once

#include "data/enums/QuestEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

struct QuestDailyInfo {
  PackKey Reward_Item_Pack_Key;  // blank: nothing but, on a day, its points
  QuestConditionTargetEnum Condition_Target_Type{};
  int Conditon_Count = 0;  // since the day or the week began
  FIELDS(QuestDailyInfo, Reward_Item_Pack_Key, Condition_Target_Type, Conditon_Count)
  MAY_BE_BLANK(Reward_Item_Pack_Key)
  ABOVE_ZERO(Conditon_Count)
};
using QuestWeeklyInfo = QuestDailyInfo;

struct QuestDailyBonusInfo {
  int Clear_Point = 0;
  PackKey Reward_Item_Pack_Key;
  FIELDS(QuestDailyBonusInfo, Clear_Point, Reward_Item_Pack_Key)
};

// What films pay once all quests of a day are done.
struct QuestDailySettingInfo {
  int Daily_Ad_Limit = 0;
  PackKey Reward_Item_Pack_Key_1, Reward_Item_Pack_Key_2, Reward_Item_Pack_Key_3;  // each once a day, by chance
  FIELDS(QuestDailySettingInfo, Daily_Ad_Limit, Reward_Item_Pack_Key_1, Reward_Item_Pack_Key_2, Reward_Item_Pack_Key_3)
};

struct QuestDailySTO {
  static const QuestDailySTO& GetInstance();

  Dic<std::string, QuestDailyInfo> InfoDic;
  Dic<std::string, QuestWeeklyInfo> WeeklyInfoDic;
  Dic<std::string, QuestDailyBonusInfo> BonusDic;  // the steps of the points that the quests of a day give
  QuestDailySettingInfo SettingInfo;
  Built<std::vector<PackKey>> AdRewardList;  // of the setting

  void OnLoad();
  void OnCheck(TableCheck& check) const;
  FIELDS(QuestDailySTO, InfoDic, WeeklyInfoDic, BonusDic, SettingInfo, AdRewardList)
  MAY_BE_BLANK(SettingInfo)
};

}  // namespace Tovalen
