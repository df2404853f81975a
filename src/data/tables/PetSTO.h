// Pets: how they grow, how they are made, and their wheel.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct PetInfo {
  int Max_Class_Level = 0;
  int Max_Level = 0;
  StatKey Pet_Equip_Stat_Key;
  float Pet_Size = 0;
  PictureKey Class_1_Profile_Address;
  PictureKey Class_3_Profile_Address;
  ClipsKey Class_1_Animation_Idle_Address;
  ClipsKey Class_1_Animation_Move_Address;
  ClipsKey Class_3_Animation_Idle_Address;
  ClipsKey Class_3_Animation_Move_Address;
  FIELDS(PetInfo, Max_Class_Level, Max_Level, Pet_Equip_Stat_Key, Pet_Size, Class_1_Profile_Address,
         Class_3_Profile_Address, Class_1_Animation_Idle_Address, Class_1_Animation_Move_Address,
         Class_3_Animation_Idle_Address, Class_3_Animation_Move_Address)
};

struct PetMakerInfo {
  PackKey Recipe_Pack_Key;
  ItemKey Make_Item_Key;
  int64_t Make_Amount = 0;
  bool Is_Once = false;
  FIELDS(PetMakerInfo, Recipe_Pack_Key, Make_Item_Key, Make_Amount, Is_Once)
};

// What one class of a pet costs, level by level.
struct PetUpgradeRowData {
  KeyOf<"PetSTO.PetInfoDic"> Pet_Info_Key;
  StatKey Pet_Endowment_Stat_Key;
  int Class_Level = 0;
  int Level_Max = 0;
  ItemKey Level_Up_Need_Item;
  int64_t Level_Up_Need_Item_Amount = 0;
  ItemKey Class_Up_Need_Item;
  int64_t Class_Up_Need_Item_Amount = 0;
  FIELDS(PetUpgradeRowData, Pet_Info_Key, Pet_Endowment_Stat_Key, Class_Level, Level_Max, Level_Up_Need_Item,
         Level_Up_Need_Item_Amount, Class_Up_Need_Item, Class_Up_Need_Item_Amount)
};

struct PetStatInfo {
  double Level_Upgrade_Plus = 0;
  double Class_Up_Per = 0;
  int Level_Max = 0;
  FIELDS(PetStatInfo, Level_Upgrade_Plus, Class_Up_Per, Level_Max)
};

struct PetRouletteInfo {
  ItemKey Need_Item_Key;
  int64_t Need_Item_Amount = 0;
  PictureKey Banner_Address;
  std::vector<ItemKey> Roulette_Item_Keys;
  FIELDS(PetRouletteInfo, Need_Item_Key, Need_Item_Amount, Banner_Address, Roulette_Item_Keys)
};

// What it gives when the wheel stops at these pictures.
struct PetRouletteRewardRowData {
  std::vector<FreeKey> Roulette_Spin_Keys;
  ItemKey Reward_Item_Key;
  int64_t Reward_Item_Amount = 0;
  float Select_Rate = 0;
  FIELDS(PetRouletteRewardRowData, Roulette_Spin_Keys, Reward_Item_Key, Reward_Item_Amount, Select_Rate)
};

struct PetSTO {
  static const PetSTO& GetInstance();

  Dic<std::string, PetInfo> PetInfoDic;
  Dic<std::string, PetMakerInfo> PetMakerInfoDic;
  std::vector<PetUpgradeRowData> PetUpgradeList;
  Dic<std::string, PetStatInfo> PetStatInfoDic;
  Dic<std::string, PetRouletteInfo> PetRouletteInfoDic;
  std::vector<PetRouletteRewardRowData> PetRouletteRewardList;
  FIELDS(PetSTO, PetInfoDic, PetMakerInfoDic, PetUpgradeList, PetStatInfoDic, PetRouletteInfoDic, PetRouletteRewardList)
};

}  // namespace Tovalen
