// Treasure boxes that can be opened every so often.
#pragma once

#include "engine/DateTime.h"
#include "engine/data/Record.h"

namespace Tovalen {

struct TreasureBoxNextClaimRowData {
  bool IsShowAd = false;  // the next one asks for an ad
  DateTime NextClaimDateTime;
  FIELDS(TreasureBoxNextClaimRowData, IsShowAd, NextClaimDateTime)
};

// The first two by key of the box.
struct TreasureBoxPlayData {
  Dic<std::string, ObscuredInt> DailyClaimCountDic;
  Dic<std::string, TreasureBoxNextClaimRowData> DailyNextClaimDateTimeDic;
  DateTime StageTreasureBoxLastClaimDateTime;
  FIELDS(TreasureBoxPlayData, DailyClaimCountDic, DailyNextClaimDateTimeDic, StageTreasureBoxLastClaimDateTime)
};

}  // namespace Tovalen
