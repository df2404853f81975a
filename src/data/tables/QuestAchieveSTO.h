// Quests that go on from goal to goal and never begin anew.
#pragma once

#include "data/enums/QuestEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

struct QuestAchieveInfo {
  PackKey Reward_Item_Pack_Key;  // for each goal
  QuestConditionTargetEnum Condition_Target_Type{};
  double Quest_Section = 0;  // from one goal to the next
  int Quest_Max = 0;  // the level at which it ends: its last goal is the one before
  FIELDS(QuestAchieveInfo, Reward_Item_Pack_Key, Condition_Target_Type, Quest_Section, Quest_Max)
  ABOVE_ZERO(Quest_Section)
};

struct QuestAchieveSTO {
  static const QuestAchieveSTO& GetInstance();

  Dic<std::string, QuestAchieveInfo> InfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(QuestAchieveSTO, InfoDic)
};

}  // namespace Tovalen
