// Films that the player watches for a reward:
//
//   AdManager::GetInstance().OnShowAd({this, &Screen::GiveReward}, AdTrackingEnum::TreasureTime);
#pragma once

#include "engine/Action.h"
#include "engine/data/NamedEnum.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {

// What a film was watched for, as the analytics name it.
NAMED_ENUM(AdTrackingEnum, None, BuffHidden, TreasureTime, Quest, BlessingBuff, Shop, EventShop, PetSummon, GamePass,
           Gacha, SpinRoulette, TreasureOpen)

// Keeps one film ready. A reward is given only for one that was watched to its end, and once.
class AdManager : public Singleton<AdManager> {
 public:
  Routine StartInitFlow();  // ends in any case: the game can be played without films

  // Who holds the ad pass is rewarded at once. The player is told when no film is ready.
  void OnShowAd(const Action& completeAction, AdTrackingEnum placement);

  void OnAdReload();  // also after it was given up

 private:
  Routine LoadAhead();
  Routine Show(Action completeAction, AdTrackingEnum placement);

  Routine loading;
  bool isInitialized = false;
  bool isReady = false;
};

}  // namespace Tovalen
