// Quests.
#pragma once

#include "engine/data/NamedEnum.h"

namespace Tovalen {

NAMED_ENUM(QuestConditionTargetEnum, None, Clear_Quest_Count, Game_Online_Count, Play_Time_Count, Enemy_Kill_Count,
           Merge_Equip_Count, Skill_Use_Count, Stage_Clear_Index_No, Class_Up_Count, Current_Level,
           Gacha_Artifact_Count, Gacha_Equip_Count, Screen_Touch, Gold_Up_Atk_Count, Gold_Up_Skill_Damage_Count,
           Gold_Up_Smite_Count, Gold_Up_Cri_Atk_Count, Lv_Point_Up_Atk_Count, Content_General_Count,
           Content_Tower_Count, Artifact_Up_Count, Skill_Up_Count, Content_Dungeon_Count, Equip_Upgrade_Count,
           Gacha_Skill_Count, Treasurebox_Open_Count, Touch, Gacha_Pet_Partner_Count, Equip_Partner,
           Partner_Upgrade_Count, Partner_Enhance_Upgrade_Count, Stage_Collection_Clear, Play_Day_Count,
           Roulette_Daily_Play_Count, Partner_Star_Upgrade_Count, Check_Equipment_Equip, Content_Wanted_Count,
           Arena_Win_Count)
NAMED_ENUM(QuestConditionTimeEnum, All, From_Now_On, None)

}  // namespace Tovalen
