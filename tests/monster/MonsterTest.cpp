#include "GameFixture.h"
#include "common/hub/UpdateManager.h"
#include "data/records/StageRecords.h"
#include "data/tables/SettingSTO.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/Object.h"
#include "item/ItemInventory.h"
#include "monster/MonsterBehavior.h"
#include "monster/MonsterDie.h"
#include "monster/MonsterDrop.h"
#include "monster/MonsterInfo.h"
#include "monster/MonsterMainStageKill.h"
#include "monster/MonsterManager.h"
#include "monster/MonsterSpawn.h"
#include "save/AppSystem.h"
#include "world/BattleFixture.h"
#include "world/WorldHpBar.h"
#include "world/WorldManager.h"

namespace Tovalen {
namespace {

class MonsterTest : public BattleFixture {
 protected:
  int64_t Gold() { return ItemInventoryRecordSystem::GetItemAmount("Item_Gold"); }
};

TEST_F(MonsterTest, AFullFieldComesFromTheTables) {
  MonsterMainStageSpawnSystem::OnStartMonsterSpawn(1, 77, "Spawn_Whisper_Wood_Animal", 10, 2);
  const Vec2 point = SettingSTO::GetInstance().MonsterSpawnPositionList[2];
  const std::vector<ObjectEntity*>& everybody = WorldManager::GetInstance().ObjectEntList;
  ASSERT_EQ(everybody.size(), 11u);
  for (const ObjectEntity* entity : everybody) {
    if (!entity->MonsterEnt) continue;
    EXPECT_LE(std::abs(entity->Position().X - point.X), 2);
    EXPECT_LE(std::abs(entity->Position().Y - point.Y), 2);
    EXPECT_GT(entity->BattleDataUse.CurrentHp, 0);
    EXPECT_EQ(entity->BattleDataUse.CurrentHp, entity->BattleDataUse.FullHp);
    EXPECT_FALSE(entity->MonsterEnt->DropItemList.empty());
    EXPECT_EQ(entity->KillTargetNumber, 77);
  }
  EXPECT_FLOAT_EQ(AddMonster({}).ObjectEnt->BattleDataUse.AttackDelay, 1.875f);
}

TEST_F(MonsterTest, ItsNextLifeKnowsNothingOfTheLast) {
  MonsterEntity& first = AddMonster({1, 1});
  const Ref<MonsterEntity> target = first;
  first.IsBoss = true;
  first.DieEventAction = [] { FAIL(); };
  WorldHpBarSystem::OnUpdateUI(first);
  first.OnRelease();
  EXPECT_FALSE(target);
  MonsterEntity& next = AddMonster({2, 2}, 5);
  ASSERT_EQ(&next, &first);
  EXPECT_FALSE(target);
  EXPECT_FALSE(next.IsBoss);
  EXPECT_FALSE(next.WorldHPBarEnt->GetObject().IsActive());
  MonsterDieSystem::OnDieProcess(next);
}

TEST_F(MonsterTest, ADeathTellsEverybodyInOrder) {
  std::string order;
  UpdateManager& update = UpdateManager::GetInstance();
  const Ref<MonsterEntity> boss = AddMonster({1, 0});
  const auto isListed = [&] { return WorldManager::GetInstance().ObjectEntList.size() == 2 ? "listed " : "gone "; };
  boss->IsBoss = true;
  boss->DieEventAction = Action::Free([&] { order += std::string("own ") + isListed(); });
  update.StageVictoryEvent.Replace(Action::Free([&] { order += std::string("victory ") + isListed(); }));
  update.MonsterDieEvent.Add(Action::Free([&] { order += boss ? "death" : "released"; }));
  GetDataRealTime.PlayStageType = StageEnum::ClassChallenge;
  MonsterDieSystem::OnDieProcess(*boss);
  EXPECT_EQ(order, "victory listed own gone death");
  EXPECT_FALSE(boss);
}

TEST_F(MonsterTest, EachKindGoesItsOwnWay) {
  struct Case {
    MonsterTargetKindEnum Kind;
    bool IsComing, IsMoving;
  };
  for (const Case& c : {Case{MonsterTargetKindEnum::ToPlayer, true, true},
                        {MonsterTargetKindEnum::Stop, false, false},
                        {MonsterTargetKindEnum::Around, false, true},
                        {MonsterTargetKindEnum::EnemySight, false, true}}) {
    MonsterEntity& monster = AddMonster({9, 0});
    monster.TargetKindType = c.Kind;
    MonsterHumanBehaviorAnimationSystem::OnStart(monster);
    Run(12);
    const float x = monster.ObjectEnt->Position().X;
    EXPECT_EQ(x < 1.3f, c.IsComing) << static_cast<int>(c.Kind);
    EXPECT_EQ(x != 9, c.IsMoving) << static_cast<int>(c.Kind);
    monster.OnRelease();
  }
}

TEST_F(MonsterTest, SeesOnlyFromWhereItStands) {
  const MonsterSpawnPackData row{
      .Monster_Key = "Monster_Fox", .Monster_Size = 1, .Target_Type = MonsterTargetKindEnum::EnemySight};
  for (const auto& [x, kind] :
       {std::pair{9.f, MonsterTargetKindEnum::EnemySight}, {2.f, MonsterTargetKindEnum::ToPlayer}}) {
    EXPECT_EQ(MonsterSpawnSystem::OnSpawn({.Row = row, .Place = {{x, 0}}})->TargetKindType, kind);
  }
}

TEST_F(MonsterTest, WhomItSawBeforeTheFightItFollowsInIt) {
  GetDataRealTime.IsBattleStart = false;
  MonsterEntity& monster = AddMonster({2.5f, 0});
  monster.TargetKindType = MonsterTargetKindEnum::EnemySight;
  MonsterHumanBehaviorAnimationSystem::OnStart(monster);
  Run(1);
  EXPECT_EQ(monster.ObjectEnt->Position().X, 2.5f);
  GetDataRealTime.IsBattleStart = true;
  Run(2);
  EXPECT_LT(monster.ObjectEnt->Position().X, 1.3f);
}

TEST_F(MonsterTest, DropsFlyToThePlayer) {
  MonsterEntity& monster = AddMonster({2, 0});
  monster.DropItemList.assign(45, {.ItemKey = "Item_Gold", .Amount = 1});
  ItemDropMonoUpdateSystem::OnStageDrop(monster);
  std::deque<PendingDrop>& waiting = GetDataRealTime.DropItemQueue;
  for (const size_t left : {25u, 5u, 0u}) {
    Run(FrameTime::FrameSeconds);
    EXPECT_EQ(waiting.size(), left);
  }
  Run(0.75);
  EXPECT_EQ(Gold(), 0);
  Run(0.3);
  EXPECT_EQ(Gold(), 45);

  GetDataRealTime.IsItemDropMode = false;
  monster.DropItemList.resize(1);
  ItemDropMonoUpdateSystem::OnStageDrop(monster);
  Run(FrameTime::FrameSeconds);
  EXPECT_EQ(Gold(), 46);
}

// However the game ends, and once.
TEST_F(GameFixture, WhoLeavesTakesAlongWhatIsStillOnItsWay) {
  const std::string item = "Item_Gacha_Equipment_Ticket";
  const auto owned = [&] { return ItemInventoryRecordSystem::GetItemAmount(item); };
  const auto dropThirty = [&] {
    GetDataRealTime.DropItemQueue.assign(30, {item, 1, {}, true});
    Run(FrameTime::FrameSeconds);  // some fly, others wait
  };
  Start();
  StartPlaying();
  int64_t expected = owned();
  dropThirty();
  Scenes::Get().TellPause(true);
  Scenes::Get().TellPause(false);
  Run(5);
  EXPECT_EQ(owned(), expected += 30);
  for (void (*leave)() : {+[] { Scenes::Get().TellPause(true); }, &AppSystem::OnGameSaveAndQuit}) {
    dropThirty();
    leave();
    Kill();
    StartPlaying();
    EXPECT_EQ(owned(), expected += 30);
  }
}

TEST_F(MonsterTest, ABossLeavesTenPilesOfEach) {
  std::vector<ItemInventoryData> drops;
  MonsterDropItemListSystem::OnSetStageBossReward(drops, 100);
  ASSERT_EQ(drops.size(), 20u);
  EXPECT_EQ(drops[0].Amount % 3162, 0);
}

TEST_F(MonsterTest, KeepsTheBestMinuteOfEachStage) {
  MonsterMainStageKillSystem& kills = *MonsterManager::GetInstance().MainStageKillSys;
  GetData::PlayerMainStageData().PlayStageLevel = 4;
  GetDataRealTime.ServerDateTime = DateTime::Of(2026, 3, 2, 9, 0, 0);
  const int least = SettingSTO::GetInstance().IdleRewardKillCountMin,
            most = SettingSTO::GetInstance().IdleRewardKillCountMax;
  EXPECT_EQ(MonsterMainStageKillSystem::GetAverageKillCount(4), least);
  kills.OnStartKillCount();
  constexpr int minute = 60, setBack = 10;  // what the clock says has passed
  for (const auto& [killed, seconds, best] : {std::tuple{0, minute, least},
                                              {most - 2, minute, most - 2},
                                              {most - 5, setBack, most - 2},
                                              {1000, minute, most}}) {
    for (int i = 0; i < killed; ++i) MonsterMainStageKillSystem::OnPlusKillCount();
    GetDataRealTime.ServerDateTime += TimeSpan::FromSeconds(seconds);
    Run(60.1);
    EXPECT_EQ(MonsterMainStageKillSystem::GetAverageKillCount(4), best);
  }
  EXPECT_EQ(MonsterMainStageKillSystem::GetBestMinute(4), 1000);

  auto& counts = GetData::PlayerMainStageData().StageAverageKillCountDic;
  for (int level = 60; level > 0; --level) counts[level] = level;
  MonsterMainStageKillSystem::OnCleanupStageAverageKillCountDic();
  EXPECT_EQ(counts.size(), 30u);
  EXPECT_FALSE(counts.Contains(30));
}

}  // namespace
}  // namespace Tovalen
