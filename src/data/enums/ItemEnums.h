// Items and growth.
#pragma once

#include "engine/data/NamedEnum.h"

namespace Tovalen {

NAMED_ENUM(ItemTypeEnum, None, Inventory, Point, Weapon, Ring, Necklace, Bracelet, Artifact, ActiveSkill, Skin,
           WeaponSkin, RandomBox, EnchantStone, MonsterMaterial, Collection, SkillStone, Partner, PartnerPiece,
           PieceBox, ChoiceBox, Bundle, Material, PartnerWeapon, PartnerArmor, PartnerBoots, PartnerHelmet, Heroine,
           Dragon)
NAMED_ENUM(GlowUiShowEnum, None, Show)
NAMED_ENUM(PartnerFormationAssignmentTypeEnum, None, WorldExploration)

}  // namespace Tovalen
