#include "data/tables/AbilitySTO.h"
#include "data/tables/CheckTables.h"
#include "data/tables/EquipmentSTO.h"
#include "data/tables/ItemSTO.h"
#include "data/tables/MonsterSTO.h"
#include "data/tables/OpenSTO.h"
#include "data/tables/PlayerSTO.h"
#include "data/tables/SettingSTO.h"
#include "data/tables/SkillSTO.h"
#include "data/tables/StageSTO.h"
#include "data/tables/StatSTO.h"

namespace Tovalen {
namespace {

using Faults = std::vector<std::string>;

void Expect(bool isTrue, Faults& faults, std::string fault) {
  if (!isTrue) faults.push_back(std::move(fault));
}

struct Range {
  int64_t From, To;
};

// Ranges in the order of a table follow each other without gaps, from the first number to the last.
void ExpectGapless(const std::vector<Range>& ranges, int64_t first, int64_t last, Faults& faults,
                   const std::string& place) {
  int64_t next = first;
  for (const Range& range : ranges) {
    if (range.From != next || range.To < range.From) {
      return faults.push_back(place + ": " + std::to_string(next) + " is expected where " + std::to_string(range.From) +
                              " to " + std::to_string(range.To) + " stands");
    }
    next = range.To + 1;
  }
  Expect(next == last + 1, faults,
         place + ": it ends at " + std::to_string(next - 1) + ", not at " + std::to_string(last));
}

// The same for the rows of a dictionary, each with one number or with a first and a last one.
template <class Row>
void ExpectGapless(const Dic<std::string, Row>& rows, int Row::*from, int Row::*to, int64_t last, Faults& faults,
                   const std::string& place) {
  std::vector<Range> ranges;
  for (const auto& [key, row] : rows) ranges.push_back({row.*from, row.*to});
  ExpectGapless(ranges, 1, last, faults, place);
}

void CheckStages(Faults& faults) {
  constexpr int Steps = 50;  // later levels begin again at the first step
  const StageSTO& table = StageSTO::GetInstance();
  const StageSettingInfo& setting = table.StageSettingInfoData;
  ExpectGapless(table.StageInfoDic, &StageInfo::Stage_Step, &StageInfo::Stage_Step, Steps, faults,
                "StageSTO.StageInfoDic.Stage_Step");
  ExpectGapless(table.StageNameInfoDic, &StageNameInfo::Step_Level_Start, &StageNameInfo::Step_Level_End, Steps, faults,
                "StageSTO.StageNameInfoDic.Step_Level_Start");
  ExpectGapless(table.StageLevelInfoDic, &StageLevelInfo::Start_Stage_Level, &StageLevelInfo::End_Stage_Level,
                setting.Stage_Max_Level, faults, "StageSTO.StageLevelInfoDic.Start_Stage_Level");
  Expect(!setting.Boss_Speed_Up_Multipliers.empty() &&
             setting.Boss_Speed_Up_Multipliers.size() == setting.Boss_Speed_Up_Battle_Time_Reduction_Rates.size(),
         faults, "StageSTO.StageSettingInfoData.Boss_Speed_Up_Multipliers: each needs its rate");
  for (const auto& [key, stage] : table.StageInfoDic) {
    const auto* pack = ItemSTO::GetInstance().ItemPackDic.Find(stage.Stage_Reward_Pack_Key);
    for (const char* item : {"Item_Gold", "Item_Exp"}) {
      const bool isGiven = pack && std::any_of(pack->begin(), pack->end(), [&](const ItemPackRowData& row) {
                             return row.Item_Key == item && row.Item_Amount >= 1;
                           });
      Expect(isGiven, faults, "StageSTO.StageInfoDic." + key + ".Stage_Reward_Pack_Key: it gives no " + item);
    }
    Expect(stage.Battle_Time > 0, faults, "StageSTO.StageInfoDic." + key + ".Battle_Time: must be above 0");
  }
  for (const auto& [key, item] : table.StageEventItemInfoDic) {
    Expect(item.Drop_Chance <= 1, faults,
           "StageSTO.StageEventItemInfoDic." + key + ".Drop_Chance: a chance is at most 1");
  }
}

// Others never appear, never arrive or never strike.
void CheckMonsters(Faults& faults) {
  const MonsterSTO& table = MonsterSTO::GetInstance();
  for (const auto& [pack, rows] : table.MonsterSpawnPackListDic) {
    for (const MonsterSpawnPackData& row : rows) {
      const std::string place = "MonsterSTO.MonsterSpawnPackList." + pack + "." + row.Monster_Key + ".";
      const MonsterInfo* monster = table.MonsterInfoDic.Find(row.Monster_Key);
      Expect(monster && monster->Monster_Kind_Type == MonsterKindEnum::Human, faults,
             place + "Monster_Key: only those of the kind Human can fight");
      Expect(table.MonsterHumanDic.Contains(row.Monster_Key), faults, place + "Monster_Key: it has no body");
      Expect(row.Spawn_Count > 0, faults, place + "Spawn_Count: must be above 0");
      Expect(row.Monster_Size > 0, faults, place + "Monster_Size: must be above 0");
      Expect(row.Monster_Attack_Speed > 0, faults, place + "Monster_Attack_Speed: must be above 0");
      Expect(row.Monster_Attack_Range_Stat > 0.5f, faults, place + "Monster_Attack_Range_Stat: must be above 0.5");
      Expect(row.Target_Type != MonsterTargetKindEnum::None, faults, place + "Target_Type: it would stand still");
    }
  }
}

void CheckItems(Faults& faults) {
  for (const auto& [key, item] : ItemSTO::GetInstance().ItemInfoDic) {
    const ItemTypeEnum type = item.Item_Type;
    // What belongs to no inventory is lost when it is given; experience alone is meant to.
    const bool canBeOwned = type != ItemTypeEnum::None && type != ItemTypeEnum::Point &&
                            type != ItemTypeEnum::Collection && type != ItemTypeEnum::Material &&
                            type != ItemTypeEnum::Heroine;
    Expect(canBeOwned || (key == "Item_Exp" && type == ItemTypeEnum::Point), faults,
           "ItemSTO.ItemInfoDic." + key + ".Item_Type: nobody could own it");
  }
  for (const auto& [key, rows] : ItemSTO::GetInstance().ItemPackDic) {
    for (const ItemPackRowData& row : rows) {
      Expect(row.Item_Amount > 0, faults,
             "ItemSTO.ItemPackList." + key + "." + row.Item_Key + ".Item_Amount: must be above 0");
    }
  }
}

void CheckGrowth(Faults& faults) {
  const EquipmentSTO& equipment = EquipmentSTO::GetInstance();
  for (const auto& [name, ladder] :
       {std::pair{"WeaponDic", &equipment.WeaponDic}, std::pair{"RingDic", &equipment.RingDic},
        std::pair{"NecklaceDic", &equipment.NecklaceDic}, std::pair{"BraceletDic", &equipment.BraceletDic}}) {
    ExpectGapless(*ladder, &EquipmentInfo::Index_No, &EquipmentInfo::Index_No,
                  std::max(static_cast<int64_t>(ladder->size()), int64_t{1}), faults,
                  std::string("EquipmentSTO.") + name + ".Index_No");
  }

  const AbilitySTO& abilities = AbilitySTO::GetInstance();
  for (const auto& [key, ability] : abilities.GoldUpDic) {
    Expect(ability.Upgrade_Expond_Per_Level > 0, faults,
           "AbilitySTO.GoldUpDic." + key + ".Upgrade_Expond_Per_Level: must be above 0");
  }
  ExpectGapless(abilities.ClassChallengeInfoDic, &ClassChallengeInfo::Class_Level, &ClassChallengeInfo::Class_Level,
                static_cast<int64_t>(abilities.ClassChallengeInfoDic.size()), faults,
                "AbilitySTO.ClassChallengeInfoDic.Class_Level");
  Expect(abilities.AbilitySettingData.Level_Up_Stat_Point >= 1, faults,
         "AbilitySTO.AbilitySettingData.Level_Up_Stat_Point: must be above 0");
  Expect(abilities.AbilitySettingData.Level_Exp_Timeline_Multiplier > 0, faults,
         "AbilitySTO.AbilitySettingData.Level_Exp_Timeline_Multiplier: must be above 0");
  Expect(PlayerSTO::GetInstance().PlayerSettingInfoData.Player_Max_Level >= 1, faults,
         "PlayerSTO.PlayerSettingInfoData.Player_Max_Level: must be above 0");

  constexpr std::pair<StatEnum, double> Needed[] = {
      {StatEnum::AttackStat, 1},         {StatEnum::HpStat, 1},
      {StatEnum::AttackSpeedStat, 0.01}, {StatEnum::MoveSpeedStat, 0.01},
      {StatEnum::AttackRangeStat, 1.01},  // the hero reaches 1 less
      {StatEnum::GetGoldPerStat, 0.01},  {StatEnum::GetExpPerStat, 0.01},  // all rewards are multiplied by these
  };
  for (const auto& [stat, least] : Needed) {
    double value = 0;
    for (const StatInfoData& row : StatSTO::GetInstance().InfoList) {
      if (row.Stat_Info_Key == "Stat_Player_Default" && row.Stat_Type == stat) value += row.Start_Value;
    }
    Expect(value >= least, faults,
           "StatSTO.InfoList.Stat_Player_Default." + std::string(NameOf(stat)) + ": a new player has too little of it");
  }
}

void CheckSkills(Faults& faults) {
  constexpr int Skills = 24;  // each has code of its own
  const auto& rows = SkillSTO::GetInstance().ActiveDic;
  for (int i = 1; i <= Skills; ++i) {
    const std::string key = "Item_Skill_Active_" + std::string(i < 10 ? "0" : "") + std::to_string(i);
    const ActiveSkillInfo* skill = rows.Find(key);
    Expect(skill, faults, "SkillSTO.ActiveDic." + key + ": the row is missing");
    if (skill)
      Expect(skill->Hit_Count > 0 && skill->Target_Count > 0 && skill->Target_Range_Size > 0, faults,
             "SkillSTO.ActiveDic." + key + ": it would hit nobody");
  }
}

void CheckSettings(Faults& faults) {
  const SettingSTO& setting = SettingSTO::GetInstance();
  Expect(setting.MonsterSpawnPositionList.size() >= 4, faults,
         "SettingSTO.MonsterSpawnPositionList: monsters come at four places");
  Expect(!setting.CameraViewSizeArray.empty(), faults, "SettingSTO.CameraViewSizeArray: it is empty");
  for (const auto& [key, value] : NamesOf<OpenKeyEnum>()) {
    Expect(OpenSTO::GetInstance().InfoDic.Contains(key), faults,
           "OpenSTO.InfoDic." + std::string(key) + ": the row is missing, so it would never open");
  }
  const OpenInfo* classes = OpenSTO::GetInstance().InfoDic.Find("Content_Class_Challenge");
  Expect(
      !classes || classes->Open_Class_Level_Condition == 0, faults,
      "OpenSTO.InfoDic.Content_Class_Challenge.Open_Class_Level_Condition: must be 0, since classes rise only there");
}

}  // namespace

void CheckRules(Faults& faults) {
  CheckStages(faults);
  CheckMonsters(faults);
  CheckItems(faults);
  CheckGrowth(faults);
  CheckSkills(faults);
  CheckSettings(faults);
}

}  // namespace Tovalen
