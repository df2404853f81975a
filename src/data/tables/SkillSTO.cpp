#include "data/tables/SkillSTO.h"

#include "data/tables/ItemSTO.h"
#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(SkillSTO)

void SkillSTO::OnCheck(TableCheck& check) const {
  for (const auto& [key, item] : ItemSTO::GetInstance().ItemInfoDic) {
    if (item.Item_Type != ItemTypeEnum::ActiveSkill) continue;
    check.Expect(ActiveDic.Contains(key), {"ActiveDic", key}, "the row is missing: ItemSTO calls it a skill");
  }
  const ActiveSkillInfo* lower = nullptr;
  for (const auto& [key, skill] : ActiveDic) {
    check.Expect(!lower || lower->Merge_Result_Skill_Key == key, {"ActiveDic", key},
                 "the skill before it must merge into this one");
    for (int level = 1; level < skill.Upgrade_Max_Level; ++level) {
      const SkillLevelInfo* step = SkillLevelInfoDic.Find(level);
      check.Expect(step && step->Merge_Need_Amount > 0, {"SkillLevelInfoDic", std::to_string(level)},
                   "a skill needs a price above 0 for each level");
    }
    lower = &skill;
  }
}

}  // namespace Tovalen
