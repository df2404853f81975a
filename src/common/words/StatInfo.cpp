#include "common/words/StatInfo.h"

#include "common/words/GetWord.h"

namespace Tovalen {
namespace {

bool IsPercent(StatEnum stat) {
  switch (stat) {
    case StatEnum::AttackStat:
    case StatEnum::AttackRangeStat:
    case StatEnum::HpStat:
    case StatEnum::AttackSpeedStat:
    case StatEnum::MoveSpeedStat:
      return false;
    default:
      return true;
  }
}

LiveText NameText(std::string_view name) {
  return GetWord::Key("Lang_Default_Stat_Name_" + std::string(name));
}

}  // namespace

const std::vector<StatInfoData>& StatInfoSystem::GetStatInfoList(std::string_view statKey) {
  static const std::vector<StatInfoData> none;
  const std::vector<StatInfoData>* list = StatSTO::GetInstance().InfoListDic.Find(statKey);
  return list && !statKey.empty() ? *list : none;
}

const StatInfoData* StatInfoSystem::GetStatInfoFirst(std::string_view statKey) {
  const std::vector<StatInfoData>& list = GetStatInfoList(statKey);
  return list.empty() ? nullptr : &list.front();
}

std::string StatInfoSystem::GetStatEffectTextFromFirstStatAndNoCalculation(std::string_view statKey) {
  const StatInfoData* first = GetStatInfoFirst(statKey);
  if (!first) return "";
  return StatNameSystem::GetStatDefaultName(first->Stat_Type) + " " +
         StatUnitSystem::GetStatValueAddUnitNumber(first->Stat_Type, first->Start_Value);
}

std::string StatUnitSystem::GetStatValueAddUnitNumber(StatEnum stat, double value, int percentDecimals) {
  if (stat == StatEnum::None || NameOf(stat).empty()) return "";
  if (!IsPercent(stat)) return FormatNumber(RoundHalfEven(value, 2), "#,##0.##");
  return FormatNumber(RoundHalfEven(value * 100, std::max(percentDecimals, 0)),
                      GetPercentFormatString(percentDecimals)) +
         "%";
}

std::string StatUnitSystem::GetPercentFormatString(int decimals) {
  return decimals < 1 ? "#,##0" : "#,##0." + std::string(decimals, '#');
}

LiveText StatNameSystem::GetStatDefaultName(StatEnum stat) {
  switch (stat) {
    case StatEnum::HpStat:
      return NameText("FullHp");
    case StatEnum::None:
    case StatEnum::DecreaseBossAttackPerStat:
      return "";
    default:
      return NameText(NameOf(stat));
  }
}

}  // namespace Tovalen
