// The stages of the main world. Levels above the last step begin again at the first.
#pragma once

#include "data/enums/StageEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

// One step: which monsters come, for what reward.
struct StageInfo {
  int Stage_Step = 0;
  SpawnKey Animal_Monster_Spawn_Key;
  SpawnKey Plant_Monster_Spawn_Key;
  SpawnKey Boss_Monster_Spawn_Key;
  PackKey Stage_Reward_Pack_Key;
  float Battle_Time = 0;
  MapKey Map_Key;
  SoundKey Sound_Key;
  FIELDS(StageInfo, Stage_Step, Animal_Monster_Spawn_Key, Plant_Monster_Spawn_Key, Boss_Monster_Spawn_Key,
         Stage_Reward_Pack_Key, Battle_Time, Map_Key, Sound_Key)
  ABOVE_ZERO(Battle_Time)
};

// The name of a range of steps.
struct StageNameInfo {
  int Step_Level_Start = 0;
  int Step_Level_End = 0;
  TextKey Name_Language_Key;
  FIELDS(StageNameInfo, Step_Level_Start, Step_Level_End, Name_Language_Key)
};

// An item that monsters drop as well between two dates.
struct StageEventItemInfo {
  DateText Start_Utc_Date_Time;
  DateText End_Utc_Date_Time;
  ItemKey Item_Key;
  int64_t Item_Amount = 0;
  float Drop_Chance = 0;
  FIELDS(StageEventItemInfo, Start_Utc_Date_Time, End_Utc_Date_Time, Item_Key, Item_Amount, Drop_Chance)
};

// What stages of a range of levels drop for the collections.
struct StageLevelInfo {
  StageModeEnum Stage_Mode_Type{};
  int Start_Stage_Level = 0;
  int End_Stage_Level = 0;
  ItemKey Collection_Drop_Item_Key;
  FIELDS(StageLevelInfo, Stage_Mode_Type, Start_Stage_Level, End_Stage_Level, Collection_Drop_Item_Key)
};

struct StageSettingInfo {
  int Stage_Max_Level = 0;
  std::vector<int> Boss_Speed_Up_Multipliers;
  std::vector<float> Boss_Speed_Up_Battle_Time_Reduction_Rates;
  FIELDS(StageSettingInfo, Stage_Max_Level, Boss_Speed_Up_Multipliers, Boss_Speed_Up_Battle_Time_Reduction_Rates)
};

struct StageSTO {
  static const StageSTO& GetInstance();

  Dic<std::string, StageInfo> StageInfoDic;
  Dic<std::string, StageNameInfo> StageNameInfoDic;
  Dic<std::string, StageEventItemInfo> StageEventItemInfoDic;
  Dic<std::string, StageLevelInfo> StageLevelInfoDic;
  StageSettingInfo StageSettingInfoData;

  void OnCheck(TableCheck& check) const;
  FIELDS(StageSTO, StageInfoDic, StageNameInfoDic, StageEventItemInfoDic, StageLevelInfoDic, StageSettingInfoData)
  MAY_BE_BLANK(StageEventItemInfoDic)
};

}  // namespace Tovalen
