#include "data/tables/RiteSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(RiteSTO)

void RiteSTO::OnCheck(TableCheck& check) const {
  for (const auto& [level, info] : LevelInfoDic) {
    const RiteLevelInfo* before = LevelInfoDic.Find(level - 1);
    check.Expect(!before || info.Start_Total_Exp >= before->Start_Total_Exp,
                 {"LevelInfoDic", std::to_string(level), "Start_Total_Exp"}, "can't be less than for the level before");
  }
}

}  // namespace Tovalen
