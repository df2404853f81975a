#include "data/PlayerFixture.h"
#include "data/records/StageRecords.h"
#include "data/tables/EditTable.h"
#include "data/tables/StageSTO.h"
#include "stage/StageProgress.h"

namespace Tovalen {
namespace {

using StageProgressTest = PlayerFixture;

TEST_F(StageProgressTest, FiftyStepsRepeatForEver) {
  for (const auto& [level, step] : {std::pair{1, 1}, {50, 50}, {51, 1}, {75, 25}, {100, 50}, {150, 50}}) {
    EXPECT_EQ(StageInfoSystem::GetStageStep(level), step) << level;
    const StageInfo* info = StageInfoSystem::GetStageInfo(level);
    ASSERT_TRUE(info) << level;
    EXPECT_EQ(info->Stage_Step, step);
  }
  EXPECT_EQ(log.Lines, std::vector<std::string>());
  EXPECT_FALSE(StageInfoSystem::GetStageInfo(0));
  EXPECT_TRUE(log.Contains("GetStageInfo Error : 0/Step:0"));
  EXPECT_EQ(StageInfoSystem::GetStageLevelListByCurrentStageLevel(20),
            (std::vector{11, 12, 13, 14, 15, 16, 17, 18, 19, 20}));
}

TEST_F(StageProgressTest, NobodyPlaysWhatIsNotReached) {
  MainStagePlayData& progress = GetData::PlayerMainStageData();
  progress.StageLevel = 7;
  for (const auto& [wanted, played] : {std::pair{7, 7}, {8, 7}, {1, 1}, {0, 1}}) {
    StageRecordSystem::OnSetPlayStageLevel(wanted);
    EXPECT_EQ(progress.PlayStageLevel, played) << wanted;
  }
  EXPECT_TRUE(log.Contains("OnSetPlayStageLevel Error : 8"));
  EXPECT_TRUE(log.Contains("OnSetPlayStageLevel Error : 0"));

  EditTable<StageSTO> stages;
  stages->StageSettingInfoData.Stage_Max_Level = 7;
  log.Lines.clear();
  StageRecordSystem::OnSetStageClearLevelPlus();
  EXPECT_EQ(progress.StageLevel, 7);
  EXPECT_EQ(log.Lines, std::vector<std::string>());
}

}  // namespace
}  // namespace Tovalen
