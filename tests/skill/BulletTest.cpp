#include "skill/SkillBullets.h"
#include "world/BattleFixture.h"
#include "world/WorldManager.h"

namespace Tovalen {
namespace {

class BulletTest : public BattleFixture {
 protected:
  void Volley() {
    SkillBulletBombStartSystem::OnMakeAndStartBullet(*Hero().ObjectEnt, "Bullet_Skill_3", 3, {}, {4, 0}, 0, 10, 7);
  }
  size_t FlyingCount() { return WorldManager::GetInstance().ActiveBulletList.size(); }
};

double Lost(const MonsterEntity& monster) {
  return monster.ObjectEnt->BattleDataUse.FullHp - monster.ObjectEnt->BattleDataUse.CurrentHp;
}

TEST_F(BulletTest, AFreeBulletHurtsAllOnItsWayOnce) {
  MonsterEntity& first = AddMonster({3, 0});
  MonsterEntity& second = AddMonster({6, 0});
  MonsterEntity& aside = AddMonster({3, 4});
  const Ref<BulletEntity> bullet = BulletEntity::GetSpawnBullet("Bullet_Skill_3");
  bullet->OwnerObjectEnt = Hero().ObjectEnt;
  bullet->OnBulletDefaultData({}, {1, 0}, 10, 7, AttackTypeEnum::Normal);
  bullet->SkillBulletPatternMoveCom->OnStartBullet();
  Run(1);
  EXPECT_TRUE(bullet);
  Run(1);
  EXPECT_FALSE(bullet);
  EXPECT_EQ(Lost(first), 7);
  EXPECT_EQ(Lost(second), 7);
  EXPECT_EQ(Lost(aside), 0);
}

TEST_F(BulletTest, AVolleyBurstsUnlessTheBattleStops) {
  MonsterEntity& monster = AddMonster({4, 1});
  Volley();
  EXPECT_EQ(FlyingCount(), 3u);
  Run(1);
  EXPECT_EQ(FlyingCount(), 0u);
  EXPECT_EQ(Lost(monster), 21);

  Volley();
  GetDataRealTime.IsBattleStart = false;
  Run(0.1);
  EXPECT_EQ(FlyingCount(), 0u);
  GetDataRealTime.IsBattleStart = true;
  Run(1);
  EXPECT_EQ(Lost(monster), 21);
}

TEST_F(BulletTest, AStraightFlightArrivesOnlyInBattle) {
  int arrivals = 0;
  const auto fly = [&](Vec3 to) {
    BulletEntity* bullet = BulletEntity::GetSpawnBullet("Bullet_Skill_3");
    return SkillBulletMoveSystem::OnBulletMove(bullet, {}, to, 10, true, Action::Free([&] { ++arrivals; }));
  };
  fly({0.3f, 0, 50});
  EXPECT_EQ(arrivals, 1);
  const Routine flight = fly({5, 0});
  Run(0.2);
  EXPECT_TRUE(flight.IsRunning());
  GetDataRealTime.IsBattleStart = false;
  Run(0.1);
  EXPECT_FALSE(flight.IsRunning());
  EXPECT_EQ(arrivals, 1);
}

}  // namespace
}  // namespace Tovalen
