#include "common/open/CheckOpen.h"
#include "common/open/OpenManager.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "engine/loop/FrameLoop.h"

namespace Tovalen {
namespace {

TEST(OpenManager, OpensWithTheClassLevel) {
  const LogCapture log;
  OpenManager& open = OpenManager::GetInstance();
  open.OnInit();
  const int level = OpenCheckSystem::GetClassOpenConditionLevel("Skill_Slot_Open_05");
  ObscuredInt& classLevel = GetData::PlayerContentData().ClassChallengeLevel;
  classLevel = level - 1;
  EXPECT_FALSE(OpenCheckSystem::IsSkillSlotOpen(5));
  classLevel = level;
  EXPECT_TRUE(OpenCheckSystem::IsSkillSlotOpen(5));
  EXPECT_TRUE(CheckOpen::IsContentOpen(OpenKeyEnum::Skill_Slot_Open_05));
  LiveText className;
  EXPECT_FALSE(CheckOpen::IsNotYetOpen("Skill_Slot_Open_05", className));
  EXPECT_EQ(className, "");
  classLevel = level - 1;
  EXPECT_TRUE(CheckOpen::IsNotYetOpen("Skill_Slot_Open_05", className));
  EXPECT_EQ(className, OpenInfoSystem::GetClassName(level));
  EXPECT_NE(className, "");
  classLevel = 1'000'000'000;
  for (const int slot : {-1, 6}) EXPECT_FALSE(OpenCheckSystem::IsSkillSlotOpen(slot));
  EXPECT_FALSE(CheckOpen::IsContentOpen("Content_Of_Nothing"));
  FrameLoop::Get().Clear();
}

}  // namespace
}  // namespace Tovalen
