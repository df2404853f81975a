#include "data/tables/StageSTO.h"

#include "data/tables/ItemSTO.h"
#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(StageSTO)

namespace {

bool Gives(std::string_view pack, std::string_view item) {
  const auto* rows = ItemSTO::GetInstance().ItemPackDic.Find(pack);
  return rows && std::ranges::any_of(
                     *rows, [&](const ItemPackRowData& row) { return row.Item_Key == item && row.Item_Amount >= 1; });
}

}  // namespace

void StageSTO::OnCheck(TableCheck& check) const {
  constexpr int Steps = 50;  // later levels begin again at the first step
  const StageSettingInfo& setting = StageSettingInfoData;
  check.ExpectGapless(StageInfoDic, &StageInfo::Stage_Step, &StageInfo::Stage_Step, Steps, "StageInfoDic",
                      "Stage_Step");
  check.ExpectGapless(StageNameInfoDic, &StageNameInfo::Step_Level_Start, &StageNameInfo::Step_Level_End, Steps,
                      "StageNameInfoDic", "Step_Level_Start");
  check.ExpectGapless(StageLevelInfoDic, &StageLevelInfo::Start_Stage_Level, &StageLevelInfo::End_Stage_Level,
                      setting.Stage_Max_Level, "StageLevelInfoDic", "Start_Stage_Level");
  check.Expect(!setting.Boss_Speed_Up_Multipliers.empty() &&
                   setting.Boss_Speed_Up_Multipliers.size() == setting.Boss_Speed_Up_Battle_Time_Reduction_Rates.size(),
               {"StageSettingInfoData", "Boss_Speed_Up_Multipliers"}, "each needs its rate");
  for (const auto& [key, stage] : StageInfoDic) {
    for (const char* item : {"Item_Gold", "Item_Exp"}) {
      check.Expect(Gives(stage.Stage_Reward_Pack_Key, item), {"StageInfoDic", key, "Stage_Reward_Pack_Key"},
                   std::string("it gives no ") + item);
    }
  }
  for (const auto& [key, item] : StageEventItemInfoDic) {
    check.Expect(item.Drop_Chance <= 1, {"StageEventItemInfoDic", key, "Drop_Chance"}, "a chance is at most 1");
  }
}

}  // namespace Tovalen
