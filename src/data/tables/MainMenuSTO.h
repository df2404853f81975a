// The entries of the main menu.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

NAMED_ENUM(MainMenuShowEnum, Menu, List, None)

struct MainMenuInfo {
  MainMenuShowEnum Show_Type{};
  PictureKey Icon_Address;
  TextKey Name_Language_Key;
  FIELDS(MainMenuInfo, Show_Type, Icon_Address, Name_Language_Key)
};

struct MainMenuSTO {
  static const MainMenuSTO& GetInstance();

  Dic<std::string, MainMenuInfo> MainMenuInfoDic;
  FIELDS(MainMenuSTO, MainMenuInfoDic)
};

}  // namespace Tovalen
