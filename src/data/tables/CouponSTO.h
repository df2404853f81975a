// Codes that the game itself knows and rewards.
#pragma once

#include "data/tables/Keys.h"
#include "engine/DateTime.h"

namespace Tovalen {

struct CouponLocalInfo {
  std::string Code;
  PackKey Reward_Item_Package_Key;
  DateTime End_Date_Time;
  DateTime Start_Date_Time;
  FIELDS(CouponLocalInfo, Code, Reward_Item_Package_Key, End_Date_Time, Start_Date_Time)
};

struct CouponSTO {
  static const CouponSTO& GetInstance();

  Dic<std::string, CouponLocalInfo> CouponLocalDic;
  FIELDS(CouponSTO, CouponLocalDic)
};

}  // namespace Tovalen
