// Companions of the hero, from their first pieces to what they wear.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

// Systems without state are called by name:
//   partner/Partner.h
//     PartnerInfoSystem: what the table of partners says
//     PartnerCheckSystem, PartnerRecordSystem: whom the player has, their levels, who walks along
//   partner/PartnerStars.h
//     PartnerStarSystem, PartnerTranscendenceRecordSystem: their stars, up to the tenth and past it
//   partner/PartnerRaceBuff.h
//     PartnerRaceBuffInfoSystem: what partners of one element, or of many, give each other
//   partner/PartnerGear.h
//     PartnerGearRecordSystem: what they wear
//   partner/PartnerEnhance.h
//     PartnerEnhanceRecordSystem: what all of them grow by together
//   partner/PartnerForge.h
//     PartnerForgeRecordSystem, PartnerSynthSystem: the workshop that makes and merges gear
//   partner/PartnerFormation.h
//     PartnerFormationRecordSystem, PartnerFormationAssignmentSystem: parties that are sent out
//   partner/PartnerEntity.h
//     PartnerSpawnSystem, PartnerPlaceSystem: partners on the field
//   partner/PetSummon.h
//     PetSummonPlaySystem: their draw
class PartnerManager : public Singleton<PartnerManager> {
 public:
  void OnInit();
};

}  // namespace Tovalen
