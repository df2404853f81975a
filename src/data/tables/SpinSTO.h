// The lucky wheel: what a day brings, the prizes as they lie on it, and the bonus for who turns it often.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct SpinRouletteInfo {
  TextKey Title_Language_Key;
  int Daily_Charge_Point_Max = 0;  // free turns
  float Cool_Time_Seconds = 0;  // after each that no ticket paid
  int Ad_Count = 0;  // further turns, each for a film
  ItemKey Ticket_Item_Key;  // pays before all others; blank: there is none
  FIELDS(SpinRouletteInfo, Title_Language_Key, Daily_Charge_Point_Max, Cool_Time_Seconds, Ad_Count, Ticket_Item_Key)
  MAY_BE_BLANK(Ticket_Item_Key)
  ABOVE_ZERO(Daily_Charge_Point_Max)
};

struct SpinRewardInfo {
  int Start_Angle = 0;  // its place on the wheel, clockwise; the last one lies on top
  int Chance_Rate = 0;
  PackKey Reward_Item_Pack_Key;
  FIELDS(SpinRewardInfo, Start_Angle, Chance_Rate, Reward_Item_Pack_Key)
};

struct SpinRouletteBonusInfo {
  int Need_Bonus_Point = 0;
  PackKey Reward_Item_Pack_Key;
  FIELDS(SpinRouletteBonusInfo, Need_Bonus_Point, Reward_Item_Pack_Key)
  ABOVE_ZERO(Need_Bonus_Point)
};

struct SpinSTO {
  static constexpr size_t Places = 8;  // of the wheel

  static const SpinSTO& GetInstance();

  Dic<std::string, SpinRouletteInfo> SpinRouletteInfoDic;
  Dic<std::string, SpinRewardInfo> SpinRouletteRewardInfoDic;
  Dic<std::string, SpinRouletteBonusInfo> SpinRouletteBonusInfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(SpinSTO, SpinRouletteInfoDic, SpinRouletteRewardInfoDic, SpinRouletteBonusInfoDic)
};

}  // namespace Tovalen
