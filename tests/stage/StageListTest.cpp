#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "data/enums/StageEnums.h"
#include "skin/ui/SkinMakerUI.h"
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

TEST_F(StageListTest, LeadsToTheStagesOfAFindAndBack) {
  Start();
  StartPlaying();
  StageRecordSystem::OnSetStageClearLevel(700);
  StageRecordSystem::OnSetPlayStageLevel(700);
  SkinMakerUIMgr->OnOpenUI("Item_Skin_Player_01");
  TapOn("SkinMakerUI/Button_Link");
  Run(1);  // it closes
  for (const int stage : {500, 700, 500}) {
    EXPECT_EQ(TextAt("StageListUI/Set_World_Name"), StageInfoSystem::GetStageWorldNameAndStageLevel(stage));
    TapOn(stage == 500 ? "StageListUI/Button_Find[1]" : "StageListUI/Button_Find[0]");
  }
  TapOn("StageListUI/Button_Find[0]");
  TapOn("StageListUI/Button_Stage_Move");
  EXPECT_EQ(StageInfoSystem::GetPlayStageLevel(), 500);
}

}  // namespace
}  // namespace Tovalen
