// The islands to which parties of partners sail, by what is searched for.
#pragma once

#include "data/WorldExplorationCategory.h"
#include "data/tables/Keys.h"

namespace Tovalen {

// One row for each kind of search.
struct WorldExplorationInfo {
  WorldExplorationCategoryTypeEnum Category_Type{};
  TextKey Category_Name_Language_Key;
  PictureKey Area_Icon_Address;
  int Refresh_Count = 0;  // parts of a day; with each the searches are full again
  int Charge_Play_Point = 0;  // searches
  ItemKey Ticket_Item_Key;  // pays for further ones
  FIELDS(WorldExplorationInfo, Category_Type, Category_Name_Language_Key, Area_Icon_Address, Refresh_Count,
         Charge_Play_Point, Ticket_Item_Key)
  MAY_BE_BLANK(Ticket_Item_Key)
  ABOVE_ZERO(Refresh_Count, Charge_Play_Point)
};

NAMED_ENUM(IslandGroundEnum, Grass, Sand, Snow, Violet)

struct WorldExplorationAreaInfo {
  KeyOf<"WorldSTO.WorldExplorationInfoDic"> Category_Key;
  FreeKey Area_Key;  // by which saves know it
  TextKey Area_Name_Language_Key;
  PictureKey Area_Icon_Address;
  IslandGroundEnum Ground{};
  int Discover_Weight = 0;
  int Delay_Seconds = 0;  // how long a party is away
  int64_t Need_Group_CombatPower = 0;  // a party as strong as that is back in half the time
  PackKey Reward_Pack_Key;
  FIELDS(WorldExplorationAreaInfo, Category_Key, Area_Key, Area_Name_Language_Key, Area_Icon_Address, Ground,
         Discover_Weight, Delay_Seconds, Need_Group_CombatPower, Reward_Pack_Key)
  MAY_BE_BLANK(Ground)
  ABOVE_ZERO(Discover_Weight, Delay_Seconds, Need_Group_CombatPower)
};

struct WorldExplorationSettingInfo {
  int Max_Spawn_Count = 0;  // islands in the sea at once
  int Rich_Clear_Count = 0;  // each voyage of a kind with such a number brings twice as much
  FIELDS(WorldExplorationSettingInfo, Max_Spawn_Count, Rich_Clear_Count)
  ABOVE_ZERO(Max_Spawn_Count, Rich_Clear_Count)
};

struct WorldSTO {
  static const WorldSTO& GetInstance();

  Dic<std::string, WorldExplorationInfo> WorldExplorationInfoDic;
  std::vector<WorldExplorationAreaInfo> WorldExplorationAreaInfoList;
  Built<Dic<std::string, std::vector<WorldExplorationAreaInfo>>> WorldExplorationAreaInfoDic;  // by category
  WorldExplorationSettingInfo WorldExplorationSettingInfoData;

  const WorldExplorationAreaInfo* FindArea(std::string_view categoryKey, std::string_view areaKey) const;

  void OnLoad();
  void OnCheck(TableCheck& check) const;
  FIELDS(WorldSTO, WorldExplorationInfoDic, WorldExplorationAreaInfoList, WorldExplorationAreaInfoDic,
         WorldExplorationSettingInfoData)
};

}  // namespace Tovalen
