#include "common/open/CheckOpen.h"
#include "common/open/Lock.h"
#include "common/open/OpenInfo.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "engine/Log.h"
#include "engine/loop/FrameLoop.h"

namespace Tovalen {
namespace {

TEST(OpenInfo, OpensWithTheClassLevel) {
  const LogCapture log;
  const int level = OpenCheckSystem::GetClassOpenConditionLevel("Skill_Slot_Open_05");
  ObscuredInt& classLevel = GetData::PlayerContentData().ClassChallengeLevel;
  classLevel = level - 1;
  EXPECT_FALSE(OpenCheckSystem::IsSkillSlotOpen(5));
  classLevel = level;
  EXPECT_TRUE(OpenCheckSystem::IsSkillSlotOpen(5));
  EXPECT_TRUE(CheckOpen::IsContentOpen("Skill_Slot_Open_05"));
  const Lock lock{.OpenKey = "Skill_Slot_Open_05"};
  EXPECT_EQ(lock.Why() + lock.Sign(), "");
  classLevel = level - 1;
  EXPECT_EQ(lock.Why(), GetWord::Key("Lang_Default_Class_Limit_N", {level}));
  EXPECT_EQ(lock.Sign(), GetWord::Key("Lang_Default_Class_N", {level}));
  classLevel = 1'000'000'000;
  for (const int slot : {-1, 6}) EXPECT_FALSE(OpenCheckSystem::IsSkillSlotOpen(slot));
  EXPECT_FALSE(CheckOpen::IsContentOpen("Content_Of_Nothing"));
  for (const Lock& closed : {Lock{.OpenKey = "Content_Of_Nothing"}, Lock{.Screen = "ScreenOfNothing"},
                             Lock{.Switch = FeatureGateEnum::Mastery}}) {
    EXPECT_FALSE(closed.IsOpen());
    EXPECT_NE(closed.Why(), "");
  }
  FrameLoop::Get().Clear();
}

}  // namespace
}  // namespace Tovalen
