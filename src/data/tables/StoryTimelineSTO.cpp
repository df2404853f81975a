#include "data/tables/StoryTimelineSTO.h"

#include "data/tables/DialogueSTO.h"
#include "data/tables/Table.h"
#include "engine/Assets.h"

namespace Tovalen {

DEFINE_TABLE(StoryTimelineSTO)

void StoryTimelineSTO::OnCheck(TableCheck& check) const {
  const auto isThere = [](StoryEventTypeEnum type, const std::string& key) {
    if (type == StoryEventTypeEnum::InGameDialogue) return DialogueSTO::GetInstance().DialogueInfoDic.Contains(key);
    return type == StoryEventTypeEnum::Cutscene && FindAsset("cutscenes/" + key + ".txt");
  };
  for (const auto& [id, story] : StoryTimelineInfoDic) {
    for (const auto& [type, keys] : story.Events) {
      const bool isKeyed = type == StoryEventTypeEnum::InGameDialogue || type == StoryEventTypeEnum::Cutscene;
      check.Expect(isKeyed == !keys.empty(), {"StoryTimelineInfoDic", id, "Keys"}, "talks and cutscenes have some");
      for (const std::string& key : keys) {
        check.Expect(isThere(type, key), {"StoryTimelineInfoDic", id, "Keys"}, "there is no " + key);
      }
    }
  }
}

}  // namespace Tovalen
