#include "cutscene/StoryTimeline.h"

#include "campaign/Campaign.h"
#include "campaign/CampaignPlay.h"
#include "campaign/Towns.h"
#include "campaign/ui/CampaignMapUI.h"
#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "common/ui/Alert.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/WhenFree.h"
#include "content/ClassChallenge.h"
#include "cutscene/Cutscene.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/StoryTimelineSTO.h"
#include "engine/ui/Widgets.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "stage/StageMode.h"
#include "stage/StageProgress.h"
#include "talk/ui/DialogueUI.h"
#include "talk/ui/StoryLoadingUI.h"

namespace Tovalen {
namespace {

using Events = std::vector<StoryTimelineEventRowData>;
using Check = StoryTimelineCheckSystem;
using enum StoryEventTypeEnum;

Routine told;
std::set<std::string, std::less<>> greeted;  // points at whose door the talk was heard

const Dic<std::string, StoryTimelineInfo>& Stories() {
  return StoryTimelineSTO::GetInstance().StoryTimelineInfoDic;
}

Events::const_iterator FightIn(const Events& events) {
  return std::ranges::find(events, BattleStart, &StoryTimelineEventRowData::Event_Type);
}

// Until it is over.
Routine Show(const StoryTimelineEventRowData& event) {
  if (event.Event_Type == InGameDialogue) {
    DialogueUIMgr->OnOpenStoryUI({event.Keys.begin(), event.Keys.end()}, {});
    co_await Until([] { return !DialogueUIMgr->IsTalking(); });
  }
  if (event.Event_Type == Cutscene) {
    CutsceneSystem::OnPlay(event.Keys.at(0), StageEnum::MainWorld, TownSystem::GetTown());
    co_await Until([] { return CutsceneSystem::IsCutsceneEnd(); });
  }
  if (event.Event_Type == Epilogue) {
    StoryLoadingUIMgr->OnOpenUI();
    co_await Until([] { return !StoryLoadingUIMgr.IsOpen(); });
  }
}

// The whole chapter; of one with a fight, what comes after that.
Routine Tell(std::string storyId) {
  const Events& events = Stories().at(storyId).Events;
  const auto fight = FightIn(events);
  for (auto event = fight == events.end() ? events.begin() : fight; event != events.end(); ++event) {
    co_await Show(*event);
  }
  StoryTimelineRecordSystem::OnRecordClearStory(storyId);
}

// At home, with nothing to read. The map to which a fight leads back may be open.
bool IsFree() {
  return GetDataRealTime.PlayStageType == StageEnum::MainWorld && !StageCheckSystem::IsStageChangeTrue() &&
         !BlackWallUIMgr.IsOpen() && !Canvas::IsWorldDim() &&
         (WhenFree::IsLooking() || CampaignMapUIMgr->GetObject().IsActiveInHierarchy());
}

Routine TellWhatIsDue() {
  constexpr double restSeconds = 1.5;
  while (!Check::GetDueStory().empty()) {
    co_await Until(&IsFree);
    co_await RealSeconds(restSeconds);
    if (IsFree()) co_await Tell(Check::GetDueStory());
  }
}

Routine TellAgain(std::string storyId) {
  for (const StoryTimelineEventRowData& event : Stories().at(storyId).Events) co_await Show(event);
  if (StoryTimelinePlaySystem::IsTold) told = TellWhatIsDue();
}

}  // namespace

bool StoryTimelineCheckSystem::IsStoryCleared(std::string_view storyId) {
  return std::ranges::count(GetData::PlayerContentData().CampaignPlayUseData.StoryClearList, storyId) > 0;
}

bool StoryTimelineCheckSystem::IsNewGame() {
  return !IsStoryCleared(StoryTimelinePlaySystem::FirstStory) && StageInfoSystem::GetLastPlayStage() == 1;
}

std::string StoryTimelineCheckSystem::GetDueStory() {
  for (const auto& [id, story] : Stories()) {
    const bool isReached = !story.Campaign_Key.empty() && CampaignCheckSystem::IsDone(story.Campaign_Key);
    if (isReached && !IsStoryCleared(id)) return id;
  }
  return "";
}

void StoryTimelineRecordSystem::OnRecordClearStory(std::string_view storyId) {
  if (Check::IsStoryCleared(storyId)) return;
  GetData::PlayerContentData().CampaignPlayUseData.StoryClearList.emplace_back(storyId);  // whatever it pays
  ItemTransaction{.Gains = ItemPackSystem::GetItemPackList(Stories().at(storyId).Reward_Pack_Key)}.Run();
}

void StoryTimelinePlaySystem::OnInit() {
  greeted.clear();
  CampaignPlaySystem::TellBefore = &OnTellBefore;
  StageClassChallengePlaySystem::TellBefore = [](std::string_view scene, std::string_view classKey) {
    // Who comes back after a defeat wants to fight.
    if (!IsTold || PlayedMode().IsOfPlace() || !greeted.emplace(scene).second) return false;
    CutsceneSystem::OnPlay(scene, StageEnum::ClassChallenge, classKey);
    return true;
  };
  UpdateManager::GetInstance().CampaignPointEvent.Add(&OnTellWhatIsDue);
}

void StoryTimelinePlaySystem::OnStartStory(std::string_view storyId) {
  if (!told.IsRunning()) told = Tell(std::string(storyId));
}

void StoryTimelinePlaySystem::OnOverhear(std::string_view storyId) {
  if (IsTold && IsFree()) OnStartStory(storyId);
}

void StoryTimelinePlaySystem::OnTellWhatIsDue() {
  if (IsTold && !told.IsRunning()) told = TellWhatIsDue();
}

void StoryTimelinePlaySystem::OnTellBefore(std::string_view campaignKey, const Action& fight) {
  for (const auto& [id, story] : Stories()) {
    const auto battle = FightIn(story.Events);
    const bool isHere =
        story.Campaign_Key == campaignKey && battle != story.Events.begin() && battle != story.Events.end();
    if (!isHere || !IsTold || PlayedMode().IsOfPlace() || !greeted.emplace(campaignKey).second) continue;
    const auto& lines = story.Events.front().Keys;
    return DialogueUIMgr->OnOpenStoryUI({lines.begin(), lines.end()}, fight);
  }
  fight();
}

void StoryTimelinePlaySystem::OnTellAgain(std::string_view storyId) {
  if (PlayedMode().IsOfPlace()) return Alert::FlowNotice::Key("Lang_Do_Not_Use_Menu");
  told.Stop();  // a new one that waits: it comes after this
  told = TellAgain(std::string(storyId));
}

}  // namespace Tovalen
