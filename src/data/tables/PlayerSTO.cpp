#include "data/tables/PlayerSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(PlayerSTO)

void PlayerSTO::OnCheck(TableCheck& check) const {
  check.Expect(PlayerSettingInfoData.Player_Max_Level >= 1, {"PlayerSettingInfoData", "Player_Max_Level"},
               "must be above 0");
}

}  // namespace Tovalen
