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
  for (const auto& [key, skill] : ActiveDic) {
    const bool hits = skill.Hit_Count > 0 && skill.Target_Count > 0 && skill.Target_Range_Size > 0;
    check.Expect(hits, {"ActiveDic", key, "Hit_Count"}, "without hits, targets and range it would hit nobody");
  }
}

}  // namespace Tovalen
