#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/words/GetWord.h"
#include "cutscene/Cutscene.h"
#include "cutscene/StoryTimeline.h"
#include "cutscene/ui/StoryTimelineUI.h"
#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "guide/ui/DialogueGuideUI.h"
#include "talk/FieldTalk.h"
#include "talk/ui/DialogueUI.h"
#include "talk/ui/StoryLoadingUI.h"

namespace Tovalen {
namespace {

class TalkTest : public GameFixture {
 protected:
  void SetUp() override {
    Start();
    StartPlaying();
    GetData::UserInfo().DisplayNickname = "Mo";
  }

  static inline int Ended = 0;
  static void CountEnd() { ++Ended; }
};

TEST_F(TalkTest, EachLineFollowsTheLastAndTheEndComesOnce) {
  Ended = 0;
  DialogueUIMgr->OnOpenUI({"Boss_Pantry_1", "No_Such_Line", "Boss_Pantry_2"}, &CountEnd);
  EXPECT_EQ(TextAt("DialogueUI/Set_Avatar_Name"), "Bear of Whisper Wood");
  TapOn("DialogueUI/Button_Next");
  EXPECT_EQ(TextAt("DialogueUI/Set_Avatar_Name"), "Mo");  // the hero goes by the player's name
  EXPECT_EQ(Ended, 0);
  TapOn("DialogueUI/Button_Next");
  EXPECT_EQ(Ended, 1);
  EXPECT_FALSE(IsShown("DialogueUI/Window_Talk"));
  DialogueUIMgr->OnNextButtonClick();
  EXPECT_EQ(Ended, 1);

  DialogueUIMgr->OnOpenStoryUI({"Boss_Pantry_1", "Boss_Pantry_2"}, &CountEnd);
  TapOn("DialogueUI/Button_Skip");
  EXPECT_EQ(Ended, 2);

  DialogueUIMgr->OnOpenNpcQuestUI("Quest_01_Thanks", &CountEnd);
  EXPECT_FALSE(IsShown("DialogueUI/Button_Skip"));
  DialogueUIMgr->OnCloseUI();  // who leaves gets nothing
  EXPECT_EQ(Ended, 2);
}

TEST_F(TalkTest, OnTheFieldSomebodySpeaksNowAndThenButNeverTwoAtOnce) {
  const auto said = [this] {
    FieldTalk::OnSpeak();
    return IsShown("TalkBoxUI") ? TextAt("TalkBoxUI/Set_Talk") : "";
  };
  EXPECT_EQ(said(), "");  // the guide is heard first
  DialogueGuideUIMgr->OnCloseUI();
  const std::string first = said();
  EXPECT_NE(first, "");
  EXPECT_EQ(said(), first);
  Run(10);
  EXPECT_FALSE(IsShown("TalkBoxUI"));
  EXPECT_NE(said(), first);
  Run(10);
  StoryTimelineUIMgr->OnOpenUI();
  EXPECT_EQ(said(), "");
}

TEST_F(TalkTest, TheLogOpensAtTheLineOfTheGuide) {
  const std::string said = TextAt("DialogueGuideUI/Set_Guide_Talk");
  TapOn("DialogueGuideUI/Button_Story_Timeline");
  EXPECT_EQ(TextAt("StoryTimelineUI/Set_Story_Dialogue"), said);
  GetDataRealTime.IsUseVoice = false;
  TapOn("StoryTimelineUI/Button_Voice");
  EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), GetWord::Key("Lang_Story_Timeline_UI_Alert_Voices_Off"));
}

TEST_F(TalkTest, AChapterThatWasToldCanBeSeenAgain) {
  TapOn("DialogueGuideUI/Button_Story_Timeline");
  TapOn("StoryTimelineUI/Button_Tab_Meet");
  EXPECT_FALSE(IsShown("StoryTimelineUI/Button_Again"));
  StoryTimelineRecordSystem::OnRecordClearStory(StoryTimelinePlaySystem::FirstStory);
  StoryTimelineUIMgr->OnOpenUI();
  TapOn("StoryTimelineUI/Button_Tab_Meet");
  TapOn("StoryTimelineUI/Button_Again");
  EXPECT_FALSE(CutsceneSystem::IsCutsceneEnd());
  EXPECT_FALSE(IsShown("StoryTimelineUI"));
}

TEST_F(TalkTest, TheLastPicturesFollowEachOtherAndEnd) {
  StoryLoadingUIMgr->OnOpenUI();
  TapOn("StoryLoadingUI/Button_Next_Story");
  EXPECT_TRUE(IsShown("StoryLoadingUI/Get_Cut_02"));
  Run(7);  // by itself
  EXPECT_TRUE(IsShown("StoryLoadingUI/Get_Cut_03"));
  TapOn("StoryLoadingUI/Button_Next_Story");
  Run(1);
  EXPECT_FALSE(IsShown("StoryLoadingUI"));
}

}  // namespace
}  // namespace Tovalen
