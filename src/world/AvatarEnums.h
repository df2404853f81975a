// What fighters are, and what they are doing.
#pragma once

#include "engine/data/NamedEnum.h"

namespace Tovalen {

NAMED_ENUM(ObjectEntityEnum, None, Player, Monster, Npc, Partner)

// The state of a fighter's behaviour, of players, partners and monsters alike.
NAMED_ENUM(AvatarStatusEnum, None, Idle, Move, Find, FindObject, SkillPlay, Attack, Hit, KnockBack, Die, CustomMove,
           AttackDelay, Teleport, Waiting, Stun, AttackReady)

// The clip that its body was last asked for.
NAMED_ENUM(AvatarAnimationEnum, Idle, Attack, Skill, Run, Die, None)

}  // namespace Tovalen
