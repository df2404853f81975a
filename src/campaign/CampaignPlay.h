// What the hero does along the road of the campaign: he goes alone. A fight is paid for when it is won.
//
//   CampaignPlaySystem::OnEnter("Campaign_002");      // the fight at that point
//   CampaignPlaySystem::OnQuickPlay("Campaign_002");  // what lies in a dungeon where he has won
//   CampaignBossSystem::OnSpin("Campaign_003", won);  // the slot machine at a boss's door
#pragma once

#include "engine/Action.h"
#include "engine/loop/Routine.h"
#include "item/ItemAmounts.h"

namespace Tovalen {

struct CampaignPlaySystem {
  static bool CanSpendOrTell();  // not in a fight: once won, it must find its points

  // Says what there is to say at a door, and goes on to the fight behind it.
  inline static void (*TellBefore)(std::string_view campaignKey, const Action& fight) = nullptr;

  static void OnEnter(std::string campaignKey);
  static bool OnQuickPlay(const std::string& campaignKey);  // false: it can't be done, and the player knows why

  // --- The battles ---
  static Routine PlayDungeon(std::string campaignKey);
  static Routine PlayTower(std::string campaignKey);
  static Routine PlayBoss(std::string campaignKey);
};

// A boss lets in only who carries the right thing. The slot machine brings it by luck, or when its gauge is full.
struct CampaignBossSystem {
  static bool IsHaveWeaponSkin(std::string_view campaignKey);
  static bool OnSpin(const std::string& campaignKey, ItemAmounts& won);  // false as above
};

}  // namespace Tovalen
