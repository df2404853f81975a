#include "data/tables/QuestAchieveSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(QuestAchieveSTO)

void QuestAchieveSTO::OnCheck(TableCheck& check) const {
  for (const auto& [key, quest] : InfoDic) {
    check.Expect(quest.Quest_Max > 1, {"InfoDic", key, "Quest_Max"}, "must be above 1: the last level pays nothing");
  }
}

}  // namespace Tovalen
