#include "data/tables/QuestDailySTO.h"

#include "data/tables/SettingSTO.h"
#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(QuestDailySTO)

void QuestDailySTO::OnLoad() {
  AdRewardList = {SettingInfo.Reward_Item_Pack_Key_1, SettingInfo.Reward_Item_Pack_Key_2,
                  SettingInfo.Reward_Item_Pack_Key_3};
  std::erase(AdRewardList, PackKey());
}

void QuestDailySTO::OnCheck(TableCheck& check) const {
  const auto checkQuests = [&](const Dic<std::string, QuestDailyInfo>& quests, const char* name) {
    std::set<QuestConditionTargetEnum> targets;
    for (const auto& [key, quest] : quests) {
      check.Expect(targets.insert(quest.Condition_Target_Type).second, {name, key, "Condition_Target_Type"},
                   "another row counts that already");
    }
  };
  checkQuests(InfoDic, "InfoDic");
  checkQuests(WeeklyInfoDic, "WeeklyInfoDic");
  const int points = static_cast<int>(InfoDic.size()) * SettingSTO::GetInstance().DAILY_BONUS_POINT_PER_PLAY;
  for (const auto& [key, bonus] : BonusDic) {
    check.Expect(bonus.Clear_Point <= points, {"BonusDic", key, "Clear_Point"}, "a day's quests don't give as much");
  }
}

}  // namespace Tovalen
