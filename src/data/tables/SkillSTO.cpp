#include "data/tables/SkillSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(SkillSTO)

void SkillSTO::OnCheck(TableCheck& check) const {
  constexpr int Skills = 24;  // each has code of its own
  for (int i = 1; i <= Skills; ++i) {
    const std::string key = "Item_Skill_Active_" + std::string(i < 10 ? "0" : "") + std::to_string(i);
    const ActiveSkillInfo* skill = ActiveDic.Find(key);
    check.Expect(skill, {"ActiveDic", key}, "the row is missing");
    check.Expect(!skill || (skill->Hit_Count > 0 && skill->Target_Count > 0 && skill->Target_Range_Size > 0),
                 {"ActiveDic", key, "Hit_Count"}, "it would hit nobody");
  }
}

}  // namespace Tovalen
