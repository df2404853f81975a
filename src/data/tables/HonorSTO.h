// Honors: titles that are earned once and kept.
#pragma once

#include "data/enums/QuestEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

NAMED_ENUM(HonorCategoryEnum, None, Quest, Achievement, Event, Special, BattlePower, Purchase)
NAMED_ENUM(HonorConditionTypeEnum, None, DragonHighestOwnedGrade, DragonHighestOwnedLevel, MonsterHuntBossClearedTier,
           MonsterHuntUnlockedTechCount, CampaignPointClearCount)
NAMED_ENUM(HonorRarityEnum, None, Common, Rare, Epic, Legendary)

// For battle power, the goal is the number of zeros.
struct HonorInfoRowData {
  bool Is_Show = false;
  TextKey Name_Lang_Key;
  TextKey Desc_Lang_Key;
  HonorCategoryEnum Category_Enum{};
  HonorConditionTypeEnum Condition_Type{};
  HonorRarityEnum Rarity_Enum{};
  PictureKey Emblem_Resource_Address;
  KeyOf<"HonorSTO.HonorColorInfoDic"> Color_Palette_Key;
  StatKey Stat_Key;
  int Sort_Index = 0;
  QuestConditionTargetEnum Quest_Condition_Target_Type{};
  int64_t Target_Goal_Count = 0;
  PackKey Reward_Pack_Key;
  FIELDS(HonorInfoRowData, Is_Show, Name_Lang_Key, Desc_Lang_Key, Category_Enum, Condition_Type, Rarity_Enum,
         Emblem_Resource_Address, Color_Palette_Key, Stat_Key, Sort_Index, Quest_Condition_Target_Type,
         Target_Goal_Count, Reward_Pack_Key)
  MAY_BE_BLANK(Condition_Type, Quest_Condition_Target_Type)
  ABOVE_ZERO(Target_Goal_Count)
};

struct HonorColorInfoRowData {
  std::string Text_Color_Hex;
  FIELDS(HonorColorInfoRowData, Text_Color_Hex)
};

struct HonorSTO {
  static const HonorSTO& GetInstance();

  Dic<std::string, HonorInfoRowData> HonorInfoDic;
  Dic<std::string, HonorColorInfoRowData> HonorColorInfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(HonorSTO, HonorInfoDic, HonorColorInfoDic)
};

}  // namespace Tovalen
