// From stage to stage: what was played ends, and the next begins.
#pragma once

#include "data/enums/StageEnums.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

// The mode that is played.
struct StageTypeSystem {
  static void OnSet(StageEnum stageType);
  static StageEnum OnGet();
};

// Ends all that a stage has running.
struct StageClearSystem {
  // Ends the battle and all that the stage has running, and takes its listeners off.
  static void OnCurrentStageClear();
};

class StageStartSystem {
 public:
  // Everybody's way to another stage, also back to the main world. A mode that plays already isn't started again, but
  // for those whose row says so. A routine of the old stage that calls this goes on to its next wait only.
  // Players go to the fights of places by Fights::Enter.
  void OnStart(StageEnum stageEnum, std::string key = {});

  // Puts a routine in the place of the one that runs the stage now: its next wave, its victory, its defeat. One that
  // fails, or ends without a battle, is reported and leads back to the main world.
  void OnStartStageSceneChange(const std::function<Routine()>& play, bool isNeedLoadingWall);

 private:
  Routine ChangeScene(std::function<Routine()> play, bool isNeedLoadingWall, int change);

  void StopRoutines();

  int lastChange = 0;
  Routine stageChangeHandle;
  Routine stageSubChangeHandle;
};

}  // namespace Tovalen
