// Active skills, in the order in which they merge into better ones.
#pragma once

#include "data/enums/FightEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

struct ActiveSkillInfo {
  ElementalEnum Elemental_Type{};
  int Upgrade_Max_Level = 0;
  float Cool_Time_Seconds = 0;
  double Start_Damage_Per = 0;
  double Upgrade_Damage_Per = 0;
  int64_t Merge_Need_Amount = 0;
  KeyOf<"SkillSTO.ActiveDic"> Merge_Result_Skill_Key;
  float Target_Range_Size = 0;
  int Hit_Count = 0;
  float Hit_Delay = 0;
  int Target_Count = 0;
  FIELDS(ActiveSkillInfo, Elemental_Type, Upgrade_Max_Level, Cool_Time_Seconds, Start_Damage_Per, Upgrade_Damage_Per,
         Merge_Need_Amount, Merge_Result_Skill_Key, Target_Range_Size, Hit_Count, Hit_Delay, Target_Count)
  MAY_BE_BLANK(Merge_Result_Skill_Key)
  ABOVE_ZERO(Merge_Need_Amount, Target_Range_Size, Hit_Count, Target_Count)
};

struct SkillLevelInfo {
  int64_t Merge_Need_Amount = 0;
  FIELDS(SkillLevelInfo, Merge_Need_Amount)
};

struct SkillSTO {
  static const SkillSTO& GetInstance();

  Dic<ItemKey, ActiveSkillInfo> ActiveDic;
  Dic<int, SkillLevelInfo> SkillLevelInfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(SkillSTO, ActiveDic, SkillLevelInfoDic)
};

}  // namespace Tovalen
