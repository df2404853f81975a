#include "data/tables/SettingSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(SettingSTO)

void SettingSTO::OnCheck(TableCheck& check) const {
  check.Expect(MonsterSpawnPositionList.size() >= 4, {"MonsterSpawnPositionList"}, "monsters come at four places");
}

}  // namespace Tovalen
