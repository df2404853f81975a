// What the game explains to the player.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct HelpTipData {
  TextKey Tip_Language_Key;
  FIELDS(HelpTipData, Tip_Language_Key)
};

// The features that have a help button. Each has its rows below.
NAMED_ENUM(HelpKeyEnum, Help_Rate_Equipment, Help_Rate_Skill_Gacha, Help_Rate_Friends, Help_Rate_Dragon_Egg_Fire,
           Help_Rate_Dragon_Egg_Water, Help_Rate_Dragon_Egg_Wind, Help_Rate_Dragon_Egg_Thunder,
           Help_Rate_Dragon_Egg_Random, Help_Rate_Partner_Gear_Grade_1, Help_Rate_Partner_Gear_Grade_2,
           Help_Rate_Partner_Gear_Grade_3, Help_Rate_Partner_Gear_Grade_4, Help_Dungeon, Help_Treasure_Box_Stage,
           Help_Treasure_Box_Ad, Help_Event_Slot_Machine, Help_Event_Exchange, Help_General_Boss, Help_Heroine,
           Help_Friends, Help_Monthly_Dungeon, Help_Mission_Quest, Help_Friends_Story, Help_Artifact, Help_Roulette,
           Help_Dice_Marble, Help_World_Boss, Help_Event_Bingo, Help_Partner_Formation, Help_World_Exploration,
           Help_Board_Roulette, Help_Event_Escape_Room, Help_Event_Merge_Garden, Help_Dragon_Inventory,
           Help_Dragon_Enchant, Help_Arena, Help_Attendance_Holiday, Help_Chat, Help_Rate_Spin_Roulette, Help_Adventure,
           Help_Dungeon_Milestone, Help_Campaign, Help_Campaign_Boss, Help_Wanted, Help_Infinite_Tower,
           Help_Monster_Hunt, Help_Partner_Enhance, Help_Skin_Maker, Help_Campaign_Puzzle)

// The chances of what is drawn. They are read from the weights that it is drawn by, so that they are always true: one of
// the keys names them. Those of treasure boxes stand under the key of the box. Rules with the same key stand above them.
struct HelpRateInfo {
  TextKey Title_Language_Key;
  KeyOf<"ItemGachaSTO.InfoDic"> Gacha_Info_Key;
  FreeKey Random_Box_Item_Key;  // of ItemSTO.ItemRandomBoxInfoDic or ItemPieceBoxInfoDic; some boxes are to come
  FreeKey Summon_Rate_Group_Key;  // of PetSummonSTO.PetSummonRateInfoDic
  KeyOf<"TreasureBoxSTO.TreasureBoxGachaInfoDic"> Treasure_Box_Gacha_Key;
  KeyOf<"SpinSTO.SpinRouletteInfoDic"> Spin_Roulette_Key;
  FreeKey Roulette_Key;  // of EventSTO.RouletteInfoDic; not all calendars have the event
  FreeKey Dice_Marble_Key;  // of EventSTO.DiceMarbleInfoDic
  FreeKey Bingo_Key;  // of EventSTO.EventBingoInfoDic
  FreeKey Board_Roulette_Key;  // of EventSTO.BoardRouletteInfoDic
  FreeKey Slot_Machine_Key;  // of EventSTO.EventSlotMachineInfoDic
  FreeKey Campaign_Boss_Key;  // the slot machine at the doors of all bosses
  FIELDS(HelpRateInfo, Title_Language_Key, Gacha_Info_Key, Random_Box_Item_Key, Summon_Rate_Group_Key,
         Treasure_Box_Gacha_Key, Spin_Roulette_Key, Roulette_Key, Bingo_Key, Dice_Marble_Key, Slot_Machine_Key,
         Board_Roulette_Key, Campaign_Boss_Key)
  MAY_BE_BLANK(Gacha_Info_Key, Random_Box_Item_Key, Summon_Rate_Group_Key, Treasure_Box_Gacha_Key, Spin_Roulette_Key,
               Roulette_Key, Bingo_Key, Dice_Marble_Key, Slot_Machine_Key, Board_Roulette_Key, Campaign_Boss_Key)
};

struct HelpIconRowData {
  PictureKey Icon_Address;
  TextKey Desc_Language_Key;
  FIELDS(HelpIconRowData, Icon_Address, Desc_Language_Key)
};

// The rules of a feature.
struct HelpIconInfo {
  TextKey Title_Language_Key;
  std::vector<HelpIconRowData> HelpList;
  FIELDS(HelpIconInfo, Title_Language_Key, HelpList)
};

struct HelpSTO {
  static const HelpSTO& GetInstance();

  std::vector<HelpTipData> HelpTipList;  // to read while the game loads
  Dic<std::string, HelpRateInfo> HelpRateInfoDic;
  Dic<std::string, HelpIconInfo> HelpIconInfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(HelpSTO, HelpTipList, HelpRateInfoDic, HelpIconInfoDic)
};

}  // namespace Tovalen
