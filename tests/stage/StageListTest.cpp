#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "data/enums/StageEnums.h"
#include "stage/StageProgress.h"

namespace Tovalen {
namespace {

class StageListTest : public GameFixture {};

TEST_F(StageListTest, AnyStageThatWasReachedCanBeFarmed) {
  Start();
  StartPlaying();
  StageRecordSystem::OnSetStageClearLevel(3);
  StageRecordSystem::OnSetPlayStageLevel(3);
  TapOn("StageInfoUI/Stage_Info_Button");
  TapOn("StageListUI/StageListPointSlotUI[3]/Button_Select");
  TapOn("StageListUI/Button_Stage_Move");
  EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), StageCheckSystem::LockUntil(4).Why());
  TapOn("StageListUI/StageListPointSlotUI[0]/Button_Select");
  TapOn("StageListUI/Button_Stage_Move");
  EXPECT_TRUE(RunUntil([] { return GetDataRealTime.IsBattleStart; }));
  EXPECT_EQ(StageInfoSystem::GetPlayStageLevel(), 1);
  EXPECT_EQ(StageInfoSystem::GetLastPlayStage(), 3);
}

}  // namespace
}  // namespace Tovalen
