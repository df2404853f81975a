#include "data/PlayerFixture.h"
#include "data/enums/QuestEnums.h"
#include "progress/QuestTracker.h"

namespace Tovalen {
namespace {

using enum QuestConditionTargetEnum;

TEST_F(PlayerFixture, ReportsReachTheQuestsThatCountThem) {
  std::vector<double> kills;
  QuestTrackerSystem::GetInstance().OnAddFollower(Enemy_Kill_Count, [&](double amount, QeustAddType) {
    EXPECT_EQ(QuestAccumulateRecordSystem::GetAccumulateData(Enemy_Kill_Count), kills.size() + 1);
    kills.push_back(amount);
  });
  for (int i = 0; i < 3; ++i) QuestTracker::Set(Enemy_Kill_Count, 1, QeustAddType::Add);
  QuestTracker::Set(Stage_Clear_Index_No, 40, QeustAddType::Current);
  QuestTracker::Set(Stage_Clear_Index_No, 25, QeustAddType::Current);
  EXPECT_EQ(kills, (std::vector<double>{1, 1, 1}));
  EXPECT_EQ(QuestAccumulateRecordSystem::GetAccumulateData(Stage_Clear_Index_No), 25);
}

}  // namespace
}  // namespace Tovalen
