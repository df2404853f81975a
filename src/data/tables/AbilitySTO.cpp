#include "data/tables/AbilitySTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(AbilitySTO)

void AbilitySTO::OnCheck(TableCheck& check) const {
  for (const auto& [key, ability] : GoldUpDic) {
    check.Expect(ability.Upgrade_Expond_Per_Level > 0, {"GoldUpDic", key, "Upgrade_Expond_Per_Level"},
                 "must be above 0");
  }
  check.ExpectGapless(ClassChallengeInfoDic, &ClassChallengeInfo::Class_Level, &ClassChallengeInfo::Class_Level,
                      std::ssize(ClassChallengeInfoDic), "ClassChallengeInfoDic", "Class_Level");
}

}  // namespace Tovalen
