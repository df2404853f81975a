#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "stat/StatBattleData.h"
#include "world/BuffManager.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

TEST_F(GameFixture, BuffsAddUpUntilTheirTimeOrTheBattleIsOver) {
  Start();
  StartPlaying();
  ObjectEntity& hero = *WorldManager::GetInstance().PlayerEnt->ObjectEnt;
  StatBattleDataSystem::OnSetRealTimeUseSumStatDataAndSetPlayerBattleData();
  const BattleData before = hero.BattleDataUse;
  BuffManager& buffs = BuffManager::GetInstance();
  GetDataRealTime.IsBattleStart = true;

  buffs.OnStartBuff(hero, BuffEnum::Buff_Damage, 0.1, 1);
  buffs.OnStartBuff(hero, BuffEnum::Buff_Damage, 0.1, 5);
  buffs.OnStartBuff(hero, BuffEnum::Buff_Critical_Chance, 0.1, 5);
  EXPECT_NEAR(hero.BattleDataUse.NormalDamage, before.NormalDamage * 1.2, 1e-6);
  EXPECT_NEAR(hero.BattleDataUse.CriticalChance, before.CriticalChance + 0.1, 1e-6);
  StatBattleDataSystem::OnSetRealTimeUseSumStatDataAndSetPlayerBattleData();  // new stats keep them
  EXPECT_NEAR(hero.BattleDataUse.NormalDamage, before.NormalDamage * 1.2, 1e-6);
  Run(1.2);
  EXPECT_NEAR(hero.BattleDataUse.NormalDamage, before.NormalDamage * 1.1, 1e-6);

  GetDataRealTime.IsBattleStart = false;
  Run(0.1);
  EXPECT_EQ(hero.BattleDataUse.NormalDamage, before.NormalDamage);
  buffs.OnStartBuff(hero, BuffEnum::Buff_Damage, 0.1, 5);
  EXPECT_EQ(hero.BattleDataUse.NormalDamage, before.NormalDamage);
}

}  // namespace
}  // namespace Tovalen
