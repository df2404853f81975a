#include "data/tables/TowerSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(TowerSTO)

void TowerSTO::OnCheck(TableCheck& check) const {
  for (size_t i = 0; i < InfiniteTowerInfoList.size(); ++i) {
    check.Expect(InfiniteTowerInfoList[i].Floor_Step == static_cast<int>(i) + 1,
                 {"InfiniteTowerInfoList", std::to_string(i + 1)}, "steps must follow each other from 1");
  }
}

}  // namespace Tovalen
