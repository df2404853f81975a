// Scenes that are played on the field by actors, with the camera, lights and sounds of their own:
//
//   CutsceneSystem::OnPlay("Cutscene_First_Start");                          // then the main world
//   CutsceneSystem::OnPlay(sceneKey, StageEnum::ClassChallenge, classKey);   // then that fight
//
// Each is a stage. However it ends, by its last line, the skip button, or because another stage begins, OnStop puts
// everything back.
#pragma once

#include "data/enums/StageEnums.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class Object;

struct CutsceneSystem {
  static void OnInit();

  static void OnPlay(std::string_view key, StageEnum next = StageEnum::MainWorld, std::string_view nextKey = {});
  static void RequestSkip();  // from the line on that allows it
  static bool IsCutsceneEnd();

  // --- The row of StageModes.cpp ---
  static Routine Play(std::string key);
  static void OnStop();

  static Object& Cast();  // holds all that the scene brings onto the field
};

}  // namespace Tovalen
