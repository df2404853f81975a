// Towns and battle fields: who enters one plays the main world there, until another stage or mode begins or he leaves. On a
// battle field, those whom he beats now and then leave something of the place.
//
//   TownSystem::OnEnter("Campaign_001");
//   if (TownSystem::GetTown() == "Campaign_001") SpawnPeople();
//   UpdateManager::GetInstance().TownEvent.Add({this, &People::OnTown});  // he has come to one, or left it
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

struct TownSystem {
  static const std::string& GetTown();  // the point of the campaign where the hero is; blank: he is in no town
  static bool IsFoughtOn(std::string_view campaignKey);  // a town or a battle field

  static void OnEnter(std::string campaignKey);  // one that is open to him
  static void OnLeave();

  static Routine PlayMainWorld(std::string campaignKey);  // the main stage, there; blank: in its own land
};

}  // namespace Tovalen
