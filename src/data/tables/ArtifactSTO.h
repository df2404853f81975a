// Artifacts, raised by merging copies.
#pragma once

#include "data/enums/FightEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

NAMED_ENUM(ArtifactModeEnum, None, Easy, Normal, Hard, Hell)

struct ArtifactInfo {
  ArtifactModeEnum Mode_Type{};
  int Max_Level = 0;
  int64_t Level_Up_Need_Amount = 0;
  StatEnum Stat_Type{};
  double Upgrade_Per = 0;
  FIELDS(ArtifactInfo, Mode_Type, Max_Level, Level_Up_Need_Amount, Stat_Type, Upgrade_Per)
  ABOVE_ZERO(Level_Up_Need_Amount)
};

// How likely a merge is to reach this level.
struct ArtifactEnchantInfo {
  float Enchant_Chance = 0;
  FIELDS(ArtifactEnchantInfo, Enchant_Chance)
};

struct ArtifactSTO {
  static const ArtifactSTO& GetInstance();

  Dic<ItemKey, ArtifactInfo> ArtifactInfoDic;
  Dic<int, ArtifactEnchantInfo> EnchantInfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(ArtifactSTO, ArtifactInfoDic, EnchantInfoDic)
};

}  // namespace Tovalen
