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
  using AbilityStatSys = CalculationAbilityStatSystem;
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
