// The hunt: bosses tier by tier, kills that pay in their week, and techniques to learn.
#pragma once

#include "data/tables/MasterySTO.h"

namespace Tovalen {

struct MonsterHuntBossInfoRowData {
  int Level = 0;  // the tier, from 1
  SpawnKey Boss_Spawn_Key;
  int Stage_Level = 0;
  PackKey Clear_Reward_Item_Pack_Key;
  FIELDS(MonsterHuntBossInfoRowData, Level, Boss_Spawn_Key, Stage_Level, Clear_Reward_Item_Pack_Key)
};

struct MonsterHuntBossConfigRowData {
  int Daily_Challenge_Count = 0;  // free ones
  ItemKey Ticket_Item_Key;
  float Battle_Time = 0;
  int64_t Tech_Core_Base_Amount = 0;  // at the first tier
  int64_t Tech_Core_Step_Per_Level = 0;
  FIELDS(MonsterHuntBossConfigRowData, Daily_Challenge_Count, Ticket_Item_Key, Battle_Time, Tech_Core_Base_Amount,
         Tech_Core_Step_Per_Level)
  ABOVE_ZERO(Battle_Time)
};

// A technique opens when the others that it names have their levels.
struct MonsterHuntTechInfoRowData {
  int Row_Index = 0;
  int Col_Index = 0;
  MasteryLineEnum Line_Type{};
  std::vector<KeyOf<"MonsterHuntSTO.TechInfoDic">> Open_Condition_Key;
  std::vector<int> Open_Condition_Level;
  int Max_Level = 0;
  ItemKey Upgrade_Need_Item_Key;
  int64_t Upgrade_Need_Item_Amount = 0;  // a level
  StatKey Stat_Key;
  PictureKey Icon_Address;
  FIELDS(MonsterHuntTechInfoRowData, Row_Index, Col_Index, Line_Type, Open_Condition_Key, Open_Condition_Level,
         Max_Level, Upgrade_Need_Item_Key, Upgrade_Need_Item_Amount, Stat_Key, Icon_Address)
  MAY_BE_BLANK(Open_Condition_Key, Open_Condition_Level)
  ABOVE_ZERO(Upgrade_Need_Item_Amount)
};

struct MonsterHuntPassInfoRowData {
  int Available_Day = 0;  // from this day of the week on; Monday is 1
  int64_t Need_Online_Kill_Count = 0;
  PackKey Reward_Item_Pack_Key;
  FIELDS(MonsterHuntPassInfoRowData, Available_Day, Need_Online_Kill_Count, Reward_Item_Pack_Key)
};

struct MonsterHuntSTO {
  static const MonsterHuntSTO& GetInstance();

  std::vector<MonsterHuntBossInfoRowData> BossInfoList;
  MonsterHuntBossConfigRowData BossConfigData;
  Dic<std::string, MonsterHuntTechInfoRowData> TechInfoDic;  // row by row
  Dic<std::string, MonsterHuntPassInfoRowData> PassInfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(MonsterHuntSTO, BossInfoList, BossConfigData, TechInfoDic, PassInfoDic)
};

}  // namespace Tovalen
