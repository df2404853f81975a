// Quests that begin anew each day or each week, and what a day of them pays besides.
#pragma once

#include "data/enums/QuestEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

struct QuestRepeatedInfo {
  PackKey Reward_Item_Pack_Key;
  QuestConditionTargetEnum Condition_Target_Type{};
  int Conditon_Count = 0;  // since the day or the week began
  FIELDS(QuestRepeatedInfo, Reward_Item_Pack_Key, Condition_Target_Type, Conditon_Count)
  ABOVE_ZERO(Conditon_Count)
};

struct QuestDailyBonusInfo {
  int Clear_Point = 0;
  PackKey Reward_Item_Pack_Key;
  FIELDS(QuestDailyBonusInfo, Clear_Point, Reward_Item_Pack_Key)
};

struct QuestDailySTO {
  static const QuestDailySTO& GetInstance();

  Dic<std::string, QuestRepeatedInfo> InfoDic;  // of a day
  Dic<std::string, QuestRepeatedInfo> WeeklyInfoDic;
  Dic<std::string, QuestDailyBonusInfo> BonusDic;  // the steps of the points that the quests of a day give
  std::vector<PackKey> AdRewardList;  // for films, once all quests of a day are done; each once a day

  void OnCheck(TableCheck& check) const;
  FIELDS(QuestDailySTO, InfoDic, WeeklyInfoDic, BonusDic, AdRewardList)
};

}  // namespace Tovalen
