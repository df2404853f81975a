#include "data/tables/StoryTimelineSTO.h"

#include <filesystem>

#include "data/tables/DialogueSTO.h"
#include "data/tables/Table.h"
#include "engine/Assets.h"

namespace Tovalen {

DEFINE_TABLE(StoryTimelineSTO)

void StoryTimelineSTO::OnCheck(TableCheck& check) const {
  for (const auto& [id, story] : StoryTimelineInfoDic) {
    for (const StoryTimelineEventRowData& event : story.Events) {
      for (const std::string& key : event.Keys) {
        const bool isThere = event.Event_Type == StoryEventTypeEnum::InGameDialogue
                                 ? DialogueSTO::GetInstance().DialogueInfoDic.Contains(key)
                                 : event.Event_Type != StoryEventTypeEnum::Cutscene ||
                                       std::filesystem::exists(AssetPath("cutscenes/" + key + ".txt"));
        check.Expect(isThere, {"StoryTimelineInfoDic", id, "Events"}, "there is no " + key);
      }
    }
  }
}

}  // namespace Tovalen
