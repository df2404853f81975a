// Places that make goods for the hero once he has won there.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct AdventureInfo {
  bool Is_Use = false;  // others are only seen from afar
  TextKey Slot_Name;
  TextKey Slot_Description;
  PictureKey Icon_Address;
  float PositionX = 0, PositionY = 0;  // its middle, on a map of 1080 x 1920

  // --- The fight ---
  // Who has reached this main stage may go there. The place has the land and the monsters of that stage.
  int Open_Stage_Level = 0;
  int Play_Stage_Level_Per = 0;  // so many stages stronger with each level of the place
  ItemKey Open_Slot_Item_Key;  // paid with the first win
  int64_t Open_Slot_Item_Amount = 0;
  int Chapter_Level_Max = 0;

  // --- What it makes. Gold and experience are counted in kills of the stage that was won last ---
  float Produce_Seconds = 0;
  ItemKey Produce_Item_Key;
  int64_t Produce_Item_Amount_Start = 0;
  int64_t Produce_Item_Amount_Level_Per = 0;
  FIELDS(AdventureInfo, Is_Use, Slot_Name, Slot_Description, Icon_Address, PositionX, PositionY, Open_Stage_Level,
         Play_Stage_Level_Per, Open_Slot_Item_Key, Open_Slot_Item_Amount, Chapter_Level_Max, Produce_Seconds,
         Produce_Item_Key, Produce_Item_Amount_Start, Produce_Item_Amount_Level_Per)
  ABOVE_ZERO(Open_Stage_Level, Chapter_Level_Max, Produce_Seconds, Produce_Item_Amount_Start)
};

struct AdventureSettingInfo {
  int Daily_Free_Quick_Play_Limit = 0;
  ItemKey Quick_Ticket_Item_Key;  // pays for further ones
  int64_t Slot_Produce_Max_Per = 0;  // a store has room for so many times what is made at once
  int Adventure_Max_Level = 0;
  float Levels_A_Day = 0;  // what the goods of a whole day bring, whatever they are
  ItemKey Monitor_First_Item_Key;  // shown above the map
  FIELDS(AdventureSettingInfo, Daily_Free_Quick_Play_Limit, Quick_Ticket_Item_Key, Slot_Produce_Max_Per,
         Adventure_Max_Level, Levels_A_Day, Monitor_First_Item_Key)
  ABOVE_ZERO(Slot_Produce_Max_Per, Adventure_Max_Level, Levels_A_Day)
};

struct AdventureSTO {
  static const AdventureSTO& GetInstance();

  Dic<std::string, AdventureInfo> AdventureInfoDic;
  AdventureSettingInfo AdventureSetting;
  FIELDS(AdventureSTO, AdventureInfoDic, AdventureSetting)
};

}  // namespace Tovalen
