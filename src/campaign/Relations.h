// How well the people of the towns like the player: from nobody's friend to five hearts.
//
//   CampaignRelationSystem::OnVisit("Npc_Greta");        // counts once a day
//   CampaignRelationSystem::OnHelp("Npc_Greta", exp);    // she got something out of it
#pragma once

#include "item/ItemAmounts.h"

namespace Tovalen {

struct CampaignRelationSystem {
  static int GetHearts(std::string_view npcKey);
  static int GetMaxHearts();

  static void OnVisit(std::string_view npcKey);
  // A new heart is told in a window, with its gift and with what the player earned by helping.
  static void OnHelp(std::string_view npcKey, int exp, const ItemAmounts& earned = {});
};

}  // namespace Tovalen
