// How bodies move: clips of assets/clips.txt, started by triggers. Their events are part of the game: a blow lands when
// the clip says so.
#pragma once

#include "engine/scene/Component.h"

namespace Tovalen {

// How a body is drawn at a moment, apart from how it stands.
struct ClipPose {
  Vec2 Move;  // forwards and up, in shares of the body's height
  float Turn = 0;  // degrees, forwards
  Vec2 Size{1, 1};  // width and height
  float Swing = 0;  // of what it holds, degrees forwards
  float Aim = 0;  // how far it turns to whom it strikes, 0 to 1
  float Trace = 0;  // degrees through which its weapon has just come
  float Step = 0;  // the right foot at 1, the left one at -1 is up
  float Shut = 0;  // its eyes, at 1
};

struct ClipSet;

// A trigger stays set until its clip starts or the trigger is reset. A clip that loops waits for the last event of one
// that doesn't; all others start at once, also anew.
class ClipPlayer final : public Component {
 public:
  explicit ClipPlayer(std::string_view clips = "Human");

  float Speed = 1;
  std::function<void(std::string_view event)> Listener;

  // Another kind of body. An unknown one is logged and changes nothing.
  void SetClips(std::string_view clips);

  void SetTrigger(std::string_view trigger);
  void ResetTrigger(std::string_view trigger);
  void Rebind();  // back to the first clip, without triggers

  std::string_view Playing() const;  // the trigger of the running clip
  ClipPose Pose() const;
  void StandStill(float seconds);  // only what is seen: the clip runs on, and the body catches up with it

  void OnFrame() override;
  void OnDisable() override { Rebind(); }

 private:
  void MoveOn();  // with the clips that are asked for and the events that are due
  void Begin(size_t clip);
  void Advance(float seconds);
  void LookAhead();
  bool RaiseEvents(float after, float upTo);  // false when one of them started something else

  const ClipSet* set = nullptr;
  size_t current = 0;
  float time = 0;
  float quietUntil = 0;  // the time of its next event, or its end
  int begun = 0;  // counts up with each start
  std::vector<size_t> triggers;  // clips that wait for their start, in the order in which they were asked for
  ClipPose lastPose;  // from which the body moves over into the clip
  float sinceBegin = 0;  // before 0 it stands still
};

// How a body stands so many seconds after the begin of a clip that nobody plays, plainly before and after it.
ClipPose PoseOf(std::string_view body, std::string_view clip, float seconds);

bool HasClip(std::string_view body, std::string_view clip);

// Reads another file of clips in place of the game's own and returns what is wrong in it, one line for each fault.
std::vector<std::string> LoadClips(const std::string& path);

}  // namespace Tovalen
