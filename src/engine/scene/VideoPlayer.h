// Films as far as the game needs them: how long they are and where they are.
#pragma once

#include "engine/Assets.h"
#include "engine/scene/Component.h"

namespace Tovalen {

struct VideoClip {
  std::string Address;
  double Seconds = 0;
};

// None when the file, one line with address and seconds for each film, doesn't name it.
std::optional<VideoClip> FindVideoClip(std::string_view address, const std::string& path = AssetPath("videos.txt"));

// Runs on game time. The number of frames is known as soon as the clip is set.
class VideoPlayer : public Component {
 public:
  static constexpr double FramesPerSecond = 30;

  std::optional<VideoClip> Clip;
  bool IsLoop = false;

  void Play();
  void Stop();  // back to the first frame
  bool IsPlaying() const;
  int Frame() const;  // stays on the last one at the end
  int FrameCount() const;

 private:
  double Passed() const;
  std::optional<double> startedAt;
};

}  // namespace Tovalen
