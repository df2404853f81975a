// What opens at which class level. What has no row stays closed.
#pragma once

#include "data/tables/Keys.h"
#include "engine/data/NamedEnum.h"

namespace Tovalen {

// What code puts together or asks for by name, so that the rows must be there; the table may hold more.
NAMED_ENUM(OpenKeyEnum, Inventory_Tab_Skill, Skill_Slot_Open_00, Content_Class_Challenge, Gacha_Tab_Skill,
           Gacha_Tab_Equipment, Inventory_Tab_Inventory, Blessing_Buff, Content_Dungeon, Content_Dungeon_Gold,
           Skill_Slot_Open_01, Spin_Roulette, Content_Dungeon_Exp, Skill_Slot_Open_02, Global_Partner, Menu_Chat,
           Content_Dungeon_Enchant_Stone, Gacha_Tab_Treasure_Box, Gacha_Tab_Partner, Inventory_Tab_Costume,
           Content_Dungeon_Soul_Stone, Skill_Slot_Open_03, Content_Monster_Hunt, Content_Dungeon_Partner_Feed,
           Inventory_Tab_Collection, Menu_Ranking, Content_Dragon_Raising, Content_World_Exploration,
           Content_General_Boss, Skill_Slot_Open_04, Content_Monthly_Dungeon, Content_Infinite_Tower,
           Skill_Slot_Open_05, Content_Dungeon_Dragon_Feed, Content_Wanted, Ability_Tab_Herb, Content_Story,
           Artifact_Easy, Content_Honor, Content_Dungeon_Mithril, Content_Mission_Quest, Content_Mastery,
           Artifact_Normal, Content_Mystic_Workshop, Artifact_Hard, Content_Adventure, Content_Campaign)

struct OpenInfo {
  TextKey Name_Language_Key;  // blank: it opens without a notice
  int Open_Class_Level_Condition = 0;
  FIELDS(OpenInfo, Name_Language_Key, Open_Class_Level_Condition)
  MAY_BE_BLANK(Name_Language_Key)
};

struct OpenSTO {
  static const OpenSTO& GetInstance();

  Dic<std::string, OpenInfo> InfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(OpenSTO, InfoDic)
};

}  // namespace Tovalen
