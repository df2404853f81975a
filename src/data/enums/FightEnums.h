// Stats, attacks and skills.
#pragma once

#include "engine/data/NamedEnum.h"

namespace Tovalen {

NAMED_ENUM(StatEnum, None, AttackStat, AttackPerStat, AttackLastPerStat, AttackClassPerStat, AttackSkinPerStat,
           AttackContentPerStat, AttackBuffPerStat, AttackArtifactPerStat, AttackCollectionPerStat,
           AttackPartnerPerStat, AttackHonorPerStat, AttackHerbTraitPerStat, AttackRitePerStat, AttackRangeStat,
           CriticalAttackPerStat, CriticalChancePerStat, SuperCriticalAttackPerStat, SuperCriticalChancePerStat, HpStat,
           HpPerStat, AttackSpeedStat, AttackSpeedPerStat, MoveSpeedStat, MoveSpeedPerStat, GetExpPerStat,
           GetExpLastPerStat, GetGoldPerStat, GetGoldLastPerStat, SkillDamagePerStat, DecreaseAllSkillCoolTimePerStat,
           DecreaseBossAttackPerStat, DecreaseBossHpPerStat, DecreaseMonsterHpPerStat, HyperCriticalAttackPerStat,
           HyperCriticalChancePerStat, UltraCriticalAttackPerStat, UltraCriticalChancePerStat,
           SkillDamagePerStatElement1, SkillDamagePerStatElement2, SkillDamagePerStatElement3,
           SkillDamagePerStatElement4, SmitePerStat, MonterHuntAttackPerStat, AttackDragonPerStat)
NAMED_ENUM(AttackTypeEnum, None, Normal, Critical, SuperCritical, HyperCritical, NormalSkill, CriticalSkill,
           SuperCriticalSkill, HyperCriticalSkill)
NAMED_ENUM(ElementalEnum, None, Fire, Water, Wind, Thunder)
NAMED_ENUM(ActiveSkillStatusEnum, None, CoolDown, Ready, Action)

}  // namespace Tovalen
