// The campaign: a road of towns, dungeons, bosses and a tower, in the order of their rows, and what lies beside it.
#pragma once

#include "data/tables/CampaignPeople.h"

namespace Tovalen {

NAMED_ENUM(CampaignPointEnum, None, Town, BattleField, Dungeon, Boss, Puzzle, Tower)

struct CampaignInfo {
  CampaignPointEnum Campaign_Point_Type{};
  TextKey Title_Language_Key;
  TextKey Description_Language_Key;
  bool Is_Use = false;  // others are only seen from afar
  ItemKey Open_Condition_Item_Key;  // its map, which comes when the point before it is done
  int Open_Condition_Stage_Level = 0;  // the main stage that must have been reached, too
  int64_t Play_Need_Point_Amount = 0;  // what a fight, a quick play or a turn of the slot machine costs; towns are free
  MapKey Map_Key;  // blank: nobody fights there
  KeyOf<"CampaignSTO.CampaignInfoDic"> From_Campaign_Key;  // where its way begins, if it lies beside the road
  FIELDS(CampaignInfo, Campaign_Point_Type, Title_Language_Key, Description_Language_Key, Is_Use,
         Open_Condition_Item_Key, Open_Condition_Stage_Level, Play_Need_Point_Amount, Map_Key, From_Campaign_Key)
  MAY_BE_BLANK(Map_Key, From_Campaign_Key)
  ABOVE_ZERO(Open_Condition_Stage_Level)
};

// The points that each play costs. They come back with time.
struct CampaignSettingInfo {
  ItemKey Need_Item_Key;  // one of it stands for a point that is missing
  int64_t First_Charge_Point = 0;
  float Charge_Seconds = 0;
  int64_t Charge_Point_Max = 0;
  FIELDS(CampaignSettingInfo, Need_Item_Key, First_Charge_Point, Charge_Seconds, Charge_Point_Max)
  ABOVE_ZERO(First_Charge_Point, Charge_Seconds, Charge_Point_Max)
};

// Each win makes a dungeon harder and its rare goods more likely.
struct CampaignDungeonInfo {
  int Stage_Level_Start = 0;
  float Stage_Level_Per = 0;
  int Max_Level = 0;
  float Battle_Time = 0;
  SpawnKey Monster_Spawn_Key;
  SpawnKey Second_Spawn_Key;  // who comes when those have fallen
  FIELDS(CampaignDungeonInfo, Stage_Level_Start, Stage_Level_Per, Max_Level, Battle_Time, Monster_Spawn_Key,
         Second_Spawn_Key)
  ABOVE_ZERO(Stage_Level_Start, Max_Level, Battle_Time)
};

// What a dungeon or a battle field has. One row is drawn for each play or find.
struct CampaignDungeonRewardData {
  KeyOf<"CampaignSTO.CampaignInfoDic"> Campaign_Group_Key;
  ItemKey Reward_Item_Key;
  int64_t Reward_Item_Amount = 0;
  float Drop_Rate_Start = 0;  // a weight
  float Drop_Rate_Level_Per = 0;
  FIELDS(CampaignDungeonRewardData, Campaign_Group_Key, Reward_Item_Key, Reward_Item_Amount, Drop_Rate_Start,
         Drop_Rate_Level_Per)
  ABOVE_ZERO(Reward_Item_Amount)
};

// The tower begins at level 1 and is done at the highest one.
struct CampaignTowerInfo {
  int Stage_Level_Start = 0;
  float Stage_Level_Per = 0;
  int Max_Level = 0;
  float Battle_Time = 0;
  SpawnKey Monster_Spawn_Key;
  PackKey Base_Clear_Reward_Pack_Key;
  PackKey Full_Clear_Reward_Pack_Key;  // for the top; its first item is seen from below
  FIELDS(CampaignTowerInfo, Stage_Level_Start, Stage_Level_Per, Max_Level, Battle_Time, Monster_Spawn_Key,
         Base_Clear_Reward_Pack_Key, Full_Clear_Reward_Pack_Key)
  ABOVE_ZERO(Stage_Level_Start, Max_Level, Battle_Time)
};

struct CampaignBossInfo {
  int Stage_Level = 0;
  float Battle_Time = 0;
  SpawnKey Boss_Spawn_Key;
  ItemKey Enter_Need_Item_Skin_Weapon_Key;  // the boss is met only by who has this one
  int Enter_Max_Level = 0;  // the slot machine brings that skin for certain when its gauge has come so far
  PackKey Clear_Reward_Pack_Key;
  FIELDS(CampaignBossInfo, Stage_Level, Battle_Time, Boss_Spawn_Key, Enter_Need_Item_Skin_Weapon_Key, Enter_Max_Level,
         Clear_Reward_Pack_Key)
  ABOVE_ZERO(Stage_Level, Battle_Time, Enter_Max_Level)
};

// The slot machine at the doors of all bosses.
struct CampaignBossRewardInfo {
  PackKey Reward_Item_Pack_Key;  // its first row is paid
  float Pick_Rate = 0;
  FIELDS(CampaignBossRewardInfo, Reward_Item_Pack_Key, Pick_Rate)
};

// Fog, and somebody in it who has to be found.
struct CampaignPuzzleInfo {
  PackKey Step_Reward_Pack_Key;  // what lies about, for each point that a way costs
  PackKey Find_Reward_Pack_Key;
  ItemKey First_Reward_Item_Key;  // besides, for who doesn't have it yet
  FIELDS(CampaignPuzzleInfo, Step_Reward_Pack_Key, Find_Reward_Pack_Key, First_Reward_Item_Key)
};

// The hero fights on there as at home, and now and then somebody beaten leaves one of its finds.
struct CampaignBattleFieldInfo {
  float Find_Rate = 0;  // for each who is beaten
  FIELDS(CampaignBattleFieldInfo, Find_Rate)
  ABOVE_ZERO(Find_Rate)
};

struct CampaignResourceInfo {
  PictureKey Resource_Address;
  FIELDS(CampaignResourceInfo, Resource_Address)
};

struct CampaignSTO {
  static const CampaignSTO& GetInstance();

  Dic<std::string, CampaignInfo> CampaignInfoDic;
  CampaignSettingInfo CampaignSettingData;
  Dic<KeyOf<"CampaignSTO.CampaignInfoDic">, CampaignDungeonInfo> CampaignDungeonInfoDic;
  std::vector<CampaignDungeonRewardData> CampaignDungeonRewardDataList;
  Dic<KeyOf<"CampaignSTO.CampaignInfoDic">, CampaignTowerInfo> CampaignTowerInfoDic;
  Dic<KeyOf<"CampaignSTO.CampaignInfoDic">, CampaignBossInfo> CampaignBossInfoDic;
  Dic<std::string, CampaignBossRewardInfo> CampaignBossRewardInfoDic;
  Dic<KeyOf<"CampaignSTO.CampaignInfoDic">, CampaignPuzzleInfo> CampaignPuzzleInfoDic;
  Dic<KeyOf<"CampaignSTO.CampaignInfoDic">, CampaignBattleFieldInfo> CampaignBattleFieldInfoDic;
  Dic<CampaignPointEnum, CampaignResourceInfo> CampaignResourceInfoDic;  // the picture of each kind of point

  // --- The people along it ---
  Dic<std::string, CampaignNpcQuestInfo> CampaignNpcQuestInfoDic;
  Dic<std::string, CampaignNpcTradeInfo> CampaignNpcTradeInfoDic;
  CampaignRelationSettingInfo CampaignRelationSettingData;
  std::vector<CampaignRelationInfo> CampaignRelationInfoList;  // the first heart first
  Dic<std::string, CampaignRecipeInfo> CampaignRecipeInfoDic;
  Dic<std::string, CampaignHeroineStatInfo> CampaignHeroineStatInfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(CampaignSTO, CampaignNpcQuestInfoDic, CampaignNpcTradeInfoDic, CampaignRelationSettingData,
         CampaignRelationInfoList, CampaignRecipeInfoDic, CampaignHeroineStatInfoDic, CampaignInfoDic,
         CampaignSettingData, CampaignDungeonInfoDic, CampaignDungeonRewardDataList, CampaignTowerInfoDic,
         CampaignBossInfoDic, CampaignBossRewardInfoDic, CampaignPuzzleInfoDic, CampaignBattleFieldInfoDic,
         CampaignResourceInfoDic)
};

}  // namespace Tovalen
