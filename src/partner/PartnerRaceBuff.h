// Partners of one element help each other, and so do those of many: at most one buff for each element, and one for variety.
#pragma once

#include "data/enums/FightEnums.h"

namespace Tovalen {

struct PartnerRaceBuffInfoSystem {
  static constexpr ElementalEnum Races[] = {ElementalEnum::Fire, ElementalEnum::Water, ElementalEnum::Wind,
                                            ElementalEnum::Thunder};

  static int GetEquipRaceCount(ElementalEnum race);
  static int GetEquipRaceKindCount();
  static std::string GetBestRaceBuffInfoKeyOrDefault(ElementalEnum race, int equipRaceCount);
  static std::string GetActiveDiversityBuffKeyOrDefault(int equipRaceKindCount);
  static std::vector<std::string> GetActiveRaceBuffStatKeyList();
};

struct PartnerRaceBuffCheckSystem {
  static bool IsActiveRaceBuff(std::string_view raceBuffKey);
  static bool IsActiveDiversityBuff(std::string_view diversityBuffKey);
};

}  // namespace Tovalen
