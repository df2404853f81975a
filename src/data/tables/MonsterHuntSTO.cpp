#include "data/tables/MonsterHuntSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(MonsterHuntSTO)

void MonsterHuntSTO::OnCheck(TableCheck& check) const {
  for (size_t i = 0; i < BossInfoList.size(); ++i) {
    check.Expect(BossInfoList[i].Level == static_cast<int>(i) + 1, {"BossInfoList", std::to_string(i + 1)},
                 "tiers must follow each other from 1");
  }
  for (const auto& [key, technique] : TechInfoDic) {
    check.Expect(technique.Open_Condition_Key.size() == technique.Open_Condition_Level.size(), {"TechInfoDic", key},
                 "each key that opens it needs a level");
  }
}

}  // namespace Tovalen
