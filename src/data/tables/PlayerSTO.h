// What the player screen lists, and how far a player can get.
#pragma once

#include "data/enums/FightEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

struct PlayerStatUiInfo {
  StatEnum Stat_Type{};
  FIELDS(PlayerStatUiInfo, Stat_Type)
};

struct PlayerSettingInfo {
  int Player_Max_Level = 0;
  FIELDS(PlayerSettingInfo, Player_Max_Level)
  ABOVE_ZERO(Player_Max_Level)
};

struct PlayerSTO {
  static const PlayerSTO& GetInstance();

  Dic<std::string, PlayerStatUiInfo> PlayerStatUiInfoDic;
  PlayerSettingInfo PlayerSettingInfoData;

  FIELDS(PlayerSTO, PlayerStatUiInfoDic, PlayerSettingInfoData)
};

}  // namespace Tovalen
