// What the game explains to the player.
#pragma once

#include "engine/data/Record.h"

namespace Tovalen {

struct HelpTipData {
  std::string Tip_Language_Key;
  FIELDS(HelpTipData, Tip_Language_Key)
};

struct HelpSTO {
  static const HelpSTO& GetInstance();

  std::vector<HelpTipData> HelpTipList;  // to read while the game loads
  FIELDS(HelpSTO, HelpTipList)
};

}  // namespace Tovalen
