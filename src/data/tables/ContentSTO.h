// The list of places beside the stages.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct ContentInfo {
  int UI_Sort_No = 0;
  TextKey Name_Language_Key;
  TextKey Desc_Language_Key;
  PictureKey Banner_Address;  // whose shape is seen while it is locked
  KeyOf<"scene"> Scene;  // what its card shows
  bool Is_Show = false;
  ScreenKey Screen;  // whose name it opens; one that isn't there yet stays closed
  KeyOf<"feature"> Feature_Gate;  // by which the operators switch it off
  FIELDS(ContentInfo, UI_Sort_No, Name_Language_Key, Desc_Language_Key, Banner_Address, Scene, Is_Show, Screen,
         Feature_Gate)
  MAY_BE_BLANK(Feature_Gate)
};

struct ContentSTO {
  static const ContentSTO& GetInstance();

  Dic<OpenKey, ContentInfo> InfoDic;

  FIELDS(ContentSTO, InfoDic)
};

}  // namespace Tovalen
