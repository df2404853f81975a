#include "data/tables/SevenDayQuestSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(SevenDayQuestSTO)

void SevenDayQuestSTO::OnCheck(TableCheck& check) const {
  const int days = SevenDayQuestSettingInfoData.Total_Day, quests = static_cast<int>(InfoDic.size());
  for (const auto& [key, quest] : InfoDic) {
    check.Expect(days == 0 || (quest.Day >= 1 && quest.Day <= days), {"InfoDic", key, "Day"}, "there is no such day");
    check.Expect(quest.Condition_Time_Type != QuestConditionTimeEnum::None, {"InfoDic", key, "Condition_Time_Type"},
                 "it could never be done");
  }
  for (const auto& [key, bonus] : BonusDic) {
    check.Expect(bonus.Clear_Point <= quests, {"BonusDic", key, "Clear_Point"}, "there are fewer quests");
  }
}

}  // namespace Tovalen
