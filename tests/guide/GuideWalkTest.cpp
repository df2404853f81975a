#include "GameFixture.h"
#include "data/GetData.h"
#include "data/records/QuestRecords.h"
#include "engine/Log.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/Object.h"
#include "engine/ui/ScreenScript.h"
#include "guide/GuidePointer.h"
#include "guide/GuideQuest.h"

namespace Tovalen {
namespace {

using GuideWalkTest = GameFixture;

// Somebody who presses what the hand points at, and nothing else, gets through the first half hour. Later quests take days.
TEST_F(GuideWalkTest, ThePointerAloneLeadsThroughTheFirstQuests) {
  const std::string last = "G_0380";
  constexpr double glance = 0.5, mostMinutes = 15;
  const LogCapture log;
  Start();
  StartPlaying();
  const std::vector<std::string>& cleared = GetData::PlayerQuestData().GuideQuestClearList;
  std::string story;
  double since = Time.Real;
  while (cleared.empty() || cleared.back() != last) {
    const std::string key = GuideQuestManager::GetInstance().Play.QuestKey;
    const size_t before = cleared.size();
    if (Object* next = GuidePointerSystem::GetTarget().Next) Tap(*next);
    Run(glance);
    if (cleared.size() > before) {
      story += key + " " + std::to_string(static_cast<int>(Time.Real - since)) + " s\n";
      since = Time.Real;
    }
    ASSERT_LT(Time.Real - since, mostMinutes * 60) << key << " has no end. Before it:\n" << story << VisibleTree();
  }
  const std::vector<std::string>& all = GuideQuestSTO::GetInstance().QuestsInOrder;
  EXPECT_TRUE(std::ranges::equal(cleared, std::span(all).first(cleared.size()))) << story;
  EXPECT_FALSE(log.Contains("error: ")) << log.Lines.back();
  RecordProperty("story", story);
}

}  // namespace
}  // namespace Tovalen
