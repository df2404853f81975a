#include "data/tables/GuideQuestSTO.h"

#include "data/enums/QuestEnums.h"
#include "data/tables/DungeonSTO.h"
#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(GuideQuestSTO)

namespace {

using enum QuestConditionTargetEnum;

// Reported as the level reached: adding those up from the start of a quest would make nonsense.
bool IsLevel(QuestConditionTargetEnum target) {
  return target == Stage_Clear_Index_No || target == Class_Up_Count || target == Current_Level ||
         (target >= Gold_Up_Atk_Count && target <= Lv_Point_Up_Atk_Count);
}

// "GQ_Dungeon_Exp" asks for a chapter of "Content_Dungeon_Exp".
bool IsOfNoDungeon(std::string_view questKey) {
  constexpr std::string_view quest = "GQ_";
  return questKey.starts_with("GQ_Dungeon_") &&
         !DungeonSTO::GetInstance().DungeonInfoDic.Contains("Content_" + std::string(questKey.substr(quest.size())));
}

// What is looked up rather than counted.
bool IsState(QuestConditionTargetEnum target) {
  return target == Touch || target == Check_Equipment_Equip || target == Equip_Partner;
}

}  // namespace

void GuideQuestSTO::OnLoad() {
  QuestsInOrder = GuideQuestInfoDic.Keys();
  std::ranges::stable_sort(QuestsInOrder, {},
                           [&](const std::string& key) { return GuideQuestInfoDic.at(key).Index_No; });
}

void GuideQuestSTO::OnCheck(TableCheck& check) const {
  for (const auto& [key, quest] : GuideQuestInfoDic) {
    const QuestConditionTargetEnum target = quest.Condition_Target_Type;
    check.Expect(target != None && target != Stage_Collection_Clear,
                 {"GuideQuestInfoDic", key, "Condition_Target_Type"}, "nobody reports it");
    check.Expect(target != Touch || !quest.Command_Keys.empty(), {"GuideQuestInfoDic", key, "Command_Keys"},
                 "nothing to touch");
    check.Expect(target != Touch || !IsOfNoDungeon(key), {"GuideQuestInfoDic", key}, "there is no such dungeon");
    const GuideTouchInfo* first = quest.Command_Keys.empty() ? nullptr : GuideTouchDic.Find(quest.Command_Keys.front());
    check.Expect(!first || !first->Button.starts_with("MainIconUI/"), {"GuideQuestInfoDic", key, "Command_Keys"},
                 "a fight hides that button: begin with T_Battle_Exit");
    const QuestConditionTimeEnum time = quest.Condition_Time_Type;
    const bool isCounted =
        time == QuestConditionTimeEnum::All || (time != QuestConditionTimeEnum::None && !IsLevel(target));
    check.Expect(isCounted || IsState(target), {"GuideQuestInfoDic", key, "Condition_Time_Type"},
                 "levels need All, counts All or From_Now_On");
  }
}

}  // namespace Tovalen
