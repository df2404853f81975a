// The monthly dungeon: a quilt of patches that are opened one by one.
#pragma once

#include "data/tables/Keys.h"
#include "engine/DateTime.h"

namespace Tovalen {

NAMED_ENUM(MonthlyDungeonTileTypeEnum, Normal, Boss, Chest, Empty)

struct MonthlyDungeonInfo {
  TextKey Name_Language_Key;
  DateTime Start_Date_UTC_Time;
  DateTime End_Date_UTC_Time;  // no longer belongs to it
  int Daily_Play_Limit = 0;  // free patches a day
  FIELDS(MonthlyDungeonInfo, Name_Language_Key, Start_Date_UTC_Time, End_Date_UTC_Time, Daily_Play_Limit)
};

struct MonthlyDungeonTileInfo {
  std::vector<KeyOf<"MonthlyDungeonSTO.MonthlyDungeonInfoDic">> Monthly_Dungeon_Info_Key;  // whose quilt has it
  MonthlyDungeonTileTypeEnum Monthly_Dungeon_Type{};  // how it looks
  PackKey Reward_Item_Pack_Key;
  int Rite_Exp_Reward = 0;
  FIELDS(MonthlyDungeonTileInfo, Monthly_Dungeon_Info_Key, Monthly_Dungeon_Type, Reward_Item_Pack_Key, Rite_Exp_Reward)
};

struct MonthlyDungeonMilestoneInfo {
  int Milestone_No = 0;
  int Required_Play_Count = 0;  // patches opened in the month
  PackKey Pack_Key;
  FIELDS(MonthlyDungeonMilestoneInfo, Milestone_No, Required_Play_Count, Pack_Key)
};

struct MonthlyDungeonSetting {
  ItemKey Need_Ticket_Item_Key;  // opens a patch when no free one is left
  int Max_Board_Level = 0;  // 0: one quilt follows the other without end
  FIELDS(MonthlyDungeonSetting, Need_Ticket_Item_Key, Max_Board_Level)
};

struct MonthlyDungeonSTO {
  static const MonthlyDungeonSTO& GetInstance();

  Dic<std::string, MonthlyDungeonInfo> MonthlyDungeonInfoDic;
  Dic<std::string, MonthlyDungeonTileInfo> MonthlyDungeonTileDic;
  Built<Dic<std::string, std::vector<std::string>>> TilesByDungeon;  // 25 of each
  std::vector<MonthlyDungeonMilestoneInfo> MonthlyDungeonMilestoneInfoList;
  MonthlyDungeonSetting MonthlyDungeonSettingData;

  void OnLoad();
  void OnCheck(TableCheck& check) const;
  FIELDS(MonthlyDungeonSTO, MonthlyDungeonInfoDic, MonthlyDungeonTileDic, TilesByDungeon,
         MonthlyDungeonMilestoneInfoList, MonthlyDungeonSettingData)
};

}  // namespace Tovalen
