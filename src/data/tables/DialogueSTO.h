// What people of the game say.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

// One line of a talk.
struct DialogueInfo {
  PictureKey Char_Icon_Address;  // who speaks; blank: nobody is seen, nor named
  TextKey Char_Name_Language_Key;
  TextKey Talk_Language_Key;  // {Name} is the player
  SoundKey KR_Voice_Sound_Key;
  FIELDS(DialogueInfo, Char_Icon_Address, Char_Name_Language_Key, Talk_Language_Key, KR_Voice_Sound_Key)
  MAY_BE_BLANK(Char_Icon_Address, Char_Name_Language_Key, KR_Voice_Sound_Key)
};

NAMED_ENUM(DialogueBossBattleTalkerEnum, None, Player, Boss, Partner)

// What is called out while a boss is fought.
struct DialogueBossBattleInfo {
  RowKey Dialogue_Key;
  DialogueBossBattleTalkerEnum Talker_Type{};
  FreeKey Talker_Key;  // the monster or the partner
  MonsterKey Target_Boss_Key;  // said only to that boss, or...
  KeyOf<"PartnerSTO.PartnerInfoDic"> Required_Partner_Key;  // ...only beside that partner
  // From 1: the place among the lines with which the fight begins. Those from the second on are said only then.
  int Opening_Index = 0;
  TextKey Talk_Language_Key;
  FIELDS(DialogueBossBattleInfo, Dialogue_Key, Talker_Type, Talker_Key, Target_Boss_Key, Required_Partner_Key,
         Opening_Index, Talk_Language_Key)
  MAY_BE_BLANK(Talker_Key, Target_Boss_Key, Required_Partner_Key)
};

struct DialogueBossBattleSettingInfo {
  float First_Dialogue_Delay = 2;  // seconds
  float Min_Dialogue_Interval = 1;
  float Max_Dialogue_Interval = 3;
  int Max_Slot_Count = 10;  // lines in sight
  FIELDS(DialogueBossBattleSettingInfo, First_Dialogue_Delay, Min_Dialogue_Interval, Max_Dialogue_Interval,
         Max_Slot_Count)
};

struct DialogueSTO {
  static const DialogueSTO& GetInstance();

  Dic<std::string, DialogueInfo> DialogueInfoDic;
  Dic<std::string, DialogueBossBattleInfo> DialogueBossBattleInfoDic;
  Tovalen::DialogueBossBattleSettingInfo DialogueBossBattleSettingInfo;

  void OnCheck(TableCheck& check) const;
  FIELDS(DialogueSTO, DialogueInfoDic, DialogueBossBattleInfoDic, DialogueBossBattleSettingInfo)
};

}  // namespace Tovalen
