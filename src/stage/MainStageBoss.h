// The boss challenge, by which the player gets from stage to stage. Wave follows on wave until the player's fighter
// dies, the time runs out or the player leaves; one wave makes it a victory.
#pragma once

#include "engine/LiveText.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Ref.h"

namespace Tovalen {

class MonsterEntity;

class StageMainStageBossPlaySystem {
 public:
  Routine StartBossStage();

  void OnNextBossSpawn();  // with each death: once the last boss of the wave is dead, the next wave comes
  void OnFailOrVictoryOrExit();  // the hero got no further
  void GoHome();
  bool OnCheckAllBossDead() const;
  float GetHpLeft() const;  // of the boss that has most, from 0 to 1
  int GetBossCount() const { return static_cast<int>(bossList.size()); }  // of the last wave, dead ones too

 private:
  Routine NextWave();
  void SpawnWave(int bossCount, bool isInHaste = false);
  void SetWaveTime();
  void TellClear() const;
  LiveText TellWhoIsAwake() const;
  bool AreAllThere() const;  // none still falls from the sky

  int clearedLevel = 0;  // the last one won since the player came; 0: none
  int waveLevel = 0;  // of the first boss of the wave
  double waveBegan = 0;  // game time
  int quickWaves = 0;  // one after the other, of a single boss each
  std::vector<Ref<MonsterEntity>> bossList;  // of the wave that is fought, dead ones too
};

}  // namespace Tovalen
