// The buttons of the play screen and of its menu: what each opens, and when.
#pragma once

#include "data/enums/AlarmEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

// Where an entry stands: the menu window, the list of events at the right edge, no place of its own, the left edge, the
// main menu at the foot, the tools at the foot of the menu window.
NAMED_ENUM(MainMenuShowEnum, Menu, List, None, Side, Bottom, Tool)

struct MainMenuInfo {
  MainMenuShowEnum Show_Type{};
  PictureKey Icon_Address;
  TextKey Name_Language_Key;
  ScreenKey Screen;  // the layout that it opens; the entry is locked until that exists
  OpenKey Open_Key;  // blank: open from the start
  KeyOf<"feature"> Feature_Gate;  // by which the operators switch it off
  bool Is_Hidden_By_Default = false;  // until its feature says that it runs
  SoundKey Open_Sound;
  NewIconObjectEnum Dot{};  // lit while something can be done there
  KeyOf<"scene"> Scene;  // its postcard in the menu window; blank: its picture on a plain one
  FIELDS(MainMenuInfo, Show_Type, Icon_Address, Name_Language_Key, Screen, Open_Key, Feature_Gate, Is_Hidden_By_Default,
         Open_Sound, Dot, Scene)
  MAY_BE_BLANK(Open_Key, Feature_Gate, Open_Sound, Is_Hidden_By_Default, Dot, Scene)
};

struct MainMenuSTO {
  static const MainMenuSTO& GetInstance();

  Dic<std::string, MainMenuInfo> MainMenuInfoDic;

  FIELDS(MainMenuSTO, MainMenuInfoDic)
};

}  // namespace Tovalen
