// Skill presets and timed buffs.
#pragma once

#include "data/enums/FightEnums.h"
#include "engine/DateTime.h"
#include "engine/data/Record.h"

namespace Tovalen {

// One place of a skill preset: the skill in it and how far it has cooled down.
struct ActiveSkillRowData {
  ObscuredFloat CoolTime;  // seconds left
  ActiveSkillStatusEnum CurrentStatusType = ActiveSkillStatusEnum::None;
  bool IsUse = false;  // a skill is in it
  ObscuredFloat MaxCoolTime;
  ObscuredInt SkillClassLevel = 1;
  std::string SkillItemKey;
  ObscuredInt SkillLevel = 1;
  FIELDS(ActiveSkillRowData, CoolTime, CurrentStatusType, IsUse, MaxCoolTime, SkillClassLevel, SkillItemKey, SkillLevel)

  // Takes the skill out; the levels stay.
  void OnClear() { *this = {.SkillClassLevel = SkillClassLevel, .SkillLevel = SkillLevel}; }
  void SetLevel(int level) { SkillLevel = level; }
  float GetCoolTimeFillAmount() const { return MaxCoolTime > 0 ? CoolTime / MaxCoolTime : 0; }
};

struct SkillPlayData {
  ObscuredInt PresetUseNumber = 1;
  Dic<int, std::vector<ActiveSkillRowData>> ActiveSkillPresetDic;  // by preset number
  FIELDS(SkillPlayData, PresetUseNumber, ActiveSkillPresetDic)
};

struct BuffExpRowData {
  DateTime BuffEndDateTime;
  ObscuredInt BuffExp;
  std::string BuffKey;
  FIELDS(BuffExpRowData, BuffEndDateTime, BuffExp, BuffKey)
};

struct BuffPlayData {
  ObscuredInt BuffVipExp;
  std::vector<BuffExpRowData> BuffExpList;
  ObscuredInt VipDailyRewardLastReceiveDateInt;
  FIELDS(BuffPlayData, BuffVipExp, BuffExpList, VipDailyRewardLastReceiveDateInt)
};

}  // namespace Tovalen
