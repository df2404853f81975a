#include "common/GetDataRealTime.h"
#include "data/PlayerFixture.h"
#include "data/enums/StageEnums.h"
#include "data/records/BattleRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/AbilitySTO.h"
#include "data/tables/EquipmentSTO.h"
#include "data/tables/PartnerSTO.h"
#include "item/ItemPack.h"
#include "stage/StageRewards.h"
#include "stat/CombatFormulas.h"
#include "stat/GrowthFormulas.h"
#include "stat/RewardFormulas.h"

namespace Tovalen {
namespace {

class FormulasTest : public PlayerFixture {
 protected:
  ~FormulasTest() override { GetDataRealTime = {}; }
};

TEST_F(FormulasTest, MonstersGrowWithTheStage) {
  const std::pair<int, double> hps[] = {{99, 9801},     {100, 17000},         {599, 5094462},
                                        {600, 8945100}, {2099, 276592381935}, {2100, 478960865344}};
  for (const auto& [level, hp] : hps) {
    EXPECT_EQ(CalculationMonsterHpSystem::GetStageMonsterHp(level, 1), hp) << level;
  }
  EXPECT_NEAR(CalculationMonsterHpSystem::GetStageMonsterHp(20100, 1) / 9.415368458085522e52, 1, 1e-12);

  BattleData monster, player;
  for (const auto& [decrease, hp] : {std::pair{0.25, 75.0}, {1.5, 1.0}}) {
    monster.SetFullHp(100);
    player.DecreaseMonsterHpPer = decrease;
    CalculationMonsterHpSystem::OnSetDecreaseMonsterHpPerApply(monster, player);
    EXPECT_EQ(monster.FullHp, hp);
  }

  using Damage = CalculationMonsterDamageSystem;
  EXPECT_EQ(Damage::GetNormalDamage(10, 1, false), 64);
  EXPECT_EQ(Damage::GetNormalDamage(101, 1, false), 8107);
  EXPECT_EQ(Damage::GetNormalDamage(10, 1, true), 13);
  EXPECT_EQ(Damage::GetNormalDamage(30, 1, true), std::ceil(std::pow(30, 1.8)));
}

TEST_F(FormulasTest, PlayersHitByTierAndSkill) {
  tables.Write("SkillSTO.json", R"({"ActiveDic": {
    "Fire": {"Elemental_Type": "Fire", "Start_Damage_Per": 2, "Upgrade_Damage_Per": 0.25},
    "Plain": {"Start_Damage_Per": 2}}})");
  GetData::PlayerInventoryData().SkillInventoryDic["Fire"].Level = 2;
  BattleData player;
  player.NormalDamage = 101;
  player.CriticalDamage = 1001;
  player.SkillDamagePer = 0.5;
  player.SkillDamagePerStatElement1 = 1;

  using Skill = CalculationSkillDamageSystem;
  EXPECT_EQ(Skill::GetSkillDamageFromPlayer(player, "Fire", AttackTypeEnum::NormalSkill), 756);  // 252, 378, 756
  EXPECT_EQ(Skill::GetSkillDamageFromPlayer(player, "Plain", AttackTypeEnum::CriticalSkill), 3003);
  EXPECT_EQ(Skill::GetSkillDamageFromPlayer(player, "Fire", AttackTypeEnum::Normal), 0);
  EXPECT_EQ(CalculationDefaultDamageSystem::GetDefaultDamage(player, AttackTypeEnum::Critical, 0.1), 1101);

  player.SmiteDamagePer = -1;
  EXPECT_EQ(Skill::GetNormalDamage(player, AttackTypeEnum::Normal), 101);
  player.SmiteDamagePer = 0.5;
  EXPECT_EQ(Skill::GetNormalDamage(player, AttackTypeEnum::Normal), 151);
  EXPECT_EQ(Skill::GetNormalDamage(player, AttackTypeEnum::NormalSkill), 0);
}

TEST_F(FormulasTest, TimeAwayPaysForEachKill) {
  tables.Write("StageSTO.json", R"({
    "StageInfoDic": {"Last": {"Stage_Step": 50, "Animal_Monster_Spawn_Key": "Animals", "Plant_Monster_Spawn_Key": "?",
                              "Stage_Reward_Pack_Key": "Stage"}},
    "StageLevelInfoDic": {"Easy": {"Start_Stage_Level": 1, "End_Stage_Level": 100, "Collection_Drop_Item_Key": "Leaf"}}
  })");
  tables.Write("MonsterSTO.json", R"({"MonsterSpawnPackList": [
    {"Spawn_Key": "Animals", "Monster_Key": "Wolf", "Spawn_Count": 5, "Reward_Pack_Key": "Fur"},
    {"Spawn_Key": "Animals", "Monster_Key": "Bear", "Spawn_Count": 1},
    {"Spawn_Key": "None", "Monster_Key": "Ghost"}]})");
  tables.Write("ItemSTO.json", R"({"ItemPackList": [
    {"Pack_Key": "Stage", "Item_Key": "Item_Gold", "Item_Amount": 1},
    {"Pack_Key": "Stage", "Item_Key": "Item_Exp", "Item_Amount": 1},
    {"Pack_Key": "Fur", "Item_Key": "Fur", "Item_Amount": 2}]})");
  BattleData player;
  player.GetGoldPer = 1.5;
  player.GetExpPer = 1;

  using Idle = CalculationIdleRewardSystem;
  EXPECT_EQ(Idle::GetMonsterKeyAndSpawnCountList("Animals", 60, 5)[0].SpawnCount, 249);  // 250 in double precision
  EXPECT_EQ(Idle::GetMonsterKeyAndSpawnCountList("None", 60, 5)[0].SpawnCount, 0);

  const auto rewards = [&](int minutes, int killCount) {
    return ItemDataConverterSystem::GetItemListToStr(
        Idle::GetIdleRewardPackageByTotalMinutes(minutes, 100, killCount, player));
  };
  EXPECT_EQ(rewards(60, 10), "Fur,600/Item_Gold,2845800/Item_Exp,180000/Leaf,600/");
  EXPECT_EQ(rewards(60, 0), "");
  EXPECT_TRUE(Idle::GetIdleRewardPackageByTotalMinutes(60, 99, 10, player).empty());
}

TEST_F(FormulasTest, RewardsStopAtTheLargestNumber) {
  BattleData player;
  player.GetGoldPer = 1e30;
  std::vector<ItemInventoryData> items{{.ItemKey = "Item_Gold", .Amount = 5}};
  CalculationStageGoldAndExpRewardConvertSystem::OnSetGoldAndExpByGetPer(items, player);
  ItemMultipleSystem::OnMultipleMergeList(items, 3);
  EXPECT_EQ(items[0].Amount, INT64_MAX);
}

TEST_F(FormulasTest, ContentModesHaveTheirCurves) {
  using Boss = CalculationContentGeneralBossSystem;
  EXPECT_EQ(Boss::GetGoalDamageToStepLevel(1000), 0);
  EXPECT_EQ(Boss::GetGoalDamageToStepLevel(1001), 1);
  EXPECT_EQ(CalculationInfiniteTowerFloorToStageLevelSystem::GetStageLevelByFloorLevel(1), 550);

  using Power = PartnerCombatPowerCalculator;
  EXPECT_EQ(Power::CalculateFinalPower(0, 0, 0, 1), 5000);
  EXPECT_EQ(Power::CalculateFinalPower(2, 3, 1000, 1), Power::CalculateFinalPower(2, 3, 400, 1));

  using Level = CalculationPlayerLevelSystem;
  EXPECT_EQ(Level::GetNeedExp(1000), 3000030);
  EXPECT_EQ(Level::GetNeedExp(1001), 3002030);
  EXPECT_EQ(Level::GetNeedExp(20000), 221021733);
}

TEST_F(FormulasTest, GrowingCostsByItsCurve) {
  const AbilityInfo ability{.Upgrade_Need_Item_Fomula_Start = 10,
                            .Upgrade_Need_Item_Fomula_Expond = 1.5,
                            .Upgrade_Need_Item_Fomula_Expond_Per = 0.1,
                            .Upgrade_Need_Item_Fomula_Expond_Multiple = 2,
                            .Upgrade_Expond_Per_Level = 50};
  for (const auto& [level, cost] : {std::pair{0, 10}, {50, 717}, {51, 1089}, {100, 5033}}) {
    EXPECT_EQ(CalculationAbilityUpgradeSystem::GetNeedAmount(ability, level), cost) << level;
  }

  const EquipmentInfo sword{.Upgrade_Per = 2.5};
  using Enchant = CalculationEquipmentEnchantSystem;
  EXPECT_EQ(Enchant::GetNeedUpgradeItemAmount(1, sword), 2);
  EXPECT_EQ(Enchant::GetNeedUpgradeItemAmount(3, sword), 7);
  EXPECT_DOUBLE_EQ(Enchant::GetEquipStatValue(0, 0.00019, 1), 0.0001);
  for (int level = 0; level <= 100; ++level) {
    EXPECT_DOUBLE_EQ(Enchant::GetEquipStatValue(level, 0.1, 0.02), (10 + 2 * level) / 100.0) << level;
  }

  using Milestone = CalculationDragonMilestoneSystem;
  for (const auto& [level, multiplier] :
       {std::pair{9, 0.0}, {10, 8.0}, {29, 10.67}, {30, 13.33}, {49, 13.33}, {50, 16.0}}) {
    EXPECT_EQ(Milestone::GetMilestoneMultiplier(level, 50), multiplier) << level;
  }

  const PartnerGearInfoRowData helmet{.Upgrade_Need_Base_Pack_Key = PackKey("Pack_General_Boss")};  // 1 of one thing
  for (const auto& [level, amount] : {std::pair{0, 1}, {9, 9}, {10, 18}}) {
    const ItemAmounts cost = CalculationPartnerGearEnhanceCostSystem::GetEnhanceNeedItemAmountList(helmet, level);
    EXPECT_EQ(cost.begin()->Amount, amount) << level;
  }
}

}  // namespace
}  // namespace Tovalen
