#include "cutscene/StoryTimeline.h"

#include "common/ui/Alert.h"
#include "cutscene/Cutscene.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/StoryTimelineSTO.h"
#include "save/ClientSave.h"
#include "stage/StageMode.h"
#include "talk/ui/DialogueUI.h"
#include "talk/ui/StoryLoadingUI.h"

namespace Tovalen {
namespace {

Routine told;

// Until it is over.
Routine Show(const StoryTimelineEventRowData& event) {
  using enum StoryEventTypeEnum;
  if (event.Event_Type == InGameDialogue) {
    DialogueUIMgr->OnOpenStoryUI({event.Keys.begin(), event.Keys.end()}, {});
    co_await Until([] { return !DialogueUIMgr->IsTalking(); });
  }
  if (event.Event_Type == Cutscene) {
    CutsceneSystem::OnPlay(event.Keys.at(0));
    co_await Until([] { return CutsceneSystem::IsCutsceneEnd(); });
  }
  if (event.Event_Type == Epilogue) {
    StoryLoadingUIMgr->OnOpenUI();
    co_await Until([] { return !StoryLoadingUIMgr->IsOpen; });
  }
}

const std::vector<StoryTimelineEventRowData>& EventsOf(std::string_view storyId) {
  return StoryTimelineSTO::GetInstance().StoryTimelineInfoDic.at(storyId).Events;
}

Routine Tell(std::string storyId) {
  for (const StoryTimelineEventRowData& event : EventsOf(storyId)) co_await Show(event);
  StoryTimelineRecordSystem::OnRecordClearStory(storyId);
}

Routine TellAgain(std::string storyId) {
  for (const StoryTimelineEventRowData& event : EventsOf(storyId)) {
    if (event.Event_Type != StoryEventTypeEnum::BattleStart) co_await Show(event);
  }
}

}  // namespace

bool StoryTimelineCheckSystem::IsStoryCleared(std::string_view storyId) {
  return std::ranges::count(GetData::PlayerContentData().CampaignPlayUseData.StoryClearList, storyId) > 0;
}

void StoryTimelineRecordSystem::OnRecordClearStory(std::string_view storyId) {
  if (StoryTimelineCheckSystem::IsStoryCleared(storyId)) return;
  GetData::PlayerContentData().CampaignPlayUseData.StoryClearList.emplace_back(storyId);
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

void StoryTimelinePlaySystem::OnStartStory(std::string_view storyId) {
  if (!told.IsRunning()) told = Tell(std::string(storyId));
}

void StoryTimelinePlaySystem::OnTellAgain(std::string_view storyId) {
  if (PlayedMode().IsOfPlace()) return Alert::FlowNotice::Key("Lang_Do_Not_Use_Menu");
  if (!told.IsRunning()) told = TellAgain(std::string(storyId));
}

}  // namespace Tovalen
