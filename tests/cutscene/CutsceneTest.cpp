#include <fstream>

#include "GameFixture.h"
#include "campaign/Campaign.h"
#include "campaign/Towns.h"
#include "common/GetDataRealTime.h"
#include "common/sound/SoundManager.h"
#include "cutscene/Cutscene.h"
#include "cutscene/CutsceneScript.h"
#include "cutscene/StoryTimeline.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/StoryTimelineSTO.h"
#include "engine/Assets.h"
#include "engine/loop/Tween.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "save/AppSystem.h"
#include "stage/StageManager.h"
#include "stage/StageStart.h"
#include "talk/ui/DialogueUI.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"
#include "world/ui/TalkBoxUI.h"

namespace Tovalen {
namespace {

constexpr std::string_view Skip = "DialogueUI/Button_W_Cutscene_Skip";

class CutsceneTest : public GameFixture {
 protected:
  bool IsPlaying() { return !CutsceneSystem::IsCutsceneEnd(); }

  void Enter() {
    ASSERT_TRUE(RunUntil([&] { return IsShown("ServerSelectUI/Button_Start"); }));
    TapOn("ServerSelectUI/Button_Start");
  }
  void SkipScene() {
    ASSERT_TRUE(RunUntil([&] { return IsShown(Skip) && !IsShown("BlackWallUI"); }));
    TapOn(Skip);
    Run(2);
  }

  static constexpr float usualView = 5.8f;

  // All that a scene changes.
  void ExpectUsualField(const std::string& when) {
    SCOPED_TRACE(when);
    EXPECT_EQ(GetDataRealTime.PlayStageType, StageEnum::MainWorld);
    EXPECT_FALSE(Scenes::Get().FindObject("Cutscene"));
    EXPECT_FLOAT_EQ(GetDataRealTime.MainCamera->Foot, 566);
    EXPECT_FLOAT_EQ(GetDataRealTime.MainCamera->Size, usualView);
    EXPECT_TRUE(GetDataRealTime.MainCamera->HasTarget(WorldManager::GetInstance().ObjectEntList.front()->GetObject()));
    for (const ObjectEntity* fighter : WorldManager::GetInstance().ObjectEntList) {
      EXPECT_TRUE(fighter->GetObject().IsActive()) << fighter->GetObject().Name;
    }
    EXPECT_FALSE(DialogueUIMgr->MasterCanvas->HidesAllBelow);
    EXPECT_TRUE(RunUntil([&] { return !IsShown("TalkBoxUI"); }, 10));  // the hero may say something of his own
    EXPECT_FALSE(IsShown(Skip));
    EXPECT_TRUE(SoundManager::GetInstance().BGMAudioSource->IsPlaying());
  }
};

TEST_F(CutsceneTest, ANewGameBeginsWithItsFirstSceneUntilThatWasSeen) {
  IsStoryTold = true;
  Start();
  for (const bool isKilled : {true, false}) {
    Enter();
    ASSERT_TRUE(RunUntil([&] { return IsShown("TalkBoxUI"); }));
    EXPECT_FALSE(IsShown("GuideQuestUI"));
    Run(3);
    if (isKilled) Kill();
  }
  ASSERT_TRUE(RunUntil([&] { return !IsPlaying(); }));
  Run(3);
  ExpectUsualField("after the whole scene");
  EXPECT_TRUE(IsShown("GuideQuestUI"));
  Restart();
  StartPlaying();
  EXPECT_FALSE(IsPlaying());
}

TEST_F(CutsceneTest, WhoeverSkipsAnyLineFindsAllAsAfterTheWholeScene) {
  Start();
  StartPlaying();
  for (const auto& [key, script] : CutsceneScript::All()) {
    for (double after = 0.5; true; after += 4.3) {
      CutsceneSystem::OnPlay(key);
      Run(after);
      if (!IsPlaying()) break;
      CutsceneSystem::RequestSkip();
      Run(2);
      ExpectUsualField(key + " after " + std::to_string(after));
      if (HasFailure()) return;
    }
    Run(2);
    ExpectUsualField(key);
  }
}

TEST_F(CutsceneTest, CanBeSkippedOnlyFromWhereItSays) {
  Start();
  StartPlaying();
  const std::string folder = Folder / "scenes";
  std::filesystem::create_directories(folder);
  std::ofstream(folder + "/Late.txt") << "wait for=2\nskippable\nwait for=60\n";
  EXPECT_EQ(CutsceneScript::Load(folder), std::vector<std::string>());
  EffectTargetPositionPlaySystem::OnStartPositionEffect({}, "Effect_Boss_Sapwn", false);
  CutsceneSystem::OnPlay("Late");
  Run(0.1);
  EXPECT_TRUE(WorldManager::GetInstance().EffectList.empty()) << "a blow of the fight is seen in the scene";
  Run(0.9);
  EXPECT_FALSE(IsShown(Skip));
  CutsceneSystem::RequestSkip();
  EXPECT_TRUE(IsPlaying());
  Run(2);
  TapOn(Skip);
  EXPECT_FALSE(IsPlaying());
  CutsceneSystem::OnPlay("Late", StageEnum::ClassChallenge, "Class_01");
  Run(3);
  CutsceneSystem::RequestSkip();
  EXPECT_EQ(GetDataRealTime.PlayStageType, StageEnum::ClassChallenge);
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainWorld);
  CutsceneSystem::OnPlay("Nowhere");
  Run(1);
  ExpectUsualField("a scene that isn't there");
  CutsceneScript::LoadAll();
}

TEST_F(CutsceneTest, WaitsForWhoeverIsAskedWhetherToQuit) {
  Start();
  StartPlaying();
  CutsceneSystem::OnPlay("Cutscene_Class_01");
  Run(1);
  UpdateAndroidBackKeyCheckSystem::OnCheckExit();
  Run(60);
  EXPECT_TRUE(IsPlaying());
  TapOn("ChoicePopupUI/Cancel_Button");
  EXPECT_TRUE(RunUntil([&] { return !IsPlaying(); }));
}

// The talk at the door, the fight, the scene after it, and the next chapter; also when the game is closed in between.
TEST_F(CutsceneTest, TheStoryGoesOnWithTheRoadOfTheCampaign) {
  using Check = StoryTimelineCheckSystem;
  IsStoryTold = true;
  Start();
  Enter();
  SkipScene();
  EXPECT_EQ(Check::GetDueStory(), "");

  int fights = 0;
  const Action fight = Action::Free([&fights] { ++fights; });
  StoryTimelinePlaySystem::OnTellBefore("Campaign_010", fight);
  EXPECT_EQ(fights, 0);
  TapOn("DialogueUI/Button_Skip");
  EXPECT_EQ(fights, 1);
  StoryTimelinePlaySystem::OnTellBefore("Campaign_010", fight);  // who comes again knows
  EXPECT_EQ(fights, 2);

  const int level = CampaignInfoSystem::GetMaxLevel("Campaign_010");
  CampaignRecordSystem::OnSetCampaignLevel("Campaign_010", level)();
  EXPECT_EQ(Check::GetDueStory(), "Story_Chapter_6");
  ASSERT_TRUE(RunUntil([&] { return IsPlaying(); }));
  Run(3);
  Restart();
  Enter();
  ASSERT_TRUE(RunUntil([&] { return IsPlaying(); }));
  EXPECT_EQ(Check::GetDueStory(), "Story_Chapter_6");
  SkipScene();
  EXPECT_EQ(Check::GetDueStory(), "Story_Chapter_7");
  SkipScene();
  ASSERT_TRUE(RunUntil([&] { return IsShown("StoryLoadingUI"); }));
  ASSERT_TRUE(RunUntil([] { return Check::GetDueStory().empty(); }));
}

TEST_F(CutsceneTest, WhoPicksAnOldChapterSeesItBeforeANewOne) {
  IsStoryTold = true;
  Start();
  Enter();
  SkipScene();
  CampaignRecordSystem::OnSetCampaignLevel("Campaign_006", CampaignInfoSystem::GetMaxLevel("Campaign_006"))();
  UIManager::GetInstance().Open("StoryTimelineUI");
  Run(5);
  TapOn("StoryTimelineUI/Button_Tab_Meet");
  TapOn("StoryTimelineUI/Button_Again");
  for (const std::string_view due : {"Story_Chapter_4", ""}) {
    SkipScene();
    EXPECT_EQ(StoryTimelineCheckSystem::GetDueStory(), due);
  }
}

// Once, with a gift; who isn't told stories passes by.
TEST_F(CutsceneTest, WhoComesByOverhearsWhatWaitsInATown) {
  IsStoryTold = true;
  Start();
  Enter();
  SkipScene();
  GetData::PlayerContentData().ClassChallengeLevel = 11;
  CampaignRecordSystem::OnFirstCheckNewOrCharge();
  TownSystem::OnEnter("Campaign_001");
  ASSERT_TRUE(RunUntil([] { return !TownSystem::GetTown().empty() && GetDataRealTime.IsBattleStart; }));
  const std::string story = "Story_Overheard_1";
  const Vec2 place = StoryTimelineSTO::GetInstance().StoryTimelineInfoDic.at(story).Trigger_Position;
  const auto stayThere = [place] {
    WorldManager::GetInstance().PlayerEnt->GetObject().SetPosition(place);
    return DialogueUIMgr->IsTalking();
  };
  ASSERT_TRUE(RunUntil(stayThere));
  const int64_t diamonds = ItemInventoryRecordSystem::GetItemAmount("Item_Diamond");
  TapOn("DialogueUI/Button_Skip");
  EXPECT_TRUE(RunUntil([&] { return StoryTimelineCheckSystem::IsStoryCleared(story); }));
  EXPECT_GT(ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"), diamonds);
  EXPECT_FALSE(RunUntil(stayThere, 15));
}

TEST(CutsceneScript, TellsWhatIsWrongAndWhere) {
  const std::filesystem::path folder = std::filesystem::temp_directory_path() / ("scenes-" + std::to_string(getpid()));
  std::filesystem::create_directories(folder);
  std::ofstream(folder / "A.txt") << "dance Oona\n"
                                     "say Oona Cutscene_01_1\n"
                                     "enter Oona Item_Partner_03\n"
                                     "enter Oona Item_Partner_03 at=1,2 speed=3\n"
                                     "enter Oona Nobody at=1,2\n"
                                     "map Map_Nowhere\n"
                                     "wait for=-1\n";
  std::vector<std::string> faults = CutsceneScript::Load(folder);
  for (std::string& fault : faults) fault = fault.substr(fault.find(".txt") + 4);
  EXPECT_EQ(faults, (std::vector<std::string>{
                        ":1: dance: no line begins so",
                        ":2: say: Oona isn't there",
                        ":3: enter: at= is missing",
                        ":4: enter: \"speed=3\" makes no sense",
                        ":5: enter: there is no \"Nobody\"",
                        ":6: map: there is no \"Map_Nowhere\"",
                        ":7: wait: \"for=-1\" makes no sense",
                    }));
  std::filesystem::remove_all(folder);
  CutsceneScript::LoadAll();
}

}  // namespace
}  // namespace Tovalen
