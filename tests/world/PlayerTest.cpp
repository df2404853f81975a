#include "data/records/InventoryRecords.h"
#include "data/records/TitleRecords.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/scene/Sprite.h"
#include "item/ItemInventory.h"
#include "skill/SkillSlots.h"
#include "stat/GrowthFormulas.h"
#include "stat/StatBattleData.h"
#include "world/BattleFixture.h"
#include "world/WorldLists.h"
#include "world/WorldManager.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerLife.h"
#include "world/player/PlayerSpawn.h"

namespace Tovalen {
namespace {

class PlayerTest : public BattleFixture {
 protected:
  void Fight(double seconds) {
    PlayerBehaviorAnimationSystem::OnAllPlayerFindObjectStart();
    Run(seconds);
  }
};

TEST_F(PlayerTest, WalksToItsEnemiesAndKillsThem) {
  const Ref<MonsterEntity> near = AddMonster({-3, 0}, 30);
  const Ref<MonsterEntity> far = AddMonster({6, 2}, 30);
  Fight(6);
  EXPECT_FALSE(near);
  EXPECT_TRUE(far);
  Run(20.2);
  EXPECT_FALSE(far);
  EXPECT_TRUE(Hero().IsFlip);
  EXPECT_EQ(Hero().AvatarStatusType, AvatarStatusEnum::Waiting);
}

TEST_F(PlayerTest, WithoutTheAutoFlagItOnlyStrikesWhatComesNear) {
  SkillAutoUseSystem::OnSetAutoSkillNotUse(Hero());
  MonsterEntity& monster = AddMonster({6, 0});
  Fight(3);
  EXPECT_EQ(Hero().AvatarStatusType, AvatarStatusEnum::AttackReady);
  EXPECT_EQ(Hero().ObjectEnt->Position(), Vec3());
  monster.GetObject().SetPosition({1, 0});
  Run(3);
  EXPECT_LT(monster.ObjectEnt->BattleDataUse.CurrentHp, 1000);
}

TEST_F(PlayerTest, StepsOutOfABossAndStrikesOn) {
  MonsterEntity& boss = AddMonster({0.2f, 0.1f}, 1e12);
  Fight(2);
  EXPECT_EQ(Hero().ObjectEnt->Position(), Vec3());  // others are small enough
  boss.IsBoss = true;
  Run(2);
  const Vec3 beside = Hero().ObjectEnt->Position();
  EXPECT_LT(beside.X, -0.3f);
  EXPECT_LT(beside.Y, 0);
  const double hp = boss.ObjectEnt->BattleDataUse.CurrentHp;
  Run(3);
  EXPECT_LT(boss.ObjectEnt->BattleDataUse.CurrentHp, hp);
  EXPECT_EQ(Hero().ObjectEnt->Position(), beside);
}

TEST_F(PlayerTest, FlickingTheStickSavesNoAttackDelay) {
  std::vector<int> blows;
  for (const bool isFlicked : {false, true}) {
    MonsterEntity& monster = AddMonster({1, 0}, 1e12);
    double hp = 1e12;
    PlayerBehaviorAnimationSystem::OnAllPlayerFindObjectStart();
    blows.push_back(0);
    for (int frame = 0; frame < 600; ++frame) {
      if (isFlicked && frame % 6 == 0) Hero().AvatarStatusType = AvatarStatusEnum::CustomMove;  // and let go at once
      Run(FrameTime::FrameSeconds);
      const double now = monster.ObjectEnt->BattleDataUse.CurrentHp;
      if (std::exchange(hp, now) > now) ++blows.back();
    }
    monster.OnRelease();
  }
  EXPECT_GT(blows[1], 0);
  EXPECT_LE(blows[1], blows[0] + 1);  // the first may be under way already
}

TEST_F(PlayerTest, LosesNoBlowHoweverFastItIs) {
  for (const float speed : {1.f, 3.f, 6.f}) {
    MonsterEntity& monster = AddMonster({1, 0}, 1e12);
    BattleData& hero = Hero().ObjectEnt->BattleDataUse;
    hero.AttackSpeed = speed;
    hero.AttackDelay = 1 / speed;
    Fight(1);
    double hp = monster.ObjectEnt->BattleDataUse.CurrentHp;
    int blows = 0;
    for (int frame = 0; frame < 300; ++frame) {
      Run(FrameTime::FrameSeconds);
      const double now = monster.ObjectEnt->BattleDataUse.CurrentHp;
      if (std::exchange(hp, now) > now) ++blows;
    }
    EXPECT_NEAR(blows, 10 * speed, 1 + 0.03 * 10 * speed);
    monster.OnRelease();
  }
}

TEST_F(PlayerTest, PullsAFaceAtEachBlow) {
  AddMonster({1, 0}, 1e12);
  std::set<std::string> seen;
  PlayerBehaviorAnimationSystem::OnAllPlayerFindObjectStart();
  for (int frame = 0; frame < 30; ++frame) {
    Run(FrameTime::FrameSeconds);
    seen.insert(Hero().ObjectEnt->BodySprite->Picture);
  }
  EXPECT_EQ(seen, (std::set<std::string>{"Hero+Item_Weapon_01", "Hero_Blow+Item_Weapon_01"}));
}

TEST_F(PlayerTest, DoesNotWaitForeverForTheEndOfASkill) {
  AddMonster({1, 0});
  Fight(0.5);
  Hero().IsAttackAnimationPlay = true;
  Run(1.5);
  EXPECT_TRUE(Hero().IsAttackAnimationPlay);
  log.Lines.clear();
  Run(2);
  EXPECT_FALSE(Hero().IsAttackAnimationPlay);
  EXPECT_EQ(log.Lines.size(), 1u);
  log.Lines.clear();
}

TEST_F(PlayerTest, EachSpawnMakesItWhole) {
  GetData::PlayerInventoryData().EquipmentInventoryDic["Item_Weapon_05"].IsEquip = true;
  PlayerBehaviorAnimationSystem::OnDie(Hero());
  Hero().ObjectEnt->BattleDataUse.CurrentHp = 0;
  PlayerPositionSystem::OnSetPosition(Hero(), Vec2{3, 3});
  PlayerSpawnSystem::OnSpawn();
  EXPECT_EQ(Hero().AvatarStatusType, AvatarStatusEnum::Idle);
  EXPECT_EQ(Hero().ObjectEnt->BattleDataUse.CurrentHp, Hero().ObjectEnt->BattleDataUse.FullHp);
  EXPECT_EQ(Hero().ObjectEnt->Position(), Vec3());
  EXPECT_EQ(Hero().ObjectEnt->BodySprite->Picture, "Hero+Item_Weapon_05");
  EXPECT_EQ(WorldManager::GetInstance().ObjectEntList.size(), 1u);
}

TEST_F(PlayerTest, GrowingHealthierIsNoWound) {
  const BattleData& hero = Hero().ObjectEnt->BattleDataUse;
  PlayerHpSystem::OnSetFullHp(Hero());
  const double before = hero.FullHp;
  GetData::PlayerTitleData().AbilityInventoryDic["Ability_Gold_HpStat"].Level = 500;
  StatBattleDataSystem::OnSetRealTimeUseSumStatDataAndSetPlayerBattleData();
  EXPECT_GT(hero.FullHp, before);
  EXPECT_EQ(hero.CurrentHp, hero.FullHp);
}

TEST_F(PlayerTest, ExperienceBecomesLevels) {
  PlayerTitleData& title = GetData::PlayerTitleData();
  const auto need = [](int level) { return CalculationPlayerLevelSystem::GetNeedExp(level); };
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Exp", need(1) + need(2) + 1);
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Exp", 1);
  EXPECT_EQ(title.Level, 1);
  Run(1.1);
  EXPECT_EQ(title.Level, 3);
  EXPECT_EQ(title.NowExp, 2);
  EXPECT_EQ(GetDataRealTime.NextLevelNeedExpGuide, need(3));
  const int64_t points = ItemInventoryRecordSystem::GetItemAmount("Item_Stat_Point");
  EXPECT_GT(points, 0);
  EXPECT_EQ(points % 2, 0);
}

}  // namespace
}  // namespace Tovalen
