// The people of the towns: who they are, where they stand, how they spend their time, and which places they know.
#pragma once

#include "data/tables/Keys.h"
#include "engine/Vec.h"

namespace Tovalen {

NAMED_ENUM(NpcDefaultDirectionEnum, Right, Left)

struct NpcInfo {
  TextKey Name_Language_Key;
  TextKey Intro_Language_Key;  // stands small behind the name
  PictureKey Profile_Address;  // of the whole body
  std::vector<TextKey> Default_Talk_Language_Keys;  // one of them greets whoever comes near
  FreeKey Command_Key;  // of the commands below
  FreeKey Pattern_Key;  // of the acts below; blank: the whole day in one place
  FIELDS(NpcInfo, Name_Language_Key, Intro_Language_Key, Profile_Address, Default_Talk_Language_Keys, Command_Key,
         Pattern_Key)
  MAY_BE_BLANK(Command_Key, Pattern_Key)
};

struct NpcMapPlaceRowData {
  MapKey Map_Key;
  KeyOf<"NpcSTO.NpcInfoDic"> Npc_Key;
  float Position_X = 0, Position_Y = 0;  // from the hero: they keep behind him
  float Npc_Size = 0;
  NpcDefaultDirectionEnum Default_Direction_Type{};
  FIELDS(NpcMapPlaceRowData, Map_Key, Npc_Key, Position_X, Position_Y, Npc_Size, Default_Direction_Type)
  ABOVE_ZERO(Npc_Size)
};

// Somewhere one is sent to: an entry of the menu, or a place beside the stages.
struct NpcCommandRowData {
  FreeKey Command_Key;
  KeyOf<"MainMenuSTO.MainMenuInfoDic"> Menu_Key;
  KeyOf<"ContentSTO.InfoDic"> Content_Key;
  FIELDS(NpcCommandRowData, Command_Key, Menu_Key, Content_Key)
  MAY_BE_BLANK(Menu_Key, Content_Key)
};

// Somebody walks to a place in this area, counted from his own, stays there for a while, and does the next.
struct NpcActPatternRowData {
  FreeKey Pattern_Key;
  Vec2 Area_Low, Area_High;
  float Stay_Seconds_Start = 0, Stay_Seconds_End = 0;
  int Next_Index = 0;  // counted from 1; 0: any of them
  FIELDS(NpcActPatternRowData, Pattern_Key, Area_Low, Area_High, Stay_Seconds_Start, Stay_Seconds_End, Next_Index)
  ABOVE_ZERO(Stay_Seconds_Start)
};

struct NpcSTO {
  static const NpcSTO& GetInstance();

  Dic<std::string, NpcInfo> NpcInfoDic;
  std::vector<NpcMapPlaceRowData> NpcMapPlaceOriginList;
  Built<Dic<std::string, std::vector<NpcMapPlaceRowData>>> NpcMapPlaceDic;  // by map
  std::vector<NpcCommandRowData> NpcCommandList;
  std::vector<NpcActPatternRowData> NpcActPatternList;
  Built<Dic<std::string, std::vector<NpcActPatternRowData>>> NpcActPatternDic;  // by pattern

  void OnLoad();
  void OnCheck(TableCheck& check) const;
  FIELDS(NpcSTO, NpcInfoDic, NpcMapPlaceOriginList, NpcMapPlaceDic, NpcCommandList, NpcActPatternList, NpcActPatternDic)
};

}  // namespace Tovalen
