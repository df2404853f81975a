#include "cutscene/StoryTimeline.h"

#include "cutscene/Cutscene.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/StoryTimelineSTO.h"
#include "save/ClientSave.h"

namespace Tovalen {
namespace {

Routine told;

Routine Tell(std::string storyId) {
  for (const StoryTimelineEventRowData& event :
       StoryTimelineSTO::GetInstance().StoryTimelineInfoDic.at(storyId).Events) {
    if (event.Event_Type == StoryEventTypeEnum::Cutscene) {
      CutsceneSystem::OnPlay(event.Keys.at(0));
      co_await Until([] { return CutsceneSystem::IsCutsceneEnd(); });
    }
  }
  StoryTimelineRecordSystem::OnRecordClearStory(storyId);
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

}  // namespace Tovalen
