#include "common/hub/UpdateManager.h"
#include "data/DataManager.h"
#include "data/records/StageRecords.h"
#include "monster/MonsterDie.h"
#include "world/BattleFixture.h"
#include "world/WorldManager.h"
#include "world/WorldObjectDamage.h"
#include "world/WorldObjectSearch.h"
#include "world/player/PlayerAttack.h"
#include "world/player/PlayerLife.h"
#include "world/player/PlayerSpawn.h"

namespace Tovalen {
namespace {

using Near = WorldObjectFindEnemyNearSystem;
using Damage = WorldObjectDamageToObjectEntitySystem;

class WorldObjectTest : public BattleFixture {
 protected:
  void Hit(MonsterEntity& monster, double damage, StageEnum stage, bool isKnockBack = false) {
    GetDataRealTime.PlayStageType = stage;
    Damage::OnSendDamagePlayerToObjectEntity(Hero(), monster.ObjectEnt, damage, AttackTypeEnum::Normal, isKnockBack);
  }
  StageContainer& run = *DataManager::GetInstance().stageContainer;
};

TEST_F(WorldObjectTest, FindsTheNearestLivingEnemy) {
  ObjectEntity& hero = *Hero().ObjectEnt;
  MonsterEntity& far = AddMonster({100, 0});
  EXPECT_EQ(Near::GetNearEnemyObjectEntityOrNull(hero), nullptr);
  far.GetObject().SetPosition({99.9f, 0});
  EXPECT_EQ(Near::GetNearEnemyObjectEntityOrNull(hero), far.ObjectEnt);

  MonsterEntity& first = AddMonster({0, 4});
  MonsterEntity& second = AddMonster({4, 0});
  MonsterEntity& dead = AddMonster({1, 0}, 0);
  EXPECT_EQ(Near::GetNearEnemyObjectEntityOrNull(hero), first.ObjectEnt);
  EXPECT_EQ(Near::GetNearEnemyObjectEntityListOrNull(hero, 2),
            (std::vector<ObjectEntity*>{first.ObjectEnt, second.ObjectEnt}));
  EXPECT_EQ(WorldObjectFindEnemyRandomSystem::GetEnemyPositionListByRandomOrDefault(hero, 2).size(), 2u);

  // Without health, but not dead yet.
  EXPECT_EQ(WorldObjectKillTargetNumberSystem::GetCurrentKillTargetObjectEntCount(5), 4);
  dead.AvatarStatusType = AvatarStatusEnum::Die;
  EXPECT_EQ(WorldObjectKillTargetNumberSystem::GetCurrentKillTargetObjectEntCount(5), 3);
}

TEST_F(WorldObjectTest, StagesDecideWhatAHitCounts) {
  struct Case {
    StageEnum Stage;
    double Damage, HpAfter, Counted;
  };
  for (const Case& c : {Case{StageEnum::MainWorld, 1234.9, 1e16 - 1234, 0},
                        {StageEnum::MainWorld, -5, 1e16, 0},
                        {StageEnum::GeneralBoss, 1234.9, 1e16, 1234},
                        {StageEnum::WorldBoss, 1234.9, 1e16, 1234},
                        {StageEnum::Dungeon, -5, 1e16, -5}}) {
    run.SetHitDamageClear();
    MonsterEntity& monster = AddMonster({1, 0}, 1e16);
    Hit(monster, c.Damage, c.Stage);
    EXPECT_EQ(monster.ObjectEnt->BattleDataUse.CurrentHp, c.HpAfter) << static_cast<int>(c.Stage);
    EXPECT_EQ(run.HitDamage, c.Counted) << static_cast<int>(c.Stage);
  }
  GetDataRealTime.IsBattleStart = false;
  MonsterEntity& spared = AddMonster({1, 0}, 10);
  Hit(spared, 100, StageEnum::MainWorld);
  EXPECT_EQ(spared.ObjectEnt->BattleDataUse.CurrentHp, 10);
}

TEST_F(WorldObjectTest, OneBlowMayClearTheField) {
  const std::vector<ObjectEntity*> targets{AddMonster({1, 0}, 1).ObjectEnt, AddMonster({1, 0}, 1).ObjectEnt};
  UpdateManager::GetInstance().MonsterDieEvent.Add([] { MonsterClearSystem::OnMonsterEntityAllClear(); });
  Damage::OnSendDamagePlayerToObjectEntity(Hero(), targets, AttackTypeEnum::Normal, false);
  EXPECT_EQ(WorldManager::GetInstance().ObjectEntList, std::vector<ObjectEntity*>{Hero().ObjectEnt});
}

TEST_F(WorldObjectTest, WhoeverHearsOfAHitMayEndTheBattle) {
  for (const StageEnum stage : {StageEnum::Dungeon, StageEnum::GeneralBoss}) {
    MonsterEntity& monster = AddMonster({1, 0}, 1);
    UpdateManager::GetInstance().MonsterHitEvent.Add([] { MonsterClearSystem::OnMonsterEntityAllClear(); });
    Hit(monster, 100, stage);
    EXPECT_EQ(WorldManager::GetInstance().ObjectEntList.size(), 1u);
  }
}

TEST_F(WorldObjectTest, KnocksOrdinaryMonstersBack) {
  MonsterEntity& monster = AddMonster({1, 0});
  MonsterEntity& boss = AddMonster({2, 0});
  boss.IsBoss = true;
  Hit(monster, 1, StageEnum::MainWorld, true);
  Hit(boss, 1, StageEnum::MainWorld, true);
  Run(0.5);
  EXPECT_NEAR(monster.ObjectEnt->Position().X, 1.2, 1e-3);
  EXPECT_EQ(boss.ObjectEnt->Position().X, 2);
}

TEST_F(WorldObjectTest, TheHardestKindOfHitIsDrawnFirst) {
  struct Case {
    double Hyper, Super, Critical;
    bool IsSkillReady;
    AttackTypeEnum Type;
  };
  using enum AttackTypeEnum;
  for (const Case& c : {Case{0, 1, 1, false, SuperCritical},
                        {0, 1, 1, true, SuperCriticalSkill},
                        {1, 0, 1, false, HyperCritical},
                        {0, 0, 1, true, CriticalSkill},
                        {0, 0, 0, false, Normal}}) {
    BattleData data;
    data.HyperCriticalChance = c.Hyper;
    data.SuperCriticalChance = c.Super;
    data.CriticalChance = c.Critical;
    EXPECT_EQ(PlayerAttackSystem::GetAttackType(data, c.IsSkillReady), c.Type);
  }
}

TEST_F(WorldObjectTest, TheStageHearsOfTheDeathOfThePlayerOnce) {
  int deaths = 0;
  UpdateManager::GetInstance().OwnerPlayerDieEvent.Replace(Action::Free([&] { ++deaths; }));
  PlayerSpawnSystem::OnSpawn();
  Damage::OnSendDamageMonsterToTargetObjectEntity(Hero().ObjectEnt, 1e9);
  Damage::OnSendDamageMonsterToTargetObjectEntity(Hero().ObjectEnt, 1e9);
  EXPECT_TRUE(PlayerDieSystem::IsDie(Hero()));
  EXPECT_EQ(deaths, 1);
}

}  // namespace
}  // namespace Tovalen
