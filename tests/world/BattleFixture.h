#pragma once

#include "common/GetDataRealTime.h"
#include "data/PlayerFixture.h"
#include "engine/storage/Preferences.h"
#include "monster/MonsterEntity.h"
#include "world/ObjectEntity.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {

// The player's fighter in the middle of an empty field, a battle that runs, and no screens.
class BattleFixture : public PlayerFixture {
 protected:
  BattleFixture();
  ~BattleFixture() override;

  PlayerEntity& Hero();
  MonsterEntity& AddMonster(Vec2 position, double hp = 1000);  // stays where it is put and bears what it is given
  void Run(double seconds);

 private:
  const std::string folder = testing::TempDir() + "battle-" + std::to_string(getpid());
  Preferences preferences{""};
};

}  // namespace Tovalen
