/*
 * Sets up the overheard stories of the town where the hero is. OnTown clears the former set and
 * adds a sign with a collider for each untold story whose map key matches the town's. After that
 * each volume works by itself: when the hero touches it, it hands its story to
 * StoryTimelinePlaySystem, and it removes itself once a later touch finds the story told.
 */
#include "cutscene/StoryVolume.h"

#include "campaign/Campaign.h"
#include "campaign/Towns.h"
#include "cutscene/StoryTimeline.h"
#include "data/tables/CampaignSTO.h"
#include "data/tables/StoryTimelineSTO.h"
#include "engine/loop/FrameTime.h"
#include "engine/loop/Tween.h"
#include "engine/scene/Physics.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Sprite.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

constexpr double CoolSeconds = 5;

Ref<Object> shown;  // all of the town where the hero is

// Needs shown to be set, as the sign becomes its child.
void Show(std::string_view storyId, Vec2 place) {
  constexpr float reach = 1.8f, size = 0.9f, low = 0.9f, high = 1.15f;
  constexpr double swingSeconds = 0.9;
  Object& object = shown->AddChild("Story");
  object.SetPosition(place);
  object.Add<Collider>(Vec2{reach, reach}, ColliderShape::Capsule, true);
  object.Add<StoryTimelineTriggerVolume>(std::string(storyId));
  Sprite& sign = object.Add<Sprite>("Story_Sign", size);
  sign.Light = {255, 240, 170, 200};
  // The lambda keeps a reference to the sprite, so the tween must not outlive the object.
  Tween::Value(object, low, high, swingSeconds, [&sign](double lift) { sign.Lift = static_cast<float>(lift); })
      .SetEase(Ease::InOutSine)
      .SetLoops(-1, LoopKind::ThereAndBack);
}

}  // namespace

StoryTimelineTriggerVolume::StoryTimelineTriggerVolume(std::string storyId)
    : storyId(std::move(storyId)), restsUntil(Time.Game + CoolSeconds) {}

// Who was interrupted hears it when he comes by again.
void StoryTimelineTriggerVolume::OnTriggerStay(Object& other) {
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  if (!hero || &other != &hero->GetObject() || Time.Game < restsUntil) return;
  // Set before either outcome, so lasting contact asks once in five seconds: a try at 100 allows
  // the next at 105.
  restsUntil = Time.Game + CoolSeconds;
  if (StoryTimelineCheckSystem::IsStoryCleared(storyId)) return GetObject().Destroy();
  StoryTimelinePlaySystem::OnOverhear(storyId);
}

void StoryTimelineVolumeSystem::OnTown() {
  if (shown) shown->Destroy();
  shown = {};
  const std::string& town = TownSystem::GetTown();
  if (town.empty()) return;
  shown = Scenes::Get().Current().AddChild("Stories");
  const std::string& map = CampaignInfoSystem::GetCampaignInfo(town).Map_Key;
  for (const auto& [id, story] : StoryTimelineSTO::GetInstance().StoryTimelineInfoDic) {
    // Without the test for an empty key, a story with no map would match a town whose own key is
    // blank.
    const bool isHere = !story.Trigger_Map_Key.empty() && story.Trigger_Map_Key == map;
    if (isHere && !StoryTimelineCheckSystem::IsStoryCleared(id)) Show(id, story.Trigger_Position);
  }
}

}  // namespace Tovalen
