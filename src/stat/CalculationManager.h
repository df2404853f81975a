// All formulas of the game by topic: CalculationManager::MonsterHpSys::GetStageMonsterHp(level, 1).
#pragma once

#include "stat/CombatFormulas.h"
#include "stat/GrowthFormulas.h"
#include "stat/RewardFormulas.h"

namespace Tovalen {

// Formulas keep nothing and need no start, so this is only their index.
struct CalculationManager {
  using PlayerLevelSys = CalculationPlayerLevelSystem;
  using DungeonRewardSys = CalculationDungeonRewardSystem;
  using EquipmentEnchantSys = CalculationEquipmentEnchantSystem;
  using EquipmentStatSys = CalculationEquipmentStatSystem;
  using StatPointResetSys = CalculationStatPointResetSystem;
  using AbilityUpgradeSys = CalculationAbilityUpgradeSystem;
  using AbilityStatSys = CalculationAbilityStatSystem;
  using ArtifactUpgradeSys = CalculationArtifactUpgradeSystem;
  using MasterySys = CalculationMasterySystem;
  using MonsterHuntTechSys = CalculationMonsterHuntTechSystem;
  using HerbSys = CalculationHerbSystem;
  using HeroineSys = CalculationHeroineSystem;
  using CollectionSetSys = CalculationCollectionSetSystem;
  using CollectionStageSys = CalculationCollectionStageSystem;
  using BlessingBuffStatSys = CalculationBlessingBuffStatSystem;
  using DragonEnchantSys = CalculationDragonEnchantSystem;
  using DragonMilestoneSys = CalculationDragonMilestoneSystem;
  using RiteStatSys = CalculationRiteStatSystem;
  using PartnerStatSys = CalculationPartnerStatSystem;
  using PartnerEnhanceSys = CalculationPartnerEnhanceSystem;
  using PartnerGearEnhanceCostSys = CalculationPartnerGearEnhanceCostSystem;
  using ContentGeneralBossSys = CalculationContentGeneralBossSystem;
  using CalculationIdleRewardSys = CalculationIdleRewardSystem;
  using StageGoldAndExpRewardConvertSys = CalculationStageGoldAndExpRewardConvertSystem;
  using MonsterHpSys = CalculationMonsterHpSystem;
  using StageRewardItemSys = CalculationStageRewardItemSystem;
  using MonsterDamageSys = CalculationMonsterDamageSystem;
  using InfiniteTowerFloorToStageLevelSys = CalculationInfiniteTowerFloorToStageLevelSystem;
  using SkillDamageSys = CalculationSkillDamageSystem;
  using DefaultDamageSys = CalculationDefaultDamageSystem;
};

}  // namespace Tovalen
