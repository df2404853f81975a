// Stories that wait on the field of a town: a sign hangs over the place, and whoever comes there overhears them.
#pragma once

#include "engine/scene/Component.h"

namespace Tovalen {

// Lies on the field beside the sign.
class StoryTimelineTriggerVolume : public Component {
 public:
  explicit StoryTimelineTriggerVolume(std::string storyId);

  void OnTriggerEnter(Object& other) override { OnTriggerStay(other); }
  void OnTriggerStay(Object& other) override;

 private:
  std::string storyId;
  double restsUntil;  // game time: who has just come looks around first
};

struct StoryTimelineVolumeSystem {
  static void OnTown();  // the hero has come to one, or left it
};

}  // namespace Tovalen
