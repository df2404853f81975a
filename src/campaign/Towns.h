// Towns: who enters one plays the main world among its houses, until another stage or mode begins or he leaves.
//
//   TownSystem::OnEnter("Campaign_001");
//   if (TownSystem::GetTown() == "Campaign_001") SpawnPeople();
//   UpdateManager::GetInstance().TownEventSys->OnAddEvent({this, &People::OnTown});  // he has come to one, or left it
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

struct TownSystem {
  static const std::string& GetTown();  // the point of the campaign where the hero is; blank: he is in no town

  static void OnEnter(std::string campaignKey);  // a town that is open to him
  static void OnLeave();

  static Routine PlayMainWorld(std::string campaignKey);  // the main stage, there; blank: in its own land
};

}  // namespace Tovalen
