#include "common/hub/UpdateManager.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/SkillRecords.h"
#include "data/tables/EffectSTO.h"
#include "data/tables/SettingSTO.h"
#include "data/tables/SkillSTO.h"
#include "data/tables/SoundSTO.h"
#include "engine/draw/Pictures.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/Physics.h"
#include "skill/SkillActionEvents.h"
#include "skill/SkillBehaviors.h"
#include "skill/SkillHitBox.h"
#include "skill/SkillManager.h"
#include "skill/SkillPlay.h"
#include "skill/SkillSlots.h"
#include "world/BattleFixture.h"
#include "world/WorldManager.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerSkillComponent.h"

namespace Tovalen {
namespace {

const std::string Bolts = "Item_Skill_Active_01";
const std::string Blast = "Item_Skill_Active_02";
const std::string Dash = "Item_Skill_Active_03";

class SkillTest : public BattleFixture {
 protected:
  SkillTest() { SkillActiveSlotSystem::ActiveSkillPlayListFirstInit(); }

  PlayerSkillComponent& Skills() { return *Hero().PlayerSkillCom; }
  ActiveSkillRowData& Slot(size_t number) { return Skills().ActiveSkillPlayList[number]; }

  void SetReady(size_t slot, const std::string& skillKey) {
    Slot(slot).SkillItemKey = skillKey;
    Slot(slot).IsUse = true;
    Slot(slot).CurrentStatusType = ActiveSkillStatusEnum::Ready;
  }
  void Play(const std::string& skillKey) {
    SetReady(0, skillKey);
    SkillPlaySystem::OnPlaySkill(Hero(), Slot(0), AttackTypeEnum::NormalSkill);
  }

  // The fighter is free, and the skill will be ready again.
  void ExpectEnded(const std::string& skillKey) {
    EXPECT_FALSE(Skills().IsSkillPlayWait) << skillKey;
    EXPECT_NE(Hero().AvatarStatusType, AvatarStatusEnum::SkillPlay) << skillKey;
    EXPECT_EQ(Slot(0).CurrentStatusType, ActiveSkillStatusEnum::CoolDown) << skillKey;
    Run(31);
    EXPECT_EQ(Slot(0).CurrentStatusType, ActiveSkillStatusEnum::Ready) << skillKey;
  }
};

double Lost(const MonsterEntity& monster) {
  return monster.ObjectEnt->BattleDataUse.FullHp - monster.ObjectEnt->BattleDataUse.CurrentHp;
}

TEST_F(SkillTest, RowsScriptsAndWhatTheyNameBelongTogether) {
  std::set<std::string> skills;
  for (const SkillScript& script : SkillScripts()) {
    const std::string& skill = script.SkillKey;
    EXPECT_TRUE(skills.insert(skill).second) << skill << " has two rows in SkillScripts.cpp";
    EXPECT_TRUE(SkillSTO::GetInstance().ActiveDic.Contains(skill)) << skill << " has no row in SkillSTO.ActiveDic.tsv";
    EXPECT_TRUE(EffectSTO::GetInstance().EffectInfoDic.Contains(script.Effect))
        << skill << ": effects.txt has no [" << script.Effect << ']';
    EXPECT_TRUE(script.Bullet.empty() || Pictures::Has(script.Bullet))
        << skill << ": pictures.txt has no " << script.Bullet;
    for (const SkillSound& sound : script.Sounds) {
      EXPECT_TRUE(SoundSTO::GetInstance().Dic.Contains(sound.Key)) << skill << ": sounds.txt has no " << sound.Key;
    }
  }
  for (const auto& [skill, row] : SkillSTO::GetInstance().ActiveDic) {
    EXPECT_TRUE(skills.contains(skill)) << skill << " has no row in SkillScripts.cpp";
  }
}

TEST_F(SkillTest, ReadySkillsTakeTurns) {
  struct Case {
    std::set<size_t> Ready;
    int Last;
    std::vector<int> Turns;  // -1: none
  };
  for (const Case& one : {Case{{2, 4}, 2, {4, 2, 4}}, Case{{0, 1, 2, 3, 4, 5}, 0, {1, 2, 3, 4, 5, 0}},
                          Case{{0}, -1, {0, 0}}, Case{{}, 3, {-1, -1}}}) {
    for (size_t slot = 0; slot < 6; ++slot) {
      SetReady(slot, Bolts);
      if (!one.Ready.contains(slot)) Slot(slot).CurrentStatusType = ActiveSkillStatusEnum::CoolDown;
    }
    Skills().AutoSkillIndex = one.Last;
    for (const int turn : one.Turns) {
      const ActiveSkillRowData* slot = SkillAutoSkillChoiceSystem::GetReadySkillSlot(Skills());
      EXPECT_EQ(slot ? slot - &Slot(0) : -1, turn);
    }
  }
}

TEST_F(SkillTest, StrikesWhomItShould) {
  struct Case {
    std::string Skill;
    std::set<int> WithNear, WithoutNear;  // who is hurt
  };
  for (const Case& one : {Case{Bolts, {0, 1, 2}, {}}, Case{Blast, {0, 1}, {}}, Case{Dash, {0, 1}, {2}}}) {
    for (const bool isNear : {true, false}) {
      Hero().GetObject().SetPosition({});
      const std::vector<MonsterEntity*> monsters{&AddMonster({isNear ? 1.2f : 20.f, 0}),
                                                 &AddMonster({isNear ? 2.f : 20.f, 0}), &AddMonster({0, -6})};
      Play(one.Skill);
      Run(2);
      std::set<int> hurt;
      for (int i = 0; i < 3; ++i) {
        if (Lost(*monsters[static_cast<size_t>(i)]) > 0) hurt.insert(i);
        monsters[static_cast<size_t>(i)]->OnRelease();
      }
      EXPECT_EQ(hurt, isNear ? one.WithNear : one.WithoutNear) << one.Skill;
      ExpectEnded(one.Skill);
    }
  }
}

TEST_F(SkillTest, EachHasItsRhythm) {
  struct Case {
    int Skill;
    std::vector<int> Hits;  // frames, 30 a second
  };
  for (const Case& one : {Case{1, {9}},
                          {3, {1}},
                          {4, {24}},
                          {5, {9}},
                          {7, {15}},
                          {9, {9, 18, 27, 36}},
                          {11, {10, 18, 26, 34}},
                          {12, {9, 14, 19, 24}},
                          {15, {39, 48, 57, 66, 75}},
                          {16, {9, 18, 27, 36}},
                          {18, {39}},
                          {20, {40}},
                          {21, {0, 9, 18, 27, 36, 45}},
                          {22, {24, 33, 42, 51, 60, 69}},
                          {24, {30, 39, 48, 57, 66, 75}}}) {
    Hero().GetObject().SetPosition({});
    MonsterEntity& monster = AddMonster({.1f, 0}, 1e12);
    const std::string skill = SkillSTO::GetInstance().ActiveDic.Keys()[static_cast<size_t>(one.Skill) - 1];
    Play(skill);
    std::vector<int> hits;
    double lost = 0;
    for (int frame = 0; frame <= 90; ++frame) {
      if (std::exchange(lost, Lost(monster)) < Lost(monster)) hits.push_back(frame);
      Run(FrameTime::FrameSeconds);
    }
    EXPECT_EQ(hits, one.Hits) << skill;
    monster.OnRelease();
    ExpectEnded(skill);
  }
}

TEST_F(SkillTest, GustsBlowOnAndLeapsLeadOn) {
  MonsterEntity& behind = AddMonster({6, 0});
  MonsterEntity& target = AddMonster({1.2f, 0}, 1e9);
  Play("Item_Skill_Active_12");
  Run(3);
  EXPECT_EQ(Lost(behind), 4 * Hero().ObjectEnt->BattleDataUse.NormalDamage);

  behind.OnRelease();
  target.OnRelease();
  AddMonster({-4, 0}, 1);  // he leaps to one of them
  AddMonster({4, 0}, 1);
  Play("Item_Skill_Active_04");
  Run(3);
  ASSERT_EQ(WorldManager::GetInstance().ObjectEntList.size(), 2u);  // he and the other one
  const Vec3 left = WorldManager::GetInstance().ObjectEntList.back()->Position();
  EXPECT_LT((left - Hero().ObjectEnt->Position()).Length(), 2);
}

TEST_F(SkillTest, BoltsLeaveOneAfterTheOther) {
  const std::vector<MonsterEntity*> monsters{&AddMonster({.1f, 0}), &AddMonster({.2f, 0}), &AddMonster({.3f, 0})};
  Play(Bolts);
  std::vector<int> hits;  // frames, 30 a second
  int free = 0, finished = 0;
  for (int frame = 1; frame <= 40; ++frame) {
    Run(FrameTime::FrameSeconds);
    const auto hurt = std::count_if(monsters.begin(), monsters.end(), [](const auto* one) { return Lost(*one) > 0; });
    if (hurt > std::ssize(hits)) hits.push_back(frame);
    if (!free && !Skills().IsSkillPlayWait) free = frame;
    if (!finished && Slot(0).CurrentStatusType == ActiveSkillStatusEnum::CoolDown) finished = frame;
  }
  EXPECT_EQ(hits, (std::vector{9, 15, 21}));
  EXPECT_EQ(free, 15);
  EXPECT_EQ(finished, 28);
}

// A ring closes half a second after it has caught its enemies.
TEST_F(SkillTest, SparesTheNextLifeOfWhomItCaught) {
  MonsterEntity& caught = AddMonster({1, 0});
  Play("Item_Skill_Active_07");
  Run(0.2);
  caught.OnRelease();
  MonsterEntity& next = AddMonster({1, 0});
  ASSERT_EQ(&next, &caught);
  Run(1);
  EXPECT_EQ(Lost(next), 0);
}

// The first strike of a whirl falls before anybody has heard of the play.
TEST_F(SkillTest, EndsWhenItsOwnFirstStrikeEndsTheBattle) {
  const std::string whirl = "Item_Skill_Active_21";
  AddMonster({1, 0}, 1);
  MonsterEntity& other = AddMonster({1, 0}, 1e12);
  UpdateManager::GetInstance().MonsterDieEvent.Add([] { SkillActionStopEventSystem::OnAllStopStartAndClear(); });
  Play(whirl);
  const double lost = Lost(other);
  Run(3);
  EXPECT_EQ(Lost(other), lost);
  ExpectEnded(whirl);
}

TEST_F(SkillTest, AStoppedSkillEndsOnceAndCoolsDown) {
  MonsterEntity& monster = AddMonster({.1f, 0});
  Play(Bolts);
  SkillActionStopEventSystem::OnAllStopStartAndClear();
  EXPECT_EQ(Skills().SkillActionStopEventDic.size(), 0u);
  Run(1);
  EXPECT_EQ(Lost(monster), 0);
  ExpectEnded(Bolts);

  Play(Bolts);
  int plays = 0, behaviors = 0;
  SkillActionStopEventSystem::OnAddEvent(Hero(), Bolts, Action::Free([&] { ++plays; }));
  Skills().GetBehaviorByKey(Bolts)->OnReplaceStopEvent(Action::Free([&] { ++behaviors; }));
  SkillActionStopEventSystem::OnStart(Hero(), Bolts);
  SkillActionStopEventSystem::OnStart(Hero(), Bolts);
  EXPECT_EQ(plays, 2);
  EXPECT_EQ(behaviors, 1);
}

// Whatever becomes of a skill, its fighter goes on.
TEST_F(SkillTest, NoSkillLastsForever) {
  const std::string unknown = "Item_Skill_Active_99";
  Play(unknown);
  EXPECT_TRUE(log.Contains("Behavior not found for skill: " + unknown));
  ExpectEnded(unknown);
  log.Lines.clear();

  AddMonster({1, 0});
  Play(Bolts);
  Hero().GetObject().SetActive(false);
  Hero().GetObject().SetActive(true);
  ExpectEnded(Bolts);
}

TEST_F(SkillTest, ADashEndsAtAWallAndWithTheBattle) {
  AddMonster({6, 0});
  Object& wall = Hero().GetObject().Parent()->AddChild("Wall");
  wall.Tag = "Wall";
  wall.SetPosition({3, 0});
  wall.Add<Collider>(Vec2{0.2f, 10}, ColliderShape::Box);
  Play(Dash);
  Run(1);
  EXPECT_TRUE(Hero().IsDashPlay);
  Run(1.2);
  EXPECT_FALSE(Hero().IsDashPlay);
  EXPECT_LT(Hero().ObjectEnt->Position().X, 3);
  ExpectEnded(Dash);

  wall.Destroy();
  Hero().GetObject().SetPosition({});
  Play(Dash);
  Run(0.1);
  GetDataRealTime.IsBattleStart = false;
  Run(0.1);
  const Vec3 place = Hero().ObjectEnt->Position();
  GetDataRealTime.IsBattleStart = true;
  Run(1);
  EXPECT_FALSE(Hero().IsDashPlay);
  EXPECT_EQ(Hero().ObjectEnt->Position(), place);
}

TEST_F(SkillTest, ForgetsWhatThePlayerAskedForTooLongAgo) {
  MonsterEntity& monster = AddMonster({9, 0}, 1e9);
  SkillManager& skill = SkillManager::GetInstance();
  SkillAutoUseSystem::OnSetAutoSkillNotUse(Hero());
  SetReady(0, Bolts);
  SetReady(1, Blast);
  PlayerBehaviorAnimationSystem::OnAllPlayerFindObjectStart();
  const auto wish = [&] {
    skill.WaitQueueSys->AddQueue(Hero(), Blast);
    skill.WaitQueueSys->AddQueue(Hero(), Blast);
    skill.WaitQueueSys->OnPlayWaitCancel(Hero());
  };
  const double patience = 1 + Hero().ObjectEnt->BattleDataUse.AttackDelay;
  wish();
  Run(patience - 0.2);
  skill.WaitQueueSys->OnClear(Hero());  // as if it had been played
  wish();
  Run(patience - 0.2);
  EXPECT_EQ(Skills().WaitingSkillQueue.size(), 1u);
  Run(0.3);
  EXPECT_TRUE(Skills().WaitingSkillQueue.empty());
  wish();
  SkillAutoUseSystem::OnSetAutoSkillUse(Hero());
  EXPECT_TRUE(Skills().WaitingSkillQueue.empty());
  SkillAutoUseSystem::OnSetAutoSkillNotUse(Hero());

  monster.GetObject().SetPosition({1, 0});
  Run(5);
  EXPECT_EQ(Slot(1).CurrentStatusType, ActiveSkillStatusEnum::Ready);
  wish();
  Run(1);
  EXPECT_EQ(Slot(0).CurrentStatusType, ActiveSkillStatusEnum::Ready);
  EXPECT_NE(Slot(1).CurrentStatusType, ActiveSkillStatusEnum::Ready);
}

TEST_F(SkillTest, OnlyStrikesWhileSkillsAreStopped) {
  MonsterEntity& monster = AddMonster({1, 0}, 1e9);
  SetReady(0, Blast);
  SkillActiveSlotStopSystem::OnStopSlotUse(Hero());
  PlayerBehaviorAnimationSystem::OnAllPlayerFindObjectStart();
  Run(5);
  EXPECT_EQ(Slot(0).CurrentStatusType, ActiveSkillStatusEnum::Ready);
  EXPECT_GT(Lost(monster), 0);
  SkillActiveSlotStopSystem::OnStartSlotUse(Hero());
  Run(5);
  EXPECT_NE(Slot(0).CurrentStatusType, ActiveSkillStatusEnum::Ready);
}

TEST_F(SkillTest, TeleportsIntoTheFieldAndPullsEnemiesNear) {
  const Vec2 corner = SettingSTO::GetInstance().TeleportSpawnMapPositionRangeEnd;
  SkillPlaySystem::OnTeleportTargetPositionPlay(Hero(), {90, 90});
  SkillPlaySystem::OnTeleportTargetPositionPlay(Hero(), {-90, -90});  // not while one runs
  Run(0.2);
  EXPECT_EQ(Hero().ObjectEnt->Position().Flat(), corner);
  EXPECT_FALSE(GetDataRealTime.IsTeleportPlay);

  Hero().GetObject().SetPosition({});
  MonsterEntity& monster = AddMonster({5, 0});
  SkillObjectEntityGatherSystem::OnGather(*Hero().ObjectEnt, *monster.ObjectEnt, 0.5f, 0.8f);
  Run(0.6);
  EXPECT_FLOAT_EQ(monster.ObjectEnt->Position().X, 1);
}

TEST_F(SkillTest, TheNextPresetCoolsDownFirst) {
  for (const int number : {2, 3, 1, 2}) {
    SkillPresetSystem::OnUseNextPreset();
    EXPECT_EQ(SkillPresetSystem::GetCurrentPresetNumber(), number);
    if (number == 1) SkillActiveSlotSystem::OnEquipToSlot(Blast, 2);
  }
  EXPECT_EQ(Slot(0).SkillItemKey, Blast);
  SkillActiveSlotSystem::OnEquipToSlot(Dash, 2);  // all other slots are locked
  EXPECT_FALSE(SkillActiveSlotSystem::IsAlreadyEquip(Dash, 2));
  GetData::PlayerContentData().ClassChallengeLevel = 1;
  SkillActiveSlotSystem::OnEquipToSlot(Blast, 2);  // a second one would never cool down
  EXPECT_FALSE(SkillPresetSystem::GetPresetSlotData(2, 1).IsUse);
  Run(7.9);
  EXPECT_EQ(Slot(0).CurrentStatusType, ActiveSkillStatusEnum::CoolDown);
  Run(0.2);
  EXPECT_EQ(Slot(0).CurrentStatusType, ActiveSkillStatusEnum::Ready);

  for (const auto& [cut, seconds] : {std::pair{0.25f, 6.f}, {0.99f, 0.5f}}) {
    Hero().ObjectEnt->BattleDataUse.DecreaseAllSkillCoolTimePer = cut;
    EXPECT_FLOAT_EQ(SkillCoolTimeSystem::GetActiveSkillCoolTime(Hero(), Blast), seconds);
  }
}

}  // namespace
}  // namespace Tovalen
