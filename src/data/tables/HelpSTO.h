// What the game explains to the player.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct HelpTipData {
  TextKey Tip_Language_Key;
  FIELDS(HelpTipData, Tip_Language_Key)
};

struct HelpSTO {
  static const HelpSTO& GetInstance();

  std::vector<HelpTipData> HelpTipList;  // to read while the game loads
  FIELDS(HelpSTO, HelpTipList)
};

}  // namespace Tovalen
