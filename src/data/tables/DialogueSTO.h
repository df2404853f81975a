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

struct DialogueSTO {
  static const DialogueSTO& GetInstance();

  Dic<std::string, DialogueInfo> DialogueInfoDic;
  FIELDS(DialogueSTO, DialogueInfoDic)
};

}  // namespace Tovalen
