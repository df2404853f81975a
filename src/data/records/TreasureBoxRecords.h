// Treasure boxes that can be opened every so often.
#pragma once

#include "engine/DateTime.h"
#include "engine/data/Record.h"

namespace Tovalen {

struct TreasureBoxNextClaimRowData {
  DateTime NextClaimDateTime;
  FIELDS(TreasureBoxNextClaimRowData, NextClaimDateTime)
};

// The first two by key of the box.
struct TreasureBoxPlayData {
  Dic<std::string, ObscuredInt> DailyClaimCountDic;
  Dic<std::string, TreasureBoxNextClaimRowData> DailyNextClaimDateTimeDic;
  DateTime StageTreasureBoxLastClaimDateTime;
  FIELDS(TreasureBoxPlayData, DailyClaimCountDic, DailyNextClaimDateTimeDic, StageTreasureBoxLastClaimDateTime)
};

}  // namespace Tovalen
