#include "common/words/StatInfo.h"
#include "data/PlayerFixture.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/records/TitleRecords.h"
#include "stat/StatBattleData.h"
#include "stat/StatSources.h"

namespace Tovalen {
namespace {

class StatTest : public PlayerFixture {
 protected:
  static StatData Stats(std::initializer_list<std::pair<StatEnum, double>> values) {
    StatData stats;
    for (const auto& [stat, value] : values) stats.OnSetPlusStatValue(stat, value);
    return stats;
  }
};

TEST_F(StatTest, BecomeBattleData) {
  const BattleData data = StatBattleDataSystem::GetSetStatBattleData(Stats({{StatEnum::AttackStat, 99},
                                                                            {StatEnum::AttackPerStat, 0.5},
                                                                            {StatEnum::CriticalAttackPerStat, 1},
                                                                            {StatEnum::SuperCriticalAttackPerStat, 0.5},
                                                                            {StatEnum::UltraCriticalAttackPerStat, 0.5},
                                                                            {StatEnum::HpStat, 100},
                                                                            {StatEnum::AttackSpeedStat, 1},
                                                                            {StatEnum::MoveSpeedStat, 2},
                                                                            {StatEnum::GetGoldPerStat, 1},
                                                                            {StatEnum::GetExpPerStat, 1}}));
  EXPECT_EQ(data.NormalDamage, 148);
  EXPECT_EQ(data.CriticalDamage, 297);
  EXPECT_EQ(data.SuperCriticalDamage, 445);
  EXPECT_EQ(data.HyperCriticalDamage, 445);
  EXPECT_EQ(data.UltraCriticalDamage, 668.25);
  EXPECT_EQ(data.FullHp, 100);
  EXPECT_EQ(data.BattlePower, 15884);  // made of 148.5

  // Attack percentages of different kinds don't add up: each multiplies.
  const StatData two =
      Stats({{StatEnum::AttackStat, 100}, {StatEnum::AttackPerStat, 0.5}, {StatEnum::AttackPartnerPerStat, 0.5}});
  EXPECT_EQ(StatBattleDataSystem::GetSetStatBattleData(two).NormalDamage, 225);
}

TEST_F(StatTest, CountOnlyWhileTheirSourceIsInUse) {
  StatDic stats;
  stats[StatDicEnum::PlayerDefault] = Stats({{StatEnum::AttackStat, 10}});
  stats[StatDicEnum::BlessingBuff] = Stats({{StatEnum::AttackStat, 5}});
  stats[StatDicEnum::BlessingBuff].IsTemporary = true;
  stats[StatDicEnum::Rite] = Stats({{StatEnum::AttackStat, 7}});
  stats[StatDicEnum::Rite].IsUse = false;
  const auto attack = [&](bool isIncludeTemporary) {
    return StatStatDicRecordSystem::GetStatDicSumToNewStatData(stats, isIncludeTemporary)
        .GetStatValue(StatEnum::AttackStat);
  };
  EXPECT_EQ(attack(true), 15);
  EXPECT_EQ(attack(false), 10);
}

TEST_F(StatTest, OfBuffsAreAddedWithoutHealing) {
  BattleData use;
  use.CurrentHp = 30;
  BattleData stats, buffs;
  stats.FullHp = stats.CurrentHp = 100;
  stats.MoveSpeed = 3;
  buffs.FullHp = 20;
  buffs.MoveSpeed = 0.5f;
  StatBattleDataSystem::OnMergeBattleDataToResultBattleData(stats, buffs, use);
  EXPECT_EQ(use.FullHp, 120);
  EXPECT_EQ(use.MoveSpeed, 3.5f);
  EXPECT_EQ(use.CurrentHp, 30);
}

TEST_F(StatTest, ComeFromWhatThePlayerHas) {
  tables.Write("StatSTO.json", R"({"InfoList": [
    {"Stat_Info_Key": "Stat_Player_Default", "Stat_Type": "AttackStat", "Start_Value": 10, "Upgrade_Per": 2},
    {"Stat_Info_Key": "Worn", "Stat_Type": "AttackPerStat", "Start_Value": 0.5, "Upgrade_Per": 0.1},
    {"Stat_Info_Key": "Owned", "Stat_Type": "AttackPerStat", "Start_Value": 0.00019},
    {"Stat_Info_Key": "Class", "Stat_Type": "AttackClassPerStat", "Start_Value": 1, "Upgrade_Per": 9},
    {"Stat_Info_Key": "Class", "Stat_Type": "AttackClassPerStat", "Start_Value": 2}]})");
  tables.Write("EquipmentSTO.json", R"({"WeaponDic": {
    "Sword": {"Upgrade_Max_Level": 1, "Equip_Stat_Key": "Worn", "Endowment_Stat_Key": "Owned"},
    "Axe": {"Equip_Stat_Key": "Worn", "Endowment_Stat_Key": "Owned"},
    "Bow": {"Equip_Stat_Key": "Worn", "Endowment_Stat_Key": "Owned"}},
    "BraceletDic": {"Thread": {"Endowment_Stat_Key": "Owned"}}})");
  tables.Write("AbilitySTO.json", R"({
    "GoldUpDic": {"Strength": {"StatType": "AttackStat", "Start_Stat": 1, "Upgrade_Stat_Per": 5, "Upgrade_Max_Level": 4}},
    "ClassChallengeInfoDic": {"First": {"Class_Level": 1, "Stat_Key": "Class"}}})");
  GetData::PlayerTitleData().Level = 3;
  GetData::PlayerTitleData().AbilityInventoryDic["Strength"].Level = 7;  // above the maximum, as the sword
  GetData::PlayerContentData().ClassChallengeLevel = 1;
  auto& equipment = GetData::PlayerInventoryData().EquipmentInventoryDic;
  equipment["Sword"] = {.IsGet = true, .Level = 9, .IsEquip = true};
  equipment["Axe"] = {.IsGet = true, .Level = 1};
  equipment["Bow"] = {.Level = 1};
  equipment["Thread"] = {.IsGet = true, .Level = 1};

  StatDic stats;
  StatSourceSystem::OnRebuild(stats);
  const auto value = [&](StatDicEnum entry, StatEnum stat) { return stats.at(entry).GetStatValue(stat); };
  EXPECT_EQ(value(StatDicEnum::PlayerDefault, StatEnum::AttackStat), 16);
  EXPECT_EQ(value(StatDicEnum::AbilityGold, StatEnum::AttackStat), 21);
  EXPECT_EQ(value(StatDicEnum::ClassGrade, StatEnum::AttackClassPerStat), 3);
  EXPECT_DOUBLE_EQ(value(StatDicEnum::WeaponEquip, StatEnum::AttackPerStat), 0.6);
  EXPECT_DOUBLE_EQ(value(StatDicEnum::WeaponHave, StatEnum::AttackPerStat), 0.0002);
  EXPECT_EQ(value(StatDicEnum::RingHave, StatEnum::AttackPerStat), 0);
  EXPECT_DOUBLE_EQ(value(StatDicEnum::BraceletHave, StatEnum::AttackPerStat), 0.0001);

  equipment["Sword"].IsEquip = false;
  StatSourceSystem::OnRebuild(stats);
  EXPECT_EQ(value(StatDicEnum::WeaponEquip, StatEnum::AttackPerStat), 0);
}

TEST_F(StatTest, AreWrittenInTheirUnit) {
  EXPECT_EQ(StatUnitSystem::GetStatValueAddUnitNumber(StatEnum::CriticalAttackPerStat, 0.123456), "12.35%");
  EXPECT_EQ(StatUnitSystem::GetStatValueAddUnitNumber(StatEnum::CriticalAttackPerStat, 0.123456, 0), "12%");
  EXPECT_EQ(StatUnitSystem::GetStatValueAddUnitNumber(StatEnum::AttackStat, 1234.5), "1,234.5");
  EXPECT_EQ(StatUnitSystem::GetStatValueAddUnitNumber(StatEnum::None, 1), "");
  EXPECT_EQ(StatUnitSystem::GetPercentFormatString(3), "#,##0.###");

  EXPECT_TRUE(StatInfoSystem::GetStatInfoList(" ").empty());
  EXPECT_FALSE(StatNameSystem::GetStatDefaultName(StatEnum::AttackDragonPerStat).empty());
  EXPECT_EQ(StatNameSystem::GetStatDefaultName(StatEnum::None), "");
}

}  // namespace
}  // namespace Tovalen
