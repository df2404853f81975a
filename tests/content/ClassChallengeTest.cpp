#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/open/OpenInfo.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "content/ClassChallenge.h"
#include "data/GetData.h"
#include "data/enums/StageEnums.h"
#include "data/records/ContentRecords.h"
#include "engine/Log.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

class ClassChallengeTest : public GameFixture {
 protected:
  ClassChallengeTest() {
    Start();
    StartPlaying();
  }

  // Into the fight, and to its end: the boss falls at once, or time runs out.
  void Fight(std::string_view classKey, bool isWon) {
    StageClassChallengePlaySystem::OnStart(classKey);
    ASSERT_TRUE(RunUntil([] { return GetDataRealTime.PlayStageType == StageEnum::ClassChallenge; }));
    ASSERT_TRUE(RunUntil([] { return GetDataRealTime.IsBattleStart; }));
    if (isWon) WorldManager::GetInstance().PlayerEnt->ObjectEnt->BattleDataUse.NormalDamage = 1e12;
    ASSERT_TRUE(RunUntil([] { return GetDataRealTime.PlayStageType == StageEnum::MainWorld; }, 90));
  }
};

TEST_F(ClassChallengeTest, AWonBossRaisesTheClassOnce) {
  EXPECT_TRUE(ClassChallengeCheckSystem::IsPossiblePlay("Class_01"));
  EXPECT_FALSE(ClassChallengeCheckSystem::IsPossiblePlay("Class_02"));
  Fight("Class_01", false);
  EXPECT_EQ(ClassChallengeCheckSystem::GetClassChallengeLevel(), 0);
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"), 0);

  Fight("Class_01", true);
  EXPECT_EQ(ClassChallengeCheckSystem::GetClassChallengeLevel(), 1);
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"), InPack("Pack_Class_Clear"));
  EXPECT_TRUE(IsShown("ClassChallengeSectionUI/Button_Challenge"));
  EXPECT_TRUE(RunUntil([this] { return IsShown("WorldEffectUI/Window_Class_Complete"); }));
  EXPECT_EQ(ClassChallengeInfoSystem::GetPossiblePlayClassKeyOrFirstKey(), "Class_02");

  const float best = ClassChallengeRecordSystem::GetClassChallengePlayClearSeconds("Class_01");
  EXPECT_FALSE(ClassChallengeRecordSystem::OnRecordClear("Class_01", best + 1));
  EXPECT_EQ(ClassChallengeRecordSystem::GetClassChallengePlayClearSeconds("Class_01"), best);
  GetData::PlayerContentData().ClassChallengePlayList[0].ClearMinimumSeconds = 0;  // couldn't be read
  EXPECT_TRUE(ClassChallengeCheckSystem::IsPossiblePlay("Class_02"));
  Fight("Class_01", true);
  EXPECT_GT(ClassChallengeRecordSystem::GetClassChallengePlayClearSeconds("Class_01"), 0);
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"), InPack("Pack_Class_Clear"));
}

TEST_F(ClassChallengeTest, ANewClassIsToldBeforeWhatOpens) {
  Fight("Class_01", true);
  OpenClassLevelCheckSystem::OnCheckStart();  // of a class before, which had no time to tell
  UIManager::GetInstance().AndroidBackButtonCloseSys->OnCloseAll();  // on the field again before the badge comes
  ASSERT_TRUE(RunUntil([this] { return IsShown("WorldEffectUI/Window_Class_Complete"); }));
  Run(2);
  EXPECT_TRUE(IsShown("WorldEffectUI/Window_Class_Complete"));
  EXPECT_FALSE(IsShown("OpenNoticeUI"));
  EXPECT_TRUE(RunUntil([this] { return IsShown("OpenNoticeUI"); }));
  EXPECT_FALSE(IsShown("WorldEffectUI/Window_Class_Complete"));
}

TEST(ClassName, IsBlankForWhoHasNoClassYet) {
  const LogCapture log;
  EXPECT_EQ(ClassChallengeInfoSystem::GetClassName(0), "");
  EXPECT_TRUE(log.Lines.empty());
}

}  // namespace
}  // namespace Tovalen
