// The bonus for who plays a game often: each play is a point, rewards stand along a gauge, and one touch claims all that were
// reached. The last one begins it anew, with the points that are left over.
//
//   const ClaimTrack WheelBonuses = MakeBonusGauge<SpinRouletteBonusInfo>(
//       {.Rows = []() -> auto& { return SpinSTO::GetInstance().SpinRouletteBonusInfoDic; },
//        .Points = []() -> auto& { return GetData::PlayerEventData().SpinRouletteBonusPoint; },
//        .Claimed = []() -> auto& { return GetData::PlayerEventData().SpinRouletteBonusClearPoint; },
//        .Log = &LogBonus});
//
//   ClaimView::ShowBar(*GetObject().Find("Slot_Bonus"), WheelBonuses, {this, &WheelUIManager::OnRefreshUI});
#pragma once

#include "engine/data/Dic.h"
#include "progress/Claim.h"

namespace Tovalen {

template <class Row>
struct BonusGauge {
  std::function<const Dic<std::string, Row>&()> Rows;  // with Need_Bonus_Point, ascending, and Reward_Item_Pack_Key
  std::function<ObscuredInt&()> Points;
  std::function<ObscuredInt&()> Claimed;  // what the last claimed one needed
  std::function<void(const std::vector<std::string>& rowKeys, const ItemAmounts& paid)> Log = {};
};

template <class Row>
ClaimTrack MakeBonusGauge(const BonusGauge<Row>& gauge) {
  // The last one begins the gauge anew, so a record never keeps it as claimed: else a table that became shorter would end it.
  const auto markOf = [gauge](std::string_view key) {
    const auto& rows = gauge.Rows();
    return key == rows.Keys().back() ? INT32_MAX : rows.at(key).Need_Bonus_Point;
  };
  return {.GetSteps =
              [gauge] {
                return ClaimStepsOf(gauge.Rows(), [&gauge](const auto& row) {
                  const auto& [key, info] = row;
                  return ClaimStep(key, gauge.Points(), info.Need_Bonus_Point, {info.Reward_Item_Pack_Key});
                });
              },
          .Columns = {{.Marks = {.Has = [=](std::string_view key) { return gauge.Claimed() >= markOf(key); },
                                 .Add = [=](std::string_view key) { gauge.Claimed() = markOf(key); }}}},
          .BeginAnew =
              [gauge](double lastGoal) {
                gauge.Points() = gauge.Points() - static_cast<int>(lastGoal);
                gauge.Claimed() = 0;
              },
          .Log = gauge.Log};
}

}  // namespace Tovalen
