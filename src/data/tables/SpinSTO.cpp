#include "data/tables/SpinSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(SpinSTO)

void SpinSTO::OnCheck(TableCheck& check) const {
  check.Expect(SpinRouletteInfoDic.size() == 1, {"SpinRouletteInfoDic"}, "must have one row: there is one wheel");
  check.Expect(SpinRouletteRewardInfoDic.size() == Places, {"SpinRouletteRewardInfoDic"},
               "must have a row for each of the eight places");
  check.Expect(!SpinRouletteBonusInfoDic.empty(), {"SpinRouletteBonusInfoDic"}, "must have a row");
  int place = 0, need = 0;
  for (const auto& [key, prize] : SpinRouletteRewardInfoDic) {
    check.Expect(prize.Start_Angle == ++place, {"SpinRouletteRewardInfoDic", key, "Start_Angle"},
                 "must be the number of the row, from 1 on");
  }
  for (const auto& [key, bonus] : SpinRouletteBonusInfoDic) {
    check.Expect(bonus.Need_Bonus_Point > need, {"SpinRouletteBonusInfoDic", key, "Need_Bonus_Point"},
                 "must be more than in the row before");
    need = bonus.Need_Bonus_Point;
  }
}

}  // namespace Tovalen
