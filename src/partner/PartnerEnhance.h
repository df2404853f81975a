// What all partners grow by together: steps of three kinds each. When the three are full, the next step begins.
#pragma once

#include "data/enums/FightEnums.h"
#include "data/records/ItemRecords.h"

namespace Tovalen {

struct PartnerEnhanceInfo;
struct StatData;

NAMED_ENUM(PartnerEnhanceKindEnum, Damage, Hp, CriticalDamage)

struct PartnerEnhanceInfoSystem {
  static const PartnerEnhanceInfo* GetEnhanceInfo(int stepLevel);
  static int GetStepMaxLevel();  // the last step
  static int GetCurrentEnhanceStepLevel();
  static int GetCurrentEnhanceLevel(PartnerEnhanceKindEnum kind);  // within the step
  static StatEnum GetStat(PartnerEnhanceKindEnum kind);
  static double GetPer(const PartnerEnhanceInfo& step, PartnerEnhanceKindEnum kind, int level);

  // Of so many levels, or as many as the step has left; nothing when it has none. Each level has its own
  // price, however many are bought at once.
  static ItemInventoryStruct GetPrice(PartnerEnhanceKindEnum kind, int& levels);
  static void AddStats(StatData& stats);
};

struct PartnerEnhanceRecordSystem {
  enum class Result { Refused, Raised, NextStep };
  static Result OnUpgrade(PartnerEnhanceKindEnum kind, int levels);
  static bool OnBeginNextStep();  // if this one is full; it may be full before there is a next one
};

}  // namespace Tovalen
