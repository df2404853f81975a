// The dungeons, one for each thing that growing takes.
#pragma once

#include "data/tables/Keys.h"
#include "engine/DateTime.h"

namespace Tovalen {

struct DungeonInfo {
  TextKey Name_Language_Key;
  TextKey Place_Language_Key;
  PictureKey Background_Image_Address;
  MapKey Map_Key;
  ItemKey Need_Entrance_Ticket_Item_Key;
  int64_t Need_Entrance_Item_Amount = 0;  // points or tickets; 0: it can't be entered
  int64_t Daily_Charge_Max_Point = 0;  // free points a day
  int Chapter_Index_Max = 0;  // 0: all that there are
  // What the dungeon is visited for. Of gold and experience it pays as much as so many kills there bring; of all else
  // an amount, and more with each further chapter.
  ItemKey Reward_Item_Key;
  int64_t Reward_Kill_Count = 0;
  int64_t Reward_Base_Amount = 0;
  int64_t Reward_Step_Per_Chapter = 0;
  FIELDS(DungeonInfo, Name_Language_Key, Place_Language_Key, Background_Image_Address, Map_Key,
         Need_Entrance_Ticket_Item_Key, Need_Entrance_Item_Amount, Daily_Charge_Max_Point, Chapter_Index_Max,
         Reward_Item_Key, Reward_Kill_Count, Reward_Base_Amount, Reward_Step_Per_Chapter)
  MAY_BE_BLANK(Chapter_Index_Max, Reward_Kill_Count, Reward_Base_Amount, Reward_Step_Per_Chapter)
};

struct DungeonChapterInfo {
  KeyOf<"DungeonSTO.DungeonInfoDic"> Dungeon_Key;
  int Chapter_Index = 0;  // from 1
  int Stage_Level = 0;
  float Battle_Time = 0;
  SpawnKey Monster_Spawn_Key;
  PackKey Clear_Reward_Pack_Key;  // what else lies there
  FIELDS(DungeonChapterInfo, Dungeon_Key, Chapter_Index, Stage_Level, Battle_Time, Monster_Spawn_Key,
         Clear_Reward_Pack_Key)
  MAY_BE_BLANK(Clear_Reward_Pack_Key)
  ABOVE_ZERO(Stage_Level, Battle_Time)
};

// For a while all dungeons pay something more.
struct ContentDungeonEventRewardInfo {
  PackKey Event_Pack_Key;
  DateTime Start_Date_UTC_Time;
  DateTime End_Date_UTC_Time;  // no longer belongs to it
  FIELDS(ContentDungeonEventRewardInfo, Event_Pack_Key, Start_Date_UTC_Time, End_Date_UTC_Time)
};

struct DungeonSTO {
  static const DungeonSTO& GetInstance();

  Dic<OpenKey, DungeonInfo> DungeonInfoDic;
  std::vector<DungeonChapterInfo> DungeonChapterList;
  Dic<std::string, ContentDungeonEventRewardInfo> DungeonEventRewardInfoDic;
  Built<Dic<std::string, std::vector<DungeonChapterInfo>>> ChapterDic;  // by dungeon

  void OnLoad();
  void OnCheck(TableCheck& check) const;
  FIELDS(DungeonSTO, DungeonInfoDic, DungeonChapterList, DungeonEventRewardInfoDic, ChapterDic)
  MAY_BE_BLANK(DungeonEventRewardInfoDic)
};

}  // namespace Tovalen
