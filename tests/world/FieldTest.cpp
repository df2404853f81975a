#include "engine/draw/SdlPainter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Sprite.h"
#include "skill/SkillSlots.h"
#include "stage/BattleSteps.h"
#include "stage/FieldSweep.h"
#include "world/BattleFixture.h"
#include "world/Fallen.h"
#include "world/StandApart.h"
#include "world/WorldManager.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerSpawn.h"

namespace Tovalen {
namespace {

// What is seen of the fight, and that it decides nothing.
class FieldTest : public BattleFixture {
 protected:
  void Draw(int frames = 1) {
    for (int i = 0; i < frames; ++i) {
      Run(FrameTime::FrameSeconds);
      painter.Clear({});
      DrawWorld(painter, camera);
    }
  }
  static Vec2 SeenPlace(const MonsterEntity& monster) { return monster.ObjectEnt->BodyObject->Position().Flat(); }
  static int CountAsleep() {
    return static_cast<int>(std::ranges::count_if(WorldManager::GetInstance().FallenList,
                                                  [](const Ref<Fallen>& one) { return one && one->IsShown(); }));
  }

  FollowCamera& camera = Scenes::Get().Current().AddChild("Camera").Add<FollowCamera>();
  StandApart& apart = Scenes::Get().Current().AddChild("StandApart").Add<StandApart>();
  SdlPainter painter{54, 96};
};

TEST_F(FieldTest, MonstersAreSeenApartWhereTheyStandTogether) {
  MonsterEntity& first = AddMonster({3, 1});
  MonsterEntity& second = AddMonster({3, 1});
  MonsterEntity& behindHero = AddMonster({0.2f, 1});
  Draw(30);
  EXPECT_GT(Distance(SeenPlace(first), SeenPlace(second)), 0.8f);
  EXPECT_GT(SeenPlace(behindHero).X, 1);
  behindHero.GetObject().SetPosition({-0.6f, 1});
  Draw(30);
  EXPECT_LT(SeenPlace(behindHero).X, -1);  // it has run past him
  for (const MonsterEntity* monster : {&first, &second}) {
    EXPECT_EQ(monster->ObjectEnt->Position(), Vec3(3, 1));
    EXPECT_LT(Distance(SeenPlace(*monster), {3, 1}), 1.3f);
  }
  first.OnRelease();
  EXPECT_EQ(SeenPlace(AddMonster({6, 2})), Vec2(6, 2));  // its next life
}

TEST_F(FieldTest, TheBeatenAreFreeAtOnceAndSleepOnForAMoment) {
  for (int i = 0; i < 20; ++i) {
    MonsterEntity& monster = AddMonster({2, 0}, 1);
    const Ref<MonsterEntity> life = monster;
    monster.OnHit({.Damage = 5, .From = {}});
    EXPECT_FALSE(life);
  }
  EXPECT_EQ(CountAsleep(), 12);
  Draw(5);
  Run(1.5);
  EXPECT_EQ(CountAsleep(), 0);

  GetDataRealTime.IsPowerSaveMode = true;  // nobody looks
  AddMonster({2, 0}, 1).OnHit({.Damage = 5, .From = {}});
  EXPECT_EQ(CountAsleep(), 0);
}

TEST_F(FieldTest, TheCrowdFallsAsleepWhenTheBossIsCalled) {
  for (int i = 0; i < 20; ++i) AddMonster({0.5f * static_cast<float>(i), 0});
  StageObjectEntityCircleCleanerSystem::OnStartKillMonster(Hero().ObjectEnt->TeamNumber);
  EXPECT_EQ(WorldManager::GetInstance().ObjectEntList.size(), 1u);
  EXPECT_EQ(CountAsleep(), 20);
  Draw(30);
  Fallen::HideAll();
  EXPECT_EQ(CountAsleep(), 0);
}

// By himself the hero walks up to a boss that waits for him; without that the boss comes.
TEST_F(FieldTest, HeroAndBossAlwaysMeet) {
  for (const bool isAuto : {true, false}) {
    PlayerBehaviorAnimationSystem::OnAllPauseStop();
    PlayerSpawnSystem::OnSpawn();
    isAuto ? SkillAutoUseSystem::OnSetAutoSkillUse(Hero()) : SkillAutoUseSystem::OnSetAutoSkillNotUse(Hero());
    Hero().GetObject().SetPosition({-6, -3});
    const MonsterSpawnPackData row{.Monster_Key = "Monster_Stag",
                                   .Monster_Size = 2.2f,
                                   .Monster_Attack_Range_Stat = 2,
                                   .Monster_Attack_Speed = 1,
                                   .Monster_Move_Speed = 2};
    MonsterEntity& boss = *BattleSteps::SpawnBoss(row, 1);
    boss.ObjectEnt->BattleDataUse.SetFullHp(1e12);
    const Vec3 place = boss.ObjectEnt->Position();
    PlayerBehaviorAnimationSystem::OnAllPlayerFindObjectStart();
    Run(10);
    EXPECT_LT(boss.ObjectEnt->BattleDataUse.CurrentHp, 1e12) << isAuto;
    EXPECT_EQ(boss.ObjectEnt->Position() == place, isAuto);
    boss.OnRelease();
  }
}

}  // namespace
}  // namespace Tovalen
