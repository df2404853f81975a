#include "data/tables/MissionQuestSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(MissionQuestSTO)

void MissionQuestSTO::OnCheck(TableCheck& check) const {
  for (size_t i = 0; i < MissionQuestInfoList.size(); ++i) {
    check.Expect(MissionQuestInfoList[i].Slot_Index == static_cast<int>(i), {"MissionQuestInfoList", std::to_string(i)},
                 "slots must follow each other from 0");
  }
}

}  // namespace Tovalen
