#include "data/tables/StatSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(StatSTO)

void StatSTO::OnLoad() {
  InfoListDic = GroupBy(&StatInfoData::Stat_Info_Key, InfoList);
}

void StatSTO::OnCheck(TableCheck& check) const {
  constexpr const char* NewPlayer = "Stat_Player_Default";
  constexpr std::pair<StatEnum, double> Needed[] = {
      {StatEnum::AttackStat, 1},         {StatEnum::HpStat, 1},
      {StatEnum::AttackSpeedStat, 0.01}, {StatEnum::MoveSpeedStat, 0.01},
      {StatEnum::AttackRangeStat, 1.01},  // the hero reaches 1 less
      {StatEnum::GetGoldPerStat, 0.01},  {StatEnum::GetExpPerStat, 0.01},  // all rewards are multiplied by these
  };
  for (const auto& [stat, least] : Needed) {
    double value = 0;
    for (const StatInfoData& row : InfoList) {
      if (row.Stat_Info_Key == NewPlayer && row.Stat_Type == stat) value += row.Start_Value;
    }
    check.Expect(value >= least, {"InfoList", NewPlayer, NameOf(stat)}, "a new player has too little of it");
  }
}

}  // namespace Tovalen
